/*
 * Chooses a room for a stage of the run, loads its template and places a copy under this object.
 * CreateRoom picks the name from the battle plan and hands over to SpawnRoomForm, which can also
 * be called with a name directly. Failures are thrown, and reach whoever awaits the task.
 */
#include "game/world/rooms/RougeLikeSceneCreater.h"

#include <stdexcept>

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/assets/DemandAssetData.h"
#include "game/common/RandomValues.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/world/loaders/RoomAssetLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

void RougeLikeSceneCreater::Describe(Fields<RougeLikeSceneCreater>& f) {
    f("sceneID", &RougeLikeSceneCreater::sceneID);
    f("roomSize", &RougeLikeSceneCreater::roomSize);
}
REGISTER(RougeLikeSceneCreater);

Task<Ref<RoomCreateForm>> RougeLikeSceneCreater::CreateRoom(int planId, int stage) {
    const BattlePlanVO* plan = BattlePlanCfg::Instance().GetData(planId);
    // Stages count from 0 here, but from 1 in the message.
    if (!plan || stage < 0 || stage >= std::ssize(plan->waveStageToMapNameList) || plan->waveStageToMapNameList[stage].empty()) {
        throw std::runtime_error(Format("the run has no plan with a room for stage {0}", stage + 1));
    }
    const auto& names = plan->waveStageToMapNameList[stage];
    // The size is passed as the upper limit, so this relies on Range leaving that limit out.
    const Task<Ref<RoomCreateForm>> spawning = SpawnRoomForm(stage, names[Range(0, static_cast<int>(names.size()))]);
    co_await spawning;
    co_return spawning.Result();
}

Task<Ref<RoomCreateForm>> RougeLikeSceneCreater::SpawnRoomForm(int pos, std::string roomName) {
    // The template is referenced by this task and then by the room, so that its texture pages are released together with the room.
    const Object loading;
    const DemandAssetData* entry = RoomAssetLoadManager::LoadRoomPrefab(roomName, &loading);
    // Without an entry an empty load is awaited, so both cases meet in the check of the template.
    const AssetLoad load = entry ? entry->AsyncHandle() : AssetLoad();
    co_await load;

    const AssetRef<Template> original = load.First<Template>();
    if (!original || !original->Root().Get<RoomCreateForm>()) throw std::runtime_error(Format("the room \"{0}\" can't be made", roomName));
    // Checked after the wait, during which another task may have filled the place.
    if (roomFormDic_[pos]) throw std::runtime_error(Format("there is a room at place {0} already", pos));

    SceneObject& object = original->Copy(&GetObject());
    object.SetName(Format("{0}_{1}", pos, sceneID));
    // Place 3 with a width of 100 is at x = 300.
    object.SetLocalPosition({roomSize.x * pos, 0, 0});
    RoomCreateForm& room = object.Need<RoomCreateForm>();
    room.SetPos(pos);
    RoomAssetLoadManager::LoadRoomPrefab(roomName, &room);
    co_return roomFormDic_[pos] = room;
}

}  // namespace tallivar
