#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"

namespace tallivar {

class Body;
class Solid;

// The space that an object takes up: a box, sphere or capsule that scales with the object and uses its layer. A solid collider stops
// bodies. A volume only detects what is inside it. A collider belongs to the nearest body at or above its object. Without a body, it is
// moved only by code, not by physics.
class Collider final : public Component, public HasBounds, public TreeListener {
public:
    // Colliders are enabled before the game's components, because those may already search for them in OnEnabled.
    static constexpr int order = -20;

    explicit Collider(const Shape& shape = {}, bool isVolume = false);
    ~Collider() override;

    // The collider's shape, and whether it is a volume. Every change takes effect at once.
    const Shape& GetShape() const { return shape_; }
    void SetShape(const Shape& shape);
    void SetSize(Vec3 size);
    void SetRadius(float radius);
    void SetHeight(float height);
    bool IsVolume() const { return isVolume_; }
    void SetVolume(bool isVolume);

    // The shape at its position in the world, whether the collider is enabled or not.
    PlacedShape Placed() const;
    Bounds WorldBounds() const override { return Placed().WorldBounds(); }
    Vec3 NearestPointOnBounds(Vec3 point) const { return WorldBounds().Nearest(point); }
    Body* GetBody() const;

    Event<const ColliderTouch&> onTouch;

    static void Describe(Fields<Collider>& f);
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAncestryChanged() override;

private:
    friend class Body;
    friend class ColliderLists;
    friend class PhysicsWorld;
    friend class Touches;

    void Changed();
    void FindBody();
    // Removes the collider from the simulation. If it is still needed there, it is added again before the next step.
    void LeaveSimulation();

    Shape shape_;
    bool isVolume_;

    // The following values are only valid while the collider is enabled.
    Ref<Body> body_;
    PlacedShape placed_;
    int layer_ = 0, placeInList_ = -1;
    unsigned timesOn_ = 0;
    std::unique_ptr<Solid> fixed_;
    bool waitsForSimulation_ = false;

    // The components that are notified of this collider's contacts. They are on its own object and on that of its body. "hearersStamp_"
    // shows whether the list is still valid.
    struct Hearer {
        Ref<Component> component;
        TouchListener* listener;
    };
    std::vector<Hearer> hearers_;
    std::uint64_t hearersStamp_ = 0;
};

}  // namespace tallivar
