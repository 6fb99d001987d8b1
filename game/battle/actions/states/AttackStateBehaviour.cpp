/*
 * Switches a character's hit volumes on and off in step with the animation of an attack. When the
 * state is entered, Start finds each command's volume and converts its written times to fractions
 * of the state's duration, which fill openings_ and checkRanges_. In each step, Follow compares
 * the state's time with openings_ and switches the volume, while IsAttackCheck reads only
 * checkRanges_. Start must therefore run before the first Follow, and Close ends whatever is still
 * open when the state is left.
 */
#include "game/battle/actions/states/AttackStateBehaviour.h"

#include <algorithm>

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {
namespace {

constexpr float defaultCheckTime = 0.35f;

}  // namespace

void BattleCmd::Describe(Fields<BattleCmd>& f) {
    f("key", &BattleCmd::key);
    f("attackRange", &BattleCmd::attackRange);
    f("attackTime", &BattleCmd::attackTime);
    f("allowMultiDamage", &BattleCmd::allowMultiDamage);
    f("checkAttackRange", &BattleCmd::checkAttackRange);
    f("needRangeOver", &BattleCmd::needRangeOver);
}

bool BattleCmd::IsAttackCheck(float normalisedTime) const {
    const float time = needRangeOver ? std::min(normalisedTime, 1.f) : normalisedTime;
    return std::ranges::any_of(checkRanges_, [&](const ValidRange& range) { return range.Valid(time); });
}

void BattleCmd::Start(CharacterTotalController& total, const StateMachine& machine, int layer) {
    // The volume is searched only while none is stored. If there is none, Follow does nothing, but
    // the ranges are still computed, so IsAttackCheck works without a volume.
    if (!trigger_) {
        battleObject = total.battleObjectManager->FindATKObject(key);
        if (!battleObject) Log::ErrorOnce("{0} has no attack volume \"{1}\"", total.ObjectName(), key);
        trigger_ = battleObject ? battleObject->battleTrigger : nullptr;
    }
    if (attackRange.empty()) attackRange = {{StateTime::OfEvent("hit"), StateTime::OfEvent("hit", attackTime)}};

    openings_.clear();
    checkRanges_.clear();
    // A negative bonus counts as 0. With a multiDamageNum of 2, count is 3, and a range from 0.2
    // to 0.5 becomes 0.2-0.3, 0.3-0.4 and 0.4-0.5.
    const int count = allowMultiDamage ? 1 + std::max(total.status->multiDamageNum.FinalValue(), 0) : 1;
    for (const StateRange& written : attackRange) {
        const auto [start, end] = written.In(machine, layer);
        const float length = (end - start) / static_cast<float>(count);
        for (int i = 0; i < count; ++i) openings_.emplace_back(ValidRange{start + length * i, start + length * (i + 1)});
        // Converts the seconds to a fraction of the state. In a state of 0.7 s, 0.35 s is 0.5, so
        // a hit at 0.6 is announced from 0.1 on.
        if (checkAttackRange.empty()) checkRanges_.push_back({start - defaultCheckTime / machine.Main(layer).length, start});
    }
    for (const StateRange& written : checkAttackRange) checkRanges_.push_back(written.In(machine, layer));
}

// Opens one range at a time, so that each can hit even if a step passes several of them.
void BattleCmd::Follow(const StateInfo& state, bool isHitStopped) {
    if (!trigger_) return;
    // Ending comes first, so that between two adjacent parts the trigger is switched off and on
    // again in the same step. That clears its list of targets, and the next part can hit them
    // again.
    if (std::ranges::any_of(openings_, [&](RangeWatch& opening) { return opening.Ends(state); })) SwitchVolume(false);
    if (!IsOpen() && std::ranges::any_of(openings_, [&](RangeWatch& opening) { return opening.Begins(state); })) SwitchVolume(true);
    // Switches only the collider. Disabling the trigger would reset its list of targets that were already hit.
    if (IsOpen()) trigger_->GetCollier()->SetEnabled(!isHitStopped);
}

bool BattleCmd::IsOpen() const { return std::ranges::any_of(openings_, &RangeWatch::IsOpen); }

void BattleCmd::Close() {
    // Has to be read before openings_ is cleared, because IsOpen is false for an empty list.
    const bool wasOpen = IsOpen();
    openings_.clear();
    if (wasOpen && trigger_) SwitchVolume(false);
}

void BattleCmd::SwitchVolume(bool on) const {
    trigger_->GetCollier()->SetEnabled(on);
    trigger_->SetEnabled(on);
}

void AttackStateBehaviour::Describe(Fields<AttackStateBehaviour>& f) {
    f("battleArr", &AttackStateBehaviour::battleArr);
    f("faceTarget", &AttackStateBehaviour::faceTarget);
}
REGISTER(AttackStateBehaviour);

bool AttackStateBehaviour::IsAttackCheck() const {
    // Close leaves checkRanges_ filled, so without IsRunning the ranges of the last visit would
    // still count after the state was left.
    return IsRunning() && std::ranges::any_of(battleArr, [&](const BattleCmd& cmd) { return cmd.IsAttackCheck(State().normalisedTime); });
}

void AttackStateBehaviour::Enter() {
    if (faceTarget) FaceSide(Total().skeletonAnimator->GetObject(), TakeAim().direction.x);
    for (BattleCmd& cmd : battleArr) cmd.Start(Total(), Machine(), Layer());
    Total().battleObjectManager->AddAttackBehaviour(*this);
    // Follows at once, so that a range that starts at 0 is open from the entry on and not one step
    // later.
    FollowCommands();
}

void AttackStateBehaviour::Update() { FollowCommands(); }

void AttackStateBehaviour::FollowCommands() {
    const CharacterTotalExtra* extra = Total().Extra();
    const bool isHitStopped = extra && extra->IsAnimFrozen() && extra->IsCloseCmd();
    for (BattleCmd& cmd : battleArr) cmd.Follow(State(), isHitStopped);
}

void AttackStateBehaviour::Leave() {
    for (BattleCmd& cmd : battleArr) cmd.Close();
    Total().battleObjectManager->RemoveAttackBehaviour(*this);
}

}  // namespace tallivar
