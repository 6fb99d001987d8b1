/*
 * Switches a room on and off: its camera, its bounds, the place of the hero and his followers, and
 * its sounds. EnterRoom and ExitRoom share SwitchRoom for the camera. Sound is separate: EnterRoom
 * doesn't start it, so the caller uses PlayRoomAudio, or PlayRoomAudioAsync to wait for the
 * preload first. The preload task is kept together with its list of ids, so that repeated requests
 * share it.
 */
#include "game/world/rooms/RoomCreateForm.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "engine/physics/MoveMap.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/Marks.h"
#include "game/common/Stopwatch.h"
#include "game/common/Transforms.h"
#include "game/common/text/Text.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSFollowerController.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/world/rooms/RoomEdgeColliderGenerator.h"

namespace tallivar {

namespace {

constexpr float enterCallbackDelay = 0.5f;

// The callback is a parameter by value, so it lives in the coroutine and outlasts the call to
// EnterRoom that started it.
Routine CallBack(std::function<void()> callback) { co_return callback(); }

Task<> PreloadRoomAudio(std::vector<std::string> ids, Ref<const Object> owner) {
    const Stopwatch watch;
    try {
        co_await Visitor::Audio()->RawGetter().PreloadAudioByIdsAsync(ids, owner);
    } catch (...) {
        // The exception ends here, so a failed preload doesn't stop PlayRoomAudioAsync from going
        // on to play the sounds.
        Log::Caught("the preload of a room's sounds");
    }
    BattleRuntimeStats::RecordRoomAudioWarmup(static_cast<int>(ids.size()), watch.ElapsedMs());
}

}  // namespace

void CameraSizeData::Describe(Fields<CameraSizeData>& f) {
    f("fovValue", &CameraSizeData::fovValue);
    f("farClipPlaneRange", &CameraSizeData::farClipPlaneRange);
}

void RoomCreateForm::Describe(Fields<RoomCreateForm>& f) {
    f("sceneId", &RoomCreateForm::sceneId);
    f("enterPoint", &RoomCreateForm::enterPoint);
    f("groundCollider", &RoomCreateForm::groundCollider);
    f("moveMap", &RoomCreateForm::moveMap);
    f("survivalTide", &RoomCreateForm::survivalTide);
    f("virtualCamera", &RoomCreateForm::virtualCamera);
    f("cameraData", &RoomCreateForm::cameraData);
    f("bgmAudioId", &RoomCreateForm::bgmAudioId).Mark(AudioId);
    f("ambientAudioId", &RoomCreateForm::ambientAudioId).Mark(AudioId);
    f("ambientVolume", &RoomCreateForm::ambientVolume);
}
REGISTER(RoomCreateForm);

// ---- Entering and leaving

void RoomCreateForm::EnterRoom(std::function<void()> enterCallBack) {
    SwitchRoom(true);
    EdgeGenerate();
    if (CharacterTotalController* hero = RoleAssetManager::Hero(); hero && enterPoint)
        hero->GetObject().SetPosition(enterPoint->Position());
    // Comes after the hero has been placed, so that the followers are teleported with his new
    // position already set.
    if (const BattleSession* run = VSBattleManager::CurrentSession()) run->Follower->TeleportFollowersToMainTotal();
    if (enterCallBack) {
        CoroutineManager::instance()->StartManagedCoroutine(CallBack(std::move(enterCallBack)), enterCallbackDelay,
                                                            ManagedCoroutineGroup::Battle);
    }
}

void RoomCreateForm::ExitRoom(bool stopAmbient) {
    // If the ambience is left on, it plays until the next PlayAmbient, which clears the same track
    // by name.
    if (stopAmbient) StopRoomAmbient();
    SwitchRoom(false);
    if (survivalTide && survivalTide->running) survivalTide->Stop();
}

void RoomCreateForm::SwitchRoom(bool on) {
    // A room without its own camera leaves the current lens and the camera's base values as they
    // are.
    if (!virtualCamera) return;
    virtualCamera->GetObject().SetActive(on);
    if (!on) return;

    // Without this, the camera would inherit the orthographic lens of the square.
    Lens& lens = virtualCamera->lens;
    lens.projection = Projection::Perspective;
    lens.fieldOfView = cameraData.fovValue;
    lens.farPlane = cameraData.farClipPlaneRange.y;
    // The base values are copied from the lens, so the lens has to be filled in first.
    CameraController::OrthographicSizeNumeric().SetBaseValue(lens.halfHeight);
    CameraController::FOVNumeric().SetBaseValue(lens.fieldOfView);
    CameraController::UpdateFOVNumeric();
}

void RoomCreateForm::EdgeGenerate() {
    std::optional<Bounds> walls;
    for (RoomEdgeColliderGenerator* generator : GetObject().AllInChildren<RoomEdgeColliderGenerator>()) {
        generator->Generate();
        if (const std::optional<Bounds>& envelope = generator->WorldEnvelope()) {
            // The first envelope is the starting box, so the origin isn't included by accident.
            // Walls from 2 to 5 and from 7 to 9 on one axis give 2 to 9.
            walls = walls.value_or(*envelope);
            walls->Include(envelope->min);
            walls->Include(envelope->max);
        }
    }

    // The ground's bounds are the fallback for a room without wall envelopes. They also supply the
    // height below.
    roomEnvelope_ = groundCollider ? groundCollider->WorldBounds() : Bounds();
    if (!walls) return;
    constexpr float thinnest = 0.01f;
    const Vec3 size = glm::max(walls->Size(), thinnest);
    // Width and depth come from the walls, height and vertical centre from the ground. Walls of 10
    // by 8 metres over ground 0.2 high give 10 by 0.2 by 8. The minimum of 0.01 keeps a single
    // straight wall from giving a box without depth.
    roomEnvelope_ = Bounds::Around(WithY(walls->Centre(), roomEnvelope_.Centre().y), WithY(size, roomEnvelope_.Size().y));
}

// ---- Sound

std::vector<std::string> RoomCreateForm::CollectRoomAudioIds() const {
    std::vector<std::string> ids;
    if (!Trimmed(bgmAudioId).empty()) ids.push_back(bgmAudioId);
    // An ambience with a volume of 0 is left out, as PlayAmbient wouldn't play it either.
    if (!Trimmed(ambientAudioId).empty() && ambientVolume > 0) ids.push_back(ambientAudioId);
    return ids;
}

Task<> RoomCreateForm::PreloadRoomAudioAsync(Ref<const Object> owner) {
    // A new preload starts only when the ids differ from those of the last one. Otherwise the
    // stored task is returned, whether it is finished or not, and the owner passed now is ignored.
    if (Visitor::Audio() && CollectRoomAudioIds() != preloadedAudioIds_) {
        preloadedAudioIds_ = CollectRoomAudioIds();
        audioPreload_ = PreloadRoomAudio(preloadedAudioIds_, owner ? owner : Ref<const Object>(this));
    }
    return audioPreload_;
}

Task<> RoomCreateForm::PlayRoomAudioAsync(float fade, Ref<const Object> owner) {
    co_await PreloadRoomAudioAsync(owner);
    PlayRoomAudio(fade);
}

void RoomCreateForm::PlayRoomAudio(float fade) {
    if (!Visitor::Audio()) return;
    if (!Trimmed(bgmAudioId).empty()) BackgroundMusicManager::Instance()->PlayInPlace(bgmAudioId, fade, fade);
    PlayAmbient(fade);
}

void RoomCreateForm::PlayAmbient(float fade) {
    // The old ambience is cleared before the checks below, so it also ends when this room has none
    // of its own. The caller must have made sure that the audio system exists.
    StopRoomAmbient();
    AudioRawGetter& sounds = Visitor::Audio()->RawGetter();
    const AssetRef<Sound> clip = ambientVolume > 0 ? sounds.GetClipByAudioId(ambientAudioId, this) : nullptr;
    if (!clip) return;

    // The row is used without a check, so an id that yields a clip must have a row as well.
    const AudioParam& row = *sounds.GetAudioParam(ambientAudioId);
    const SoundTrack track = Visitor::Audio()->Music().GetTrack(RoomAmbientTrackName);
    // The room's volume scales that of the row: 0.5 with a factor of 0.8 plays at 0.4.
    track.Play(clip, ambientVolume * row.volumeFactor, true, row.pitchFactor);
    if (fade > 0) track.FadeIn(fade);
}

void RoomCreateForm::StopRoomAmbient() {
    // ExitRoom calls this without checking for the audio system, so the check is made here.
    if (AudioSystem* audio = Visitor::Audio()) audio->Music().ClearTrack(RoomAmbientTrackName);
}

}  // namespace tallivar
