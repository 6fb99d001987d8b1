#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class Collider;
class MoveMap;
class SurvivalTide;
class VirtualCamera;

// The lens settings of a room's camera.
struct CameraSizeData {
    static void Describe(Fields<CameraSizeData>& f);

    float fovValue = 35.05f;
    Vec2 farClipPlaneRange{0, 100};  // only the second value is used
};

// The root of a room with fights: its floor and walls, the point where the hero enters, its camera, its sounds and its tide.
class RoomCreateForm final : public Component {
public:
    static constexpr float DefaultRoomAudioFadeDuration = 1;
    static constexpr std::string_view RoomAmbientTrackName = "RoomAmbientTrack";

    static void Describe(Fields<RoomCreateForm>& f);

    int sceneId = 1;  // its row in the scene table
    Ref<SceneObject> enterPoint;
    Ref<Collider> groundCollider;
    Ref<MoveMap> moveMap;  // where creatures may appear
    Ref<SurvivalTide> survivalTide;
    Ref<VirtualCamera> virtualCamera;
    CameraSizeData cameraData;
    std::string bgmAudioId, ambientAudioId;
    float ambientVolume = 1;  // if 0, there is no ambient loop

    // The room's index in the run
    int Pos() const { return pos_; }
    void SetPos(int pos) { pos_ = pos; }

    // The room's bounds in the world, through the centres of its walls. Known once the room has been entered
    const Bounds& RoomEnvelope() const { return roomEnvelope_; }
    Vec3 RoomCenter() const { return roomEnvelope_.Centre(); }
    void EdgeGenerate();

    // Activates the room's camera, builds its walls and brings the hero and the followers. The callback is called half a second later.
    void EnterRoom(std::function<void()> enterCallBack = {});
    void ExitRoom(bool stopAmbient);
    void SwitchRoom(bool on);

    // The room's music and ambient loop. Calls for the same sounds share one preload
    void PlayRoomAudio(float fade);
    Task<> PlayRoomAudioAsync(float fade, Ref<const Object> owner);
    Task<> PreloadRoomAudioAsync(Ref<const Object> owner);
    std::vector<std::string> CollectRoomAudioIds() const;
    static void StopRoomAmbient();

private:
    void PlayAmbient(float fade);

    int pos_ = 0;
    Bounds roomEnvelope_;
    Task<> audioPreload_;
    std::vector<std::string> preloadedAudioIds_;
};

}  // namespace tallivar
