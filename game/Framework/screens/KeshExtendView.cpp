/*
 * Exposes the view's settings as named fields and refits the target rectangle whenever the screen
 * is resized.
 */
#include "game/Framework/screens/KeshExtendView.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Canvas.h"

namespace tallivar {

void KeshViewParam::Describe(Fields<KeshViewParam>& f) {
    f("useSafeArea", &KeshViewParam::useSafeArea);
    f("targetRectTransform", &KeshViewParam::targetRectTransform);
}
REGISTER(KeshViewParam);

void KeshViewParam::KeepInSafeArea() {
    The<Screen>().onResized.Add(this, &KeshViewParam::RefreshSafeArea);
    RefreshSafeArea();
}

void KeshViewParam::RefreshSafeArea() {
    if (!targetRectTransform) targetRectTransform = Get<Rect>();
    if (!targetRectTransform) return;

    // Uses the canvas's scale, because a motion may have set the target's own scale to 0.
    const Vec2 size = The<Screen>().Size();
    const float pixelsAUnit = Canvas::ScaleFor(size);
    const Screen::Area safe = The<Screen>().SafeArea();
    // The wider side margin counts for both sides. For a 2000 x 1000 screen, a safe area from
    // (100, 20) to (1950, 1000) and 2 pixels a unit, the side is 100 and the offsets are (50, 10)
    // and (-50, 0).
    const float side = std::max(safe.min.x, size.x - safe.max.x);
    targetRectTransform->SetOffsets(Vec2(side, safe.min.y) / pixelsAUnit, -Vec2(side, size.y - safe.max.y) / pixelsAUnit);
}

}  // namespace tallivar
