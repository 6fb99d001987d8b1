/*
 * Places doors between the rooms of a map and fills a list of objectives, both from pools of
 * widgets. A door is identified by its position in rooms, and asking for the same position again
 * returns the same door with its status unchanged.
 */
#include "game/spare/ui/battle/hud/panels/RoomMap.h"

#include <span>
#include <string>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Rect.h"
#include "game/common/Numbers.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void MinMapRoomForm::Describe(Fields<MinMapRoomForm>& f) {
    f("image_Seek", &MinMapRoomForm::image_Seek);
    f("image_In", &MinMapRoomForm::image_In);
}
REGISTER(MinMapRoomForm);
REGISTER(MinMapDoorForm);

void MinMapRoomForm::SetStatus(MinMapStatus status) {
    status_ = status;
    // `NoSeek` hides both pictures, and the other two states show one each.
    image_Seek->SetActive(status == MinMapStatus::Seek);
    image_In->SetActive(status == MinMapStatus::In);
}

void MinMapManager::Describe(Fields<MinMapManager>& f) {
    f("space", &MinMapManager::space);
    f("roomSize", &MinMapManager::roomSize);
    f("minMapDoorPerfab", &MinMapManager::minMapDoorPerfab);
}
REGISTER(MinMapManager);

MinMapDoorForm& MinMapManager::SpawnMinDoorRoom(Vec2 pos) {
    for (const Ref<MinMapDoorForm>& door : doors_.Taken()) {
        if (door->pos == pos) return *door;
    }
    // Along the axis on which the door lies between two rooms it fills the gap, and along the
    // other it is half a room long. With a spacing of (100, 80) and rooms of (60, 50), a door at
    // (1.5, 2) is placed at (150, 160) with a size of 40 by 25. The comparison can be exact
    // because a float holds halves exactly.
    const auto extent = [&](int axis) { return Wrap01(pos[axis]) == 0.5f ? space[axis] - roomSize[axis] : roomSize[axis] * 0.5f; };
    MinMapDoorForm& door = doors_.Take(minMapDoorPerfab);
    door.pos = pos;
    door.SetStatus(MinMapStatus::NoSeek);
    door.GetRect().SetAnchoredPosition(pos * space);
    door.GetRect().SetSize(Vec2(extent(0), extent(1)));
    return door;
}

void RoomTargetDesUI::Describe(Fields<RoomTargetDesUI>& f) { f("linePrefab", &RoomTargetDesUI::linePrefab); }
REGISTER(RoomTargetDesUI);

void RoomTargetDesUI::RefreshTarget(std::span<const std::string> lines) {
    // The pool gets exactly one label per line first, so that the indices below match. An empty
    // list leaves no labels.
    lines_.Resize(linePrefab, static_cast<int>(lines.size()));
    for (size_t i = 0; i < lines.size(); ++i) SetText(lines_.Taken()[i], lines[i]);
}

}  // namespace tallivar
