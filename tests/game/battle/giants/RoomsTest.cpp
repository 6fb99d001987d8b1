// In every room, every creature appears outside of walls and props and finds its way to the hero.

#include "engine/physics/Physics.h"
#include "game/common/ObjectLayers.h"
#include "game/run/BattleSession.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "tests/game/battle/giants/CreatureTest.h"

namespace tallivar {
namespace {

// Checks in three rooms that creatures end up on the floor and outside of props wherever they are
// spawned, and that those which walk get from there to the hero. The fixture enters the room given
// by the parameter and collects its floor and props in `room`, from which `NarrowPlaces` and
// `Corners` derive the most awkward positions. The first test spawns creatures there with their AI
// off and looks at where they come to rest. The second lets them hunt the hero between pairs of
// places, after `Walkable` has sorted out those that a body of their size can't reach. Floor
// positions are a `Vec2` whose y is the z of the world.
constexpr const char* everybody[] = {"sigh",     "grin",      "hearsay",       "qualm",       "grudge",
                                     "undertow", "old_flame", "unsent_letter", "empty_chair", "last_ferry"};

// The area that a body can reach from a position. Some corners are closed off by props.
class Walkable {
public:
    // Fills the grid outwards from the start, in steps of 0.1 m to the four sides. A floor 10 m
    // wide has 101 cells across, because both edges count. If the start itself is blocked, the
    // area stays empty. The physics is asked during construction, so the props have to be in place
    // and later changes go unnoticed.
    Walkable(Vec2 low, Vec2 high, Vec2 start, float radius)
        : low_(low), size_(Vec2Int((high - low) / cell) + 1), radius_(radius), reached_(size_.x * size_.y) {
        std::vector<Vec2Int> open{CellAt(start)};
        while (!open.empty()) {
            const Vec2Int here = open.back();
            open.pop_back();
            // Neighbours are pushed without a check, so a cell can wait here several times or lie
            // outside the grid. This line drops both kinds, which also makes the loop end.
            if (!IsNew(here)) continue;
            reached_[here.y * size_.x + here.x] = true;
            for (const Vec2Int& step : {Vec2Int(1, 0), Vec2Int(-1, 0), Vec2Int(0, 1), Vec2Int(0, -1)}) open.push_back(here + step);
        }
    }
    bool Has(Vec2 place) const {
        const Vec2Int at = CellAt(place);
        return IsInside(at) && reached_[at.y * size_.x + at.x];
    }

private:
    static constexpr float cell = 0.1f;

    Vec2Int CellAt(Vec2 place) const { return Vec2Int(glm::round((place - low_) / cell)); }
    bool IsInside(Vec2Int at) const { return at.x >= 0 && at.y >= 0 && at.x < size_.x && at.y < size_.y; }
    bool IsNew(Vec2Int at) const {
        // The bounds come first, because the index of a cell outside the grid would point to a
        // wrong cell or past the end.
        if (!IsInside(at) || reached_[at.y * size_.x + at.x]) return false;
        const Vec2 place = low_ + Vec2(at) * cell;
        // The sphere hangs at a height of 0.8 m, so a prop whose top is lower than 0.8 minus the
        // radius doesn't block the way.
        return !Physics::AnyOverlap(PlacedShape::Sphere({place.x, 0.8f, place.y}, radius_), LayerMask::Named({"Scenery", "BarrierMain"}));
    }

    Vec2 low_;
    Vec2Int size_;
    float radius_;
    std::vector<bool> reached_;
};

class EachRoom : public CreatureTest, public testing::WithParamInterface<int> {
protected:
    EachRoom() {
        BeginWith("odo 201");
        EnterRoom(GetParam());
        // Has to come after the room is entered and before `SeeAllProps`, which takes the size of
        // the floor from it and adds to its list.
        room = TakeGlance();
        SeeAllProps();
    }

