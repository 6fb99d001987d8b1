/*
 * Turns an AI's decisions into stick and button input for one character, and answers questions
 * about that character. Functions that make it walk or turn convert a world direction to the
 * motor's coordinates where needed and end in Push, which hands the input to the MoveAction. Most
 * others look up an action, sense or skill at each call and tolerate its absence. `total` must be
 * set before any call, and `delta` must be renewed in each update, because walking and buttons
 * receive it.
 */
#include "game/battle/ai/AIDriver.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/actions/buttons/ParameterAction.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/actions/buttons/TalkAction.h"
#include "game/battle/actions/conditions/AlphaAction.h"
#include "game/battle/actions/conditions/StateChangeAction.h"
#include "game/battle/actions/conditions/TagChangeAction.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/senses/MemorySenses.h"
#include "game/battle/character/senses/ObstacleSenses.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/skills/GroundDashKeepSkillAbility.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

// Returns null both without a manager and without such an action, so callers need a single check.
template <class Action>
Action* ActionOf(const CharacterTotalController& total) {
    return total.actionManager ? total.actionManager->FindAction<Action>() : nullptr;
}

template <class Handle>
Handle* HandleOf(const CharacterTotalController& total) {
    return total.rayController ? total.rayController->GetRayHandle<Handle>() : nullptr;
}

Detection3DToCheckAttack* AttackSenseOf(const CharacterTotalController& total) {
    return total.rayController ? total.rayController->GetRayDetection<Detection3DToCheckAttack>() : nullptr;
}

}  // namespace

// ---- Positions and directions

Vec3 AIDriver::Position() const { return total->Position(); }

Vec3 AIDriver::ToLocal(Vec3 worldDir) const { return total->ToMotorFrame(worldDir); }

// Mirrors x only: if Facing() is -1, a local (2, 0, 1) becomes (-2, 0, 1).
Vec3 AIDriver::FromFacing(Vec3 worldOffset) const { return ToLocal(worldOffset) * Vec3(total->Facing(), 1, 1); }

Vec3 AIDriver::PlaceBeside(const SceneObject& target, Vec3 offset) const {
    // The character's position is converted to the target's coordinates, so the side is judged
    // relative to the target, even if that is turned.
    return offset == Vec3(0) ? target.Position() : target.ToWorld(GetCurrentOffset(offset, target.ToLocal(Position())));
}

SceneObject& AIDriver::RootOf(SceneObject* target) const {
    if (!target) return total->GetObject();
    const CharacterTotalController* owner = target->InParents<CharacterTotalController>();
    return owner ? owner->GetObject() : *target;
}

// ---- Walking

MoveAction* AIDriver::Move() {
    // Only a successful search is remembered. After a null result, the next call searches again.
    if (!move_) move_ = ActionOf<MoveAction>(*total);
    return move_.Get();
}

void AIDriver::Push(Vec2 direction, float strength) {
    // Normalising makes `strength` alone decide how far the stick goes: direction (3, 4) with
    // strength 0.5 gives (0.3, 0.4).
    if (MoveAction* move = Move()) move->Push(strength * Normalised(direction), delta);
}

void AIDriver::PushAlong(Vec3 worldDir, float strength, PushLocks locks) {
    const Vec3 local = ToLocal(worldDir);
    // Locks apply before Push normalises, so they don't weaken the input: local x 3 and z 4 with z
    // locked becomes (1, 0) at full strength, not (0.6, 0).
    Push({locks.x ? 0 : local.x, locks.z ? 0 : local.z}, strength);
}

void AIDriver::WalkOn(float strength) {
    const Vec2 heading(Heading().x, Heading().z);
    // Without a heading, the character walks towards its front.
    Push(Equal(heading, Vec2(0)) ? Vec2(total->Facing(), 0) : heading, strength);
}

bool AIDriver::Approach(Vec3 goal, const Zone& stop, float strength, PushLocks locks) {
    const Vec3 way = goal - Position();
    // Tested before pushing, so there is no more input in the update in which the goal is reached.
    if (stop.Contains(way)) return true;
    PushAlong(detour_.Around(*total, way), strength, locks);
    return false;
}

bool AIDriver::Leave(Vec3 goal, const Zone& stop, float strength, PushLocks locks) {
    // Points from the goal to the character, so one vector serves for both the zone test and the
    // push. With the character at x = 5, the goal at x = 2 and a sphere of radius 4, the distance
    // 3 is still inside, and the push goes towards +x.
    const Vec3 way = Position() - goal;
    if (!stop.Contains(way)) return true;
    PushAlong(detour_.Around(*total, way), strength, locks);
    return false;
}

