#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Painter.h"
#include "game/ui/hub/menu/picture/HarbourWind.h"

namespace tallivar {
namespace {

// A sprite whose parts swing and fade independently, such as stars, clouds or the moon's reflection. The sprite's pivot is at that of the
// rectangle.
class Shimmer : public Graphic {
public:
    Shimmer() { hits = false; }

    AssetRef<Sprite> drawing;
    float sway = 0;  // units to each side
    float dim = 0;   // the maximum share of its alpha that a part loses
    float period = 4;

    void Paint(Painter& painter) override {
        if (!drawing) return;
        // Steps of the golden ratio give every part a different offset.
        constexpr float golden = 0.618034f;
        const double now = Time::UnscaledNow();
        float offset = 0;
        for (const SpritePart& part : drawing->Parts()) {
            const float swing = Swing(now, period * (0.75f + offset / 2), offset);
            painter.AddPiece(part.quad, {sway * swing, 0}, 1 - dim * swing * swing);
            offset += offset < 1 - golden ? golden : golden - 1;
        }
    }

    static void Describe(Fields<Shimmer>& f) {
        f.Base<Graphic>();
        f("drawing", &Shimmer::drawing);
        f("sway", &Shimmer::sway);
        f("dim", &Shimmer::dim);
        f("period", &Shimmer::period);
    }
};
REGISTER(Shimmer);

}  // namespace
}  // namespace tallivar
