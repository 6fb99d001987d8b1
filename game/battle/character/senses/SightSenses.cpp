/*
 * Finds characters by sight in two stages. The detections aim and cast, and the handles then pick
 * the first suitable character from the results. A handle takes results only if its detection is
 * enabled in the current update, which `HasSights` checks. `CheckRay` has to return true before
 * `TriggerDispose` is called, because the latter uses the detection without a null test.
 */
#include "game/battle/character/senses/SightSenses.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/RandomValues.h"

namespace tallivar {
namespace {

bool HasSights(Detection3DToSeekTarget* detection) {
    return detection && detection->Enable() && detection->isOpenSeek && !detection->LosResults().empty();
}

// A character without a status counts as hidden, so callers may use `status` after this returns
// true.
bool IsInPlainSight(const CharacterTotalController& total) { return total.status && !total.status->isHide; }

// Keeps the order of the sensor's results and stops at the first match, so a nearer character
// further back in the list isn't preferred. Hidden objects and objects that aren't characters are
// skipped before the test.
template <class Test>
std::optional<SightSensor::Sight> FirstSightOf(RayDetectionLosSensor& detection, Test test) {
    for (const SightSensor::Sight& sight : detection.LosResults()) {
        const CharacterTotalController* seen = RayDetectionLosSensor::CharacterSeenIn(sight);
        if (seen && test(*seen)) return sight;
    }
    return std::nullopt;
}

}  // namespace

void Detection3DToSeekTarget::Describe(Fields<Detection3DToSeekTarget>& f) {
    f("height", &Detection3DToSeekTarget::height);
    f("isOpenSeek", &Detection3DToSeekTarget::isOpenSeek);
    f("needReduceFrame", &Detection3DToSeekTarget::needReduceFrame);
    f("reduceFrame", &Detection3DToSeekTarget::reduceFrame);
}
REGISTER(Detection3DToSeekTarget);

void Detection3DToSeekTarget::Init() {
    if (Character() && Character()->Motor()) PlaceAbove(*Character()->Motor(), height);
    // Starts with a random number, so that characters that are created together cast in different updates.
    currentFrame_ = Range(0, reduceFrame + 1);
}

bool Detection3DToSeekTarget::CheckToRay(GravityMotor* motor) {
    if (!isOpenSeek || !motor) return false;
    // The motor's up vector keeps the sensor upright relative to the character, even if the
    // motor's up isn't the world's.
    GetObject().SetRotation(LookRotation(Heading(*motor), motor->MotorUp()));
    return true;
}

void Detection3DToSeekTarget::RayToGetHit() {
    // With `reduceFrame` = 1, the update after a cast finds 0 < 1, counts to 1 and skips. The next
    // one finds 1 < 1 false, resets the counter and casts, so every second update casts. Without a
    // range sensor, the call goes on to the base class, which leaves the detection disabled.
    if (needReduceFrame && GetRangeSensor() && currentFrame_++ < reduceFrame) {
        // `StartDetection` has just cleared the flag. Without setting it again, the handles would
        // lose their target in each skipped update.
        enable_ = true;
        return;
    }
    currentFrame_ = 0;
    RayDetectionLosSensor::RayToGetHit();
}

void Detection3DToCheckAttack::Describe(Fields<Detection3DToCheckAttack>& f) {
    f.Base<Detection3DToSeekTarget>();
    f("range", &Detection3DToCheckAttack::range);
}
REGISTER(Detection3DToCheckAttack);

void Detection3DToCheckAttack::Init() {
    Detection3DToSeekTarget::Init();
    // `CheckToRay` sets the reach again before each cast, so a later change of `range` takes
    // effect too.
    SetReach(range);
}

void RayHandle3DToSeekTarget::Init() { detection_ = controller->GetRayDetection<Detection3DToSeekTarget>(); }

bool RayHandle3DToSeekTarget::CheckRay() { return HasSights(detection_.Get()); }

std::optional<SightSensor::Sight> RayHandle3DToSeekTarget::CheckTarget(CharacterTotalController&) {
    return FirstSightOf(*detection_, IsInPlainSight);
}

void RayHandle3DToSeekTarget::TriggerDispose(GravityMotor*) {
    // Without a character the old result stays, and no event is raised.
    if (CharacterTotalController* total = Character()) SetTarResult(CheckTarget(*total));
}

void RayHandle3DToSeekTarget::SetTarResult(const std::optional<SightSensor::Sight>& result) {
    // Stored before the event is raised, so that listeners which call `Target` get the new result.
    tarResult_ = result;
    OnTarResultChange.Raise(*this);
}

CharacterTotalController* RayHandle3DToSeekTarget::Target() const {
    return tarResult_ ? RayDetectionLosSensor::CharacterSeenIn(*tarResult_) : nullptr;
}

void RayHandle3DToCheckAttack::Init() { detection_ = controller->GetRayDetection<Detection3DToCheckAttack>(); }

bool RayHandle3DToCheckAttack::CheckRay() { return HasSights(detection_.Get()); }

bool RayHandle3DToCheckAttack::CheckTotalAttack(const CharacterTotalController& attacker, const CharacterTotalController& target) {
    // The plain sight test comes first because it also proves that the attacker has a status. The
    // tags are those of the target, matched against what the attacker can hit.
    if (!IsInPlainSight(attacker) || !attacker.status->attackList.HasAny(target.EntityTags()) || !attacker.battleObjectManager)
        return false;
    return std::ranges::any_of(attacker.battleObjectManager->AttackBehaviourList(),
                               [](const Ref<AttackStateBehaviour>& state) { return state && state->IsAttackCheck(); });
}

void RayHandle3DToCheckAttack::TriggerDispose(GravityMotor*) {
    const CharacterTotalController* total = Character();
    // The roles are reversed here: the seen character is the attacker, and the owner of this sense
    // is the target. If nobody qualifies, the old result is cleared.
    if (total) tarResult_ = FirstSightOf(*detection_, [&](const CharacterTotalController& seen) { return CheckTotalAttack(seen, *total); });
}

CharacterTotalController* RayHandle3DToCheckAttack::Attacker() const {
    return tarResult_ ? RayDetectionLosSensor::CharacterSeenIn(*tarResult_) : nullptr;
}

}  // namespace tallivar
