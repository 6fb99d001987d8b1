#include "engine/physics/MoveMap.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

REGISTER(MoveMap);

void MoveMap::Describe(Fields<MoveMap>& f) {
    f("first", &MoveMap::first);
    f("cellSize", &MoveMap::cellSize);
    f("rows", &MoveMap::rows);
}

Vec2Int MoveMap::EndCell() const {
    size_t width = 0;
    for (const std::string& row : rows) width = std::max(width, row.size());
    return first + Vec2Int(width, rows.size());
}

bool MoveMap::IsPainted(Vec2Int cell) const {
    const Vec2Int within = cell - first;
    if (within.x < 0 || within.y < 0 || within.y >= std::ssize(rows)) return false;
    const std::string& row = rows[rows.size() - 1 - within.y];
    return within.x < std::ssize(row) && row[within.x] == '#';
}

Vec2Int MoveMap::CellAt(Vec3 point) const {
    const Vec3 cells = GetObject().ToLocal(point) / cellSize;
    return {FloorToInt(cells.x), FloorToInt(cells.z)};
}

Vec3 MoveMap::PointAt(Vec2 cells) const { return GetObject().ToWorld(Vec3(cells.x, 0, cells.y) * cellSize); }

Bounds MoveMap::WorldBounds() const {
    const Vec2Int end = EndCell();
    Bounds bounds{CornerOf(first), CornerOf(first)};
    for (const Vec2Int& corner : {end, Vec2Int(first.x, end.y), Vec2Int(end.x, first.y)}) bounds.Include(CornerOf(corner));
    return bounds;
}

}  // namespace tallivar
