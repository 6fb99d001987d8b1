/*
 * Keeps the battle's characters in one group per tag and answers searches by walking the groups of
 * the requested tags. A character is stored in the group of each of its tags, together with a copy
 * of its tag mask, which lets a search skip characters that an earlier group has already offered.
 * Radius searches can use a grid for each group, built on demand and at most once per frame unless
 * the group changes. The grid refers to entries by index, so code that adds or removes entries
 * must mark it as out of date.
 */
#include "game/battle/character/FindTotalManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {
namespace {

// Keeps the division in CellOf valid if `SpatialCellSize` is set to zero or a negative value.
constexpr float smallestCellSize = 0.1f;

// Rounds down, so negative coordinates get cells of their own: with a cell size of 6, -1 lies in
// cell -1 and 1 in cell 0. The limits keep the conversion within the range of int, even for an
// infinite radius, and NaN ends up in the lowest cell.
int CellOf(float coordinate, float cellSize) {
    constexpr float farthest = 1e9f;
    const float cell = std::floor(coordinate / cellSize);
    return cell > -farthest ? static_cast<int>(std::min(cell, farthest)) : -static_cast<int>(farthest);
}

bool MatchesQuery(const CharacterTotalController& total, const TargetQuery& query) {
    if (&total == query.excludeTotal || (query.onlyLiving && (total.IsDead() || !total.GetObject().IsActive()))) return false;
    if (!query.useRadius || !query.filterRadius) return true;
    const Vec3 offset = total.Position() - query.center;
    // A negative radius would become positive when squared, so it counts as 0. Height is ignored:
    // an offset of 3 in x and 4 in z matches a radius of 5, whatever y is.
    const float radius = std::max(query.radius, 0.f);
    return offset.x * offset.x + offset.z * offset.z <= radius * radius;
}

}  // namespace

// Stores the tag in the query itself. A span over the parameter `tag` would dangle as soon as this
// function returns.
TargetQuery TargetQuery::Radius(EntityTag tag, Vec3 center, float radius, const CharacterTotalController* excludeTotal,
                                bool useSpatialIndex) {
    TargetQuery query = Radius(std::span<const EntityTag>(), center, radius, excludeTotal, useSpatialIndex);
    query.singleTag = tag;
    query.useSingleTag = true;
    return query;
}

TargetQuery TargetQuery::Radius(std::span<const EntityTag> tags, Vec3 center, float radius, const CharacterTotalController* excludeTotal,
                                bool useSpatialIndex) {
    TargetQuery query = BroadPhaseRadius(tags, center, radius, excludeTotal, useSpatialIndex);
    query.filterRadius = true;
    return query;
}

// Leaves `filterRadius` false, which makes MatchesQuery accept candidates without checking their
// distance.
TargetQuery TargetQuery::BroadPhaseRadius(std::span<const EntityTag> tags, Vec3 center, float radius,
                                          const CharacterTotalController* excludeTotal, bool useSpatialIndex) {
    return {.tags = tags,
            .center = center,
            .radius = radius,
            .useRadius = true,
            .excludeTotal = excludeTotal,
            .useSpatialIndex = useSpatialIndex};
}

void FindTotalManager::AddTotal(CharacterTotalController& total) {
    if (total.IsGone() || GetTotalReference(total)) return;
    for (const EntityTag tag : total.EntityTags()) {
        if (!MaskOf(tag)) continue;
        Group& group = groups_[static_cast<size_t>(tag)];
        // Entries whose reference has become empty are dropped here, when a character joins the
        // group. Until then searches skip them.
        std::erase_if(group.entries, [](const Entry& entry) { return !entry.total; });
        group.entries.push_back({total, total.EntityTags().Mask()});
        group.cellsFrame = -1;
    }
}

// Searches all tags, because the character's tags may have changed since it was registered.
void FindTotalManager::RemoveTotal(CharacterTotalController& total) {
    const Ref<CharacterTotalController> leaving = total;
    for (Group& group : groups_) {
        // Erasing shifts the later entries, so the indices in `cells` no longer fit and the grid
        // must be rebuilt.
        if (std::erase_if(group.entries, [&](const Entry& entry) { return entry.total == leaving; }) > 0) group.cellsFrame = -1;
    }
}

void FindTotalManager::Reset() {
    for (Group& group : groups_) {
        group.entries.clear();
        group.cellsFrame = -1;
    }
}

// Checks only the group of the first tag, which is enough because AddTotal enters a character
// under each tag that has a bit. This relies on the first tag being the same as at registration.
CharacterTotalController* FindTotalManager::GetTotalReference(const CharacterTotalController& total) const {
    const EntityTagList& tags = total.EntityTags();
    if (tags.empty() || !MaskOf(*tags.begin())) return nullptr;
    for (const Entry& entry : groups_[static_cast<size_t>(*tags.begin())].entries) {
        if (entry.total == &total) return entry.total.Get();
    }
    return nullptr;
}

