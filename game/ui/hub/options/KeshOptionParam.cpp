/*
 * Lists the fields of the options window's parts, and of its entries for health bars, under text
 * names, so that generic field code can reach them without knowing the types. Each name is spelled
 * like its member, and a member without a line here stays out of reach of that code.
 */
#include "game/ui/hub/options/KeshOptionParam.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/hub/options/tabs/UITabGroup.h"
#include "game/ui/hub/options/tabs/UITabPage.h"

namespace tallivar {

// The list `hpShowDatas` consists of these entries, so they need a description of their own.
void HPShowData::Describe(Fields<HPShowData>& f) {
    f("type", &HPShowData::type);
    f("nameKey", &HPShowData::nameKey);
}

void KeshOptionParam::Describe(Fields<KeshOptionParam>& f) {
    // Without this line the fields inherited from KeshWindowParam would be missing from the
    // description.
    f.Base<KeshWindowParam>();
    f("optionTabGroup", &KeshOptionParam::optionTabGroup);
    f("systemPage", &KeshOptionParam::systemPage);
    f("inputBindingPage", &KeshOptionParam::inputBindingPage);
    f("actionPage", &KeshOptionParam::actionPage);
    f("button_Close", &KeshOptionParam::button_Close);

    // With HPShowType as declared, entry 0 belongs to BeDamagedShow, entry 1 to Always and entry 2
    // to Never. A stored 1 therefore means the second entry.
    f("hpShowDatas", &KeshOptionParam::hpShowDatas);
    f("dropdown_HPShow", &KeshOptionParam::dropdown_HPShow);
    f("slider_BGMValue", &KeshOptionParam::slider_BGMValue);
    f("slider_SEValue", &KeshOptionParam::slider_SEValue);
    f("toggle_CameraImpulse", &KeshOptionParam::toggle_CameraImpulse);
    f("dropdown_View", &KeshOptionParam::dropdown_View);
    f("dropdown_Language", &KeshOptionParam::dropdown_Language);
    f("dropdown_WindowType", &KeshOptionParam::dropdown_WindowType);
    f("toggle_UseMouseMove", &KeshOptionParam::toggle_UseMouseMove);

    f("ctrlInputType", &KeshOptionParam::ctrlInputType);
    f("keyboard", &KeshOptionParam::keyboard);
    f("Controller", &KeshOptionParam::Controller);
    f("listInputSetting", &KeshOptionParam::listInputSetting);
    f("inputHelpButton", &KeshOptionParam::inputHelpButton);
    f("inputResetButton", &KeshOptionParam::inputResetButton);
    f("inputBackButton", &KeshOptionParam::inputBackButton);

    f("button_Control", &KeshOptionParam::button_Control);
    f("button_Return", &KeshOptionParam::button_Return);
    f("button_GiveUp", &KeshOptionParam::button_GiveUp);
    f("buttonExit", &KeshOptionParam::buttonExit);
    f("local_Return", &KeshOptionParam::local_Return);
    f("giveUpContextKey", &KeshOptionParam::giveUpContextKey);
}
// HPShowData isn't registered, because it is a plain value inside the list.
REGISTER(KeshOptionParam);

}  // namespace tallivar
