/*
 * Keeps a rectangle as large as the root canvas plus a margin, and does nothing while the canvas
 * or its own Rect is missing.
 */
#include "game/spare/Framework/widgets/FullSizeFitter.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Canvas.h"
#include "game/Framework/boot/AdaptionModule.h"
#include "game/Framework/boot/Visitor.h"

namespace tallivar {

void FullSizeFitter::Describe(Fields<FullSizeFitter>& f) {
    f("excuteCondition", &FullSizeFitter::excuteCondition);
    f("expandX", &FullSizeFitter::expandX);
    f("expandY", &FullSizeFitter::expandY);
}
REGISTER(FullSizeFitter);

void FullSizeFitter::UpdateSize() {
    const Canvas* canvas = Visitor::Adaption() ? Visitor::Adaption()->RootCanvas() : nullptr;
    Rect* own = Rect::Of(&GetObject());
    if (!canvas || !own) return;
    // The margin is added once per axis, not per side: a width of 1920 with an expandX of 40 gives
    // 1960.
    const Vec2 size = canvas->GetRect().Size() + Vec2(expandX, expandY);
    if (!Equal(size, own->Size())) own->SetSize(size);
}

}  // namespace tallivar
