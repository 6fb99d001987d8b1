/*
 * Grows an element's own rectangle around those pictures below it that are active, opaque enough
 * and similar in place and size.
 */
#include "game/ui/components/overlays/DrawnBox.h"

#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

Area DrawnBox(const Rect& element, FunctionRef<Area(const Rect&)> boxOf) {
    constexpr float solidAlpha = 0.5f, tolerance = 0.1f;
    const Area own = boxOf(element);
    const Vec2 room = own.Size() * tolerance;
    // For an element of 100 by 50, accepts centres up to 10 beyond its sides and 5 above or below,
    // and pictures up to 120 by 60.
    const Area around{own.min - room, own.max + room};

    Area whole = own;
    for (const Picture* part : element.GetObject().AllInChildren<Picture>()) {
        const Area box = boxOf(part->GetRect());
        // Leaves out larger pictures, such as a glow, and those with their centre further out.
        const bool belongs = around.Contains(box.Centre()) && box.Size().x <= around.Size().x && box.Size().y <= around.Size().y;
        if (belongs && part->IsActiveAndEnabled() && part->Alpha() * Group::AlphaOf(part->GetObject()) >= solidAlpha)
            whole = whole.Joined(box);
    }
    return whole;
}

}  // namespace tallivar
