/*
 * Holds an object's own settings for its size in layouts. While enabled, both components are
 * entered in the rectangle's Beside, where Layout and the groups look them up directly. Layout
 * applies LaidOver after collecting the reported sizes, and asks Fits to decide whether to resize
 * the rectangle itself.
 */
#include "engine/ui/places/LayoutElement.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void LayoutElement::SetMinimum(Vec2 size) { Change(minimum_, size); }
void LayoutElement::SetPreferred(Vec2 size) { Change(preferred_, size); }
void LayoutElement::SetFlexible(Vec2 size) { Change(flexible_, size); }

void LayoutElement::SetIgnored(bool ignored) {
    if (std::exchange(ignored_, ignored) != ignored) AskParentForLayout();
}

// Chooses separately for each value and axis. A minimum of (-1, 40) with 25 reported gives 25 for
// the width, but 40 for the height. 0 is a setting too, and replaces the reported size.
LayoutSizes LayoutElement::LaidOver(LayoutSizes reported, Axis axis) const {
    const auto choose = [axis](Vec2 own, float other) { return own[axis] < 0 ? other : own[axis]; };
    return {choose(minimum_, reported.minimum), choose(preferred_, reported.preferred), choose(flexible_, reported.flexible)};
}

void LayoutElement::OnEnabled() {
    Enter(&Rect::Beside::element);
    AskParentForLayout();
}

void LayoutElement::OnDisabled() {
    // Leaves first, so that RootOf no longer finds an ignored element here and can climb to the
    // parent's group.
    Leave(&Rect::Beside::element);
    AskParentForLayout();
}

// Marks the parent directly, because the normal call stops at ignored objects, and the parent has to close or open the gap.
void LayoutElement::AskParentForLayout() const {
    if (!IsCreated()) return;
    AskForLayout();
    if (Rect* parent = Rect::Of(GetObject().Parent())) parent->OnChildrenChanged();
}

void LayoutElement::Describe(Fields<LayoutElement>& f) {
    f("minimum", &LayoutElement::Minimum, &LayoutElement::SetMinimum);
    f("preferred", &LayoutElement::Preferred, &LayoutElement::SetPreferred);
    f("flexible", &LayoutElement::Flexible, &LayoutElement::SetFlexible);
    f("ignored", &LayoutElement::Ignored, &LayoutElement::SetIgnored);
}
REGISTER(LayoutElement);

void FitContent::SetFits(Axis axis, bool fits) { Change(fits_[axis], fits); }

void FitContent::OnEnabled() {
    // Enters first, because MarkDirty drops a root that has neither a group nor a FitContent.
    Enter(&Rect::Beside::fit);
    AskForLayout();
}

void FitContent::Describe(Fields<FitContent>& f) {
    const auto fitsWidth = [](const FitContent& fit) { return fit.Fits(Horizontal); };
    const auto fitsHeight = [](const FitContent& fit) { return fit.Fits(Vertical); };
    f("width", fitsWidth, [](FitContent& fit, bool on) { fit.SetFits(Horizontal, on); });
    f("height", fitsHeight, [](FitContent& fit, bool on) { fit.SetFits(Vertical, on); });
}
REGISTER(FitContent);

}  // namespace tallivar
