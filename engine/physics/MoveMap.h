#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The walkable cells of a room's floor. A cell's x runs along the object's x axis, its y along the object's z axis. The near left corner of
// cell (0, 0) is at the object.
class MoveMap final : public Component, public HasBounds {
public:
    // The range that contains all cells: from the first one up to, but not including, the end.
    Vec2Int FirstCell() const { return first; }
    Vec2Int EndCell() const;
    bool IsPainted(Vec2Int cell) const;
    bool IsPaintedAt(Vec3 point) const { return IsPainted(CellAt(point)); }

    // Convert between cells and positions in the world.
    Vec2Int CellAt(Vec3 point) const;
    Vec3 CornerOf(Vec2Int cell) const { return PointAt(cell); }
    Vec3 MiddleOf(Vec2Int cell) const { return PointAt(Vec2(cell) + 0.5f); }
    Bounds WorldBounds() const override;

    // The map as text: one line for each row of cells, the farthest first. "#" is a walkable cell. The last line begins with the cell
    // "first".
    std::vector<std::string> rows;
    Vec2Int first;
    float cellSize = 1;

    static void Describe(Fields<MoveMap>& f);

private:
    Vec3 PointAt(Vec2 cells) const;
};

}  // namespace tallivar
