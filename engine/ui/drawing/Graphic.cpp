#include "engine/ui/drawing/Graphic.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/places/DrawOrder.h"

namespace tallivar {

// The graphics of one object are drawn in the order of its components, whichever was enabled last.
void Graphic::OnEnabled() {
    std::vector<Graphic*>& graphics = GetRect().beside.graphics;
    auto place = graphics.begin();
    for (const auto& component : GetObject().Components()) {
        if (component.get() == this || place == graphics.end()) break;
        if (component.get() == *place) ++place;
    }
    graphics.insert(place, this);
    DrawOrder::Invalidate();
    AskForLayout();
}

void Graphic::OnDisabled() {
    if (Rect* rect = Rect::Of(&GetObject())) std::erase(rect->beside.graphics, this);
    DrawOrder::Invalidate();
    AskForLayout();
}

void Graphic::Describe(Fields<Graphic>& f) {
    // Setting only the alpha doesn't count as setting a colour, because a label's style may be set later.
    const auto takeAlpha = [](Graphic& graphic, float alpha) { (graphic.colour_ ? *graphic.colour_ : graphic.defaultColour_).a = alpha; };
    f("colour", &Graphic::GetColour, &Graphic::SetColour);
    f("alpha", &Graphic::Alpha, takeAlpha);
    f("hits", &Graphic::hits);
    f("material", &Graphic::material);
}

void Outline::Describe(Fields<Outline>& f) {
    f("colour", &Outline::colour);
    f("distance", &Outline::distance);
}
REGISTER(Outline);

}  // namespace tallivar
