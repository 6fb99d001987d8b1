#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class MoveMap;

// Whether the walls are built around the painted cells of the room's map, or on them.
enum class EdgeGenerateType { Enclose, Cover };
template <>
inline constexpr EnumName EnumNames<EdgeGenerateType>[] = {{EdgeGenerateType::Enclose, "包围"}, {EdgeGenerateType::Cover, "覆盖"}};

// Builds invisible walls from the map on its object: one box for each straight run of cells, tagged as a wall and with its side.
class RoomEdgeColliderGenerator final : public Component {
public:
    static void Describe(Fields<RoomEdgeColliderGenerator>& f);

    float colliderHeight = 20;
    std::string colliderLayer;
    EdgeGenerateType edgeGenerateType = EdgeGenerateType::Enclose;

    // Builds the walls, and removes those of the previous call.
    void Generate();
    // The bounds through the centres of the outermost walls. Empty unless there are walls along both axes.
    const std::optional<Bounds>& WorldEnvelope() const { return worldEnvelope_; }

private:
    void ClearGeneratedState();
    std::vector<Vec2Int> SolidCells(const MoveMap& map) const;
    std::vector<Bounds> MergeBounds(const MoveMap& map, std::span<const Vec2Int> cells) const;
    void GenerateBoxColliders(std::span<const Bounds> walls);

    std::optional<Bounds> worldEnvelope_;
};

}  // namespace tallivar
