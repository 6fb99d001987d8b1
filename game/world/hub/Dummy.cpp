/*
 * Switches the hero above it between being led by the player and living on the square by itself.
 * SetLed makes the change and ends with RefreshLock, which matches the tint and the switch to it.
 * OnLate then keeps the resting direction of a hero who isn't led.
 */
#include "game/world/hub/Dummy.h"

#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/world/hub/Remark.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"

namespace tallivar {

void Dummy::Describe(Fields<Dummy>& f) {
    f("interactionRange", &Dummy::interactionRange);
    f("looksLeft", &Dummy::looksLeft);
    f("mind", &Dummy::mind);
    f("home", &Dummy::home);
    f("remark", &Dummy::remark);
    f("switchHero", &Dummy::switchHero);
}
REGISTER(Dummy);

CharacterTotalController& Dummy::Hero() const { return GetObject().NeedInParents<CharacterTotalController>(Inactive::Too); }

void Dummy::OnCreated() {
    SceneObject& hero = Hero().GetObject();
    // Beside the hero, home stays in place when the hero walks. Below the hero it would move
    // along, and GoHomeAtOnce would lead nowhere.
    home->SetParent(hero.Parent());

    // The interaction manager finds everything that can be used here. The other detection, for chests in a run, would use objects twice.
    hero.Need<InteractionManager>().interactionRange = interactionRange;
    hero.NeedInChildren<Detection3DToInteractive>(Inactive::Too).needInteractive = false;
}

// The mind and the input receiver are set to opposite states, so that the AI and the player don't
// both steer the hero.
void Dummy::SetLed(bool led) {
    isLed_ = led;
    mind->SetActive(!led);
    Hero().GetObject().NeedInChildren<InputReceiver>(Inactive::Too).SetEnabled(led);
    Hero().interactionManager->SetIsActive(led);
    remark->SetInteractable(!led);
    RefreshLock();
}

void Dummy::RefreshLock() const {
    const bool isPlayable = AgentManager::Instance()->IsAgentPlayable(switchHero->currentRoleID);
    switchHero->SetStatus(isPlayable ? BeinteractiveOpenStatus::Ready : BeinteractiveOpenStatus::Empty);

    // A locked hero is drawn at half brightness, unless the player leads it. RefreshLock therefore
    // has to run after isLed_ changes.
    const float brightness = isPlayable || isLed_ ? 1 : 0.5f;
    Hero().GetObject().NeedInChildren<StateFigure>(Inactive::Too).tint = {brightness, brightness, brightness, 1};
}

void Dummy::GoHomeAtOnce() const { Hero().GetObject().SetPosition(home->Position()); }

void Dummy::OnLate() {
    const CharacterTotalController& hero = Hero();
    // While the motor reports any push velocity, the facing is left alone; the resting side
    // applies only at a standstill.
    if (isLed_ || glm::length(hero.motor->PushVe()) > 0) return;
    hero.skeletonAnimator->GetObject().SetLocalRotation(looksLeft ? facingLeft : facingRight);
}

}  // namespace tallivar
