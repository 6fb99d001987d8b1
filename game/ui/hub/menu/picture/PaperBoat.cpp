#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/ui/hub/menu/picture/HarbourWind.h"
#include "game/ui/hub/menu/picture/SeaStrip.h"

namespace tallivar {
namespace {

// A paper boat with a light. It moves up and down with its strip of sea, if it has one, and rocks while the light flickers.
class PaperBoat : public RectComponent {
public:
    Ref<SeaStrip> strip;
    Ref<SceneObject> hull;
    Ref<Graphic> glow;

    void OnCreated() override { mooring_ = GetRect().AnchoredPosition(); }

    void OnFrame() override {
        constexpr float tilt = 3, flicker = 0.1f;
        const double now = Time::UnscaledNow();
        // The offset depends on the position, so that boats don't move in sync.
        const float offset = mooring_.x * 0.013f;

        if (strip) GetRect().SetAnchoredPosition(mooring_ + Vec2(0, strip->Lift()));
        if (hull) hull->SetLocalAngles({0, 0, tilt * Swing(now, 3.7f, offset)});
        if (glow) glow->SetAlpha(1 - flicker * (2 + Swing(now, 0.83f, offset) + Swing(now, 0.31f, offset)) / 4);
    }

    static void Describe(Fields<PaperBoat>& f) {
        f("strip", &PaperBoat::strip);
        f("hull", &PaperBoat::hull);
        f("glow", &PaperBoat::glow);
    }

private:
    Vec2 mooring_;
};
REGISTER(PaperBoat);

}  // namespace
}  // namespace tallivar
