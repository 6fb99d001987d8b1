#include "game/battle/actions/conditions/EmoStateAction.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/feedback/icons/IconKeepShowManager.h"

namespace tallivar {

void EmoStateAction::Describe(Fields<EmoStateAction>& f) { f("changeAnim", &EmoStateAction::changeAnim); }
REGISTER(EmoStateAction);

void EmoStateAction::EnterState(PassiveStateType type, UIShowFlag flag, std::optional<float> interval) {
    if (!Enabled() || !Total()) return;
    SetState(type);
    interval_ = interval;
    time_ = 0;
    ShowBubble(flag);
}

void EmoStateAction::ExitState() {
    if (!Total()) return;
    SetState({});
    if (StateMachine* machine = Total()->Animator()) machine->SetInt(BaseParameters::PassiveStateID, 0);
}

void EmoStateAction::SetState(std::optional<PassiveStateType> state) {
    state_ = state;
    needUpdate_ = state.has_value();
    StateMachine* machine = Total()->Animator();
    if (machine && changeAnim) machine->SetFloat(BaseParameters::EmoStateID, state ? static_cast<float>(*state) : 0);
}

// Requests the bubble again in each frame, because the display removes it otherwise.
void EmoStateAction::UpdateAction(float dt) {
    if (Total()->Extra()->IsAnimFrozen()) return;
    time_ += dt;
    if (!interval_ || Repeat(time_, *interval_ + hiddenTime) < *interval_) ShowBubble(UIShowFlag::none);
}

void EmoStateAction::ShowBubble(UIShowFlag flag) {
    SceneObject& anchor = Total()->pointManager ? Total()->pointManager->GetPoint("Talk") : GetObject();
    IconKeepShowManager::EmotionAction(&anchor, this, state_, flag);
}

}  // namespace tallivar
