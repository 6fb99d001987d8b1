#include <vector>

#include "engine/core/Random.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Painter.h"
#include "game/ui/hub/menu/picture/HarbourWind.h"

namespace tallivar {
namespace {

// Small lights that rise through the rectangle and are moved by the wind. They fade out at its edges and appear again on the opposite side.
// Each light is one part of the sprite.
class DriftingSparks : public Graphic {
public:
    DriftingSparks() { hits = false; }

    AssetRef<Sprite> drawing;
    Ref<HarbourWind> wind;
    int count = 26;

    void OnCreated() override {
        Random dice(11);
        for (int i = 0; i < count; ++i) {
            sparks_.push_back({{dice.Value(), dice.Value()}, {dice.Range(10.f, 26.f), dice.Range(5.f, 14.f)}, dice.Range(0.35f, 1.f)});
        }
    }

    void Paint(Painter& painter) override {
        const Area box = GetRect().Box();
        if (!drawing || !wind || drawing->Parts().empty() || box.Empty()) return;
        for (size_t i = 0; i < sparks_.size(); ++i) {
            const Spark& spark = sparks_[i];
            const SpritePart& part = drawing->Parts()[i % drawing->Parts().size()];
            const Vec2 share = ShareOf(spark, box.Size());
            const Vec2 dance(0, 7 * Swing(wind->Blown(), 2 + 4 * spark.size, spark.start.x));
            painter.AddPiece(part.quad, box.At(share) + dance - part.pivot * spark.size, Inside(share.x) * Inside(share.y), spark.size);
        }
    }

    static void Describe(Fields<DriftingSparks>& f) {
        f.Base<Graphic>();
        f("drawing", &DriftingSparks::drawing);
        f("wind", &DriftingSparks::wind);
        f("count", &DriftingSparks::count);
    }

private:
    struct Spark {
        Vec2 start;  // as a share of the rectangle
        Vec2 speed;  // units per second without wind
        float size;
    };

    Vec2 ShareOf(const Spark& spark, Vec2 room) const {
        return {Fraction(spark.start.x + spark.speed.x * wind->Blown() / room.x),
                Fraction(spark.start.y + spark.speed.y * Time::UnscaledNow() / room.y)};
    }

    // 0 at both edges, and 1 from a tenth of the distance on.
    static float Inside(float share) { return Clamp01(10 * std::min(share, 1 - share)); }

    std::vector<Spark> sparks_;
};
REGISTER(DriftingSparks);

}  // namespace
}  // namespace tallivar
