// Every creature gets on in every room: born at a wall or beside a prop, it stands free, and it finds its way to the hero.

#include "game/battle/run/BattleSession.h"
#include "game/battle/run/spawning/VSEnemySpawnController.h"
#include "game/common/Layers.h"
#include "tests/game/battle/giants/CreatureTest.h"

namespace tallivar {
namespace {

constexpr const char* everybody[] = {"sigh",     "grin",      "hearsay",       "qualm",       "grudge",
                                     "undertow", "old_flame", "unsent_letter", "empty_chair", "last_ferry"};

class EachRoom : public CreatureTest, public testing::WithParamInterface<int> {
protected:
    EachRoom() {
        BeginWith("odo 201");
        EnterRoom(GetParam());
        room = TakeGlance();
    }

    // The middles of the walls, and all sides of each prop.
    std::vector<Vec2> NarrowPlaces() const {
        const Vec2 low = room.floorMin, high = room.floorMax, centre = (low + high) / 2.f;
        std::vector<Vec2> places{{low.x, centre.y}, {high.x, centre.y}, {centre.x, low.y}, {centre.x, high.y}};
        for (const Glance::Obstacle& prop : room.obstacles) {
            for (const float degrees : {0.f, 90.f, 180.f, 270.f}) {
                const Vec3 side = AngleToDirection(degrees) * (prop.radius + 0.6f);
                places.push_back(glm::clamp(prop.from + Vec2(side.x, side.z), low, high));
            }
        }
        return places;
    }
    std::vector<Vec2> Corners() const {
        return {room.floorMin, room.floorMax, {room.floorMin.x, room.floorMax.y}, {room.floorMax.x, room.floorMin.y}};
    }
    static Vec2 PlaceOnFloor(const Character& who) { return {who.Position().x, who.Position().z}; }

    Glance room;
};

TEST_P(EachRoom, NobodyIsBornInAWall) {
    Hero().GetObject().SetPosition({room.floorMax.x - 1, 0, room.floorMin.y + 1});
    for (const char* name :
         {"sigh", "grin", "hearsay", "qualm", "grudge", "undertow", "old_flame", "unsent_letter", "empty_chair", "last_ferry"}) {
        std::vector<Vec2> places = NarrowPlaces();
        std::ranges::copy(Corners(), std::back_inserter(places));
        for (const Vec2& place : places) {
            const Loan<Character> born = Session().Spawn->Spawn(name, {place.x, 0, place.y});
            if (born->AIController) born->AIController->Disable = true;
            born->SimpleAI = nullptr;
            Pass(0.5f);
            const Vec2 now = PlaceOnFloor(*born);
            const float radius = born->Radius();
            const bool isInside = glm::clamp(now, room.floorMin + radius - 0.1f, room.floorMax - radius + 0.1f) == now;
            EXPECT_TRUE(isInside) << name << " from " << place.x << " " << place.y << " at " << now.x << " " << now.y;
            if (born->GetObject().Layer() == LayerNamed("Enemy")) {
                for (const Glance::Obstacle& prop : room.obstacles)
                    EXPECT_GT(prop.DistanceTo(now), radius - 0.15f)
                        << name << " from " << place.x << " " << place.y << " at " << now.x << " " << now.y;
            }
            born->Despawn();
        }
    }
}

TEST_P(EachRoom, EverybodyGetsToTheHeroWhereverEitherStands) {
    const Vec2 centre = (room.floorMin + room.floorMax) / 2.f;
    for (const char* name : everybody) {
        for (const Vec2& place : NarrowPlaces()) {
            for (const auto& [hero, start] : {std::pair(centre, place), {place, centre}}) {
                const Vec2 free = glm::clamp(hero, room.floorMin + Hero().Radius(), room.floorMax - Hero().Radius());
                if (std::ranges::any_of(room.obstacles, [&](const auto& prop) { return prop.DistanceTo(free) < Hero().Radius(); }))
                    continue;
                Hero().GetObject().SetPosition({free.x, 0, free.y});
                Hero().status->SetHP(Hero().status->MaxHP());
                Session().Spawn->Spawn(name, {start.x, 0, start.y});
                EXPECT_TRUE(RunUntil([] { return Hero().status->HPRATE() < 1; }, 15))
                    << name << " from " << start.x << " " << start.y << " to " << free.x << " " << free.y;
                ClearFloor();
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, EachRoom, testing::Values(0, 1, 2));

}  // namespace
}  // namespace tallivar
