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
    // Sets the element's target graphic and adds an ActionBaseForm, so that the focus can be shown here. With "enableCancel", the element
    // also becomes the button that the cancel action clicks.
    static void EnsureSelectableSetup(Selectable* element, bool enableCancel = false);
    static void ConfigureExplicitNavigation(Selectable* element, Selectable* up, Selectable* down, Selectable* left, Selectable* right);

    // Return the widget's control, ready for the focus. If there is none, a button is added. With the second function, confirming the
    // control clicks the widget
    static Selectable* PrepareRewardSelectable(UIComponent* widget);
    static Selectable* PrepareClickableComponentSelectable(UIComponent* widget);

    // Clicks the widget's button if there is one, so that the button's listeners are notified too.
    static void InvokeComponentClick(UIComponent* widget);
    // Raises only the widget's own click event. The listeners of its button aren't notified.
    static void InvokeComponentEventClick(UIComponent* widget);
    static void PlayClickAudio(const Selectable* element);
};

// When the control on the same object has the focus, the confirm action clicks a widget like a pointer would. By default this is the widget
// on the same object.
class UIComponentSelectableConfirmBridge : public Component, public IInputAction1 {
public:
    void Bind(const Ref<UIComponent>& target) { target_ = target; }
    void InputAction1() override;

private:
    Ref<UIComponent> target_;
};

}  // namespace tallivar
