#pragma once

#include "engine/core/scene/Component.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class Selectable;
class UIComponent;

// Makes cards, slots and other widgets usable for the focus. All functions accept null pointers and then do nothing. See also
// IsSelectableUsable and AppendSelectable in SelectableProviders.h, and EnsurePrimaryButton in UIButton.h.
class UIRewardFocusUtility {
public:
    // Sets the element's target graphic and adds the plain mark. With "enableCancel", the cancel action clicks this button, which doesn't
    // set a floor.
    static void EnsureSelectableSetup(Selectable* element, bool enableCancel = false);
    static void ConfigureExplicitNavigation(Selectable* element, Selectable* up, Selectable* down, Selectable* left, Selectable* right);

    // Return the widget's control, ready for the focus. If there is none, a button is added. With the second function, confirming the
    // control clicks the widget
    static Selectable* PrepareRewardSelectable(UIComponent* widget);
    static Selectable* PrepareClickableComponentSelectable(UIComponent* widget);

    // Clicks the widget's button if there is one, so that the button's listeners are notified too.
    static void InvokeComponentClick(UIComponent* widget);
    // Clicks only the widget, not its button.
    static void InvokeComponentEventClick(UIComponent* widget);
    static void PlayClickAudio(const Selectable* element);
};

// On the object of a control: confirming the control clicks a widget like a pointer would. The default target is the widget on the same
// object.
class UIComponentSelectableConfirmBridge : public Component, public IInputAction1 {
public:
    void Bind(const Ref<UIComponent>& target) { target_ = target; }
    void InputAction1() override;

private:
    Ref<UIComponent> target_;
};

}  // namespace tallivar
