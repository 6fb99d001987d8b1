#include <algorithm>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/MoveMap.h"
#include "engine/render/Scenery.h"

namespace tallivar {

// Makes the props on a room's floor solid. Each gets an upright capsule, sized by its contact shadow, so that characters slide around it. A
// gap to a wall or to another prop is closed if the broadest creature couldn't pass: the hero could hide there.
class RoomObstacles final : public Component {
public:
    static void Describe(Fields<RoomObstacles>& f) {
        f("props", &RoomObstacles::props);
        f("walkedOver", &RoomObstacles::walkedOver);
        f("floor", &RoomObstacles::floor);
        f("shareOfShadow", &RoomObstacles::shareOfShadow);
        f("narrowestGap", &RoomObstacles::narrowestGap);
    }

    Ref<SceneObject> props;                    // the parent of the props
    std::vector<Ref<SceneObject>> walkedOver;  // props below knee height, which don't block
    Ref<MoveMap> floor;
    float shareOfShadow = 0.8f;
    float narrowestGap = 1.9f;

    void OnCreated() override {
        const Bounds room = floor->WorldBounds();
        const std::vector<Obstacle> obstacles = FindObstacles(room);
        for (auto one = obstacles.begin(); one != obstacles.end(); ++one) {
            AddSolid("Prop", one->place, {.kind = ShapeKind::Capsule, .radius = one->radius, .height = height});
            for (auto other = obstacles.begin(); other != one; ++other) CloseGap(*one, *other);
            for (const float x : {room.min.x, room.max.x}) CloseGap(*one, {{x, 0, one->place.z}});
            for (const float z : {room.min.z, room.max.z}) CloseGap(*one, {{one->place.x, 0, z}});
        }
    }

private:
    // Half of the capsule is below the floor, so that no character touches its rounded end.
    static constexpr float height = 8;

    // A prop, or a point on a wall, whose radius is 0.
    struct Obstacle {
        Vec3 place;
        float radius = 0;
    };

    std::vector<Obstacle> FindObstacles(const Bounds& room) const {
        std::vector<Obstacle> obstacles;
        for (const ContactShadow* shadow : props->AllInChildren<ContactShadow>()) {
            const SceneObject& prop = shadow->GetObject();
            const bool isLow = std::ranges::any_of(walkedOver, [&](const Ref<SceneObject>& low) { return low == &prop; });
            if (!isLow && floor->IsPaintedAt(prop.Position())) obstacles.push_back({prop.Position(), shadow->radius * shareOfShadow});
        }
        return obstacles;
    }

    void CloseGap(const Obstacle& from, const Obstacle& to) {
        const Vec3 way = to.place - from.place;
        const float length = glm::length(way);
        if (length - from.radius - to.radius >= narrowestGap) return;
        const float width = 2 * (to.radius > 0 ? std::min(from.radius, to.radius) : from.radius);
        AddSolid("Gap", from.place + way / 2.f, {.size = {width, height, length}}, LookRotation(way));
    }

    void AddSolid(std::string name, Vec3 place, const Shape& shape, Quat rotation = {}) {
        SceneObject& solid = SceneObject::Make(std::move(name), &GetObject());
        solid.SetLayer(GetObject().Layer());
        solid.SetPosition(place);
        solid.SetRotation(rotation);
        solid.Add<Collider>(shape);
    }
};
REGISTER(RoomObstacles);

}  // namespace tallivar