void FindTotalManager::QueryTargets(const TargetQuery& query, std::vector<CharacterTotalController*>& results) {
    results.clear();
    const bool isSpatial = UseSpatialIndex && query.useSpatialIndex && query.useRadius && query.radius > 0;
    EntityTagMask searched = 0;
    int candidates = 0;
    // Skips characters that were already found by an earlier tag of the query.
    const auto offer = [&](const Entry& entry) {
        ++candidates;
        CharacterTotalController* total = entry.total.Get();
        // `entry.tags` dates from registration, so it agrees with the groups that hold the entry.
        // For a query of Enemy and Elite, a character with both tags is offered in the Enemy group
        // and skipped in the Elite group.
        if (total && !(entry.tags & searched) && MatchesQuery(*total, query)) results.push_back(total);
    };
    for (const EntityTag tag : query.useSingleTag ? std::span(&query.singleTag, 1) : query.tags) {
        if (!MaskOf(tag)) continue;
        Group& group = groups_[static_cast<size_t>(tag)];
        if (isSpatial) {
            ForEachNear(group, query.center, query.radius, offer);
        } else {
            std::ranges::for_each(group.entries, offer);
        }
        // Must follow the search of the group. If the bit were set earlier, the group's own
        // entries would be skipped.
        searched |= MaskOf(tag);
    }
    BattleRuntimeStats::RecordTargetQuery(candidates);
}

// Visits all cells in the square around the circle, column by column.
template <class Visit>
void FindTotalManager::ForEachNear(Group& group, Vec3 center, float radius, Visit visit) const {
    EnsureSpatialIndex(group);
    const int firstRow = CellOf(center.z - radius, group.cellSize), lastRow = CellOf(center.z + radius, group.cellSize);
    const int lastColumn = CellOf(center.x + radius, group.cellSize);
    // Cells are sorted by column first, which allows the binary search. With center.x 10, radius 3
    // and cell size 6, columns 1 to 2 are visited. Results within a tag therefore come in the
    // order of the cells, not of registration.
    auto cell = std::ranges::lower_bound(group.cells, CellOf(center.x - radius, group.cellSize), {}, &CellEntry::column);
    for (; cell != group.cells.end() && cell->column <= lastColumn; ++cell) {
        if (cell->row >= firstRow && cell->row <= lastRow) visit(group.entries[cell->index]);
    }
}

void FindTotalManager::EnsureSpatialIndex(Group& group) const {
    // Stores the current frame and compares the previous value with it, so only the first search
    // of a frame builds the grid. Characters that move later in the frame keep their cell until
    // the next build, while MatchesQuery reads their current position.
    if (std::exchange(group.cellsFrame, Time::Frame()) == Time::Frame()) return;
    group.cellSize = std::max(SpatialCellSize, smallestCellSize);
    group.cells.clear();
    for (int index = 0; index < std::ssize(group.entries); ++index) {
        if (const CharacterTotalController* total = group.entries[index].total.Get()) {
            const Vec3 position = total->Position();
            group.cells.push_back({CellOf(position.x, group.cellSize), CellOf(position.z, group.cellSize), index});
        }
    }
    std::ranges::sort(group.cells);
}

TotalList FindTotalManager::QueryTargetsRecycle(const TargetQuery& query) {
    TotalList results;
    QueryTargets(query, *results);
    return results;
}

CharacterTotalController* FindTotalManager::GetTotalNearest(const CharacterTotalController& selfTotal, const EntityTagList* entityTags) {
    if (!entityTags && !selfTotal.status) return nullptr;
    CharacterTotalController* nearest = nullptr;
    float shortest = 0;
    bool prefersLeaving = false;
    const EntityTagList& tags = entityTags ? *entityTags : selfTotal.status->autoAttackList;
    for (CharacterTotalController* candidate : QueryTargetsRecycle({.tags = tags, .excludeTotal = &selfTotal, .onlyLiving = true})) {
        const Vec3 offset = candidate->Position() - selfTotal.Position();
        const Vec2 push = candidate->Motor() ? candidate->Motor()->PushVe() : Vec2();
        // A character approaches if its push points against the offset on either axis: at offset x
        // 4, a push of -1 gives -4. Without any push it doesn't count as approaching.
        const bool isApproaching = offset.x * push.x < 0 || offset.z * push.y < 0;
        if (!nearest) {
            // Only the first candidate decides this. If it stands still 10 away and a second one
            // approaches from 3 away, the second is skipped and the first is returned. At equal
            // distances the earlier candidate stays.
            prefersLeaving = !isApproaching;
        } else if ((prefersLeaving && isApproaching) || glm::length(offset) >= shortest) {
            continue;
        }
        nearest = candidate;
        shortest = glm::length(offset);
    }
    return nearest;
}

}  // namespace tallivar
