#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"

namespace tallivar {

class Body;
class Solid;

// The room that an object takes: a box, sphere or capsule that grows with it and lies on its layer. A solid one stops bodies; a volume
// only notices who is inside. It belongs to the nearest body at or above its object, and without one it stands still.
class Collider final : public Component, public HasBounds, public TreeListener {
public:
    // Before the game's components, whose enabled hooks may already search.
    static constexpr int order = -20;

    explicit Collider(const Shape& shape = {}, bool isVolume = false);
    ~Collider() override;

    // Its shape. Every change counts at once.
    const Shape& GetShape() const { return shape_; }
    void SetShape(const Shape& shape);
    void SetCentre(Vec3 centre);
    void SetSize(Vec3 size);
    void SetRadius(float radius);
    void SetHeight(float height);
    bool IsVolume() const { return isVolume_; }
    void SetVolume(bool isVolume);

    // Where it is, switched on or not.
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
    // Its solid part has to be made anew before the next step.
    void LeaveSimulation();

    Shape shape_;
    bool isVolume_;

    // While it is on.
    Ref<Body> body_;
    PlacedShape placed_;
    int layer_ = 0, placeInList_ = -1;
    unsigned timesOn_ = 0;
    std::unique_ptr<Solid> fixed_;
    bool waitsForSimulation_ = false;

    // The listening components, and a number that changes with the components of the two objects on which they stand.
    struct Hearer {
        Ref<Component> component;
        TouchListener* listener;
    };
    std::vector<Hearer> hearers_;
    std::uint64_t hearersStamp_ = 0;
};

}  // namespace tallivar
