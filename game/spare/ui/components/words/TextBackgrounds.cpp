/*
 * Keeps backgrounds as large as their text, in two separate ways. On the interface, text events
 * and size notices just mark the follower dirty, and `OnLate` then measures and resizes once,
 * however many changes the frame brought. In the world, the fitter has no such marks and
 * recalculates the scale of the sprite's object in each frame. Both keep the size of an axis that
 * isn't set to be fitted.
 */
#include "game/spare/ui/components/words/TextBackgrounds.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Cutout.h"

namespace tallivar {
namespace {

bool Differ(Vec2 a, Vec2 b) {
    const Vec2 distance = glm::abs(a - b);
    return std::max(distance.x, distance.y) > TextBackgroundSizeFollower::LayoutEpsilon;
}

}  // namespace

// ---- Backgrounds on the interface

void TextBackgroundSizeFollower::Describe(Fields<TextBackgroundSizeFollower>& f) {
    f("sourceText", &TextBackgroundSizeFollower::sourceText);
    f("targetRect", &TextBackgroundSizeFollower::targetRect);
    f("fitWidth", &TextBackgroundSizeFollower::fitWidth);
    f("fitHeight", &TextBackgroundSizeFollower::fitHeight);
    f("extraWidth", &TextBackgroundSizeFollower::extraWidth);
    f("extraHeight", &TextBackgroundSizeFollower::extraHeight);
    f("minWidth", &TextBackgroundSizeFollower::minWidth);
    f("minHeight", &TextBackgroundSizeFollower::minHeight);
    f("captureCurrentLayoutOnEnable", &TextBackgroundSizeFollower::captureCurrentLayoutOnEnable);
    f("keepLeftEdge", &TextBackgroundSizeFollower::keepLeftEdge);
}
REGISTER(TextBackgroundSizeFollower);

void TextBackgroundSizeFollower::OnEnabled() {
    Label::Changed().Add(this, &TextBackgroundSizeFollower::NoteChangedText);
    // Must come first, because `NoteLeftInset` uses `targetRect` even if no label is found.
    FindParts();
    NoteLeftInset();
    RefreshSize();
}

void TextBackgroundSizeFollower::OnDisabled() { Label::Changed().Remove(this, &TextBackgroundSizeFollower::NoteChangedText); }

void TextBackgroundSizeFollower::OnLate() {
    if (!sourceText) return;
    if (isDirty_ || sourceText != measuredText_ || Differ(sourceText->GetRect().Size(), measuredBox_)) RefreshSize();
}

void TextBackgroundSizeFollower::RefreshSize() {
    if (!FindParts()) return;
    const Vec2 textSize = sourceText->RenderedSize();
    // Captures during the first refresh that finds a label, and not again after re-enabling, when
    // the background may already have been resized. With a background of 120 and a text of 90,
    // `extraWidth` becomes 30, so a text of 150 later gives 180.
    if (captureCurrentLayoutOnEnable && !std::exchange(hasCapturedLayout_, true)) CaptureExtras(textSize);

    Rect& target = *targetRect;
    Vec2 size = target.Size(), place = target.AnchoredPosition();
    if (fitWidth) size.x = std::max({0.f, minWidth, textSize.x + extraWidth});
    if (fitHeight) size.y = std::max({0.f, minHeight, textSize.y + extraHeight});
    // The position depends on the pivot, so it must move with the width to keep the left edge. An
    // edge at -60, a width of 180 and a pivot of 0.5 give -60 + 90 = 30.
    if (keepLeftEdge && Approximately(target.AnchorMin().x, target.AnchorMax().x)) place.x = leftInset_ + size.x * target.Pivot().x;
    if (Differ(size, target.Size())) target.SetSize(size);
    if (Differ(place, target.AnchoredPosition())) target.SetAnchoredPosition(place);

    // Cleared after the resize, so that a size notice which `SetSize` raises at once doesn't cause
    // another refresh.
    isDirty_ = false;
    measuredText_ = sourceText;
    measuredBox_ = sourceText->GetRect().Size();
}

bool TextBackgroundSizeFollower::FindParts() {
    if (!targetRect) targetRect = GetRect();
    if (!sourceText) sourceText = GetObject().InParents<Label>(Inactive::Too);
    return static_cast<bool>(sourceText);
}

void TextBackgroundSizeFollower::NoteLeftInset() {
    leftInset_ = targetRect->AnchoredPosition().x - targetRect->Width() * targetRect->Pivot().x;
}

void TextBackgroundSizeFollower::CaptureExtras(Vec2 textSize) {
    if (fitWidth) extraWidth = targetRect->Width() - textSize.x;
    if (fitHeight) extraHeight = targetRect->Height() - textSize.y;
    NoteLeftInset();
}

// ---- Backgrounds in the world

void SpriteFitterTextPro::Describe(Fields<SpriteFitterTextPro>& f) {
    f("text", &SpriteFitterTextPro::text);
    f("sprite", &SpriteFitterTextPro::sprite);
    f("ReservedWidth", &SpriteFitterTextPro::ReservedWidth);
    f("ReservedHeight", &SpriteFitterTextPro::ReservedHeight);
    f("isWidthFitter", &SpriteFitterTextPro::isWidthFitter);
    f("isHeightFitter", &SpriteFitterTextPro::isHeightFitter);
}
REGISTER(SpriteFitterTextPro);

void SpriteFitterTextPro::OnStarted() {
    if (!text) text = Get<Label>();
    if (!sprite) sprite = GetObject().InChildren<Cutout>();
    // If the text were inside the stretched object, each new scale would also change the text size
    // that the next scale is calculated from.
    if (!text || !sprite || !text->GetObject().IsWithin(sprite->GetObject())) return;
    Log::Warning("{0} would stretch its text too: the drawing needs an object of its own.", ObjectName());
    SetEnabled(false);
}

void SpriteFitterTextPro::OnFrame() {
    if (!text || !sprite || !sprite->Picture()) return;
    SceneObject& stretched = sprite->GetObject();
    // Both sizes are converted to metres, because text and sprite have different scales, usually by a factor of a hundred.
    const Vec2 wanted = (text->PreferredSize() + Vec2(ReservedWidth, ReservedHeight)) * Vec2(text->GetObject().Scale());
    // Uses the parent's scale without the sprite's own, which is about to be replaced. A text of
    // 300 plus 20 reserved at scale 0.01 is 3.2 wide, so a drawing of 2 under an unscaled parent
    // gets the scale 1.6.
    const Vec2 drawn =
        sprite->Picture()->Size() / drawingUnitsPerMetre * (stretched.Parent() ? Vec2(stretched.Parent()->Scale()) : Vec2(1));

    Vec3 scale = stretched.LocalScale();
    if (isWidthFitter && drawn.x != 0) scale.x = wanted.x / drawn.x;
    if (isHeightFitter && drawn.y != 0) scale.y = wanted.y / drawn.y;
    stretched.SetLocalScale(scale);
}

}  // namespace tallivar
