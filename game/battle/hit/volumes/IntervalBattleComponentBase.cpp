/*
 * Keeps characters from being hit again too soon. AddBeBattleTotal accepts a character only if it
 * isn't in `targets_`, and enters it there with a waiting time. OnStep counts these times down and
 * removes the entries that have ended, after which the character is accepted again. The step hook
 * is switched on with an entry and off when the list is empty.
 */
#include "game/battle/hit/volumes/IntervalBattleComponentBase.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/hit/volumes/Countdown.h"

namespace tallivar {

void IntervalBattleComponentBase::Describe(Fields<IntervalBattleComponentBase>& f) {
    f("openDamageInterval", &IntervalBattleComponentBase::openDamageInterval);
    f("intervalTime", &IntervalBattleComponentBase::intervalTime);
}

void IntervalBattleComponentBase::Init(BattleObjectTrigger& trigger) {
    BattleComponentBase::Init(trigger);
    // Stays null for projectiles, so their waiting times run on while a character is frozen.
    // Otherwise it is the nearest entity above, provided that this is a character.
    carrier_ = projectileBase ? nullptr : dynamic_cast<CharacterTotalController*>(GetObject().InParents<IGameEntity>(Inactive::Too));
}

bool IntervalBattleComponentBase::AddBeBattleTotal(const BattleComponentBase* receiver, CharacterTotalController* total) {
    if (!receiver || !total || total->IsDead() || Remembers(*total)) return false;
    // An `intervalTime` of 0.5 blocks the character for 30 steps of 1/60 s at a rate of 1. Without
    // `openDamageInterval` the waiting time is 1.
    targets_.push_back({total, openDamageInterval ? intervalTime : 1});
    WantHook(Hook::Step, true);
    return true;
}

bool IntervalBattleComponentBase::Remembers(const CharacterTotalController& total) const {
    return std::ranges::any_of(targets_, [&](const Target& target) { return target.total == &total; });
}

void IntervalBattleComponentBase::ForgetTargets() {
    targets_.clear();
    WantHook(Hook::Step, false);
}

void IntervalBattleComponentBase::OnStep() {
    if (targets_.empty()) return WantHook(Hook::Step, false);
    // The waiting times stand still while the battle is stopped or the carrier is frozen, so
    // nobody becomes hittable again in the meantime.
    if (!BattleFlags::Now().isRunning || (carrier_ && carrier_->extra && carrier_->extra->IsAnimFrozen())) return;

    const float delta = Time::Delta() * TimeScaleRate();
    for (Target& target : targets_) target.timeLeft -= delta;
    // Characters that have died or no longer exist are removed early, so that they don't keep the
    // step hook on.
    std::erase_if(targets_, [](const Target& target) { return HasRunOut(target.timeLeft) || !target.total || target.total->IsDead(); });
}

}  // namespace tallivar
