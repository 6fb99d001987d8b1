// Attacks hit exactly where their warning was shown, and the slowest hero can walk out of each of them.

#include <algorithm>

#include "tests/game/battle/giants/CreatureTest.h"

namespace tallivar {
namespace {

struct Blow {
    std::string_view creature, skillID;
    float farthest;  // distance at which the AI starts the attack
    float seconds;   // until the first hit is over
};

constexpr Blow blows[] = {
    {"grin", "Burst", 2.2f, 0.85f},     {"hearsay", "", 7, 1.8f},
    {"qualm", "", 4.5f, 1.1f},          {"grudge", "", 4, 1},
    {"undertow", "Grab", 3.8f, 1.42f},  {"old_flame", "Charge", 7, 2.1f},
    {"old_flame", "Butt", 2.5f, 0.95f}, {"unsent_letter", "Jump", 7, 1.4f},
    {"unsent_letter", "Hop", 7, 1.3f},  {"unsent_letter", "Postscript", 7, 1.4f},
    {"unsent_letter", "Post", 7, 3.1f}, {"unsent_letter", "Mailshot", 7, 3.1f},
    {"empty_chair", "Draw", 5, 2.3f},   {"empty_chair", "Slam", 5, 1.32f},
    {"last_ferry", "Charge", 7, 2.8f},  {"last_ferry", "Shell", 7, 1.85f},
    {"last_ferry", "Salvo", 7, 1.6f},   {"last_ferry", "Bite", 4.5f, 1.2f},
    {"postcard", "Jump", 7, 1.4f},      {"last_word", "LastWord", 7, 1.4f},
    {"panic", "Head", 6.5f, 3.1f},      {"mixed_feelings", "", 1.8f, 1},
};

class FairBlows : public CreatureTest, public testing::WithParamInterface<std::tuple<Blow, int>> {
protected:
    static constexpr float reactionTime = 0.45f, hurtRadius = 0.3f, tolerance = 0.3f;

    // The hero's position, and the direction from there to the creature.
    struct Stand {
        Vec2 hero, towardsCreature;
        bool isCorner = false;
    };

    FairBlows() {
        BeginWith("odo 201");
        EnterRoom(std::get<int>(GetParam()));
        const Glance room = TakeGlance();
        const Vec2 low = room.floorMin + Hero().Radius(), high = room.floorMax - Hero().Radius(), centre = (low + high) / 2.f;
        // The middle is the same in all rooms.
        for (const float degrees : {0.f, 70.f, 160.f, 270.f}) {
            if (std::get<int>(GetParam()) == 0) stands.push_back({centre, Flat(AngleToDirection(degrees))});
        }
        stands.push_back({FreePlace({high.x, centre.y}, {0, 1}), {-1, 0}});
        stands.push_back({FreePlace({centre.x, low.y}, {1, 0}), Normalised(Vec2(0.5f, 1))});
        stands.push_back({FreePlace(low, Normalised(Vec2(1))), Normalised(Vec2(1)), true});
        stands.push_back(BehindAProp(centre));
    }

    static Vec2 Flat(Vec3 place) { return {place.x, place.z}; }
    static void Place(Character& who, Vec2 place) { who.GetObject().SetPosition({place.x, 0, place.y}); }
    static bool IsFree(Vec2 place, float room) {
        const Glance glance = TakeGlance();
        const bool isOnFloor =
            glm::clamp(place, glance.floorMin + (Hero().Radius() - 0.01f), glance.floorMax - (Hero().Radius() - 0.01f)) == place;
        return isOnFloor &&
               std::ranges::none_of(glance.obstacles, [&](const Glance::Obstacle& prop) { return prop.DistanceTo(place) < room; });
    }
    // Returns the first position in this direction without a prop nearby.
    static Vec2 FreePlace(Vec2 place, Vec2 way) {
        for (int step = 0; step < 20; ++step, place += way * 0.3f) {
            Place(Hero(), place);
            if (IsFree(place, 1.5f)) break;
        }
        return place;
    }
    static Stand BehindAProp(Vec2 centre) {
        Glance::Obstacle nearest{.from = Vec2(1000)};
        for (const float degrees : {0.f, 90.f, 180.f, 270.f}) {
            Place(Hero(), centre + Flat(AngleToDirection(degrees)) * 4.f);
            for (const Glance::Obstacle& prop : TakeGlance().obstacles) {
                if (glm::distance(prop.from, centre) < glm::distance(nearest.from, centre)) nearest = prop;
            }
        }
        const Vec2 inwards = Normalised(centre - nearest.from), aside(-inwards.y, inwards.x);
        return {nearest.from + aside * (nearest.radius + Hero().Radius() + 0.1f), Normalised(inwards - aside * 0.5f)};
    }

