/*
 * Measures how long a character was off the ground and shows a landing effect if it was long
 * enough. Entering the air stores the time. Entering the ground starts a routine that takes this
 * time a frame later and compares the difference with the threshold. The ground detection turns
 * the pair ID into the effect to create.
 */
#include <string>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/core/time/Wait.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {
namespace {

// Plays an effect for the surface when the character lands after enough time in the air. The component is on the object of the ground
// detection.
class GroundRayExtra final : public Component {
public:
    static void Describe(Fields<GroundRayExtra>& f) {
        f("needFX", &GroundRayExtra::needFX);
        f("fxPairID", &GroundRayExtra::fxPairID);
        f("needAirTime", &GroundRayExtra::needAirTime);
    }

    bool needFX = false;
    std::string fxPairID;
    float needAirTime = 0.5f;

    void OnStarted() override {
        const auto* controller = GetObject().InParents<RayController3DBase>();
        ground_ = controller ? controller->GetRayHandle<RayHandle3DToGround>() : nullptr;
        if (!ground_) return;
        ground_->onEnterAir.Add(this, [this] { leftGroundAt_ = Time::Now(); });
        ground_->onEnterGround.Add(this, [this] { Start(Land()); });
    }

private:
    Routine Land() {
        co_await NextFrame();
        // Taking the time also clears it, so each departure counts for one landing at most.
        // Leaving at 10.0 and arriving here at 10.6 gives 0.6, which is enough for the default of
        // 0.5. Without a stored time the difference is 0.
        const std::optional<double> leftAt = std::exchange(leftGroundAt_, std::nullopt);
        if (needFX && ground_ && Time::Now() - leftAt.value_or(Time::Now()) >= needAirTime) ShowLanding(*ground_->Character());
    }

    void ShowLanding(const CharacterTotalController& total) const {
        // A tumbling character gets no effect. Without an animator this test is skipped.
        if (total.Animator() && total.Animator()->GetInt(BaseParameters::TumbleID) != 0) return;
        FXBase* effect = FXManager::CreateAssetFX(ground_->GetFXID(fxPairID), this);
        if (!effect) return;
        const Vec3 scale = total.GetObject().Scale() * Vec3(total.Facing(), 1, 1);
        // The facing multiplies only x, so a facing of -1 mirrors the effect. Without a motor the
        // effect isn't rotated.
        effect->Release(total.Position() - Vec3(0, 0, 0.1f), scale, total.Motor() ? total.Motor()->GravityRotate() : Quat());
    }

    Ref<RayHandle3DToGround> ground_;
    std::optional<double> leftGroundAt_;
};
REGISTER(GroundRayExtra);

}  // namespace

}  // namespace tallivar
