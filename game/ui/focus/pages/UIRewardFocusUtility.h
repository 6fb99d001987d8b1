#pragma once

#include "engine/core/scene/Component.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class Selectable;
class UIComponent;

// Makes cards, slots and other widgets something that the focus can reach and confirm. For none each function does nothing.
// IsSelectableUsable and AppendSelectable stand in SelectableProviders.h, EnsurePrimaryButton with UIButton.
class UIRewardFocusUtility {
public:
    // Gives it a graphic and the plain mark. With "enableCancel" it becomes the button that cancel presses, and shuts nothing out.
    static void EnsureSelectableSetup(Selectable* element, bool enableCancel = false);
    static void ConfigureExplicitNavigation(Selectable* element, Selectable* up, Selectable* down, Selectable* left, Selectable* right);

    // The widget's control, which is added if it has none, interactable and set up. With the second, confirming it clicks the widget
    static Selectable* PrepareRewardSelectable(UIComponent* widget);
    static Selectable* PrepareClickableComponentSelectable(UIComponent* widget);

    // Clicks through its button, if it has one, so that the button's listeners hear it too.
    static void InvokeComponentClick(UIComponent* widget);
    // Clicks the widget alone.
    static void InvokeComponentEventClick(UIComponent* widget);
    static void PlayClickAudio(const Selectable* element);
};

// Beside a control: confirming that clicks a widget as a finger would. Without a target it is the widget on the same object.
class UIComponentSelectableConfirmBridge : public Component, public IInputAction1 {
public:
    void Bind(const Ref<UIComponent>& target) { target_ = target; }
    void InputAction1() override;

private:
    Ref<UIComponent> target_;
};

}  // namespace tallivar
