#pragma once

#include <string_view>

#include "game/config/enums/InputActionId.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class Graphic;
class Label;

// A row for one action and its key or button.
class ComInputSetting final : public UIComponent {
public:
    InputActionId ActionID = InputActionId::None;
    Ref<Label> txtInputName, txtInputValue;
    Ref<Label> txtState;  // optional; whether the action can be changed
    // The row's button, and the graphic whose colour shows the row's state. By default the button on the same object, and its target
    // graphic
    Ref<Button> button;
    Ref<Graphic> targetGraphic;

    // Adds a button if there is none. The button has no appearance of its own, because the row's state sets the colour.
    Button& EnsureButton();
    void SetDisplay(InputActionId action, std::string_view actionName, std::string_view bindingText);
    void SetState(bool rebindable, bool listening);

    static void Describe(Fields<ComInputSetting>& f);
};

}  // namespace tallivar
