/*
 * Drives a character along a straight course during part of a state. Enter fixes aim, start point
 * and course once, BeginRange prepares the attack volume and collisions, InRange sets the
 * velocity, and EndRange stops the motor and undoes the layer change. Progress is measured from
 * the position relative to `start_`, not from time. PlanCourse changes no member, so other
 * behaviours can call it for their own use. Separately, Check searches a state plan for attacks
 * whose volume doesn't reach past the body.
 */
#include "game/battle/actions/states/AddSpeedStateBehaviour.h"

#include "engine/animation/machines/MachinePlan.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Layers.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/battle/actions/motion/LevelVelocity.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

constexpr MachineName blockedValue = "Blocked";
constexpr float endTolerance = 0.03f;
constexpr float steerRate = 20;  // how fast the character returns to its course when others have pushed it aside, per second

// Props count as walls for those who can't step over them. The sphere is a little smaller than the body, so that it doesn't start inside a
// wall that the body touches.
std::optional<float> DistanceToWall(const CharacterTotalController& total, Vec3 direction, float reach) {
    constexpr float margin = 0.1f, height = 0.8f;
    const PlacedShape feeler = PlacedShape::Sphere(total.Position() + Vec3(0, height, 0), std::max(total.Radius() - margin, margin));
    const LayerMask walls = LayerMask::Named({"Scenery", "BarrierMain"}) & Physics::WhomMeets(total.GetObject().Layer());
    const std::optional<RayHit> hit = Physics::Cast(feeler, direction, reach + margin, walls);
    if (!hit) return std::nullopt;
    // The sphere lacks `margin` of the body's radius, which costs more distance at a slanted wall:
    // head-on 0.1 / 1 = 0.1 m, at 60° to the normal 0.1 / 0.5 = 0.2 m. The lower limit prevents a
    // division by 0.
    const float squareness = std::max(-glm::dot(direction, hit->normal), margin);
    return Clamp(hit->distance - margin / squareness, 0.f, reach);
}

// How far a sphere reaches from the character, at the level of the ground.
float ReachOf(const Collider& sphere, const CharacterTotalController& total) {
    const PlacedShape placed = sphere.Placed();
    const Vec3 offset = placed.centre - total.Position();
    return glm::length(Vec2(offset.x, offset.z)) + placed.radius;
}

// Returns the state's first behaviour of that class, or null.
template <class Behaviour>
const Behaviour* FindIn(std::span<const std::unique_ptr<StateBehaviour>> behaviours, const MachineState& state) {
    for (const int index : state.behaviours) {
        if (const auto* found = dynamic_cast<const Behaviour*>(behaviours[index].get())) return found;
    }
    return nullptr;
}

}  // namespace

void AddSpeedStateBehaviour::Describe(Fields<AddSpeedStateBehaviour>& f) {
    f.Base<TimedStateBehaviour>();
    f("speed", &AddSpeedStateBehaviour::speed);
    f("toTarget", &AddSpeedStateBehaviour::toTarget);
    f("passThrough", &AddSpeedStateBehaviour::passThrough);
    f("lead", &AddSpeedStateBehaviour::lead);
}
REGISTER(AddSpeedStateBehaviour);

const AddSpeedStateBehaviour* AddSpeedStateBehaviour::OfMainState(const StateMachine& machine, int layer) {
    const MachineLayerPlan& plan = machine.Controller()->layers[layer];
    const int state = plan.Find(machine.Main(layer).path);
    return state == MachineState::none ? nullptr : FindIn<AddSpeedStateBehaviour>(machine.AllBehaviours(), plan.states[state]);
}

void AddSpeedStateBehaviour::Check(const CharacterTotalController& total, const MachinePlan& plan, std::vector<std::string>& faults) {
    auto* volumes = total.GetObject().InChildren<BattleObjectManager>(Inactive::Too);
    const auto* body = total.Get<Collider>();
    if (!volumes || !body) return;
    for (const MachineState& state : plan.layers.front().states) {
        const auto* movement = FindIn<AddSpeedStateBehaviour>(plan.behaviours, state);
        const auto* attack = FindIn<AttackStateBehaviour>(plan.behaviours, state);
        // With `passThrough` the body is meant to go through others, so the volume's reach doesn't
        // matter here.
        if (!movement || movement->passThrough || !attack) continue;
        for (const BattleCmd& command : attack->battleArr) {
            const BattleDamageObject* volume = volumes->FindATKObject(command.key);
            const Collider* reach = volume && volume->battleTrigger ? volume->battleTrigger->Get<Collider>() : nullptr;
            // Example: a sphere of radius 0.25 whose centre is 0.25 m ahead reaches 0.5 m. With a
            // body radius of 0.5 that is a fault, with 0.4 it isn't. Other shapes aren't checked.
            if (!reach || reach->GetShape().kind != ShapeKind::Sphere || ReachOf(*reach, total) > body->GetShape().radius) continue;
            faults.push_back(Format("\"{0}\" only shoves: its volume \"{1}\" reaches no further than the body, and it lacks passThrough",
                                    state.label, command.key));
        }
    }
}

