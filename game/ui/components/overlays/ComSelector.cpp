/*
 * Keeps a frame around a target rectangle and follows it while it moves. `Show` stores the target
 * and its state, colours the graphics and jumps into place; later updates cover a share of the
 * remaining distance. Both go through `Approach`, which calls `Hide` when there is nothing to
 * frame. That also forgets the target, so one that becomes active again needs another `Show`.
 */
#include "game/ui/components/overlays/ComSelector.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Group.h"
#include "game/ui/components/overlays/DrawnBox.h"

namespace tallivar {

void ComSelector::Describe(Fields<ComSelector>& f) {
    f.Base<UIComponent>();
    f("tintGraphics", &ComSelector::tintGraphics);
    f("focusColor", &ComSelector::focusColor);
    f("adjustColor", &ComSelector::adjustColor);
    f("disabledColor", &ComSelector::disabledColor);
    f("padding", &ComSelector::padding);
    f("adjustPaddingBonus", &ComSelector::adjustPaddingBonus);
    f("positionLerpSpeed", &ComSelector::positionLerpSpeed);
    f("sizeLerpSpeed", &ComSelector::sizeLerpSpeed);
}
REGISTER(ComSelector);

void ComSelector::Show(Rect* target, UISelectorVisualState state) {
    GetObject().SetActive(true);
    target_ = target;
    state_ = state;
    // Must come before `Approach`, which may hide the frame again.
    Fader().SetAlpha(1);
    UpdateVisualState();
    Approach(1, 1);
}

void ComSelector::Hide() {
    target_ = nullptr;
    Fader().SetAlpha(0);
}

void ComSelector::OnUpdate() {
    // Depends on the elapsed time, so the pace doesn't change with the frame rate: at speed 20, a
    // frame of 0.05 seconds covers 1 - e^-1, about 0.63 of the distance.
    const auto shareAt = [](float speed) { return 1 - std::exp(-speed * Time::UnscaledDelta()); };
    Approach(shareAt(positionLerpSpeed), shareAt(sizeLerpSpeed));
}

void ComSelector::Approach(float positionShare, float sizeShare) {
    Rect& frame = GetRect();
    const Rect* container = frame.ParentRect();
    const bool isThere = container && target_ && target_->GetObject().IsActive();
    if (!isThere || target_->BoxIn(*container).Empty()) return Hide();
    const Area box = DrawnBox(*target_, [&](const Rect& part) { return part.BoxIn(*container); });

    const Vec2 size = box.Size() + padding + (state_ == UISelectorVisualState::Adjust ? adjustPaddingBonus : Vec2(0));
    frame.SetAnchoredPosition(Lerp(frame.AnchoredPosition(), box.Centre() - container->Box().Centre(), positionShare));
    frame.SetSizeDelta(Lerp(frame.SizeDelta(), size, sizeShare));
}

void ComSelector::UpdateVisualState() {
    if (tintGraphics.empty()) tintGraphics.emplace_back(GetObject().InChildren<Graphic>(Inactive::Too));
    // The state is the index, so the order must match the values of `UISelectorVisualState`.
    const Colour colours[] = {focusColor, adjustColor, disabledColor};
    for (const Ref<Graphic>& graphic : tintGraphics) {
        if (graphic) graphic->SetColour(colours[static_cast<int>(state_)]);
    }
}

Group& ComSelector::Fader() {
    if (!fader_) {
        fader_ = GetObject().GetOrAdd<Group>();
        fader_->SetInteractable(false);
        fader_->SetBlocks(false);
    }
    return *fader_;
}

}  // namespace tallivar
