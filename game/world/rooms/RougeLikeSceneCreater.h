#pragma once

#include <map>
#include <string>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class RoomCreateForm;

// Creates the rooms of a run next to each other, as children of its own object.
class RougeLikeSceneCreater final : public Component {
public:
    static void Describe(Fields<RougeLikeSceneCreater>& f);

    int sceneID = 0;  // part of each room's name
    Vec2 roomSize{100, 100};

    // Create a room of the run. `CreateRoom` chooses one of the plan's rooms for the stage. Both fail if the room can't be created, or if
    // there is already a room in its place
    Task<Ref<RoomCreateForm>> CreateRoom(int planId, int stage);
    Task<Ref<RoomCreateForm>> SpawnRoomForm(int pos, std::string roomName);

private:
    std::map<int, Ref<RoomCreateForm>> roomFormDic_;
};

}  // namespace tallivar
