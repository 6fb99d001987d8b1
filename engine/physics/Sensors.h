#pragma once

#include <span>
#include <vector>

#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"

namespace tallivar {

// Something that a sensor has detected, with the bounds of all its detected colliders.
struct SensorSignal {
    Ref<SceneObject> object;
    float strength = 1;
    Bounds bounds;
};

// What a sensor reports when it detects a collider: the collider's object, or the object of the body to which it belongs. In the second
// case, colliders without a body are ignored.
enum class SensorFinds { Colliders, Bodies };
ENUM_NAMES(SensorFinds, Colliders, Bodies);

// Base of a character's sensors. A sensor only searches when Pulse is called, and keeps its result until the next call. Its size is in
// metres in the world and doesn't scale with its object.
class Sensor : public Component {
public:
    virtual void Pulse() = 0;

    // What the last Pulse has detected, in the order in which the colliders were created.
    std::span<const SensorSignal> Signals() const { return signals_; }
    // The detected object whose bounds are nearest to the sensor. Null if none of the objects exists any more.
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

// Detects the first obstacle along one of its object's axes: with a ray, with a sphere if it has a radius, or with a capsule along the
// object's up axis if it has a height too.
class RaySensor final : public Sensor {
public:
    void Pulse() override;

    const std::optional<RayHit>& Hit() const { return hit_; }
    // The distance to the obstacle as a fraction of the ray's length. 1 if there is none.
    float PartOfLength() const { return partOfLength_; }

    SensorDirection direction = SensorDirection::Forward;
    float length = 1, radius = 0;
    float height = 0;  // the distance between the centres of the half spheres at the capsule's ends

    static void Describe(Fields<RaySensor>& f);

private:
    std::optional<RayHit> hit_;
    float partOfLength_ = 1;
};

// Detects everything within a sphere, box or capsule.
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

// Finds out which of the objects that a range sensor has detected can be seen: those within a distance whose centre can be reached without
// an obstacle.
class SightSensor final : public Sensor {
public:
    struct Sight {
        SensorSignal signal;
        Ray ray;  // starts at the sensor; its direction reaches to the object's centre, so it isn't normalised
        bool visible;
    };

    // Checks which of the objects that the sensor "range" has already detected can be seen. PulseAll first makes that sensor search again.
    void Pulse() override;
    void PulseAll();

    // The result for each object that was checked, visible or not.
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
