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
    // After everything that moves in a step.
    static constexpr int order = 1000;
    using Path = std::vector<Vec2>;

    // The enabled colliders.
    static std::span<FlatCollider* const> All();

    Vec2 offset;
    // If either of two colliders is a trigger, trigger areas are notified of the contact, otherwise collision areas.
    bool isTrigger = false;

    // Its closed outlines in its object's space, without the offset. An outline inside another one is a hole.
    virtual int PathCount() const = 0;
    virtual std::span<const Vec2> GetPath(int index) const = 0;

    // Its position in the world, enabled or not.
    Vec3 ToWorld(Vec2 pathPoint) const;
    Bounds WorldBounds() const override;
    bool Contains(Vec2 worldPoint) const;
    bool Overlaps(const FlatCollider& other) const;
    // The distance along the ray at which it is hit. A ray without depth runs in the collider's plane, and hits it at 0 if it starts
    // inside.
    std::optional<float> Cast(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Fields<FlatCollider>& f);

private:
    // Whether the test is true for any edge, which is given as two points in the world.
    template <class Test>
    bool AnyEdge(Test test) const;
    void Tell(TouchPhase phase, FlatCollider& other);

    std::vector<Ref<FlatCollider>> touching_;
};

// A rectangle around the offset.
class FlatBox final : public FlatCollider {
public:
    Vec2 size{1};

    int PathCount() const override { return 1; }
    std::span<const Vec2> GetPath(int index) const override;
    static void Describe(Fields<FlatBox>& f);

private:
    mutable std::array<Vec2, 4> corners_;
};

// Outlines of any shape.
class FlatPolygon final : public FlatCollider {
public:
    std::vector<Path> paths;

    int PathCount() const override { return static_cast<int>(paths.size()); }
    std::span<const Vec2> GetPath(int index) const override { return paths.at(index); }
    static void Describe(Fields<FlatPolygon>& f);
};

// The outline with the point that is nearest to a position in the world, and that point. Empty for a collider without points.
std::span<const Vec2> GetNearestPaths(Vec2 pos, const FlatCollider& collider, Vec2* nearestPoint = nullptr);
// Sets whether the object's flat collider is a trigger, or all active ones at and below it.
void SetColliderTrigger(SceneObject& object, bool trigger, bool includeChildren = false);

}  // namespace tallivar