    // Starts the attack at a distance between 0 (close to the hero) and 1 (the farthest at which the creature attacks).
    Loan<Character> BeginBlow(const Stand& stand, float share) {
        ClearFloor();
        Place(Hero(), stand.hero);
        Character& creature = Stilled(blow.creature);
        const float nearest = creature.Radius() + Hero().Radius() + 0.4f;
        Place(Hero(), stand.hero);
        Place(creature, stand.hero + stand.towardsCreature * Lerp(nearest, blow.farthest, share));
        Pass(0.5f);  // time for the camera, and for Undertow's water
        healthBefore = Health();
        blow.skillID == "LastWord" ? creature.status->SetHP(0) : Press(creature, blow.skillID);
        return &creature;
    }
    bool IsHit() const { return Health() < healthBefore; }

    // Walks in this direction, but stops in gaps between warnings, so that the hero doesn't walk into the next lane.
    bool GetsAway(const Stand& stand, float share, Vec2 direction) {
        BeginBlow(stand, share);
        Pass(reactionTime);
        const bool staysInGap = blow.seconds > 3;
        for (float time = reactionTime; time < blow.seconds && !IsHit(); time += Time::step) {
            Stick(!staysInGap || IsWarned(TakeGlance().warnings, Flat(Hero().Position()), hurtRadius + 0.05f) ? direction : Vec2());
            Frames(1);
        }
        Stick({});
        return !IsHit();
    }

    static bool IsWarned(const std::vector<Glance::Warning>& warnings, Vec2 place, float margin) {
        return std::ranges::any_of(warnings, [&](const Glance::Warning& warning) { return warning.Covers(place, margin); });
    }

    const Blow blow = std::get<Blow>(GetParam());
    std::vector<Stand> stands;
    float healthBefore = 0;
};

TEST_P(FairBlows, HitWhoTouchesTheWarningAndNobodyElse) {
    if (blow.creature == "hearsay") return;  // shots have no warning on the ground
    Random dice(3);
    int hits = 0, misses = 0;
    for (int trial = 0; trial < 48; ++trial) {
        const Stand& stand = stands[trial % stands.size()];
        const Loan<Character> creature = BeginBlow(stand, dice.Range(0.f, 1.f));
        float time = 0;
        for (; TakeGlance().warnings.empty() && time < 1; time += Time::step) Frames(1);

        // The attack has chosen its aim, so the hero can be moved anywhere. The last warning before the hit is compared.
        const Vec2 place = stand.hero + Flat(AngleToDirection(dice.Range(0.f, 360.f))) * dice.Range(0.f, 4.5f);
        const bool touchesBody = glm::distance(place, Flat(creature->Position())) < creature->Radius() + Hero().Radius() + 0.2f;
        if (touchesBody || !IsFree(place, Hero().Radius())) continue;
        std::vector<Glance::Warning> warnings = TakeGlance().warnings;
        for (; time < blow.seconds && !IsHit(); time += Time::step) {
            Place(Hero(), place);
            Frames(1);
            if (const Glance now = TakeGlance(); blow.creature == "grin" && !now.warnings.empty()) warnings = now.warnings;
        }

        SCOPED_TRACE(Format("trial {0}, at {1} {2}", trial, place.x, place.y));
        EXPECT_TRUE(IsHit() ? IsWarned(warnings, place, hurtRadius + tolerance) : !IsWarned(warnings, place, hurtRadius - tolerance))
            << (IsHit() ? "hit outside of the warning" : "spared inside the warning");
        ++(IsHit() ? hits : misses);
    }
    EXPECT_GT(hits, 0);
    EXPECT_GT(misses, 0);
}

TEST_P(FairBlows, CanBeWalkedOutOf) {
    constexpr int directionCount = 16;
    for (const Stand& stand : stands) {
        for (const float share : {0.f, 0.5f, 1.f}) {
            bool getsAway = stand.isCorner;
            // Tries the directions across the attack first, because these succeed most often.
            for (int index = 0; index < directionCount && !getsAway; ++index) {
                const float degrees = 90 + 360.f * static_cast<float>(index * 7 % directionCount) / directionCount;
                getsAway = GetsAway(stand, share, Flat(RotateAroundYAxis({stand.towardsCreature.x, 0, stand.towardsCreature.y}, degrees)));
            }
            EXPECT_TRUE(getsAway) << "stand " << &stand - stands.data() << " at " << stand.hero.x << " " << stand.hero.y << ", share "
                                  << share;
        }
    }
}

std::string NameOf(const testing::TestParamInfo<std::tuple<Blow, int>>& info) {
    const auto& [blow, room] = info.param;
    return Format("{0}_{1}_{2}", blow.creature, blow.skillID, room);
}

// All attacks in each room of a run.
INSTANTIATE_TEST_SUITE_P(, FairBlows, testing::Combine(testing::ValuesIn(blows), testing::Values(0, 1, 2)), NameOf);

}  // namespace
}  // namespace tallivar