void AIDriver::FleeFrom(const SceneObject& attacker, float strength) { PushAlong(Position() - attacker.Position(), strength, {}); }

void AIDriver::Face(Vec3 worldDir) {
    const float side = ToLocal(worldDir).x;
    // The product is negative only if the direction is on the other side from the front. With
    // exactly 0, such as for a direction straight along z, the character doesn't turn.
    if (side * total->Facing() < 0) Push({side, 0}, turnStrength);
}

Vec3 AIDriver::Heading() const { return total->Motor() ? total->Motor()->CurrentDir() : Vec3(0); }

void AIDriver::SetHeading(Vec3 localDir) {
    if (GravityMotor* motor = total->Motor()) motor->SetCurrentDir(localDir);
}

void AIDriver::HeadAnywhereElse() {
    Vec3 heading;
    do {
        // Drawn in its own statement, because C++ doesn't fix the order in which function
        // arguments are evaluated. This way x always gets the first random number.
        const float x = Range(-1.f, 1.f);
        heading = Normalised(Vec3(x, 0, Range(-1.f, 1.f)));
    } while (heading == Vec3(0) || Equal(heading, Heading()));
    SetHeading(heading);
}

void AIDriver::HeadForNoise() {
    auto* hearing = HandleOf<RayHandle3DToGetNoise>(*total);
    if (!hearing || !hearing->NoiseTrans() || !Move()) return;

    const Vec3 way = ToLocal(*hearing->NoiseTrans() - Position());
    // "In front" is judged by the heading, not by Facing(). The noise is kept here, so later calls
    // can correct the heading. `way` needn't have length 1, since Push normalises it when WalkOn
    // uses it.
    if (way.x * Heading().x > 0) return SetHeading(way);
    Push({way.x, way.z}, turnStrength);
    // Forgotten after one small push, so that the same noise doesn't turn the character again in
    // the next update.
    hearing->ClearNoise();
}

// ---- Buttons

ButtonAction* AIDriver::ParameterButton(std::string_view parameter) const {
    if (!total->actionManager) return nullptr;
    return total->actionManager->FindAction<ParameterAction>([&](const ParameterAction& each) { return each.ParameterStr() == parameter; });
}

ButtonAction* AIDriver::SkillButton(std::string_view skillID) const {
    // Without the check for an empty id, it would match a SkillAction whose skillID is empty.
    if (!total->actionManager || skillID.empty()) return nullptr;
    return total->actionManager->FindAction<SkillAction>([&](const SkillAction& each) { return each.skillID == skillID; });
}

void AIDriver::Down(ButtonAction* button) const {
    if (button) button->Down(delta);
}

void AIDriver::Hold(ButtonAction* button, AIUpdateMode mode) const {
    // With `click`, each call is a new Down; with `press`, it is a Press. A null button is
    // ignored, so the result of a button search can be passed on unchecked.
    if (button) mode == AIUpdateMode::click ? button->Down(delta) : button->Press(delta);
}

void AIDriver::Up(ButtonAction* button) const {
    if (button) button->Up(delta);
}

// ---- Skills

SkillAbility* AIDriver::Skill(std::string_view skillID) const {
    return total->skillManager ? total->skillManager->GetSkillAbility(skillID) : nullptr;
}

bool AIDriver::CanUse(std::string_view skillID) const {
    SkillAbility* skill = Skill(skillID);
    return skill && skill->CheckSkill();
}

bool AIDriver::IsReleasing(std::string_view skillID) const { return total->skillManager && total->skillManager->IsReleasing(skillID); }

bool AIDriver::HasMissed(std::string_view skillID) const {
    // dynamic_cast of a null pointer gives null, so one check covers both a missing skill and a
    // skill without this interface. The functions below rely on this too.
    const auto* skill = dynamic_cast<const IAttackMiss*>(Skill(skillID));
    return skill && skill->MissComplete();
}

bool AIDriver::HasDashedIntoGround(std::string_view skillID) const {
    const auto* skill = dynamic_cast<const GroundDashKeepSkillAbility*>(Skill(skillID));
    return skill && skill->IsSetOver();
}

SceneObject* AIDriver::SignOf(std::string_view skillID) const {
    const auto* skill = dynamic_cast<const ISignShow*>(Skill(skillID));
    return skill ? skill->SignShow() : nullptr;
}

