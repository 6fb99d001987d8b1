/*
 * Implements the kinds of steering: seeking, arriving, fleeing, intercepting, following a path and
 * moving at random. Each `GetForce` works out a wanted velocity and passes it to `SteerTo`, which
 * needs the `vehicle` found in `OnStarted`; a result of zero means no push at all. The fleeing
 * kinds share one `GetForce` and differ only in `Escape`. The path, wander and random kinds also
 * remember a point, direction or time between calls, so their result depends on earlier calls.
 */
#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/ai/steering/Steering.h"
#include "game/battle/ai/steering/Vechile.h"
#include "game/common/RandomValues.h"

namespace tallivar {

enum class PatrolMode { Once, Loop, PingPong };
ENUM_NAMES(PatrolMode, Once, Loop, PingPong);

namespace {

// The locked axis is removed before normalising, so that the heading keeps its full length in the
// free axes.
Vec3 RandomHeading(LockedAxis locked) { return Normalised(WithoutAxis(Range(Vec3(-1), Vec3(1)), locked)); }

class SteeringForSeek final : public Steering {
public:
    static void Describe(Fields<SteeringForSeek>& f) {
        f.Base<Steering>();
        f("stopDis", &SteeringForSeek::stopDis);
    }

    float stopDis = 1;

    Vec3 GetForce(LockedAxis locked) override {
        const Offset offset = DisAndDirGet(target, locked);
        // Returns no force near the target instead of `SteerTo` with zero, which would brake
        // against the current velocity.
        return offset.distance <= stopDis ? Vec3(0) : SteerTo(offset.Toward() * speed);
    }
};
REGISTER(SteeringForSeek);

// Moves to the target. Accelerates by `speed` per second, and slows down from `slowRadius` to `arrivalRadius`.
class SteeringForArrival : public Steering {
public:
    static void Describe(Fields<SteeringForArrival>& f) {
        f.Base<Steering>();
        f("slowRadius", &SteeringForArrival::slowRadius);
        f("arrivalRadius", &SteeringForArrival::arrivalRadius);
    }

    float slowRadius = 5, arrivalRadius = 1;

    Vec3 GetForce(LockedAxis locked) override {
        const Offset offset = DisAndDirGet(target, locked);
        if (offset.distance > slowRadius) return SteerTo(offset.Toward() * FullSpeed());
        const bool isSlowing = offset.distance > arrivalRadius && offset.distance < slowRadius;
        // The wanted speed shrinks with the distance: with `speed` 2 and `slowRadius` 5, it is 1
        // at distance 2.5.
        return isSlowing ? SteerTo(offset.Toward() * offset.distance * speed / slowRadius) : Vec3(0);
    }

protected:
    // Builds on the current velocity, so the wanted speed grows from call to call: 3 now, `speed`
    // 2 and a frame of 0.5 seconds give 4.
    float FullSpeed() const { return glm::length(vehicle->currentForce) + speed * Time::Delta(); }
};
REGISTER(SteeringForArrival);

// Moves to the target in a curve around `barrierTarget`.
class SteeringForArrivalCurve final : public SteeringForArrival {
public:
    static void Describe(Fields<SteeringForArrivalCurve>& f) {
        f.Base<SteeringForArrival>();
        f("rate", &SteeringForArrivalCurve::rate);
        f("barrierTarget", &SteeringForArrivalCurve::barrierTarget);
    }

    float rate = 2;  // unused
    Ref<SceneObject> barrierTarget;

