/*
 * Runs the rooms of a run one after another: it creates them through RougeLikeSceneCreater, moves
 * hero and camera into them, and destroys the one left behind. AsyncInit creates the first room,
 * InitForStart puts the hero at its entrance, and EnterRoom makes it the current one. Later
 * changes go through SwitchNextRoom, which leaves the old room, waits for the new one, enters it
 * and then cleans up. SettleIn is the part of entering that raises none of this class's events, so
 * restoring a room uses it alone.
 */
#include "game/world/rooms/SceneMapInitter.h"

#include "engine/assets/Assets.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/camera/CameraBrain.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/pools/GCManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/assets/UILoadManager.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/Stopwatch.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/stores/BaseSaveData.h"
#include "game/ui/components/Needs.h"
#include "game/world/loaders/RoomAssetLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/rooms/RougeLikeSceneCreater.h"
#include "game/world/scenes/DefaultLevelManager.h"

namespace tallivar {

namespace {

// Destroys the room at the end of this frame, and releases the drawings that only this room has used in the next one.
Task<> DestroyRoom(Ref<RoomCreateForm> room) {
    const Stopwatch total;
    // The room may be empty, as when Clear runs before one was created. The release below still
    // happens.
    if (room) Destroy(room->GetObject());
    const std::int64_t destroyMs = total.ElapsedMs();
    // The room holds its drawings until it is gone at the end of this frame, so releasing them
    // earlier would find them in use.
    co_await NextFrame();

    const Stopwatch releasing;
    RoomAssetLoadManager::instance()->ClearUnUseAsset();
    const std::int64_t assetMs = releasing.ElapsedMs();
    GCManager::MemFree();
    // The third figure is the time of MemFree alone. The total includes the frame waited for.
    BattleRuntimeStats::RecordRoomCleanup(destroyMs, assetMs, releasing.ElapsedMs() - assetMs, total.ElapsedMs());
}

// Releases the texture pages of the cached views, the menu and the square, because a run needs the memory.
Task<> ReleaseWhatCameBefore() {
    if (ViewManager* views = Visitor::View()) views->CleanCache();
    co_await NextFrame();
    UILoadManager::instance()->ClearUnUseAsset();
    The<Assets>().ReleaseUnused();
}

// Moves the camera to the hero at once. A blend would glide a hundred metres.
void SnapCameraToHero() {
    if (CameraBrain* brain = CameraController::MainCameraBrain()) brain->Snap();
}

}  // namespace

void SceneMapInitter::Describe(Fields<SceneMapInitter>& f) {
    f.Operation("OpenOption", &SceneMapInitter::OpenOption);
    f.Operation("OpenReviveChoice", &SceneMapInitter::OpenReviveChoice);
    f.Operation("SetSave", &SceneMapInitter::SetSave);
    f.Operation("AddHP", &SceneMapInitter::AddHP);
    f.Operation("ClearData", &SceneMapInitter::ClearData);
}
REGISTER(SceneMapInitter);

// ---- Creating the first room

Task<bool> SceneMapInitter::AsyncInit() {
    // Comes before the first room is created, because RoomPlanId reads the plan from the current
    // session.
    VSBattleManager::instance()->PrepareBattleDataIfNeeded();
    co_await ReleaseWhatCameBefore();
    const Task<Ref<RoomCreateForm>> spawning = SpawnRoom(0);
    co_await spawning;
    // Listeners get the room as an argument. CurrentRoom() doesn't return it until the next line.
    OnCreatedForm.Raise(spawning.Result().Get());
    currentRoom_ = spawning.Result();
    co_return true;
}

int SceneMapInitter::RoomPlanId() const {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->Data->planID : 0;
}

Task<Ref<RoomCreateForm>> SceneMapInitter::SpawnRoom(int index) {
    // The same creator is used for each room of this map, since it remembers which places are
    // taken. If the scene has none, one with default values is added.
    return GetObject().GetOrAdd<RougeLikeSceneCreater>().CreateRoom(RoomPlanId(), index);
}

void SceneMapInitter::InitForStart() {
    CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero || !currentRoom_) return;
    // The hero is moved before being activated, so that it doesn't appear at its old place first.
    hero->GetObject().SetPosition(currentRoom_->enterPoint->Position());
    hero->GetObject().SetActive(true);
    SnapCameraToHero();
}

void SceneMapInitter::BattleStartPreparer() { PrepareBattleView(); }

// ---- Changing rooms

void SceneMapInitter::EnterRoom(RoomCreateForm* room) {
    // The room is current, and the hero and camera are in it, before the affixes and the listeners
    // act.
    SettleIn(*Ref(room));
    RaiseAffixEvent(AffixesEffectTriggerType::OnEnterRoom);
    OnEnterRoom.Raise(room);
}

