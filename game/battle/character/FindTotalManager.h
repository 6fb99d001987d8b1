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

// One search of the registry. It doesn't own its tags, so build it in the call that runs it.
struct TargetQuery {
    static TargetQuery All(EntityTag tag) { return {.singleTag = tag, .useSingleTag = true}; }
    static TargetQuery All(std::span<const EntityTag> tags) { return {.tags = tags}; }
    // Distances are measured on the ground plane, and the rim counts.
    static TargetQuery Radius(EntityTag tag, Vec3 center, float radius, const CharacterTotalController* excludeTotal = nullptr,
                              bool useSpatialIndex = true);
    static TargetQuery Radius(std::span<const EntityTag> tags, Vec3 center, float radius,
                              const CharacterTotalController* excludeTotal = nullptr, bool useSpatialIndex = true);
    // The radius only chooses the cells: the caller does its own exact test.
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
    bool onlyLiving = false;  // leaves out the dead and the inactive
};

// The result of a search, borrowed for one block: `for (CharacterTotalController* total : registry.GetTotalRecycle(tag))`.
using TotalList = Scratch<CharacterTotalController*>;

// The registry of the characters that take part in a battle, by tag. Results hold each character once, in the order of the query's tags,
// and include the dead and the hidden, unless the query leaves them out. They are copies, so the caller may search, spawn and kill while it
// walks one.
class FindTotalManager : public Singleton<FindTotalManager> {
public:
    static constexpr float DefaultSpatialCellSize = 6;
    bool UseSpatialIndex = true;
    float SpatialCellSize = DefaultSpatialCellSize;

    // Adding twice and removing a stranger change nothing
    void AddTotal(CharacterTotalController& total);
    void RemoveTotal(CharacterTotalController& total);
    void Reset();

    // Empties the list first. A radius search sees the cells as they were at the frame's first one, or at the last registration.
    void QueryTargets(const TargetQuery& query, std::vector<CharacterTotalController*>& results);
    TotalList QueryTargetsRecycle(const TargetQuery& query);
    TotalList GetTotalRecycle(EntityTag tag) { return QueryTargetsRecycle(TargetQuery::All(tag)); }
    TotalList GetTotalRecycle(std::span<const EntityTag> tags) { return QueryTargetsRecycle(TargetQuery::All(tags)); }
    TotalList GetTotalEnumerable(EntityTag tag) { return GetTotalRecycle(tag); }
    TotalList GetTotalEnumerable(std::span<const EntityTag> tags) { return GetTotalRecycle(tags); }

    // The nearest other character that is alive and active; without tags, among those of its `autoAttackList`. If the first candidate isn't
    // walking towards the caller, later ones that are get passed over.
    CharacterTotalController* GetTotalNearest(const CharacterTotalController& selfTotal, const EntityTagList* entityTags = nullptr);
    // The character itself if it is registered, else null.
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
        std::vector<Entry> entries;    // in the order of registration
        std::vector<CellEntry> cells;  // sorted; the spatial index
        float cellSize = 0;
        std::int64_t cellsFrame = -1;
    };

    template <class Visit>
    void ForEachNear(Group& group, Vec3 center, float radius, Visit visit) const;
    void EnsureSpatialIndex(Group& group) const;

    std::array<Group, entityTagBits> groups_;
};

}  // namespace tallivar
