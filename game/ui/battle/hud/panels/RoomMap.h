// A map of rooms, and a list of objectives. No view has them at present.
#pragma once

#include <span>
#include <string>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "engine/ui/places/Rect.h"
#include "game/ui/battle/controls/WidgetPool.h"

namespace tallivar {

class Label;
class SceneObject;

enum class MinMapStatus { NoSeek, Seek, In };

// A cell of the map: unknown, visited, or where the hero is.
class MinMapRoomForm : public RectComponent {
public:
    static void Describe(Fields<MinMapRoomForm>& f);

    Ref<SceneObject> image_Seek, image_In;
    Vec2 pos;  // in rooms

    MinMapStatus Status() const { return status_; }
    void SetStatus(MinMapStatus status);

private:
    MinMapStatus status_ = MinMapStatus::NoSeek;
};

// It lies halfway between two rooms.
class MinMapDoorForm final : public MinMapRoomForm {};

class MinMapManager final : public Component {
public:
    static void Describe(Fields<MinMapManager>& f);

    Vec2 space, roomSize;  // from one room to the next, and of a room
    Ref<MinMapDoorForm> minMapDoorPerfab;

    // Empties the map.
    void Init() { doors_.ReturnAll(); }
    // There is one door for each place.
    MinMapDoorForm& SpawnMinDoorRoom(Vec2 pos);

private:
    WidgetPool<MinMapDoorForm> doors_;
};

// One line for each objective.
class RoomTargetDesUI final : public Component {
public:
    static void Describe(Fields<RoomTargetDesUI>& f);

    Ref<Label> linePrefab;

    void RefreshTarget(std::span<const std::string> lines);

private:
    WidgetPool<Label> lines_;
};

}  // namespace tallivar