void SceneMapInitter::SettleIn(RoomCreateForm& room) {
    currentRoom_ = room;
    currentPos_ = room.Pos();
    room.EnterRoom();

    CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero || !room.virtualCamera) return;
    // Ends a push from the previous room, which would otherwise carry on in this one.
    if (GravityMotor* motor = hero->Motor()) motor->SetPush({});
    room.virtualCamera->follow = hero->GetObject();
    if (const Confiner* range = room.virtualCamera->Get<Confiner>()) {
        // The hero's own confiners take over the limits of the room's camera. If that camera has
        // no confiner, they keep the box of the room before.
        for (Confiner* own : hero->GetObject().AllInChildren<Confiner>(Inactive::Too)) own->box = range->box;
    }
    SnapCameraToHero();
}

void SceneMapInitter::SwitchNextRoom(int index) {
    // The position changes at once, but CurrentRoom() is still the old room until the new one is
    // entered. The task isn't awaited here, so it handles its own errors.
    currentPos_ = index;
    ExitToEnterRoom(index);
}

// The ambient loop of the old room continues until that of the new room replaces it.
Task<> SceneMapInitter::ExitToEnterRoom(int nextPos) {
    // The run can end during any of the waits below. The generation taken here tells whether it is
    // still the same run.
    const int generation = VSBattleManager::instance()->BattleSessionGeneration();
    const auto isLeft = [generation] { return !VSBattleManager::instance()->IsCurrentBattleSession(generation); };
    // Kept aside because entering replaces currentRoom_, and the old room is destroyed after that.
    const Ref<RoomCreateForm> last = currentRoom_;
    try {
        last->ExitRoom(false);
        OnExitRoom.Raise(last.Get());
        const Task<Ref<RoomCreateForm>> spawning = SpawnRoom(nextPos);
        co_await spawning;
        const Ref<RoomCreateForm> next = spawning.Result();
        co_await next->PreloadRoomAudioAsync(this);
        if (isLeft()) co_return;
        EnterRoom(next.Get());
    } catch (const std::exception& error) {
        // An error after the run was left mustn't send the player to the menu a second time.
        if (isLeft()) co_return;
        Log::Error("The run can't go on to its next room: {0}", error.what());
        RetreatToMenu();
        co_return;
    }

    co_await NextFrame();
    if (!isLeft()) Visitor::EventCenter()->PostEvent(ON_ENTER_NEW_ROOM);
    // The old room goes after the new one has been entered, and also if the run has ended in the
    // meantime.
    DestroyRoom(last);
}

Task<> SceneMapInitter::RestoreRoomForReconnectAsync(int targetPos) {
    if (targetPos < 0) co_return;
    const Ref<RoomCreateForm> last = currentRoom_;
    Ref<RoomCreateForm> room = last;
    // If the hero is already in the wanted room, it is neither left nor created again, just
    // settled into once more. Unlike in ExitToEnterRoom, an error here goes to the caller.
    if (!last || last->Pos() != targetPos) {
        if (last) last->ExitRoom(false);
        const Task<Ref<RoomCreateForm>> spawning = SpawnRoom(targetPos);
        co_await spawning;
        room = spawning.Result();
    }
    SettleIn(*room);
    co_await room->PlayRoomAudioAsync(RoomCreateForm::DefaultRoomAudioFadeDuration, this);
    co_await NextFrame();
    if (last != room) DestroyRoom(last);
}

// ---- Leaving

void SceneMapInitter::Clear() {
    if (currentRoom_) currentRoom_->ExitRoom(true);
    // Inactive rooms are included, so that the music of a room that is switched off is stopped
    // too.
    for (const RoomCreateForm* room : GetObject().AllInChildren<RoomCreateForm>(Inactive::Too)) {
        BackgroundMusicManager::Instance()->Stop(room->bgmAudioId, RoomCreateForm::DefaultRoomAudioFadeDuration,
                                                 RoomCreateForm::DefaultRoomAudioFadeDuration);
    }
    // The exchange empties currentRoom_, so OnDestroyed won't leave the same room again.
    DestroyRoom(std::exchange(currentRoom_, nullptr));
    OnEnterRoom.RemoveAll();
    OnExitRoom.RemoveAll();
}

void SceneMapInitter::OnDestroyed() {
    // Covers a map that is destroyed without Clear.
    if (currentRoom_ && !Engine::Quitting()) currentRoom_->ExitRoom(true);
}

// ---- Developer functions

void SceneMapInitter::OpenOption(std::string_view key) { OpenLeadIntroduce(key); }

void SceneMapInitter::OpenReviveChoice() { OpenReviveChoiceWindow(); }

void SceneMapInitter::SetSave() {
    Visitor::SaveData()->Global().DeleteAll();
    ClearData();
    // ClearData by itself doesn't call SaveNow, so the emptied data is written here.
    Visitor::SaveData()->SaveNow();
}

void SceneMapInitter::AddHP() {
    if (const CharacterTotalController* hero = RoleAssetManager::Hero()) hero->status->AddHP(50);
}

void SceneMapInitter::ClearData() { Visitor::SaveData()->DeleteAllData(); }

}  // namespace tallivar
