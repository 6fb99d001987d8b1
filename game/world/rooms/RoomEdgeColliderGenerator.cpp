/*
 * Turns the painted cells of a MoveMap into box colliders along the edge of a room. Generate runs
 * the steps in a fixed order: the previous walls and envelope go, SolidCells lists the cells that
 * block, MergeBounds joins them into straight runs, and GenerateBoxColliders makes a child object
 * for each run. The outermost wall centres decide which side a wall is on, and also form the
 * envelope that is kept for callers.
 */
#include "game/world/rooms/RoomEdgeColliderGenerator.h"

#include <algorithm>
#include <limits>

#include "engine/assets/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/MoveMap.h"
#include "game/battle/hit/volumes/EntityTagHandle.h"

namespace tallivar {

namespace {

// Shared by the making and the clearing of walls. Any other child whose name begins like this is
// destroyed as well.
constexpr std::string_view wallNamePrefix = "ColliderObject";

// A vertical wall is one cell thick and runs along z, a horizontal one along x. A single cell is both.
bool IsVertical(const Bounds& wall) { return std::abs(wall.Size().x - 1) <= 0.01f && wall.Size().z > 0.01f; }
bool IsHorizontal(const Bounds& wall) { return std::abs(wall.Size().z - 1) <= 0.01f && wall.Size().x > 0.01f; }

// The range of the vertical walls' centres in x, and of the horizontal walls' centres in z. On an axis without walls, min is above max.
Bounds ExtremesOf(std::span<const Bounds> walls) {
    // Starting inverted lets the first wall set both ends. The y range stays 0 to 0, so the
    // envelope is centred on height 0.
    constexpr float far = std::numeric_limits<float>::max();
    Bounds extremes{{far, 0, far}, {-far, 0, -far}};
    const auto include = [&](const Bounds& wall, int axis) {
        extremes.min[axis] = std::min(extremes.min[axis], wall.Centre()[axis]);
        extremes.max[axis] = std::max(extremes.max[axis], wall.Centre()[axis]);
    };
    for (const Bounds& wall : walls) {
        // Two separate tests, because a single cell counts on both axes.
        if (IsVertical(wall)) include(wall, 0);
        if (IsHorizontal(wall)) include(wall, 2);
    }
    return extremes;
}

struct WallSide {
    std::string_view name;
    std::optional<EntityTag> tag;
};

WallSide SideOf(const Bounds& wall, const Bounds& extremes) {
    const auto isAt = [](float value, float side) { return std::abs(value - side) <= 0.05f; };
    const Vec3 centre = wall.Centre();
    if (IsVertical(wall)) {
        // Vertical is tested before horizontal, so a single cell can't become an up or down wall.
        // If the vertical walls share one x, they are all left walls.
        if (isAt(centre.x, extremes.min.x)) return {"LeftWall", EntityTag::LeftWall};
        return isAt(centre.x, extremes.max.x) ? WallSide{"RightWall", EntityTag::RightWall} : WallSide{"Vertical"};
    }
    if (!IsHorizontal(wall)) return {"Unknown"};
    if (isAt(centre.z, extremes.max.z)) return {"UpWall", EntityTag::UpWall};
    return isAt(centre.z, extremes.min.z) ? WallSide{"DownWall", EntityTag::DownWall} : WallSide{"Horizontal"};
}

}  // namespace

void RoomEdgeColliderGenerator::Describe(Fields<RoomEdgeColliderGenerator>& f) {
    f("colliderHeight", &RoomEdgeColliderGenerator::colliderHeight);
    f("colliderLayer", &RoomEdgeColliderGenerator::colliderLayer);
    f("edgeGenerateType", &RoomEdgeColliderGenerator::edgeGenerateType);
}
REGISTER(RoomEdgeColliderGenerator);

void RoomEdgeColliderGenerator::Generate() {
    // Comes before the check for a map, so a failed call leaves neither old walls nor an old
    // envelope.
    ClearGeneratedState();
    const MoveMap* map = Get<MoveMap>();
    // The edge generator is on an object without a map.
    if (!map) return Log::Error("TileMap的边界生成脚本附加到了没有Tilemap组件的物体，物体名称为:{0}", ObjectName());
    GenerateBoxColliders(MergeBounds(*map, SolidCells(*map)));
}

void RoomEdgeColliderGenerator::ClearGeneratedState() {
    worldEnvelope_.reset();
    // Counts down so that removing a child doesn't shift those still to be visited.
    for (int index = GetObject().ChildCount() - 1; index >= 0; --index) {
        if (SceneObject& child = GetObject().ChildAt(index); child.Name().starts_with(wallNamePrefix)) DestroyNow(child);
    }
}

// Returns the cells in the order in which they are found. This order decides where walls begin.
std::vector<Vec2Int> RoomEdgeColliderGenerator::SolidCells(const MoveMap& map) const {
    // The diagonals are included so that the corners of the enclosure are filled.
    const Vec2Int neighbours[] = {{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    std::vector<Vec2Int> cells;
    for (int x = map.FirstCell().x; x < map.EndCell().x; ++x) {
        for (int y = map.FirstCell().y; y < map.EndCell().y; ++y) {
            const Vec2Int cell(x, y);
            if (!map.IsPainted(cell)) continue;
            if (edgeGenerateType == EdgeGenerateType::Cover) {
                cells.push_back(cell);
                continue;
            }
            for (const Vec2Int& step : neighbours) {
                // Neighbouring painted cells share edge cells, so one that is listed already is
                // skipped. The step can leave the range of the loops, so IsPainted must cope with
                // cells outside it.
                if (!map.IsPainted(cell + step) && std::ranges::count(cells, cell + step) == 0) cells.push_back(cell + step);
            }
        }
    }
    return cells;
}

// Each wall begins at the first remaining cell. It runs along +x if the next cell there is solid, otherwise along +y.
std::vector<Bounds> RoomEdgeColliderGenerator::MergeBounds(const MoveMap& map, std::span<const Vec2Int> cells) const {
    std::vector<Bounds> walls;
    std::vector<Vec2Int> left(cells.begin(), cells.end());
    const Vec3 halfHeight(0, colliderHeight / 2, 0);
    while (!left.empty()) {
        const Vec2Int first = left.front();
        // Looks in all cells, not just the remaining ones, so a run can stop at once at a cell
        // that another wall has taken. Enclosing one painted cell (0,0) gives (1,0) to (1,1), then
        // (0,1), (-1,1) and (-1,0) alone, then (-1,-1) to (1,-1): five walls for eight cells.
        const Vec2Int step = std::ranges::count(cells, first + Vec2Int(1, 0)) > 0 ? Vec2Int(1, 0) : Vec2Int(0, 1);
        Vec2Int end = first;
        while (std::erase(left, end) > 0) end += step;
        // The loop has stepped one cell too far. For (1,0) to (1,1), end is (1,2), so the far
        // corner is that of (2,2).
        walls.push_back({map.CornerOf(first) - halfHeight, map.CornerOf(end - step + 1) + halfHeight});
    }
    return walls;
}

void RoomEdgeColliderGenerator::GenerateBoxColliders(std::span<const Bounds> walls) {
    const Bounds extremes = ExtremesOf(walls);
    if (extremes.min.x <= extremes.max.x && extremes.min.z <= extremes.max.z) {
        // The minimum keeps the envelope from being flat when the walls of an axis share one
        // centre. The height comes from colliderHeight, since the extremes have none.
        worldEnvelope_ = Bounds::Around(extremes.Centre(), glm::max(extremes.Size(), Vec3(0.01f, colliderHeight, 0.01f)));
    }

    for (const Bounds& wall : walls) {
        const WallSide side = SideOf(wall, extremes);
        SceneObject& object = SceneObject::Make(Format("{0}_{1}", wallNamePrefix, side.name), &GetObject());
        object.SetPosition(wall.Centre());
        // The bounds lie along the world's axes, so the box mustn't be turned with its parent.
        object.SetRotation({});
        object.SetLayer(LayerNamed(colliderLayer).value_or(0));
        object.Add<Collider>(Shape{.size = wall.Size()});
        auto& tags = object.Add<EntityTagHandle>().entityTags;
        tags.Add(EntityTag::Wall);
        // Inner walls carry just the general wall tag.
        if (side.tag) tags.Add(*side.tag);
    }
}

}  // namespace tallivar
