#pragma once

#include <string_view>

#include "engine/core/time/Routine.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

// The map of a run. It creates the first room with the scene, and the next one each time the hero leaves a room, which is then removed.
class SceneMapInitter : public SceneSingleton<SceneMapInitter>, public ISceneMapInitter {
public:
    static void Describe(Fields<SceneMapInitter>& f);

    // Creates the first room but doesn't enter it.
    Task<bool> AsyncInit() override;
    void InitForStart() override;
    void BattleStartPreparer() override;
    void Clear() override;

    RoomCreateForm* CurrentRoom() const override { return currentRoom_.Get(); }
    int CurrentPos() const override { return currentPos_; }
    void EnterRoom(RoomCreateForm* room) override;
    // Changes to the room with this index. This takes a few frames, and posts "ON_ENTER_NEW_ROOM" at the end. If the room can't be created,
    // the game returns to the menu.
    void SwitchNextRoom(int index) override;
    // Goes to the room with this index without any of the events of a room change. Only tests do this at present.
    Task<> RestoreRoomForReconnectAsync(int targetPos);

    // Developer functions. `OpenOption` opens the window that explains controls, with the pages that LeadIntroduceConfigSetting has for
    // this key
    void OpenOption(std::string_view key);
    void OpenReviveChoice();
    void SetSave();
    void AddHP();
    void ClearData();

    void OnDestroyed() override;

private:
    // The id of the battle plan that names the rooms. 0 if there is none.
    virtual int RoomPlanId() const;

    Task<Ref<RoomCreateForm>> SpawnRoom(int index);
    Task<> ExitToEnterRoom(int nextPos);
    void SettleIn(RoomCreateForm& room);

    Ref<RoomCreateForm> currentRoom_;
    int currentPos_ = 0;
};

}  // namespace tallivar
