// A map of rooms and a list of objectives. No current view uses them.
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

// A cell of the map: unknown, visited, or the hero's current position.
class MinMapRoomForm : public RectComponent {
public:
    static void Describe(Fields<MinMapRoomForm>& f);

    Ref<SceneObject> image_Seek, image_In;
    Vec2 pos;  // the position on the map, measured in rooms

    MinMapStatus Status() const { return status_; }
    void SetStatus(MinMapStatus status);

private:
    MinMapStatus status_ = MinMapStatus::NoSeek;
};

// A door is halfway between two rooms.
class MinMapDoorForm final : public MinMapRoomForm {};

class MinMapManager final : public Component {
public:
    static void Describe(Fields<MinMapManager>& f);

    Vec2 space, roomSize;  // the distance between the centres of two neighbouring rooms, and the size of a room
    Ref<MinMapDoorForm> minMapDoorPerfab;

    // Removes all doors.
    void Init() { doors_.ReturnAll(); }
    // Returns the existing door at this position on the map, which is measured in rooms, or creates one.
    MinMapDoorForm& SpawnMinDoorRoom(Vec2 pos);

private:
    WidgetPool<MinMapDoorForm> doors_;
};

// Shows one line for each objective.
class RoomTargetDesUI final : public Component {
public:
    static void Describe(Fields<RoomTargetDesUI>& f);

    Ref<Label> linePrefab;

    void RefreshTarget(std::span<const std::string> lines);

private:
    WidgetPool<Label> lines_;
};

}  // namespace tallivar
