#include "game/run/spawning/SpawnPlaces.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/assets/Layers.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/MoveMap.h"
#include "engine/physics/Physics.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/run/VSBattleManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

namespace {

constexpr float spawnBoundMargin = 0.3f;
constexpr int mostStepsTowardsSource = 10;

struct SearchRules {
    int tries;
    float probeRadius;
    float rayLift;
    bool isWeighted;  // if false, the first valid place is used
};
constexpr SearchRules weightedSearch{20, 0.6f, 0.1f, true};
constexpr SearchRules roomlessSearch{20, 0.6f, 0.1f, false};
constexpr SearchRules wideSearch{8, 1, 0, false};

struct SpawnLayers {
    LayerMask barriers = LayerMask::Named({"BarrierMain"});
    LayerMask blocking = LayerMask::Named({"Scenery", "BarrierMain"});
};

// Returns a value from -1 to 1 that points away from the nearer wall, and 0 around the middle.
float AxisBias(float value, float low, float high) {
    low += spawnBoundMargin;
    high -= spawnBoundMargin;
    const float offset = high - low < 0.01f ? 0 : 2 * InverseLerp(low, high, value) - 1;
    return std::abs(offset) < 0.05f ? 0 : -std::copysign(std::pow(std::abs(offset), 1.75f), offset);
}

class PlaceSearch {
public:
    PlaceSearch(Vec3 source, float distanceMin, float distanceMax)
        : source_(RemoveY(source)), min_(std::max(distanceMin, 0.01f)), max_(std::max(distanceMax, min_)) {}

    bool HasRoom() const { return room_ != nullptr; }

    std::optional<Vec3> Try(const SearchRules& rules) const {
        std::optional<Vec3> kept;
        float totalWeight = 0;
        for (int tried = 0; tried < rules.tries; ++tried) {
            const std::optional<Vec3> place = Resolve(GetRandomFixedDistancePos(source_, Range(min_, max_)), rules);
            if (!place) continue;
            if (!rules.isWeighted) return place;
            const float weight = SpawnPlaceWeight(source_, *place, room_->RoomEnvelope(), max_);
            totalWeight += weight;
            if (!kept || weight >= totalWeight * Range(0.f, 1.f)) kept = place;
        }
        return kept;
    }

    // Returns a place in the direction of the room's centre.
    Vec3 Fallback() const {
        const float distance = std::max(min_, 1.f);
        if (!room_) return source_ + RandomDirection() * distance;
        const Vec3 inwards = RemoveY(room_->RoomCenter() - source_);
        const Vec3 place = KeptInside(source_ + (SquaredLength(inwards) < 0.0001f ? Vec3(1, 0, 0) : Normalised(inwards)) * distance);
        return IsFree(place, weightedSearch) ? place : FirstFreeCellTowardsSource(place, weightedSearch).value_or(place);
    }

private:
    std::optional<Vec3> Resolve(Vec3 candidate, const SearchRules& rules) const {
        if (KeptInside(candidate) != candidate) return std::nullopt;
        std::optional<Vec3> place = candidate;
        if (!IsFree(candidate, rules) || IsHidden(candidate + Vec3(0, rules.rayLift, 0), layers_.blocking)) {
            place = FirstFreeCellTowardsSource(candidate, rules);
            if (!place || !IsFree(*place, rules) || IsHidden(*place, layers_.barriers)) return std::nullopt;
        }
        // With a minimum distance of 1, a place on that circle must not fail because of rounding.
        const float nearest = std::max(min_ * 0.6f, 1.f) - 1e-4f;
        return glm::distance(*place, source_) >= nearest ? place : std::nullopt;
    }

    std::optional<Vec3> FirstFreeCellTowardsSource(Vec3 start, const SearchRules& rules) const {
        const MoveMap* map = Map();
        if (!map || Equal(start, source_)) return std::nullopt;
        const Vec3 step = Normalised(source_ - start) * map->cellSize;
        for (int steps = 1; steps <= mostStepsTowardsSource; ++steps) {
            const Vec3 point = start + step * static_cast<float>(steps);
            if (!map->IsPaintedAt(point) || Touches(point, rules, layers_.barriers) || IsHidden(point, layers_.barriers)) continue;
            return RemoveY(map->MiddleOf(map->CellAt(point)));
        }
        return std::nullopt;
    }

