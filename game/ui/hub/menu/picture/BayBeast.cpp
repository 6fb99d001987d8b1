#include <cmath>

#include "engine/core/Random.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "engine/input/Pads.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {
namespace {

bool IsHandOnControls() {
    const Devices& devices = The<Devices>();
    if (devices.AnyKeyWentDown() || devices.AnyMouseButtonWentDown() || devices.MouseDelta() != Vec2(0)) return true;
    for (int i = 0; i < The<Pads>().Count(); ++i) {
        if (The<Pads>().At(i).WasUsed()) return true;
    }
    return !devices.Touches().empty();
}

// The creature in the bay, whose eyes blink one after the other. Without any input for a while it sinks until only the eyes are visible,
// and comes up again later or at the next input.
class BayBeast : public RectComponent {
public:
    // The parent of the eyes.
    Ref<SceneObject> face;
    float depth = 120;

    void OnCreated() override { surfaced_ = GetRect().AnchoredPosition(); }
    void OnEnabled() override { leftAlone_ = sunk_ = 0; }

    void OnFrame() override {
        Lurk(Time::UnscaledDelta());
        Blink(Time::UnscaledDelta());
    }

    static void Describe(Fields<BayBeast>& f) {
        f("face", &BayBeast::face);
        f("depth", &BayBeast::depth);
    }

private:
    void Lurk(float delta) {
        constexpr float patience = 30, sinkSeconds = 4, staySeconds = 6;
        leftAlone_ += delta;
        if (IsHandOnControls() || leftAlone_ > patience + sinkSeconds + staySeconds) leftAlone_ = 0;
        sunk_ = MoveTowards(sunk_, leftAlone_ > patience ? 1.f : 0.f, delta / sinkSeconds);
        GetRect().SetAnchoredPosition(surfaced_ - Vec2(0, depth * Eased(Ease::SineInOut, sunk_)));
    }

    void Blink(float delta) {
        constexpr float blinkSeconds = 0.3f, toNextEye = 0.22f;
        if (!face) return;
        sinceBlink_ += delta;
        if (sinceBlink_ > blinkSeconds + toNextEye * face->ChildCount()) sinceBlink_ = -dice_.Range(2.f, 5.f);
        for (int eye = 0; eye < face->ChildCount(); ++eye) {
            const float shut = std::sin(pi * Clamp01((sinceBlink_ - toNextEye * eye) / blinkSeconds));
            face->ChildAt(eye).SetLocalScale({1, 1 - 0.92f * shut, 1});
        }
    }

    Vec2 surfaced_;
    Random dice_{5};
    float leftAlone_ = 0, sunk_ = 0;
    float sinceBlink_ = -2;  // negative until the next blink begins
};
REGISTER(BayBeast);

}  // namespace
}  // namespace tallivar