    // Collects the props from several positions, because a glance only includes those near the hero.
    void SeeAllProps() {
        const Vec2 size = room.floorMax - room.floorMin;
        // On a floor from -5 to 5, the shares 0.2, 0.5 and 0.8 give -3, 0 and 3. The hero stays at
        // the last place, so the tests put him where they need him.
        for (const Vec2& share :
             {Vec2(0.2f, 0.2f), Vec2(0.5f, 0.2f), Vec2(0.8f, 0.2f), Vec2(0.2f, 0.8f), Vec2(0.5f, 0.8f), Vec2(0.8f, 0.8f)}) {
            const Vec2 place = room.floorMin + size * share;
            Hero().GetObject().SetPosition({place.x, 0, place.y});
            for (const Glance::Obstacle& prop : TakeGlance().obstacles) {
                // The glances overlap and report the same prop repeatedly. Props whose centres are
                // less than 0.2 m apart count as one.
                const auto isSame = [&](const Glance::Obstacle& known) { return glm::distance(known.from, prop.from) < 0.2f; };
                if (std::ranges::none_of(room.obstacles, isSame)) room.obstacles.push_back(prop);
            }
        }
    }
    // Positions at the middle of each wall and on all sides of each prop.
    std::vector<Vec2> NarrowPlaces() const {
        const Vec2 low = room.floorMin, high = room.floorMax, centre = (low + high) / 2.f;
        std::vector<Vec2> places{{low.x, centre.y}, {high.x, centre.y}, {centre.x, low.y}, {centre.x, high.y}};
        for (const Glance::Obstacle& prop : room.obstacles) {
            for (const float degrees : {0.f, 90.f, 180.f, 270.f}) {
                // Leaves 0.6 m between the prop's edge and the place, so a prop with a radius of 1
                // gets places 1.6 m from its centre. Beside a wall these would lie off the floor,
                // hence the clamp.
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

TEST_P(EachRoom, NoCreatureSpawnsInsideAWall) {
    Hero().GetObject().SetPosition({room.floorMax.x - 1, 0, room.floorMin.y + 1});
    for (const char* name :
         {"sigh", "grin", "hearsay", "qualm", "grudge", "undertow", "old_flame", "unsent_letter", "empty_chair", "last_ferry"}) {
        std::vector<Vec2> places = NarrowPlaces();
        std::ranges::copy(Corners(), std::back_inserter(places));
        for (const Vec2& place : places) {
            const Loan<Character> born = Session().Spawn->Spawn(name, {place.x, 0, place.y});
            // Without AI the creature doesn't walk off, so its position after half a second shows
            // where the spawn has put it.
            if (born->AIController) born->AIController->Disable = true;
            born->SimpleAI = nullptr;
            Pass(0.5f);
            const Vec2 now = PlaceOnFloor(*born);
            const float radius = born->Radius();
            // The clamp changes nothing exactly when the position is already within the limits.
            // With a radius of 0.5, the centre may come as close as 0.4 m to the edge of the
            // floor.
            const bool isInside = glm::clamp(now, room.floorMin + radius - 0.1f, room.floorMax - radius + 0.1f) == now;
            EXPECT_TRUE(isInside) << name << " from " << place.x << " " << place.y << " at " << now.x << " " << now.y;
            // Creatures on other layers may be above a prop, so for them only the walls count.
            if (born->GetObject().Layer() == LayerNamed("Enemy")) {
                for (const Glance::Obstacle& prop : room.obstacles)
                    EXPECT_GT(prop.DistanceTo(now), radius - 0.15f)
                        << name << " from " << place.x << " " << place.y << " at " << now.x << " " << now.y;
            }
            // Frees the floor, so that the next creature isn't pushed aside by this one.
            born->Despawn();
        }
    }
}

TEST_P(EachRoom, NoPropKeepsACreatureFromTheHero) {
    const Vec2 centre = (room.floorMin + room.floorMax) / 2.f;
    // The other creatures fly or step over props.
    for (const char* name : {"sigh", "grin", "hearsay", "grudge", "bolted_grudge"}) {
        // One creature is spawned just to learn the radius, and removed again before the ways are
        // tried.
        const float radius = Spawn(name, 0, -6).Radius();
        ClearFloor();
        // The extra 0.05 m leaves out gaps that the creature would fit through only exactly.
        const Walkable floor(room.floorMin, room.floorMax, centre, radius + 0.05f);
        std::vector<std::pair<Vec2, Vec2>> ways;
        for (const Vec2& place : NarrowPlaces()) ways.insert(ways.end(), {{place, centre}, {centre, place}});
        for (const Glance::Obstacle& prop : room.obstacles) {
            // Start and goal lie on opposite sides, so the prop stands right between them. Each
            // angle has its opposite in the list (0 and 180, 90 and 270, 45 and 225), so each line
            // is walked in both directions.
            for (const float degrees : {0.f, 90.f, 180.f, 270.f, 45.f, 225.f}) {
                const Vec3 side = AngleToDirection(degrees) * (prop.radius + 1.2f);
                ways.emplace_back(prop.from + Vec2(side.x, side.z), prop.from - Vec2(side.x, side.z));
            }
        }
        for (const auto& [start, hero] : ways) {
            // The places around props aren't clamped here and may lie in a wall, in another prop
            // or in a closed corner. No creature could manage such a way.
            if (!floor.Has(start) || !floor.Has(hero)) continue;
            Hero().GetObject().SetPosition({hero.x, 0, hero.y});
            // Full health at the start of each way makes any loss proof that this creature has
            // arrived. A creature that is gone before the time is up ends the wait too.
            Hero().status->SetHP(Hero().status->MaxHP());
            const Loan<Character> creature = Session().Spawn->Spawn(name, {start.x, 0, start.y});
            EXPECT_TRUE(RunUntil([&] { return Hero().status->HPRATE() < 1 || !creature; }, 12))
                << name << " from " << start.x << " " << start.y << " to " << hero.x << " " << hero.y << " is at "
                << (creature ? creature->Position().x : 0) << " " << (creature ? creature->Position().z : 0);
            ClearFloor();
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, EachRoom, testing::Values(0, 1, 2));

}  // namespace
}  // namespace tallivar
