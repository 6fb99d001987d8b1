#include "game/Framework/colliders/FlatCollider.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "game/common/Lists.h"
#include "game/common/geometry/Shapes.h"

namespace tallivar {
namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

// The number of steps after which a ray crosses the edge from a to b. Empty if it doesn't.
std::optional<float> Crossing(Vec2 origin, Vec2 step, Vec2 a, Vec2 b) {
    const float slant = Cross(step, b - a);
    if (slant == 0) return std::nullopt;
    const float steps = Cross(a - origin, b - a) / slant, alongEdge = Cross(a - origin, step) / slant;
    return steps >= 0 && alongEdge >= 0 && alongEdge <= 1 ? std::optional(steps) : std::nullopt;
}

}  // namespace

void FlatCollider::Describe(Fields<FlatCollider>& f) {
    f("offset", &FlatCollider::offset);
    f("isTrigger", &FlatCollider::isTrigger);
}

std::span<FlatCollider* const> FlatCollider::All() { return The<Roster<FlatCollider>>().All(); }

void FlatCollider::OnEnabled() {
    // A pooled object may be disabled and enabled between two steps. It must still be reported as new.
    for (FlatCollider* other : All()) std::erase(other->touching_, Ref(this));
    The<Roster<FlatCollider>>().Add(*this);
}

void FlatCollider::OnDisabled() {
    The<Roster<FlatCollider>>().Remove(*this);
    touching_.clear();
}

Vec3 FlatCollider::ToWorld(Vec2 pathPoint) const { return GetObject().ToWorld({pathPoint + offset, 0}); }

template <class Test>
bool FlatCollider::AnyEdge(Test test) const {
    for (int index = 0; index < PathCount(); ++index) {
        const std::span<const Vec2> path = GetPath(index);
        for (size_t i = 0; i < path.size(); ++i) {
            if (test(ToWorld(path[i]), ToWorld(path[(i + 1) % path.size()]))) return true;
        }
    }
    return false;
}

Bounds FlatCollider::WorldBounds() const {
    std::optional<Bounds> bounds;
    for (int index = 0; index < PathCount(); ++index) {
        for (const Vec2& point : GetPath(index)) {
            if (!bounds) bounds = Bounds::Around(ToWorld(point), {});
            bounds->Include(ToWorld(point));
        }
    }
    return bounds.value_or(Bounds::Around(ToWorld({}), {}));
}

bool FlatCollider::Contains(Vec2 worldPoint) const {
    bool inside = false;
    for (int index = 0; index < PathCount(); ++index) {
        Scratch<Vec2> placed;
        for (const Vec2& point : GetPath(index)) placed->push_back(ToWorld(point));
        inside ^= IsPositionInPoly(*placed, worldPoint);
    }
    return inside;
}

bool FlatCollider::Overlaps(const FlatCollider& other) const {
    return AnyEdge([&](Vec2 from, Vec2 to) {
        const auto crossesOrLiesInside = [&](Vec2 a, Vec2 b) { return Crossing(from, to - from, a, b).value_or(2) <= 1 || Contains(a); };
        return other.Contains(from) || other.AnyEdge(crossesOrLiesInside);
    });
}

std::optional<float> FlatCollider::Cast(const Ray& ray) const {
    if (ray.direction.z != 0) {
        const float distance = (GetObject().Position().z - ray.origin.z) / ray.direction.z;
        return distance >= 0 && Contains(ray.At(distance)) ? std::optional(distance) : std::nullopt;
    }
    if (Contains(ray.origin)) return 0;
    std::optional<float> nearest;
    AnyEdge([&](Vec2 a, Vec2 b) {
        const std::optional<float> distance = Crossing(ray.origin, ray.direction, a, b);
        if (distance && (!nearest || *distance < *nearest)) nearest = distance;
        return false;
    });
    return nearest;
}

void FlatCollider::OnStep() {
    if (!Get<FlatTouchListener>()) return;
    const Scratch<Ref<FlatCollider>> before = ToRecyclableList(touching_);
    touching_.clear();
    for (FlatCollider* other : All()) {
        if (&other->GetObject() != &GetObject() && Overlaps(*other)) touching_.push_back(other);
    }

    const Scratch<Ref<FlatCollider>> now = ToRecyclableList(touching_);
    for (const Ref<FlatCollider>& other : before) {
        if (other && !ListContains(*now, other)) Tell(TouchPhase::Ends, *other);
    }
    for (const Ref<FlatCollider>& other : now) {
        if (other && other->IsActiveAndEnabled()) Tell(ListContains(*before, other) ? TouchPhase::GoesOn : TouchPhase::Begins, *other);
    }
}

void FlatCollider::Tell(TouchPhase phase, FlatCollider& other) {
    Scratch<Component*> beside;
    GetObject().Collect(*beside);
    for (Component* component : beside) {
        auto* listener = IsActiveAndEnabled() && component->IsActiveAndEnabled() ? dynamic_cast<FlatTouchListener*>(component) : nullptr;
        if (listener) Guarded(ObjectName(), [&] { listener->OnFlatTouch(phase, *this, other); });
    }
}

void FlatBox::Describe(Fields<FlatBox>& f) {
    f.Base<FlatCollider>();
    f("size", &FlatBox::size);
}
REGISTER(FlatBox);

std::span<const Vec2> FlatBox::GetPath(int) const {
    const Vec2 half = size / 2.f;
    corners_ = {-half, {half.x, -half.y}, half, {-half.x, half.y}};
    return corners_;
}

void FlatPolygon::Describe(Fields<FlatPolygon>& f) {
    f.Base<FlatCollider>();
    f("paths", &FlatPolygon::paths);
}
REGISTER(FlatPolygon);

std::span<const Vec2> GetNearestPaths(Vec2 pos, const FlatCollider& collider, Vec2* nearestPoint) {
    std::span<const Vec2> nearestPath;
    float least = std::numeric_limits<float>::infinity();
    for (int index = 0; index < collider.PathCount(); ++index) {
        for (const Vec2& point : collider.GetPath(index)) {
            const Vec2 placed = collider.ToWorld(point);
            if (SquaredLength(placed - pos) >= least) continue;
            least = SquaredLength(placed - pos);
            nearestPath = collider.GetPath(index);
            if (nearestPoint) *nearestPoint = placed;
        }
    }
    return nearestPath;
}

void SetColliderTrigger(SceneObject& object, bool trigger, bool includeChildren) {
    if (FlatCollider* own = object.Get<FlatCollider>()) own->isTrigger = trigger;
    if (!includeChildren) return;
    for (FlatCollider* collider : object.AllInChildren<FlatCollider>()) collider->isTrigger = trigger;
}

}  // namespace tallivar
