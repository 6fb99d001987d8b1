#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Touch.h"

namespace tallivar {

class FlatCollider;

// Components with this interface are notified of the flat colliders that touch those on their object, while they are enabled, in each
// physics step and by the rules of engine/physics/Touch.h. Layers and depth don't matter: two colliders touch if they overlap as seen along
// z.
class FlatTouchListener {
public:
    virtual void OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) = 0;

protected:
    ~FlatTouchListener() = default;
};

// A two-dimensional collider on its object's x and y axes, for props that are clicked or move across each other. It stops nothing, and
// touches only other flat colliders.
class FlatCollider : public Component, public HasBounds {
public:
    // Makes the check for contacts run after all components that move objects in the same physics step.
    static constexpr int order = 1000;
    using Path = std::vector<Vec2>;

    // Returns all flat colliders that are enabled now.
    static std::span<FlatCollider* const> All();

    Vec2 offset;
    // If either of two touching colliders is a trigger, areas such as `TriggerArea` react to the contact, otherwise those such as
    // `CollisionArea`.
    bool isTrigger = false;

    // The collider's closed outlines, in the object's space and without `offset`. An outline inside another one is a hole.
    virtual int PathCount() const = 0;
    virtual std::span<const Vec2> GetPath(int index) const = 0;

    // Queries about the collider's shape in the world. They also work while it is disabled.
    Vec3 ToWorld(Vec2 pathPoint) const;
    Bounds WorldBounds() const override;
    bool Contains(Vec2 worldPoint) const;
    bool Overlaps(const FlatCollider& other) const;
    // Returns the distance along the ray at which it hits the collider, or nothing if it misses. A ray that doesn't change in z is treated
    // as lying in the collider's plane, and returns 0 if it starts inside the collider.
    std::optional<float> Cast(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Fields<FlatCollider>& f);

private:
    // Returns whether `test` is true for any edge of the outlines. It is called with the edge's two end points in the world.
    template <class Test>
    bool AnyEdge(Test test) const;
    void Tell(TouchPhase phase, FlatCollider& other);

    std::vector<Ref<FlatCollider>> touching_;
};

// A rectangular flat collider, centred on `offset`.
class FlatBox final : public FlatCollider {
public:
    Vec2 size{1};

    int PathCount() const override { return 1; }
    std::span<const Vec2> GetPath(int index) const override;
    static void Describe(Fields<FlatBox>& f);

private:
    mutable std::array<Vec2, 4> corners_;
};

// A flat collider with outlines of any shape.
class FlatPolygon final : public FlatCollider {
public:
    std::vector<Path> paths;

    int PathCount() const override { return static_cast<int>(paths.size()); }
    std::span<const Vec2> GetPath(int index) const override { return paths.at(index); }
    static void Describe(Fields<FlatPolygon>& f);
};

// Returns the outline that contains the corner nearest to a position in the world, and sets `nearestPoint` to that corner. The result is
// empty if the collider has no outline.
std::span<const Vec2> GetNearestPaths(Vec2 pos, const FlatCollider& collider, Vec2* nearestPoint = nullptr);
// Sets whether the object's flat collider is a trigger, or all active ones at and below it.
void SetColliderTrigger(SceneObject& object, bool trigger, bool includeChildren = false);

}  // namespace tallivar