    const MoveMap* Map() const { return room_ ? room_->moveMap.Get() : nullptr; }

    Vec3 KeptInside(Vec3 point) const {
        if (!room_) return point;
        const Bounds& room = room_->RoomEnvelope();
        return {Clamp(point.x, room.min.x + spawnBoundMargin, room.max.x - spawnBoundMargin), point.y,
                Clamp(point.z, room.min.z + spawnBoundMargin, room.max.z - spawnBoundMargin)};
    }

    bool IsFree(Vec3 point, const SearchRules& rules) const {
        return KeptInside(point) == point && (!Map() || Map()->IsPaintedAt(point)) && !Touches(point, rules, layers_.blocking);
    }

    static bool Touches(Vec3 point, const SearchRules& rules, LayerMask layers) {
        return Physics::AnyOverlap(PlacedShape::Sphere(point, rules.probeRadius), layers);
    }

    bool IsHidden(Vec3 point, LayerMask layers) const {
        const Vec3 way = RemoveY(source_ - point);
        return SquaredLength(way) > 0.0001f && Physics::Cast(Ray{point, way}, glm::length(way), layers);
    }

    const RoomCreateForm* room_ = VSBattleManager::currentRoom();
    const SpawnLayers& layers_ = The<SpawnLayers>();
    Vec3 source_;
    float min_, max_;
};

}  // namespace

Vec3 FindWaveSpawnPlace(Vec3 source, float distanceMin, float distanceMax) {
    const PlaceSearch search(source, distanceMin, distanceMax);
    const std::optional<Vec3> place = search.Try(search.HasRoom() ? weightedSearch : roomlessSearch);
    return place ? *place : search.Fallback();
}

Vec3 FindTideSpawnPlace(Vec3 source, float distanceMin, float distanceMax) {
    const PlaceSearch search(source, distanceMin, distanceMax);
    std::optional<Vec3> place = search.HasRoom() ? search.Try(weightedSearch) : std::nullopt;
    if (!place) place = search.Try(wideSearch);
    return place ? *place : search.Fallback();
}

// A creature that spawns inside something could be pushed out on the wrong side of a wall.
Vec3 MakeRoomFor(const CharacterTotalController& creature, Vec3 place) {
    constexpr float stepLength = 0.25f;
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    if (!room) return place;

    const LayerMask solid = The<SpawnLayers>().blocking & Physics::WhomMeets(creature.GetObject().Layer());
    const auto isFree = [&](Vec3 point) {
        return !Physics::AnyOverlap(PlacedShape::Sphere(point + Vec3(0, creature.Radius(), 0), creature.Radius()), solid);
    };
    const Vec3 way = RemoveY(room->RoomCenter() - place);
    const int steps = FloorToInt(glm::length(way) / stepLength);
    for (int step = 0; step < steps; ++step) {
        const Vec3 point = place + Normalised(way) * (stepLength * static_cast<float>(step));
        if (isFree(point)) return point;
    }
    return place;
}

float SpawnPlaceWeight(Vec3 source, Vec3 place, const Bounds& room, float distanceMax) {
    constexpr float leastWeight = 0.01f;
    const float distance = glm::distance(source, place);
    if (distance < 0.001f) return leastWeight;

    const Vec3 bias(AxisBias(source.x, room.min.x, room.max.x), 0, AxisBias(source.z, room.min.z, room.max.z));
    const float direction = std::exp(1.2f * glm::dot(bias, place - source) / distance);
    const float far = 0.15f * Clamp01(distance / std::max(distanceMax, 0.01f));
    const float wallDistance = std::min({place.x - room.min.x, room.max.x - place.x, place.z - room.min.z, room.max.z - place.z});
    const float open = 0.85f + 0.35f * Clamp01(wallDistance / std::max(std::min(room.Size().x, room.Size().z) / 2, 0.01f));
    return std::max(direction * (far + open), leastWeight);
}

}  // namespace tallivar
