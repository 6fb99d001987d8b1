#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Cutout.h"
#include "game/Framework/ticks/BattleFlags.h"

namespace tallivar {

// A round mark on the ground that grows and turns, and pauses with the run. If it has a `life`, it shrinks and brightens at the end of
// that. The drawing on the same object has a radius of one metre.
class GroundMark final : public Component {
public:
    static void Describe(Fields<GroundMark>& f) {
        f("radius", &GroundMark::radius);
        f("openTime", &GroundMark::openTime);
        f("turnSpeed", &GroundMark::turnSpeed);
        f("life", &GroundMark::life);
        f("closeTime", &GroundMark::closeTime);
        f("closeRadius", &GroundMark::closeRadius);
    }

    float radius = 1, openTime = 0.15f;
    float turnSpeed = 0;  // degrees per second
    float life = 0, closeTime = 0, closeRadius = 0;

    void OnEnabled() override {
        age_ = 0;
        Show();
    }

    void OnFrame() override {
        if (!BattleFlags::Now().isRunning) return;
        age_ += Time::Delta();
        Show();
    }

private:
    void Show() {
        constexpr float brightestLight = 2;
        const float closing = life > 0 ? InverseLerp(life - closeTime, life, age_) : 0;
        const float opening = Eased(Ease::BackOut, InverseLerp(0, openTime, age_));
        GetObject().SetLocalScale(Vec3(opening * Lerp(radius, closeRadius, closing * closing)));
        GetObject().SetLocalAngles({90, turnSpeed * age_, 0});
        if (life > 0) Need<Cutout>().Set("_LightIntensity", Lerp(1.f, brightestLight, closing));
    }

    float age_ = 0;
};
REGISTER(GroundMark);

}  // namespace tallivar