void AIDriver::SteerSign(std::string_view skillID, const SceneObject* target) {
    const SceneObject* sign = SignOf(skillID);
    // The direction starts at the sign, not at the character, because the stick moves the sign
    // here. The height difference is left out.
    if (sign && target) PushAlong(RemoveY(target->Position() - sign->Position()), 1, {});
}

bool AIDriver::IsSignNear(std::string_view skillID, const SceneObject* target, float radius) const {
    const SceneObject* sign = SignOf(skillID);
    // An inactive sign never counts as near. Unlike in SteerSign, height matters: with radius 2, a
    // target 3 above the sign is too far away.
    return sign && sign->IsActiveSelf() && target && Zone::Sphere(radius).Contains(target->Position() - sign->Position());
}

// ---- Senses

bool AIDriver::HasHeardNoise() const {
    const auto* hearing = HandleOf<RayHandle3DToGetNoise>(*total);
    return hearing && hearing->NoiseTrans();
}

void AIDriver::KeepNoisesFor(float seconds) const {
    if (auto* hearing = HandleOf<RayHandle3DToGetNoise>(*total)) hearing->SetLifeTime(seconds);
}

CharacterTotalController* AIDriver::SeenAttacker() const {
    const auto* handle = HandleOf<RayHandle3DToCheckAttack>(*total);
    return handle ? handle->Attacker() : nullptr;
}

bool AIDriver::RemembersHurt() const {
    const auto* handle = HandleOf<RayHandle3DToGetHurt>(*total);
    return handle && handle->HurtPoint();
}

CharacterTotalController* AIDriver::RememberedAttacker() const {
    // RemembersHurt has already checked the handle and the hurt point, so both can be
    // dereferenced. The attacker itself can still be null, so a null result doesn't mean that no
    // hurt is remembered.
    return RemembersHurt() ? HandleOf<RayHandle3DToGetHurt>(*total)->HurtPoint()->attacker.Get() : nullptr;
}

void AIDriver::SetAttackerRange(float range) const {
    if (Detection3DToCheckAttack* sense = AttackSenseOf(*total)) sense->range = range;
}

void AIDriver::LookForAttackers(bool on) const {
    if (Detection3DToCheckAttack* sense = AttackSenseOf(*total)) sense->isOpenSeek = on;
}

void AIDriver::WatchForBarriers(bool on) {
    // Reached through the MoveAction, not the rayController, so without a MoveAction nothing is
    // switched.
    const RayHandle3DToBarrier* handle = Move() ? Move()->RayHandle() : nullptr;
    if (handle && handle->Detection()) handle->Detection()->openBarrier = on;
}

bool AIDriver::IsAtBarrier() { return Move() && Move()->IsPushToBarrier(); }

// ---- Appearance and speech

bool AIDriver::IsInStateTagged(std::string_view tag) const {
    // An empty tag matches no state.
    return !tag.empty() && total->Animator() && total->Animator()->Current().IsTagged(tag);
}

// The 0 for a missing animator can't be told apart from a real state value of 0.
float AIDriver::StateValue() const { return total->Animator() ? total->Animator()->GetFloat(BaseParameters::StateID) : 0; }

void AIDriver::SetStateValue(float value) const {
    // Writes through the StateChangeAction, while StateValue reads from the animator. A character
    // with an animator but without this action can be queried but not changed.
    if (auto* action = ActionOf<StateChangeAction>(*total)) action->StateChange(value);
}

void AIDriver::ChangeTag(EntityTag tag) const {
    if (auto* action = ActionOf<TagChangeAction>(*total)) action->TagChange(tag);
}

void AIDriver::Fade(bool appears, float speed) const {
    if (auto* action = ActionOf<AlphaAction>(*total)) appears ? action->Appear(speed, true) : action->DisAppear(speed, true);
}

ITalkPoint* AIDriver::TalkPoint() const {
    const auto* action = ActionOf<TalkAction>(*total);
    return action ? action->TalkPoint() : nullptr;
}

bool AIDriver::IsTalking() const { return TalkPoint() && TalkPoint()->IsTalking(); }

void AIDriver::Say(const std::string& text, bool withCamera) const {
    // Empty text opens no box, and leaves one that is already open as it is.
    if (TalkPoint() && !text.empty()) OpenTalkBoxForTips(*TalkPoint(), text, withCamera);
}

void AIDriver::StopSaying() const {
    if (TalkPoint()) CloseTalkBox(*TalkPoint());
}

}  // namespace tallivar
