// Behaviours with visible and audible effects during some time ranges of a state.
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/assets/Loan.h"
#include "game/battle/actions/states/TimedStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/figures/MaterialGhost.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/PlayAudio.h"
#include "game/ui/components/overlays/PlainOverlays.h"

namespace tallivar {

enum class ScreenMaskType { Crack, Dash };
ENUM_NAMES(ScreenMaskType, Crack, Dash);

namespace {

// Plays a sound when a range begins. There is no EndRange, so neither the end of the range nor
// leaving the state stops the sound. In a looping state it starts again in each loop.
class PlayAudioStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<PlayAudioStateBehaviour>& f) {
        // Adds the fields "at" and "ranges" of the base class, which set when the behaviour acts.
        f.Base<TimedStateBehaviour>();
        f("audioID", &PlayAudioStateBehaviour::audioID).Mark(AudioId);
    }

    std::string audioID;

private:
    void BeginRange() override {
        if (!PlayAudio::IsWarmupSuppressed(Total())) PlaySound(audioID);
    }
};
REGISTER(PlayAudioStateBehaviour);

// Plays an effect at one of the character's points, mirrored with the character. The effect stays where it started. If it has no end of its
// own, it ends with the range.
class PlayFXStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<PlayFXStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("fxID", &PlayFXStateBehaviour::fxID).Mark(EffectId);
        f("pointKey", &PlayFXStateBehaviour::pointKey);
        f("offset", &PlayFXStateBehaviour::offset);
        f("scale", &PlayFXStateBehaviour::scale);
    }

    std::string fxID;
    std::string pointKey;
    Vec3 offset;
    float scale = 1;

private:
    void BeginRange() override {
        FXBase* effect = FXManager::CreateAssetFX(fxID, &Total());
        // Without an effect there is nothing to place, and endless_ stays as it was.
        if (!effect) return;
        if (!effect->EndsByItself()) endless_ = effect;
        // Only x is mirrored. With a facing of -1, an offset of (2, 1, 0) becomes (-2, 1, 0), and
        // a scale of 1.5 becomes (-1.5, 1.5, 1.5).
        const Vec3 mirror(Total().Facing(), 1, 1);
        effect->Release(Total().pointManager->GetPoint(pointKey).Position() + offset * mirror, mirror * scale);
    }
    void EndRange() override {
        if (endless_) endless_->ReleaseOver();
    }

    // Set only for an effect with no end of its own, because that one has to be ended by EndRange.
    Loan<FXBase> endless_;
};
REGISTER(PlayFXStateBehaviour);

// Draws after-images of the figure.
class GhostStateBehaviour final : public TimedStateBehaviour {
    void BeginRange() override { Switch(true); }
    void EndRange() override { Switch(false); }

    // This sets a plain flag and counts nothing, so if two ranges overlap, the first one to end
    // switches the ghosts off for both. Adjacent ranges work, because the base class handles ends
    // before starts: at the border the flag goes off and on again within one step.
    void Switch(bool on) const {
        if (MaterialGhost* ghost = Total().customAnimator->GetMaterialGhost()) ghost->ghostingEnabled = on;
    }
};
REGISTER(GhostStateBehaviour);

// Switches to one of the character's own cameras.
class CameraSwitchStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<CameraSwitchStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("cameraID", &CameraSwitchStateBehaviour::cameraID);
        f("enterTime", &CameraSwitchStateBehaviour::enterTime);
        f("exitTime", &CameraSwitchStateBehaviour::exitTime);
    }

    std::string cameraID;
    float enterTime = 0, exitTime = 0;  // blend times in seconds

private:
    void BeginRange() override { Switch(true, enterTime); }
    // Also runs when the state is left during the range, because the base class ends open ranges
    // in Leave. An interrupted attack therefore gives the camera back too, with the same exitTime.
    void EndRange() override { Switch(false, exitTime); }

    void Switch(bool active, float blendTime) const {
        if (Total().cameraManager) Total().cameraManager->SetActiveCamera(cameraID, active, blendTime);
    }
};
REGISTER(CameraSwitchStateBehaviour);

// Shakes the camera, with an optional blur.
class CameraImpulseStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<CameraImpulseStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("velocity", &CameraImpulseStateBehaviour::velocity);
        f("duration", &CameraImpulseStateBehaviour::duration);
        f("blurTime", &CameraImpulseStateBehaviour::blurTime);
    }

    // By default the push goes straight down.
    Vec3 velocity{0, -1, 0};
    float duration = 0.2f;
    float blurTime = 0;

private:
    // Only the start of the range matters here. How long the shake and the blur last is set by
    // duration and blurTime, and leaving the state doesn't cut them short from here.
    void BeginRange() override {
        CharacterCameraManager* cameras = Total().cameraManager.Get();
        if (!cameras) return;
        cameras->ImpulseCamera(velocity, duration);
        // The default of 0 means a shake without a blur.
        if (blurTime > 0) cameras->MotionBlur(blurTime, {});
    }
};
REGISTER(CameraImpulseStateBehaviour);

// Shows an overlay on the whole screen.
class ScreenMaskStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<ScreenMaskStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("mask", &ScreenMaskStateBehaviour::mask);
    }

    ScreenMaskType mask = ScreenMaskType::Crack;

private:
    // Opening and closing both ask Mask for the overlay, so `mask` must not change while the range
    // is open. Otherwise EndRange would close the other overlay and leave this one on the screen.
    void BeginRange() override { TopUILayer::instance()->manager->OpenTop(Mask()); }
    void EndRange() override { TopUILayer::instance()->manager->Close(Mask()); }

    std::shared_ptr<KeshView> Mask() const {
        // Each value other than Crack gets the dash overlay, so a new ScreenMaskType needs its own
        // case here.
        if (mask == ScreenMaskType::Crack) return UI_Top_CrackMask::Instance();
        return UI_Top_DashMask::Instance();
    }
};
REGISTER(ScreenMaskStateBehaviour);

}  // namespace
}  // namespace tallivar
