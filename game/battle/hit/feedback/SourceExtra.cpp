/*
 * Plays the sound and effects of a contact and shakes the camera. The sound is found from the pair
 * of materials, and the effects from each key of the source combined with the key of what was
 * touched. Shakes of different sources share one time stamp, so that many contacts at once don't
 * add up.
 */
#include "game/battle/hit/feedback/SourceExtra.h"

#include <cmath>
#include <limits>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/Marks.h"
#include "game/config/settings/BattleSettings.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/screen/GlobalVolume.h"
#include "game/presentation/screen/ScreenPasses.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/settings/UserData.h"

namespace tallivar {

namespace {

// Time of the last camera shake, shared by all sources. It starts at minus infinity, so the first
// shake never has to wait.
struct LastHitImpulse {
    double time = -std::numeric_limits<double>::infinity();
};

}  // namespace

REGISTER(HealExtra);

void SourceExtra::Describe(Fields<SourceExtra>& f) {
    f("atkMaterialID", &SourceExtra::atkMaterialID).Mark(AudioMaterialId);
    f("fxPairs", &SourceExtra::fxPairs);
    f("audioData", &SourceExtra::audioData);
    f("impulse", &SourceExtra::impulse);
    f("blurTime", &SourceExtra::blurTime);
}

void SourceExtra::Show(const Meeting& meeting) {
    ShowContact(meeting);
    Impulse(meeting.position);
}

void SourceExtra::ShowContact(const Meeting& meeting) {
    if (AudioSystem* audio = Visitor::Audio()) {
        const std::string_view sound = audio->RawGetter().GetAudioIdByMaterials({atkMaterialID, meeting.material});
        if (!sound.empty()) audioData.SetCustomData(PlaySound(sound), this);
    }

    const Vec3 right = GetObject().Right();
    // Turns the effects around the z axis to follow the object's right axis in the x-y plane. A
    // right axis of (0, 1, 0) gives 90 degrees.
    const Quat rotation = AngleAxis(Degrees(std::atan2(right.y, right.x)), {0, 0, 1});
    for (const std::string& key : fxPairs) {
        // A combination without an entry gives null and is skipped, while the other keys still
        // play.
        const PairInfo<std::string>* pair = FXPairConfigSetting::instance()->GetPairInfo(key, meeting.fxPair, false);
        if (pair) FXManager::Play(pair->obj, meeting.position, meeting.scale, rotation);
    }
}

void SourceExtra::Impulse(Vec3 position, float strength) const {
    double& last = The<LastHitImpulse>().time;
    // Unscaled time keeps the gap between shakes the same while the game's time is slowed or
    // stopped.
    if (strength <= 0 || Time::UnscaledNow() - last < TallivarGameConfigSetting::instance()->IMPULSE_GLOBAL_CD) return;
    if (!Visitor::UserData()->GetCameraImpulse()) return;
    // Set only after the checks above, so a refused shake doesn't delay the next one.
    last = Time::UnscaledNow();
    if (blurTime > 0) GlobalVolume::OpenVolume<MotionBlur>(blurTime, {});
    CameraController::Impulse(position, {strength, 0, 0});
}

}  // namespace tallivar
