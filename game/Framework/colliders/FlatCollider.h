#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Touch.h"

namespace tallivar {

class FlatCollider;

// Enabled components with this interface hear of the flat colliders on their object, in each physics step, by the rules of
// engine/physics/Touch.h. Neither layers nor depth count: two touch if they overlap as seen along z.
class FlatTouchListener {
public:
    virtual void OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) = 0;

protected:
    ~FlatTouchListener() = default;
};

// An outline on its object's x and y, for props that are pointed at or pass over each other. It stops nothing and meets only its own kind.
class FlatCollider : public Component, public HasBounds {
public:
    // After everything that moves in a step.
    static constexpr int order = 1000;
    using Path = std::vector<Vec2>;

    // The enabled ones.
    static std::span<FlatCollider* const> All();

    Vec2 offset;
    // Where either of two is a trigger, their touch is one for trigger areas; else for collision areas.
    bool isTrigger = false;

    // Its closed outlines in its object's space, before the offset. One inside another is a hole.
    virtual int PathCount() const = 0;
    virtual std::span<const Vec2> GetPath(int index) const = 0;

    // Where it is in the world, switched on or not.
    Vec3 ToWorld(Vec2 pathPoint) const;
    Bounds WorldBounds() const override;
    bool Contains(Vec2 worldPoint) const;
    bool Overlaps(const FlatCollider& other) const;
    // How far along the ray it is met. A ray without depth runs in the collider's plane, and meets it at once if it starts inside.
    std::optional<float> Cast(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Fields<FlatCollider>& f);

private:
    // Whether the test holds for any edge, given as two points in the world.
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

// The path with the point that lies nearest to a place in the world, and that point; empty for a collider without points.
std::span<const Vec2> GetNearestPaths(Vec2 pos, const FlatCollider& collider, Vec2* nearestPoint = nullptr);
// Makes the object's flat collider a trigger or not, or all that are active at and below it.
void SetColliderTrigger(SceneObject& object, bool trigger, bool includeChildren = false);

}  // namespace tallivar
