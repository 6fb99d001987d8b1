/*
 * Switches the hero's outline on during a run and fades a haze in and out with the tide. `OnFrame`
 * changes the intensity in the settings of `haze`, which that controller passes on in its own late
 * update. Without a run, the outline goes off and the haze fades to zero.
 */
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/feedback/effects/DesertHeatHazeController.h"
#include "game/presentation/figures/SkeletonCompositeOutline.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {
namespace {

// Visual effects during a run: the hero's outline, and a haze at the edges of the screen during a tide.
class RunLooks final : public Component {
public:
    static void Describe(Fields<RunLooks>& f) {
        f("haze", &RunLooks::haze);
        f("tideIntensity", &RunLooks::tideIntensity);
        f("tideFadeTime", &RunLooks::tideFadeTime);
    }

    Ref<DesertHeatHazeController> haze;
    float tideIntensity = 0.006f, tideFadeTime = 1.5f;

    void OnFrame() override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        Outline(run ? RoleAssetManager::Hero() : nullptr);

        const bool isTide = run && run->Wave->isSurviveTide();
        if (haze) haze->settings.intensity = MoveTowards(haze->settings.intensity, isTide ? tideIntensity : 0, TideStep());
    }

    void OnDisabled() override { Outline(nullptr); }

private:
    // With the defaults, a frame of 0.02 s gives a step of 0.00008, so a full fade takes 1.5 s. A
    // fade time of zero or less makes the whole change in one frame.
    float TideStep() const { return tideFadeTime > 0 ? tideIntensity * Time::Delta() / tideFadeTime : tideIntensity; }

    void Outline(const CharacterTotalController* hero) {
        // Searches the hero's children only when the hero changes.
        if (hero == outlined_.Get()) return;
        if (outline_) outline_->SetEnabled(false);
        outlined_ = hero;
        // The search includes inactive objects, so an outline that is currently hidden is found
        // too.
        outline_ = hero ? hero->GetObject().InChildren<SkeletonCompositeOutline>(Inactive::Too) : nullptr;
        if (outline_) outline_->SetEnabled(true);
    }

    Ref<const CharacterTotalController> outlined_;
    Ref<SkeletonCompositeOutline> outline_;
};
REGISTER(RunLooks);

}  // namespace
}  // namespace tallivar
