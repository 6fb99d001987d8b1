#pragma once

#include <string_view>

#include "game/config/enums/InputActionId.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class Graphic;
class Label;

// One row of the key page: an action, and what it is bound to.
class ComInputSetting final : public UIComponent {
public:
    InputActionId ActionID = InputActionId::None;
    Ref<Label> txtInputName, txtInputValue;
    Ref<Label> txtState;  // whether the action can be changed, where a page says so
    // Without them, the button beside it and that button's graphic
    Ref<Button> button;
    Ref<Graphic> targetGraphic;

    // Adds a button if there is none. It has no look of its own: the row's state colours it.
    Button& EnsureButton();
    void SetDisplay(InputActionId action, std::string_view actionName, std::string_view bindingText);
    void SetState(bool rebindable, bool listening);

    static void Describe(Fields<ComInputSetting>& f);
};

}  // namespace tallivar
