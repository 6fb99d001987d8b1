#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The cells of a room's ground on which one can walk. A cell's x runs along the object's x, its y along the object's z, and cell (0, 0)
// has its near left corner at the object.
class MoveMap final : public Component, public HasBounds {
public:
    // The range of cells, painted or not: from the first up to, not including, the end.
    Vec2Int FirstCell() const { return first; }
    Vec2Int EndCell() const;
    bool IsPainted(Vec2Int cell) const;
    bool IsPaintedAt(Vec3 point) const { return IsPainted(CellAt(point)); }

    // In the world.
    Vec2Int CellAt(Vec3 point) const;
    Vec3 CornerOf(Vec2Int cell) const { return PointAt(cell); }
    Vec3 MiddleOf(Vec2Int cell) const { return PointAt(Vec2(cell) + 0.5f); }
    Bounds WorldBounds() const override;

    // Lines of text, the farthest first: "#" is painted. The last line begins with the first cell.
    std::vector<std::string> rows;
    Vec2Int first;
    float cellSize = 1;

    static void Describe(Fields<MoveMap>& f);

private:
    Vec3 PointAt(Vec2 cells) const;
};

}  // namespace tallivar