AddSpeedStateBehaviour::Course AddSpeedStateBehaviour::PlanCourse(const CharacterTotalController& total, int layer, Vec3 direction,
                                                                  Vec3 point) const {
    if (ranges.empty()) return {};
    const StateMachine& machine = *total.Animator();
    // Spans from the start of the first range to the end of the last, so `ranges` must be in order
    // of time.
    Course course{StateRange{ranges.front().start, ranges.back().end}.In(machine, layer)};
    const float seconds = (course.range.validEnd - course.range.validStart) * machine.Main(layer).length;
    // Also keeps the division by `seconds` below valid. The course then has length 0, and InRange
    // counts it as finished.
    if (seconds <= 0) return course;

    course.speed = toTarget ? glm::length(RemoveY(point - total.Position())) / seconds : total.motor->AmendAddSpeed(speed);
    const std::optional<float> wall = DistanceToWall(total, direction, course.speed * seconds);
    // Example: 1 s at 8 m/s gives 8 m. A wall after 5 m shortens the length to 5 m, but not the
    // speed, so the character arrives after 0.625 s.
    course.length = wall.value_or(course.speed * seconds);
    course.endsAtWall = wall.has_value();
    return course;
}

void AddSpeedStateBehaviour::Enter() {
    const Aim aim = TakeAim();
    direction_ = aim.direction;
    start_ = Total().Position();
    course_ = PlanCourse(Total(), Layer(), aim.direction, aim.point);
    // Otherwise "Blocked" could still be set from an earlier charge that ended at a wall.
    Machine().SetBool(blockedValue, false);
    // Comes last, so that the base class starts with the course of this run.
    TimedStateBehaviour::Enter();
}

void AddSpeedStateBehaviour::BeginRange() {
    // Keeps the attack volume as wide as its warning lane, even if the character has been scaled.
    if (const BattleDamageObject* volume = Total().battleObjectManager->FindATKObject("Lunge"))
        volume->battleTrigger->GetObject().SetLocalScale(1.f / Total().GetObject().LocalScale());
    if (!passThrough) return;
    // The layer change lasts until EndRange removes the handle.
    layerHandle_.emplace(Total().GetObject(), 0).Add();
    layerHandle_->SetValue(1);
}

void AddSpeedStateBehaviour::InRange() {
    const Vec3 way = RemoveY(Total().Position() - start_);
    const float done = glm::dot(way, direction_), left = course_.length - done;
    // At (3, 0, 0.2) from the start with direction (1, 0, 0), `done` is 3 and `aside` is (0, 0,
    // 0.2), which asks for 0.2 × 20 = 4 m/s back to the line.
    const Vec3 aside = way - direction_ * done;
    const bool hasArrived = left <= endTolerance;
    if (hasArrived && course_.endsAtWall) Machine().SetBool(blockedValue, true);

    // Evaluated anew in each update, so the movement can continue after a freeze. When it pauses
    // or ends, the motor is stopped once and then left to others.
    const bool moves = !hasArrived && IsMainState() && !Total().Extra()->IsAnimFrozen();
    if (moves) {
        // Limits the last step to what is left: 0.05 m in a step of 0.02 s need 2.5 m/s, and a
        // higher speed would overshoot.
        const Vec3 ahead = direction_ * std::min(course_.speed, left / Time::step);
        DriveLevel(*Total().motor, ahead - ClampLength(aside * steerRate, course_.speed));
    } else if (isMoving_) {
        StopLevel(*Total().motor);
    }
    isMoving_ = moves;
}

void AddSpeedStateBehaviour::EndRange() {
    if (std::exchange(isMoving_, false)) StopLevel(*Total().motor);
    if (layerHandle_) layerHandle_->Remove();
    layerHandle_.reset();
}

}  // namespace tallivar
