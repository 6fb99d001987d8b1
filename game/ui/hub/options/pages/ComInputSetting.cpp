#include "game/ui/hub/options/pages/ComInputSetting.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/common/text/I18n.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

constexpr Colour RebindableColor{1, 1, 1, 0.1f}, FixedColor{1, 1, 1, 0.04f}, ListeningColor{1, 0.58f, 0.18f, 0.52f};
constexpr Colour NormalTextColor{1, 1, 1, 0.92f}, FixedTextColor{1, 1, 1, 0.58f};

}  // namespace

void ComInputSetting::Describe(Fields<ComInputSetting>& f) {
    f.Base<UIComponent>();
    f("ActionID", &ComInputSetting::ActionID);
    f("txtInputName", &ComInputSetting::txtInputName);
    f("txtInputValue", &ComInputSetting::txtInputValue);
    f("txtState", &ComInputSetting::txtState);
    f("button", &ComInputSetting::button);
    f("targetGraphic", &ComInputSetting::targetGraphic);
}
REGISTER(ComInputSetting);

Button& ComInputSetting::EnsureButton() {
    if (!button) button = GetObject().GetOrAdd<Button>();
    if (!targetGraphic) targetGraphic = button->target ? button->target.Get() : GetObject().InChildren<Graphic>(Inactive::Too);
    if (!button->target) button->target = targetGraphic;
    button->SetLook("");
    return *button;
}

void ComInputSetting::SetDisplay(InputActionId action, std::string_view actionName, std::string_view bindingText) {
    ActionID = action;
    SetText(txtInputName, actionName);
    SetText(txtInputValue, bindingText);
}

void ComInputSetting::SetState(bool rebindable, bool listening) {
    EnsureButton().SetInteractable(rebindable);
    if (txtState) SetText(txtState, ToLocalizeStr(rebindable ? "124_72" : "124_73"));
    if (targetGraphic) targetGraphic->SetColour(listening ? ListeningColor : rebindable ? RebindableColor : FixedColor);
    for (const Ref<Label>& label : {txtInputName, txtInputValue}) {
        if (label) label->SetColour(rebindable ? NormalTextColor : FixedTextColor);
    }
}

}  // namespace tallivar
