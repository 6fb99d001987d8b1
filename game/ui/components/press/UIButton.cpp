/*
 * Gives a widget a Button and passes the widget's clicks on to OnClick. EnsurePrimaryButton does
 * the setup and can be called repeatedly, since it reuses the Button and keeps a target graphic
 * that is already set.
 */
#include "game/ui/components/press/UIButton.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/press/UIComponentEventAdapter.h"

namespace tallivar {

REGISTER(UIButton);

Selectable* UIButton::GetPrimarySelectable() { return &EnsurePrimarySelectable(nullptr); }

Button& UIButton::EnsurePrimarySelectable(Graphic* preferredGraphic) { return EnsurePrimaryButton(*this, preferredGraphic); }

void UIButton::InvokeClick(UIEventClickContext& context) {
    UIComponent::InvokeClick(context);
    // A click listener may have destroyed the widget.
    if (!IsGone()) OnClick();
}

Button& EnsurePrimaryButton(UIComponent& widget, Graphic* preferredGraphic) {
    Button& button = widget.GetObject().GetOrAdd<Button>();
    if (!button.target) button.target = preferredGraphic ? preferredGraphic : widget.GetObject().InChildren<Graphic>(Inactive::Too);
    button.SetInteractable(true);
    // Must come after the Button is added, because the adapter looks for it while it is being
    // bound.
    UIComponentEventAdapter::Ensure(&widget);
    AddDefaultFocusForms(button);
    return button;
}

}  // namespace tallivar