    Vec3 GetForce(LockedAxis locked) override {
        const float distance = DisAndDirGet(target, locked).distance;
        // The target is checked here because its position is read directly below.
        if (!target || (distance <= arrivalRadius && distance < slowRadius)) return Vec3(0);

        const Vec3 toTarget = target->Position() - GetObject().Position();
        const float end = arrivalRadius / 2;
        // Falls in a straight line to 0 at half of `arrivalRadius`. With radii 5 and 1, `speed` 9
        // and 2.75 left, it is 9 * 2.25 / 4.5 = 4.5. `FullSpeed` caps it, so that entering the
        // slow zone causes no jump in speed.
        const float slowSpeed = std::min(speed * (glm::length(toTarget) - end) / (slowRadius - end), FullSpeed());
        return SteerTo(Normalised(Heading(toTarget)) * (distance >= slowRadius ? FullSpeed() : slowSpeed));
    }

private:
    // Adds the part of the way that leads sideways past the barrier to the direct way. For (4, 0,
    // 3) with the barrier along x, that is (0, 0, 1) + (0.8, 0, 0.6). A barrier that is missing or
    // behind gives `ahead` <= 0 and the direct way. The lengths differ, so the caller normalises
    // the result.
    Vec3 Heading(Vec3 toTarget) const {
        const Vec3 toBarrier = barrierTarget ? Normalised(barrierTarget->Position() - GetObject().Position()) : Vec3(0);
        const float ahead = glm::dot(toTarget, toBarrier);
        return ahead <= 0 ? toTarget : Normalised(toTarget - ahead * toBarrier) + Normalised(toTarget);
    }
};
REGISTER(SteeringForArrivalCurve);

class SteeringForFlee : public Steering {
public:
    static void Describe(Fields<SteeringForFlee>& f) {
        f.Base<Steering>();
        f("keepDis", &SteeringForFlee::keepDis);
    }

    float keepDis = 5;

    Vec3 GetForce(LockedAxis locked) override {
        // Stored even when it is zero, so `expectForce` shows that there is nothing to flee from.
        expectForce = Escape(locked);
        return Equal(expectForce, Vec3(0)) ? Vec3(0) : SteerTo(expectForce);
    }

protected:
    // Subclasses override this to change what is fled from; `GetForce` handles the result the same
    // way for all.
    virtual Vec3 Escape(LockedAxis locked) const { return EscapeFrom(target, locked); }
    Vec3 EscapeFrom(const Ref<SceneObject>& threat, LockedAxis locked) const {
        const Offset offset = DisAndDirGet(threat, locked);
        return offset.distance > keepDis ? Vec3(0) : offset.Away() * speed;
    }
};
REGISTER(SteeringForFlee);

// Flees from several objects.
class SteeringForDisperse final : public SteeringForFlee {
public:
    static void Describe(Fields<SteeringForDisperse>& f) {
        f.Base<SteeringForFlee>();
        f("targetList", &SteeringForDisperse::targetList);
    }

    std::vector<Ref<SceneObject>> targetList;

private:
    Vec3 Escape(LockedAxis locked) const override {
        Vec3 sum;
        // Each threat within `keepDis` adds a velocity of length `speed`, so two on the same side
        // double it and two on opposite sides cancel out.
        for (const Ref<SceneObject>& threat : targetList) sum += EscapeFrom(threat, locked);
        return sum;
    }
};
REGISTER(SteeringForDisperse);

// Flees from the predicted position of the target, which is calculated with the speed of its own vehicle.
class SteeringForEvade final : public SteeringForFlee {
public:
    // At 0, a target at any distance above 0 is ignored; a larger value sets the range in which it
    // flees.
    SteeringForEvade() { keepDis = 0; }

private:
    Vec3 Escape(LockedAxis locked) const override {
        const float distance = DisAndDirGet(target, locked).distance;
        // The range is tested against where the target is now, but the flight leads away from
        // where it is predicted to be. The target must be checked first, since `PredictTarget`
        // reads it.
        return !target || distance > keepDis ? Vec3(0) : DisAndDirGet(PredictTarget(*vehicle, distance), locked).Away() * speed;
    }
};
REGISTER(SteeringForEvade);

// Heads for the point where the target is predicted to be, using the target's own maximum speed.
// With maximum speeds of 6 and 4 at distance 20, that is 2 seconds or 8 units ahead of it. A
// target without a `Vechile` gives no force.
class SteeringForIntercept final : public Steering {
    Vec3 GetForce(LockedAxis locked) override {
        const Vechile* prey = target ? target->Get<Vechile>() : nullptr;
        if (!prey) return Vec3(0);
        return SteerTo(DisAndDirGet(PredictTarget(*prey, DisAndDirGet(target, locked).distance), locked).Toward() * speed);
    }
};
REGISTER(SteeringForIntercept);

class SteeringForFollowPath final : public Steering {
public:
    static void Describe(Fields<SteeringForFollowPath>& f) {
        f.Base<Steering>();
        f("pathPoints", &SteeringForFollowPath::pathPoints);
        f("mode", &SteeringForFollowPath::mode);
    }

