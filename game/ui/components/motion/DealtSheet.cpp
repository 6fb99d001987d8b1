#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Group.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/WindowManager.h"

namespace tallivar {
namespace {

// The values that a window's clips animate: the distance from its own place, wherever that is, and its alpha. When disabled it returns to
// its place, so that it can also be opened without a clip.
class DealtSheet : public RectComponent {
public:
    Vec2 Shift() const { return shift_; }
    void SetShift(Vec2 shift) {
        if (shift == shift_) return;
        GetRect().SetAnchoredPosition(GetRect().AnchoredPosition() - std::exchange(shift_, shift) + shift);
    }

    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha) {
        if (std::exchange(alpha_, alpha) == alpha) return;
        if (!group_) group_ = Get<Group>();
        if (group_) group_->SetAlpha(alpha);
    }

    void OnDisabled() override {
        SetShift(Vec2(0));
        SetAlpha(1);
    }

    static void Describe(Fields<DealtSheet>& f) {
        f("shift", &DealtSheet::Shift, &DealtSheet::SetShift);
        f("alpha", &DealtSheet::Alpha, &DealtSheet::SetAlpha);
    }

private:
    Vec2 shift_{0};
    float alpha_ = 1;
    Ref<Group> group_;
};
REGISTER(DealtSheet);

// Fades out parts of a view while a window with a DealtSheet is open, so that they don't show beside the window.
class StandsAside : public RectComponent {
public:
    void OnFrame() override {
        const KeshWindow* window = Visitor::Window() ? Visitor::Window()->WindowInCharge() : nullptr;
        const bool covered = window && window->Asset() && window->Asset()->Get<DealtSheet>();
        shown_ = std::clamp(shown_ + (covered ? -1 : 1) * Time::UnscaledDelta() / fade, 0.f, 1.f);
        if (Group* group = Get<Group>()) group->SetAlpha(shown_);
    }

private:
    static constexpr float fade = 0.15f;
    float shown_ = 1;
};
REGISTER(StandsAside);

}  // namespace
}  // namespace tallivar
