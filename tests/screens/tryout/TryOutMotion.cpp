/*
 * Shows the tweeners at work: their curves are drawn as thin bands, and an object springs after
 * the mouse. TryOutCurves copies one tile for each ease method and sets the method on the copy's
 * tweener, which TryOutCurve then samples whenever it paints. TryOutChase works apart from these
 * two.
 */
#include "engine/core/scene/Copy.h"
#include "engine/input/Devices.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Painter.h"
#include "game/presentation/tweens/ObjectTweeners.h"
#include "game/spare/presentation/tweens/SpringPosition.h"

namespace tallivar {

// Draws the curve of a tweener across its rectangle.
class TryOutCurve final : public Graphic {
public:
    Ref<KeshTweener> tweener;

    void Paint(Painter& painter) override {
        constexpr int pieces = 96;
        constexpr float halfWidth = 1.6f;
        const Area box = GetRect().Box();
        const auto pointAt = [&](int piece) {
            const float factor = static_cast<float>(piece) / pieces;
            return box.At({factor, tweener->CalcFactorValue(factor)});
        };
        for (int piece = 0; piece < pieces; ++piece) {
            // The 96 pieces join 97 points, and neighbours share one, so the band has no gaps
            // along its middle. A piece always advances in x while the box has a width, which
            // gives Normalised a direction to work with.
            const Vec2 from = pointAt(piece), to = pointAt(piece + 1), along = Normalised(to - from) * halfWidth;
            // A quarter turn of along, with the same length. For a level piece along is (1.6, 0)
            // and across is (0, 1.6), so the band is 3.2 thick.
            const Vec2 across(-along.y, along.x);
            painter.Add(Quad{Vertex{from - across}, Vertex{from + across}, Vertex{to + across}, Vertex{to - across}});
        }
    }

    static void Describe(Fields<TryOutCurve>& f) {
        f.Base<Graphic>();
        f("tweener", &TryOutCurve::tweener);
    }
};
REGISTER(TryOutCurve);

// A tile for each curve.
class TryOutCurves final : public Component {
public:
    Ref<SceneObject> tile;

    void OnStarted() override {
        for (int number = 0; number < easeMethodCount; ++number) {
            // Relies on the values of EaseMethod running from 0 to easeMethodCount - 1 without
            // gaps.
            const auto method = static_cast<EaseMethod>(number);
            SceneObject& copy = Copy(*tile, &GetObject());
            copy.SetActive(true);
            copy.InChildren<TryOutCurve>()->tweener->easeMethod = method;
            copy.InChildren<Label>()->SetText(EaseName(KeshTweenMath::EaseOf(method)));
        }
    }

    static void Describe(Fields<TryOutCurves>& f) { f("tile", &TryOutCurves::tile); }
};
REGISTER(TryOutCurves);

// Sends a child after the mouse, for as long as that is over its rectangle.
class TryOutChase final : public RectComponent {
public:
    Ref<SceneObject> chaser;

    void OnFrame() override {
        const std::optional<Vec2> mouse = GetRect().FromScreen(The<Devices>().MousePosition());
        // Runs in each frame, so the target moves with the mouse. Once the mouse is outside, or
        // has no place on the rectangle, no new target is given.
        if (mouse && GetRect().Box().Contains(*mouse)) SpringPosition::Begin(*chaser, Vec3(*mouse, 0), 6);
    }

    static void Describe(Fields<TryOutChase>& f) { f("chaser", &TryOutChase::chaser); }
};
REGISTER(TryOutChase);

}  // namespace tallivar
