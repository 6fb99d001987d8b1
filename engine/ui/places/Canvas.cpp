/*
 * Fits root canvases to the screen and answers what a nested canvas takes over from those around
 * it. Scale, order and pointer input are found by walking up the parents at each call, so nothing
 * has to be passed down when a canvas changes. Each enabled canvas is registered with the
 * DrawOrder, which must hear of every change to its order, its input or its place in the tree.
 */
#include "engine/ui/places/Canvas.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/CanvasScaler.h"
#include "engine/ui/places/DrawOrder.h"

namespace tallivar {
namespace {

constexpr Vec2 referenceSize{1920, 1080};

// At least one pixel each way, since CoverScreen() divides by a scale that is derived from this.
Vec2 ScreenSize() { return glm::max(The<Screen>().Size(), Vec2Int(1)); }

}  // namespace

Canvas* Canvas::Nearest(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const Rect* rect = Rect::Of(at);
        if (rect && rect->beside.canvas) return rect->beside.canvas;
        // An inactive canvas may only be waiting for its object to be shown.
        Canvas* canvas = at->Get<Canvas>();
        if (canvas && canvas->Enabled()) return canvas;
    }
    return nullptr;
}

Canvas* Canvas::RootOf(const SceneObject& object) {
    Canvas* canvas = Nearest(object);
    while (canvas && !canvas->IsRoot()) canvas = canvas->Around();
    return canvas;
}

Canvas* Canvas::Around() const { return GetObject().Parent() ? Nearest(*GetObject().Parent()) : nullptr; }

// The geometric mean of fitting the width and fitting the height. On very wide screens the scale is lower, so that at least 960 units fit
// into the height.
float Canvas::ScaleFor(Vec2 screenSize) {
    const Vec2 ratio = screenSize / referenceSize;
    // A screen of 2560 × 1080 would get the scale 1.155 from the mean, but is limited to 1080 /
    // 960 = 1.125.
    return std::min(std::sqrt(ratio.x * ratio.y), screenSize.y / 960);
}

float Canvas::Scale() const {
    if (const Canvas* around = Around()) return around->Scale();
    const CanvasScaler* scaler = Get<CanvasScaler>();
    return scaler ? scaler->ScaleFor(ScreenSize()) : ScaleFor(ScreenSize());
}

// The check for a root comes first, because Around() is null there.
int Canvas::Order() const { return order_ || IsRoot() ? order_.value_or(0) : Around()->Order(); }

void Canvas::SetOrder(std::optional<int> order) {
    // A canvas that isn't active needs no renewal now, as OnEnabled() adds it to the order later.
    if (std::exchange(order_, order) != order && IsActiveAndEnabled()) DrawOrder::Invalidate();
}

bool Canvas::Hits() const {
    if (hits_) return *hits_;
    return IsRoot() || (!order_ && Around()->Hits());
}

void Canvas::SetHits(std::optional<bool> hits) {
    if (std::exchange(hits_, hits) != hits && IsActiveAndEnabled()) DrawOrder::Invalidate();
}

void Canvas::OnEnabled() {
    Enter(&Rect::Beside::canvas);
    The<DrawOrder>().Add(*this);
    The<Screen>().onResized.Add(this, &Canvas::CoverScreen);
    CoverScreen();
}

void Canvas::OnDisabled() {
    Leave(&Rect::Beside::canvas);
    The<DrawOrder>().Remove(*this);
    The<Screen>().onResized.Remove(this, &Canvas::CoverScreen);
}

void Canvas::OnAncestryChanged() {
    if (!IsActiveAndEnabled()) return;
    // Removing and adding makes the DrawOrder look for the roots again, since a new parent can
    // turn a root into a nested canvas or back.
    The<DrawOrder>().Remove(*this);
    The<DrawOrder>().Add(*this);
    CoverScreen();
}

void Canvas::CoverScreen() {
    if (!IsRoot()) return;
    const Vec2 pixels = ScreenSize();
    GetObject().SetScale(Vec3(Scale()));
    Rect& rect = GetRect();
    rect.SetPivot(Vec2(0.5f));
    GetObject().SetPosition({pixels * 0.5f, 0});
    // The size is in canvas units: 2560 × 1080 pixels at the scale 1.125 are about 2276 × 960
    // units, which the object's scale turns back into pixels.
    rect.SetSize(pixels / Scale());
}

void Canvas::Describe(Fields<Canvas>& f) {
    f("order", &Canvas::OwnOrder, &Canvas::SetOrder);
    f("hits", &Canvas::OwnHits, &Canvas::SetHits);
}
REGISTER(Canvas);

float CanvasScaler::ScaleFor(Vec2 screenSize) const {
    const Vec2 ratio = screenSize / reference_;
    return std::pow(ratio.x, 1 - match_) * std::pow(ratio.y, match_);
}

void CanvasScaler::Set(Vec2 reference, float match) {
    reference_ = glm::max(reference, Vec2(1));
    match_ = Clamp01(match);
    // The ancestry is the same, but this call also applies the new scale to the canvas.
    if (Canvas* canvas = Get<Canvas>()) canvas->OnAncestryChanged();
}

}  // namespace tallivar