    std::vector<Ref<SceneObject>> pathPoints;
    PatrolMode mode = PatrolMode::Once;

    Vec3 GetForce(LockedAxis locked) override {
        if (pathPoints.empty() || isFollowComplete_) return Vec3(0);
        // Advances before `target` is read, so the force already leads to the next point. An empty
        // entry has distance 0 and is therefore passed over.
        if (DisAndDirGet(pathPoints[currentWPIndex_], locked).distance < nearEnough) Advance();
        target = pathPoints[currentWPIndex_];
        return isFollowComplete_ || !target ? Vec3(0) : SteerTo(Normalised(target->Position() - GetObject().Position()) * speed);
    }

private:
    static constexpr float nearEnough = 1;

    void Advance() {
        const bool isAtEnd = currentWPIndex_ + 1 == pathPoints.size();
        isFollowComplete_ = isAtEnd && mode == PatrolMode::Once;
        // Leaves the index on the last point, so it stays valid for the read in `GetForce`.
        if (isFollowComplete_) return;
        if (isAtEnd && mode == PatrolMode::PingPong) {
            // Turns the list itself around, so going back is also counted upwards. At C in A, B, C
            // the list becomes C, B, A, and the step below goes from 0 to 1, which is B.
            std::ranges::reverse(pathPoints);
            currentWPIndex_ = 0;
        }
        // The remainder takes `Loop` from the last point to the first, and keeps a path of one
        // point at 0.
        currentWPIndex_ = (currentWPIndex_ + 1) % pathPoints.size();
    }

    size_t currentWPIndex_ = 0;
    bool isFollowComplete_ = false;
};
REGISTER(SteeringForFollowPath);

// Moves to a new random point on a circle every `changeTime` seconds, even if the last one wasn't reached.
class SteeringForWander final : public Steering {
public:
    static void Describe(Fields<SteeringForWander>& f) {
        f.Base<Steering>();
        f("circlePoint", &SteeringForWander::circlePoint);
        f("circleRadius", &SteeringForWander::circleRadius);
        f("changeTime", &SteeringForWander::changeTime);
        f("stopDis", &SteeringForWander::stopDis);
    }

    Ref<SceneObject> circlePoint;
    float circleRadius = 0, changeTime = 3, stopDis = 1;

    Vec3 GetForce(LockedAxis locked) override {
        if (!circlePoint) return Vec3(0);
        if (Time::Now() >= changeAt_) {
            changeAt_ = Time::Now() + changeTime;
            tarPos_ = circlePoint->Position() + RandomHeading(locked) * circleRadius;
        }
        const Offset offset = DisAndDirGet(tarPos_, locked);
        // Once near the point, it gives no force until the time for a new point comes.
        return offset.distance <= stopDis ? Vec3(0) : SteerTo(offset.Toward() * speed);
    }

private:
    Vec3 tarPos_;
    double changeAt_ = 0;
};
REGISTER(SteeringForWander);

// Moves in a new random direction every `updateTime` seconds, and returns into a vertical rectangle around the target.
class SteeringForRandom final : public Steering {
public:
    static void Describe(Fields<SteeringForRandom>& f) {
        f.Base<Steering>();
        f("returnSpeed", &SteeringForRandom::returnSpeed);
        f("size", &SteeringForRandom::size);
        f("updateTime", &SteeringForRandom::updateTime);
    }

    float returnSpeed = 10, updateTime = 1;
    Vec2 size;

    Vec3 GetForce(LockedAxis) override {
        if (Time::Now() >= changeAt_) {
            changeAt_ = Time::Now() + updateTime;
            dir_ = RandomHeading(LockedAxis::None);
        }
        for (int axis = 0; target && axis < 2; ++axis) {
            const float offset = GetObject().Position()[axis] - target->Position()[axis];
            // Replaces the random part of this axis, and the new value stays until the next random
            // direction is chosen. With a width of 6, an object 4 to the right is past the limit
            // of 3 and gets -10, which is then multiplied by `speed`.
            if (std::abs(offset) >= size[axis] / 2) dir_[axis] = offset >= 0 ? -returnSpeed : returnSpeed;
        }
        return SteerTo(dir_ * speed);
    }

private:
    Vec3 dir_;
    double changeAt_ = 0;
};
REGISTER(SteeringForRandom);

}  // namespace
}  // namespace tallivar
