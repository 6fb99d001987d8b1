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

    int sceneID = 0;  // a number at the end of the names of the rooms' objects, without other use
    Vec2 roomSize{100, 100};

    // Create a room of the run. `CreateRoom` chooses one that the battle plan lists for this position in the run. Awaiting the result
    // throws if the room can't be created, or if there is already a room in its place
    Task<Ref<RoomCreateForm>> CreateRoom(int planId, int stage);
    Task<Ref<RoomCreateForm>> SpawnRoomForm(int pos, std::string roomName);

private:
    std::map<int, Ref<RoomCreateForm>> roomFormDic_;
};

}  // namespace tallivar
