// Reactions to animation events: sounds, footsteps, effects and custom events of a template.
#include <string>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/AnimatorEventsController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/MemorySenses.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/sound/AudioCustomData.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/PlayAudio.h"

namespace tallivar {
namespace {

// Makes a noise through the ray controller's handler. A character without that controller stays
// silent.
void MakeNoise(const CharacterTotalController& total) {
    if (total.rayController) total.rayController->RayAction<Detection3DToNoiseToAI>();
}

// Plays an effect at one of the character's points. It is mirrored for a character that faces left, because effects are drawn for one that
// faces right.
FXBase* ReleaseAtPoint(const CharacterTotalController& total, std::string_view fxID, std::string_view pointKey, float depthOffset) {
    // Effects that can't be created are skipped here, so callers may pass an ID that leads to
    // none.
    FXBase* effect = FXManager::CreateAssetFX(fxID, &total);
    if (!effect) return nullptr;
    // GetPoint falls back to the common point for an unknown key. Without a point manager, the
    // character's own position is used.
    const Vec3 place = total.pointManager ? total.pointManager->GetPoint(pointKey).Position() : total.Position();
    // Facing carries the sign for the mirroring. A character with a scale of 2 and a facing of -1
    // gets an effect with an x scale of -2, while y and z stay as they are.
    const Vec3 scale = total.GetObject().Scale() * Vec3(total.Facing(), 1, 1);
    // Turns the effect with the character's gravity, so that it also fits one that stands on a
    // wall or ceiling. Without a motor it isn't rotated.
    effect->Release(place + Vec3(0, 0, depthOffset), scale, total.Motor() ? total.Motor()->GravityRotate() : Quat());
    return effect;
}

// Plays a fixed sound, makes a noise, or both when the animation reaches the event. The two
// switches are independent, so a sound can go without a noise and a noise without a sound.
class AudioReleaseEvent final : public AnimationEvent {
public:
    static void Describe(Fields<AudioReleaseEvent>& f) {
        f.Base<AnimationEvent>();
        f("needAudio", &AudioReleaseEvent::needAudio);
        f("audioID", &AudioReleaseEvent::audioID).Mark(AudioId);
        f("needNoise", &AudioReleaseEvent::needNoise);
        f("customData", &AudioReleaseEvent::customData);
    }

    bool needAudio = false, needNoise = false;
    std::string audioID;
    AudioCustomData customData;

    void AnimationEnter(AnimatorEventsController& controller) override {
        // A suppressed warm-up skips only the sound. The noise below doesn't depend on it.
        if (needAudio && Visitor::Audio() && !PlayAudio::IsWarmupSuppressed(*this)) {
            // Following needs both switches, and it is worked out first because Play takes it as
            // an argument when the sound starts. The rest of the custom data is applied to the
            // sound that Play returns.
            const bool follows = customData.needCustom && customData.needFollow;
            customData.SetCustomData(Visitor::Audio()->Sound().Play(audioID, false, {}, nullptr, follows), this);
        }
        if (needNoise) MakeNoise(controller.Total());
    }
};
REGISTER(AudioReleaseEvent);

// A footstep, with an effect and a sound that depend on the ground.
class GroundAudioReleaseEvent final : public AnimationEvent {
public:
    static void Describe(Fields<GroundAudioReleaseEvent>& f) {
        f.Base<AnimationEvent>();
        f("needFX", &GroundAudioReleaseEvent::needFX);
        f("fxPairID", &GroundAudioReleaseEvent::fxPairID);
        f("needAudio", &GroundAudioReleaseEvent::needAudio);
        f("audioMaterialID", &GroundAudioReleaseEvent::audioMaterialID).Mark(AudioMaterialId);
        f("pointKey", &GroundAudioReleaseEvent::pointKey);
        f("needNoise", &GroundAudioReleaseEvent::needNoise);
    }

    bool needFX = false, needAudio = false, needNoise = false;
    // The default point key is "Step". A character without a point of that name shows the effect
    // at its common point.
    std::string fxPairID, audioMaterialID = "Step", pointKey = "Step";

    void AnimationEnter(AnimatorEventsController& controller) override {
        const CharacterTotalController& total = controller.Total();
        // Without a ray controller or its ground handle there is neither effect nor sound, as both
        // IDs come from the ground.
        if (const auto* ground = total.rayController ? total.rayController->GetRayHandle<RayHandle3DToGround>() : nullptr) {
            // The effect stays at the position of the footstep.
            if (needFX) ReleaseAtPoint(total, ground->GetFXID(fxPairID), pointKey, 0.02f);
            // An empty name stands for no sound, whether it is switched off, suppressed or not
            // defined for this ground.
            const std::string_view sound = needAudio && !PlayAudio::IsWarmupSuppressed(*this) ? ground->GetAudioID(audioMaterialID) : "";
            if (!sound.empty()) PlaySound(sound);
        }
        // Stands outside the ground check, so a step makes its noise even when no ground handle
        // exists.
        if (needNoise) MakeNoise(total);
    }
};
REGISTER(GroundAudioReleaseEvent);

// Plays one fixed effect at a named point. Unlike the footstep, it doesn't ask for the ground.
class FXReleaseEvent final : public AnimationEvent {
public:
    static void Describe(Fields<FXReleaseEvent>& f) {
        f.Base<AnimationEvent>();
        f("needFX", &FXReleaseEvent::needFX);
        f("fxPointKey", &FXReleaseEvent::fxPointKey);
        f("fxID", &FXReleaseEvent::fxID).Mark(EffectId);
    }

    bool needFX = false;
    std::string fxPointKey = "Step", fxID;

    void AnimationEnter(AnimatorEventsController& controller) override {
        // The offset along z has the opposite sign to that of a footstep, so this effect lies on
        // the other side of the point in depth.
        if (needFX) ReleaseAtPoint(controller.Total(), fxID, fxPointKey, -0.2f);
    }
};
REGISTER(FXReleaseEvent);

// Passes the start and end of the event on to listeners that a template sets up, so it can react
// without an event class of its own. Both get the controller, through which they reach the
// character.
class CustomEventReleaseEvent final : public AnimationEvent {
public:
    static void Describe(Fields<CustomEventReleaseEvent>& f) {
        f.Base<AnimationEvent>();
        f("onEnter", &CustomEventReleaseEvent::onEnter);
        f("onExit", &CustomEventReleaseEvent::onExit);
    }

    Event<AnimatorEventsController&> onEnter, onExit;

    void AnimationEnter(AnimatorEventsController& controller) override { onEnter.Raise(controller); }
    // The other events in this group act only on entering, so this is the one to use for something
    // that must be undone at the end.
    void AnimationExit(AnimatorEventsController& controller) override { onExit.Raise(controller); }
};
REGISTER(CustomEventReleaseEvent);

}  // namespace

}  // namespace tallivar
