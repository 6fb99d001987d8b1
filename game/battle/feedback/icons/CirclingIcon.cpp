#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Painter.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {
namespace {

// Draws copies of a sprite that move on an ellipse within its rectangle, like the stars of a stun. Copies at the front are larger.
class CirclingIcon final : public Graphic {
public:
    CirclingIcon() { hits = false; }

    static void Describe(Fields<CirclingIcon>& f) {
        f.Base<Graphic>();
        f("sprite", &CirclingIcon::sprite);
        f("count", &CirclingIcon::count);
        f("period", &CirclingIcon::period);
    }

    AssetRef<Sprite> sprite;
    int count = 3;
    float period = 1;  // seconds per round

    void OnFrame() override { turn_ = Repeat(turn_ + Time::Delta() * TimeScaleManager::TagScale(TimeScaleTag::GameObj) / period, 1); }

    void Paint(Painter& painter) override {
        if (!sprite) return;
        const Area box = GetRect().Box();
        for (int i = 0; i < count; ++i) {
            const float angle = 2 * pi * (turn_ + static_cast<float>(i) / count);
            const Vec2 around(std::cos(angle), std::sin(angle));
            for (const Quad& quad : sprite->Quads())
                painter.AddPiece(quad, box.Centre() + around * box.Size() / 2.f, 1, 1 - perspective * around.y);
        }
    }

private:
    static constexpr float perspective = 0.2f;

    float turn_ = 0;
};
REGISTER(CirclingIcon);

}  // namespace
}  // namespace tallivar
