/*
 * Picks the direction of the next steps by trying out short walks. ChooseCourse carries the
 * glance's creatures and shots forward to the present once, in a Situation, then has it weigh
 * standing still and sixteen directions; the lowest cost wins. Each weighing walks a path of four
 * points over 0.6 seconds, and adds up hits, crowding, walls and wants along it. AlongTheWall
 * borrows just the walk, minds no threats and scores the end points by its own measure.
 */
#include "tests/screens/run/pilot/Steering.h"

#include <algorithm>
#include <limits>

namespace tallivar {

namespace {

constexpr int directionCount = 16, pathSamples = 4;
constexpr float lookAhead = 0.6f;                   // seconds
constexpr float creatureRoom = 2.5f, wallRoom = 2;  // metres that it likes to keep
constexpr float blowReach = 1.25f, safetyMargin = 0.15f;

// What each thing is worth against the others.
constexpr float hitCost = 40, creatureCost = 1.5f, signCost = 0.6f, wallCost = 1.1f;
constexpr float pickupWorth = 0.55f, giftWorth = 2.5f, rangeWorth = 0.5f, headingWorth = 0.25f;

float Squared(float value) { return value * value; }
// Nothing is due beyond the room, and the shortfall counts squared: with 2.5 m of room, a gap of
// 1.5 m gives 1 and a gap of 0.5 m gives 4.
float Crowding(float distance, float room) { return Squared(std::max(room - distance, 0.f)); }

// It keeps references into the glance, so the glance has to outlive it, and the glance must have a
// hero, who is dereferenced unasked.
class Situation {
public:
    Situation(const Glance& glance, float age, Vec2 place, int threatsMinded) : glance_(glance), hero_(*glance.hero), place_(place) {
        for (const Glance::Creature& creature : glance.creatures) {
            threats_.push_back({creature.place + creature.velocity * age, creature.velocity, creature.radius, &creature});
        }
        for (const Glance::Mover& shot : glance.shots) {
            const Vec2 now = shot.place + shot.velocity * age;
            // A shot that is already flying away from the hero is dropped here, so that it takes
            // no place among the threats minded.
            if (glm::dot(shot.velocity, place - now) >= 0) threats_.push_back({now, shot.velocity, shot.radius});
        }
        // Nearest edge first, so the cut below leaves out the farthest. With equal distances
        // creatures stay ahead of shots, because they were added first.
        std::ranges::stable_sort(threats_, {}, [&](const Threat& threat) { return glm::distance(threat.place, place) - threat.radius; });
        threats_.resize(std::min<size_t>(threats_.size(), threatsMinded));
    }

    struct Verdict {
        float cost = 0;
        bool isHit = false;
    };

    Verdict Weigh(Vec2 direction) const {
        const Path path = Walk(direction);
        const float hits = Hits(path);
        return {hits * hitCost + CostOfCrowd(path) + CostOfWalls(path.back()) + CostOfWants(path.back()), hits >= 1};
    }

    Vec2 EndOf(Vec2 direction) const { return Walk(direction).back(); }

private:
    using Path = std::array<Vec2, pathSamples>;

    struct Threat {
        Vec2 At(float time) const { return place + velocity * time; }

        Vec2 place, velocity;
        float radius = 0;
        const Glance::Creature* creature = nullptr;
    };

    // The samples lie at 0.15, 0.3, 0.45 and 0.6 seconds. The first of these is also the length of
    // one step in Walk.
    static float TimeOf(int sample) { return lookAhead * (sample + 1) / pathSamples; }

    // It slides along walls, and stops at props.
    Path Walk(Vec2 direction) const {
        Path path;
        Vec2 reached = place_;
        for (Vec2& point : path) {
            // The pull is aimed anew from each point reached, so the path bends towards its
            // centre.
            const Vec2 drift = glance_.pull ? Normalised(glance_.pull->place - reached) * glance_.pull->speed : Vec2(0);
            const Vec2 next = glm::clamp(reached + (direction * hero_.speed + drift) * TimeOf(0), glance_.floorMin + hero_.radius,
                                         glance_.floorMax - hero_.radius);
            const auto stops = [&](const Glance::Obstacle& prop) {
                // A prop blocks a step that ends within the hero's radius and also brings him
                // nearer. With a radius of 0.5 and a distance of 0.3, a step to 0.4 is allowed and
                // one to 0.2 is not; without the second condition, a hero who touches a prop could
                // never leave it.
                return prop.DistanceTo(next) < std::min(hero_.radius, prop.DistanceTo(reached));
            };
            if (std::ranges::none_of(glance_.obstacles, stops)) reached = next;
            point = reached;
        }
        return path;
    }

    // A warning counts for less the sooner the path is out of it.
    float Hits(const Path& path) const {
        const float body = hero_.radius + safetyMargin;
        float hits = 0;
        for (const Threat& threat : threats_) {
            if (!threat.creature) {
                hits += NearestApproach(threat, path) < threat.radius + body;
            } else if (threat.creature->showsBlow) {
                // A blow is judged at the path's first point, 0.15 seconds on, so getting clear
                // later doesn't count as an escape.
                hits += glm::distance(threat.place, path[0]) < threat.radius + blowReach;
            }
        }
        for (const Glance::Warning& warning : glance_.warnings) {
            const auto covered = std::ranges::count_if(path, [&](Vec2 point) { return warning.Covers(point, body); });
            // A path that leaves after one covered point adds 0.2, one that never leaves adds 4 *
            // 0.2 + 1 = 1.8. Three covered points with a free end make 0.6, which alone is still
            // below the 1 that Weigh calls a hit.
            hits += covered * 0.2f + (warning.Covers(path.back(), body) ? 1 : 0);
        }
        return hits;
    }

