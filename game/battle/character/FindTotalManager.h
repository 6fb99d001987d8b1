#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/Singleton.h"
#include "game/battle/character/EntityTag.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class CharacterTotalController;

// The parameters of a search in the registry. The query doesn't own its tags, so don't store it.
struct TargetQuery {
    static TargetQuery All(EntityTag tag) { return {.singleTag = tag, .useSingleTag = true}; }
    static TargetQuery All(std::span<const EntityTag> tags) { return {.tags = tags}; }
    // Searches within a radius on the ground plane. Characters exactly on the edge are included.
    static TargetQuery Radius(EntityTag tag, Vec3 center, float radius, const CharacterTotalController* excludeTotal = nullptr,
                              bool useSpatialIndex = true);
    static TargetQuery Radius(std::span<const EntityTag> tags, Vec3 center, float radius,
                              const CharacterTotalController* excludeTotal = nullptr, bool useSpatialIndex = true);
    // Searches quickly, but returns characters outside the radius too. The caller has to check the exact distance.
    static TargetQuery BroadPhaseRadius(std::span<const EntityTag> tags, Vec3 center, float radius,
                                        const CharacterTotalController* excludeTotal = nullptr, bool useSpatialIndex = true);

    std::span<const EntityTag> tags;
    EntityTag singleTag{};
    bool useSingleTag = false;
    Vec3 center;
    float radius = 0;
    bool useRadius = false, filterRadius = false;
    const CharacterTotalController* excludeTotal = nullptr;
    bool useSpatialIndex = false;
    bool onlyLiving = false;  // if true, dead and inactive characters are excluded
};

// The characters that a search has found. The list is borrowed from a pool until the end of the block:
//
//     for (CharacterTotalController* total : registry.GetTotalRecycle(tag)) total->Eliminate();
using TotalList = Scratch<CharacterTotalController*>;

// The registry of all characters in a battle, by tag. A result contains each character once, in the order of the query's tags. It includes
// dead and inactive characters, unless the query excludes them. Results are copies, so characters can be added and removed while iterating
// over one.
class FindTotalManager : public Singleton<FindTotalManager> {
public:
    static constexpr float DefaultSpatialCellSize = 6;
    bool UseSpatialIndex = true;
    float SpatialCellSize = DefaultSpatialCellSize;

    // Adding a registered character or removing an unregistered one does nothing
    void AddTotal(CharacterTotalController& total);
    void RemoveTotal(CharacterTotalController& total);
    void Reset();

    // Writes the characters that match the query to `results`, which is cleared first. A radius search uses the positions from the frame's
    // first search, or from the first one after a registration.
    void QueryTargets(const TargetQuery& query, std::vector<CharacterTotalController*>& results);
    TotalList QueryTargetsRecycle(const TargetQuery& query);
    TotalList GetTotalRecycle(EntityTag tag) { return QueryTargetsRecycle(TargetQuery::All(tag)); }
    TotalList GetTotalRecycle(std::span<const EntityTag> tags) { return QueryTargetsRecycle(TargetQuery::All(tags)); }
    TotalList GetTotalEnumerable(EntityTag tag) { return GetTotalRecycle(tag); }
    TotalList GetTotalEnumerable(std::span<const EntityTag> tags) { return GetTotalRecycle(tags); }

    // Returns the nearest other character that is alive and active. Without tags it searches the character's `autoAttackList`. If the one
    // that the registry lists first isn't walking towards this character, those that are walking towards it are ignored.
    CharacterTotalController* GetTotalNearest(const CharacterTotalController& selfTotal, const EntityTagList* entityTags = nullptr);
    // Returns the same character, or null if it isn't registered.
    CharacterTotalController* GetTotalReference(const CharacterTotalController& total) const;

private:
    struct Entry {
        Ref<CharacterTotalController> total;
        EntityTagMask tags;
    };
    struct CellEntry {
        int column, row, index;
        auto operator<=>(const CellEntry&) const = default;
    };
    struct Group {
        std::vector<Entry> entries;    // characters in the order of their registration
        std::vector<CellEntry> cells;  // the characters sorted by the grid cell in which they are
        float cellSize = 0;
        std::int64_t cellsFrame = -1;
    };

    template <class Visit>
    void ForEachNear(Group& group, Vec3 center, float radius, Visit visit) const;
    void EnsureSpatialIndex(Group& group) const;

    std::array<Group, entityTagBits> groups_;
};

}  // namespace tallivar
