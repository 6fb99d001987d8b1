/*
 * Applies tween progress to the size delta of a rectangle and to the value and handle length of a
 * scrollbar. The size tweens share two helpers that look up the rectangle on each call; without
 * one, the size reads as zero and writes are dropped. The scrollbar tweens do nothing while no
 * scrollbar is beside them.
 */
#include "game/spare/presentation/tweens/RectTweeners.h"

#include "engine/ui/controls/Slider.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {
namespace {

Vec2 SizeOf(const Component& tweener) {
    const Rect* rect = Rect::Of(&tweener.GetObject());
    return rect ? rect->SizeDelta() : Vec2(0);
}

void SetSizeOf(const Component& tweener, Vec2 size) {
    if (Rect* rect = Rect::Of(&tweener.GetObject())) rect->SetSizeDelta(size);
}

}  // namespace

Vec2 TweenSize::Value() const { return SizeOf(*this); }
void TweenSize::SetValue(Vec2 size) { SetSizeOf(*this, size); }
REGISTER(TweenSize);

float TweenWidth::Value() const { return SizeOf(*this).x; }
// The height is read anew at each write, so a height tween can run on the same object.
void TweenWidth::SetValue(float width) { SetSizeOf(*this, {width, SizeOf(*this).y}); }
REGISTER(TweenWidth);

float TweenHeight::Value() const { return SizeOf(*this).y; }
void TweenHeight::SetValue(float height) { SetSizeOf(*this, {SizeOf(*this).x, height}); }
REGISTER(TweenHeight);

void TweenScrollbar::Describe(Fields<TweenScrollbar>& f) {
    f.Base<KeshTweener>();
    f("toValue", &TweenScrollbar::toValue);
}
REGISTER(TweenScrollbar);

void TweenScrollbar::OnUpdate(float factor, bool) {
    // From 0 towards 1, two frames with factor 0.5 ask for 0.5 and then 0.75.
    if (Scrollbar* scrollbar = scrollbar_.Beside(*this)) scrollbar->Set(Lerp(scrollbar->Value(), toValue, factor));
}

void TweenScrollbarSize::Describe(Fields<TweenScrollbarSize>& f) {
    f.Base<KeshTweener>();
    f("fromSize", &TweenScrollbarSize::fromSize);
    f("toSize", &TweenScrollbarSize::toSize);
}
REGISTER(TweenScrollbarSize);

void TweenScrollbarSize::OnUpdate(float factor, bool) {
    if (Scrollbar* scrollbar = scrollbar_.Beside(*this)) scrollbar->SetHandleSize(Lerp(fromSize, toSize, factor));
}

}  // namespace tallivar
