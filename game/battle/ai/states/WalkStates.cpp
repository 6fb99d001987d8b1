#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/Slot.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/ai/Zone.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// States that push the stick. For most, the update value is the strength of the push.
namespace {

constexpr float usualStrength = 0.5f;
float StrengthOf(const GraphValue& value) { return value.As<float>().value_or(usualStrength); }

const Slot strengthSlot = slots::Optional(slots::Number);
// The position relative to the target, the box or radius in which the walk ends, the strength of the first push, and whether path finding
// is wanted. For leaving, also whether to ignore x and z.
const Slot movementSlot = slots::List(slots::Vector3, slots::Vector3 | slots::Number, slots::Number, slots::Optional(slots::Bool));
const Slot leavingSlot = slots::List(slots::Vector3, slots::Vector3 | slots::Number, slots::Number, slots::Optional(slots::Bool),
                                     slots::Optional(slots::Bool), slots::Optional(slots::Bool));

class WalkState final : public FSMState {
    void EnterState(const GraphValue& value) override { Action(value); }
    void Action(const GraphValue& value) override { Driver().WalkOn(StrengthOf(value)); }
};
AI_STATE(Walk).Enter(strengthSlot).Tick(strengthSlot);

// Walks to a position beside the target, and then faces the target.
class MoveToTargetState : public FSMState {
protected:
    void EnterState(const GraphValue& value) override {
        offset_ = value[0].As<Vec3>().value_or(Vec3(0));
        stop_ = ZoneOf(value[1]);
        Action(value[2]);
    }
    void Action(const GraphValue& value) override {
        if (const SceneObject* target = Followed()) WalkTo(*target, Driver().PlaceBeside(*target, offset_), StrengthOf(value));
    }

    virtual SceneObject* Followed() const { return Target(); }
    virtual void WalkTo(const SceneObject& target, Vec3 goal, float strength) {
        if (Driver().Approach(goal, stop_, strength)) Driver().Face(target.Position() - Driver().Position());
    }

    Vec3 offset_;
    Zone stop_;
};
AI_STATE(MoveToTarget).Enter(movementSlot).Tick(strengthSlot);

class MoveToPlayerState final : public MoveToTargetState {
    SceneObject* Followed() const override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        return hero && Controller().FindState(StateID::TargetManage) ? &hero->GetObject() : nullptr;
    }
};
AI_STATE(MoveToPlayer).Enter(movementSlot).Tick(strengthSlot);

// For a room with a dividing wall. A goal on the other side is reached through the opening.
class MoveToTargetViaHallLabExitState final : public MoveToTargetState {
    static constexpr Vec3 HallLabExitPoint{8.573f, 0, 20.824f};
    static constexpr float HallLabExitRadius = 0.35f;

    void EnterState(const GraphValue& value) override {
        routingToHallLabExit_ = false;
        MoveToTargetState::EnterState(value);
    }
    void WalkTo(const SceneObject& target, Vec3 goal, float strength) override {
        const Vec3 here = Driver().Position();
        const Vec3 opening(HallLabExitPoint.x, here.y, HallLabExitPoint.z);
        const Zone atOpening = Zone::Sphere(HallLabExitRadius);
        const bool isBetween = (here.x - opening.x) * (goal.x - opening.x) < 0;
        routingToHallLabExit_ |= isBetween && !atOpening.Contains(here - opening) && !atOpening.Contains(goal - opening);
        if (!routingToHallLabExit_) return MoveToTargetState::WalkTo(target, goal, strength);
        routingToHallLabExit_ = !Driver().Approach(opening, atOpening, strength);
    }

    bool routingToHallLabExit_ = false;
};
AI_STATE(MoveToTargetViaHallLabExit).Enter(movementSlot).Tick(strengthSlot);

// Walks out of the zone around the target. The target is the one at the time when the state was entered.
class LeaveToTargetState final : public MoveToTargetState {
    void EnterState(const GraphValue& value) override {
        target_ = Driver().RootOf(Target());
        locks_ = {value[4].As<bool>().value_or(false), value[5].As<bool>().value_or(false)};
        MoveToTargetState::EnterState(value);
    }
    void ExitState(const GraphValue&) override { target_ = nullptr; }

