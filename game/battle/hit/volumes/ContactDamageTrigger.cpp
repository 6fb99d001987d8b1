/*
 * Arms a trigger with the character above it and holds back each contact until it has lasted for
 * `graceTime`. The base class calls Admits in each step of a contact that passed its own checks,
 * and Admits adds the step to that collider's entry in `touching_`. Leave removes the entry, so an
 * interrupted contact starts again from zero.
 */
#include "game/battle/hit/volumes/ContactDamageTrigger.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/volumes/Countdown.h"

namespace tallivar {

REGISTER(ContactDamageTrigger);

void ContactDamageTrigger::Describe(Fields<ContactDamageTrigger>& f) {
    f.Base<BattleObjectTrigger>();
    f("graceTime", &ContactDamageTrigger::graceTime);
}

void ContactDamageTrigger::OnEnabled() {
    touching_.clear();
    // Arming comes before the base call, so that the owner and the valid tags are set when the
    // components get their Reset.
    if (CharacterTotalController* owner = GetObject().InParents<CharacterTotalController>()) Arm(*owner);
    BattleObjectTrigger::OnEnabled();
}

bool ContactDamageTrigger::Admits(Collider& other) {
    const CharacterTotalController* owner = ownerTotal.Get();
    // Returns before any time is added, so the contact time pauses while the owner is hidden or
    // frozen.
    if (!owner || owner->IsDead() || (owner->status && owner->status->isHide) || (owner->extra && owner->extra->IsAnimFrozen()))
        return false;

    const auto known = std::ranges::find(touching_, Ref(other), &Touching::collider);
    Touching& touching = known != touching_.end() ? *known : touching_.emplace_back(other);
    // The current step counts too. At normal speed with steps of 1/60 s, a `graceTime` of 0.5
    // admits the contact in its 30th step, and 0 admits it in the first.
    touching.time += Time::Delta() * TimeScaleManager::TagScale(TimeScaleTag::GameObj);
    return HasRunOut(graceTime - touching.time);
}

void ContactDamageTrigger::Leave(const Collider& other) {
    BattleObjectTrigger::Leave(other);
    std::erase_if(touching_, [&](const Touching& each) { return !each.collider || each.collider == &other; });
}

}  // namespace tallivar