    float NearestApproach(const Threat& shot, const Path& path) const {
        // The walk is taken as a straight line to its end at even speed, and the shot is viewed
        // relative to it. A shot 3 m off that closes in at 10 m/s is nearest after 30 / 100 = 0.3
        // seconds. Without relative motion the time is 0, which avoids dividing by zero.
        const Vec2 offset = shot.place - place_, closing = shot.velocity - (path.back() - place_) / lookAhead;
        const float time = SquaredLength(closing) > 0 ? Clamp(-glm::dot(offset, closing) / SquaredLength(closing), 0.f, lookAhead) : 0;
        return glm::length(offset + closing * time);
    }

    float CostOfCrowd(const Path& path) const {
        float cost = 0;
        for (const Threat& threat : threats_) {
            if (!threat.creature) continue;
            for (int sample = 0; sample < pathSamples; ++sample) {
                cost += creatureCost * Crowding(glm::distance(threat.At(TimeOf(sample)), path[sample]) - threat.radius, creatureRoom);
            }
        }
        for (const Vec2& sign : glance_.signs) cost += signCost * Crowding(glm::distance(sign, path.back()), creatureRoom);
        return cost;
    }

    // In a corner two walls count.
    float CostOfWalls(Vec2 end) const {
        const Vec2 gaps = glm::min(end - glance_.floorMin, glance_.floorMax - end);
        // Starting from the full room makes a floor without props cost nothing.
        float nearestProp = wallRoom;
        for (const Glance::Obstacle& prop : glance_.obstacles) nearestProp = std::min(nearestProp, prop.DistanceTo(end));
        return wallCost * (Crowding(gaps.x, wallRoom) + Crowding(gaps.y, wallRoom) + Crowding(nearestProp, wallRoom));
    }

    // The way to the most tempting pickup, and to a creature in range.
    float CostOfWants(Vec2 end) const {
        float cost = 0;
        // False sorts before true, so a gift wins over any other pickup, however far away it is.
        // The distance is taken from the hero and not from the path's end, so all directions are
        // weighed against the same pickup.
        const auto lure = [&](const Glance::Pickup& pickup) { return std::pair(!pickup.isGift, glm::distance(pickup.place, place_)); };
        if (const auto pickup = std::ranges::min_element(glance_.pickups, {}, lure); pickup != glance_.pickups.end()) {
            cost += (pickup->isGift ? giftWorth : pickupWorth) * glm::distance(pickup->place, end);
        }

        float nearest = std::numeric_limits<float>::max();
        for (const Glance::Creature& creature : glance_.creatures) nearest = std::min(nearest, glm::distance(creature.place, end));
        // The draw ends at 80 % of the range: with a range of 5 m, a creature 4 m away costs
        // nothing. With no creatures, nearest is still the largest float and must not be added.
        if (!glance_.creatures.empty()) cost += rangeWorth * std::max(nearest - hero_.range * 0.8f, 0.f);
        return cost;
    }

    const Glance& glance_;
    const Glance::Hero& hero_;
    Vec2 place_;
    std::vector<Threat> threats_;
};

}  // namespace

// In units of half a room, so that walls are 1 away from its middle on all sides.
Vec2 AlongTheWall(const Glance& glance, Vec2 place) {
    constexpr float lane = 0.75f, outwardWorth = 1.5f;
    const Vec2 middle = (glance.floorMin + glance.floorMax) * 0.5f, half = (glance.floorMax - glance.floorMin) * 0.5f;
    const Situation situation(glance, 0, place, 0);
    // A quarter turn from the line out of the middle, so the dot product below measures progress
    // round the room in one fixed sense.
    const Vec2 from = (place - middle) / half, round = Normalised(Vec2(-from.y, from.x));

    Vec2 best;
    float most = std::numeric_limits<float>::lowest();
    for (int index = 0; index < directionCount; ++index) {
        const float angle = 2 * pi * index / directionCount;
        const Vec2 direction(std::cos(angle), std::sin(angle));
        const Vec2 to = (situation.EndOf(direction) - middle) / half;
        // The larger coordinate tells how near the closest wall is. An end at (0.75, 0.2) is in
        // the lane and loses nothing; one at (0.95, 0) loses 1.5 * 0.2 = 0.3.
        const float worth = glm::dot(to - from, round) - outwardWorth * std::abs(std::max(std::abs(to.x), std::abs(to.y)) - lane);
        if (worth <= most) continue;
        most = worth;
        best = direction;
    }
    return best;
}

Course ChooseCourse(const Glance& glance, float age, Vec2 place, Vec2 heading, int threatsMinded) {
    const Situation situation(glance, age, place, threatsMinded);
    const Situation::Verdict standing = situation.Weigh({});
    const bool hasCompany = !glance.creatures.empty();

    // A dodge needs a direction, so standing still is no answer to being hit.
    Course best;
    float leastCost = standing.isHit ? std::numeric_limits<float>::max() : standing.cost;
    for (int index = 0; index < directionCount; ++index) {
        const float angle = 2 * pi * index / directionCount;
        const Vec2 direction(std::cos(angle), std::sin(angle));
        const Situation::Verdict verdict = situation.Weigh(direction);
        // Among creatures, keeping to a unit heading takes 0.25 off and turning back adds as much,
        // so near ties don't make him waver.
        const float cost = verdict.cost - (hasCompany ? headingWorth * glm::dot(direction, heading) : 0);
        if (cost < leastCost) {
            leastCost = cost;
            best = {direction, verdict.isHit};
        }
    }
    return best;
}

}  // namespace tallivar
