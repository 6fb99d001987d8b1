#pragma once

#include <span>
#include <vector>

#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"

namespace tallivar {

// Something that a sensor has found, with the box around all its colliders that were found.
struct SensorSignal {
    Ref<SceneObject> object;
    float strength = 1;
    Bounds bounds;
};

// What counts as found: the object of a collider, or that of its body. Colliders without a body aren't found then.
enum class SensorFinds { Colliders, Bodies };
ENUM_NAMES(SensorFinds, Colliders, Bodies);

// A character's sense. It looks only when it is pulsed, and keeps its result until the next pulse. Its sizes are metres in the world:
// they don't grow with its object.
class Sensor : public Component {
public:
    virtual void Pulse() = 0;

    // In order of creation.
    std::span<const SensorSignal> Signals() const { return signals_; }
    // By the distance to their bounds; null if nothing that was found still lives.
    const SensorSignal* Nearest() const;

    LayerMask layers = LayerMask::All();
    bool seesVolumes = true;
    std::vector<Ref<SceneObject>> ignored;
    SensorFinds finds = SensorFinds::Colliders;

    static void Describe(Fields<Sensor>& f);

protected:
    ColliderFilter Filter() const;
    void Report(const Collider& collider);

    std::vector<SensorSignal> signals_;
};

enum class SensorDirection { Right, Up, Forward };
ENUM_NAMES(SensorDirection, Right, Up, Forward);

// Feels along one of its object's axes for the first thing in the way: with a ray, with a sphere if it has a radius, with a capsule
// that stands along the object's up axis if it has a height too.
class RaySensor final : public Sensor {
public:
    void Pulse() override;

    const std::optional<RayHit>& Hit() const { return hit_; }
    // The hit's distance as a part of the length; 1 without a hit.
    float PartOfLength() const { return partOfLength_; }

    SensorDirection direction = SensorDirection::Forward;
    float length = 1, radius = 0;
    float height = 0;  // Between the middles of the caps.

    static void Describe(Fields<RaySensor>& f);

private:
    std::optional<RayHit> hit_;
    float partOfLength_ = 1;
};

// Finds everything within a sphere, box or capsule.
class RangeSensor final : public Sensor {
public:
    void Pulse() override;

    const Shape& GetShape() const { return shape; }
    void SetShape(const Shape& changed) { shape = changed; }

    Shape shape{.kind = ShapeKind::Sphere, .radius = 1};

    static void Describe(Fields<RangeSensor>& f);

private:
    std::vector<Collider*> found_;
};

// Looks at what a range sensor has found, up to a distance, and keeps as its own signals those to whose middle the way is free.
class SightSensor final : public Sensor {
public:
    struct Sight {
        SensorSignal signal;
        Ray ray;  // Its direction reaches to the middle.
        bool visible;
    };

    // Pulse takes the range sensor's result as it is.
    void Pulse() override;
    void PulseAll();

    // One for each object in range, seen or not.
    std::span<const Sight> Sights() const { return sights_; }

    Ref<RangeSensor> range;
    float distance = 10;
    LayerMask blockedBy;

    static void Describe(Fields<SightSensor>& f);

private:
    bool IsWayFree(const Ray& ray, const SceneObject& target);

    std::vector<Sight> sights_;
    std::vector<RayHit> inTheWay_;
};

}  // namespace tallivar