    SceneObject* Followed() const override { return target_.Get(); }
    void WalkTo(const SceneObject& target, Vec3 goal, float strength) override {
        if (!Driver().Leave(goal, stop_, strength, locks_)) Driver().Face(Driver().Position() - target.Position());
    }

    Ref<SceneObject> target_;
    PushLocks locks_;
};
AI_STATE(LeaveToTarget).Enter(leavingSlot).Tick(strengthSlot);

// Walks to one random point after another around the target. The points are between two boxes or two radii.
class RandomMoveWithTargetState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        inner_ = ZoneOf(value[0]);
        outer_ = ZoneOf(value[1]);
        ChoosePoint();
        Action(value[2] == GraphValue(0.f) ? GraphValue() : value[2]);
    }
    void Action(const GraphValue& value) override {
        const SceneObject* target = Target();
        if (target && Driver().Approach(target->ToWorld(randomPoint_), Zone::Box(Vec3(1)), StrengthOf(value))) ChoosePoint();
    }

    void ChoosePoint() {
        randomPoint_ = Vec3(0);
        if (inner_.size && outer_.size) randomPoint_ = RandomPointBetween(*inner_.size, *outer_.size);
        if (inner_.radius && outer_.radius) randomPoint_ = RandomPointBetween(*inner_.radius, *outer_.radius);
    }

    Zone inner_, outer_;
    Vec3 randomPoint_;
};
AI_STATE(RandomMoveWithTarget)
    .Enter(slots::List(slots::Vector3, slots::Vector3, strengthSlot) | slots::List(slots::Number, slots::Number, strengthSlot))
    .Tick(strengthSlot);

AI_STATE(MoveWithPoints)
    .Enter(slots::ListOf(slots::AnObject()))
    .Tick(slots::Optional(slots::List(slots::Vector3, slots::Vector3, strengthSlot, slots::Optional(slots::Bool))));

// Walks to a random point nearby and stays there.
class WanderingState final : public FSMState {
    static constexpr float reach = 5, height = 0.1f, nearEnough = 0.2f;

    void EnterState(const GraphValue& value) override {
        spot_ = Driver().Position();
        spot_.x += Range(-reach, reach);
        spot_.y = height;
        spot_.z += Range(-reach, reach);
        Action(value);
    }
    void Action(const GraphValue& value) override {
        const Vec3 way = spot_ - Driver().Position();
        if (glm::length(way) > nearEnough && way.x != 0 && way.z != 0) Driver().Push({way.x, way.z}, StrengthOf(value));
    }

    Vec3 spot_;
};
AI_STATE(Wandering).Enter(strengthSlot).Tick(strengthSlot);

// Flees from the last attacker that the character has seen.
class InputDirDodgeAttackState final : public FSMState {
    void EnterState(const GraphValue& value) override { Action(value); }
    void Action(const GraphValue&) override {
        if (const CharacterTotalController* attacker = Driver().SeenAttacker()) currentAttackTrans_ = attacker->GetObject();
        if (currentAttackTrans_) Driver().FleeFrom(*currentAttackTrans_, 1);
    }
    void ExitState(const GraphValue&) override { currentAttackTrans_ = nullptr; }

    Ref<SceneObject> currentAttackTrans_;
};
AI_STATE(InputDirDodgeAttack);

class SkillSignState final : public FSMState {
    void Action(const GraphValue& value) override { Driver().SteerSign(TextOf(value), Target()); }
};
AI_STATE(SkillSign).Enter(slots::Optional(slots::Text)).Tick(slots::Text);

}  // namespace

void MoveWithPointsState::Action(const GraphValue& value) {
    if (currentPoint) Driver().Approach(currentPoint->Position(), {value[1].As<Vec3>()}, StrengthOf(value[2]));
}

}  // namespace tallivar
