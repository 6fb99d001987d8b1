#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Group.h"

namespace tallivar {
namespace {

// What the clips of a window move: how far it is from its own place, wherever that is, and how much of it shows. Hidden, it goes back to
// rest, so that it can also be opened without a clip.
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

}  // namespace
}  // namespace tallivar
