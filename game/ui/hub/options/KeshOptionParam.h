#pragma once

#include <string>
#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

class Button;
class Dropdown;
class LocalizationLabel;
class Slider;
class Toggle;
class UIController;
class UIListComponent;
class UITabGroup;
class UITabPage;

// When health bars of characters are visible.
enum class HPShowType { BeDamagedShow, Always, Never };
ENUM_NAMES(HPShowType, BeDamagedShow, Always, Never);

struct HPShowData {
    HPShowType type = HPShowType::BeDamagedShow;
    std::string nameKey;

    static void Describe(Fields<HPShowData>& f);
};

// The parts of the template that the code of the options window uses.
class KeshOptionParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshOptionParam>& f);

    // The tabs and pages of the options window, and the button that closes it
    Ref<UITabGroup> optionTabGroup;
    Ref<UITabPage> systemPage, inputBindingPage, actionPage;
    Ref<Button> button_Close;

    // Settings. The stored value for health bars is an index into `hpShowDatas`, so its order must be that of HPShowType
    std::vector<HPShowData> hpShowDatas;
    Ref<Dropdown> dropdown_HPShow;
    Ref<Slider> slider_BGMValue, slider_SEValue;
    Ref<Toggle> toggle_CameraImpulse;
    // Controls that a template can do without, such as the one for phones
    Ref<Dropdown> dropdown_View, dropdown_Language, dropdown_WindowType;
    Ref<Toggle> toggle_UseMouseMove;

    // Key bindings. Page 0 of the controller is for the keyboard, page 1 for the gamepad
    Ref<UIController> ctrlInputType;
    Ref<Button> keyboard, Controller;
    Ref<UIListComponent> listInputSetting;
    Ref<Button> inputHelpButton, inputResetButton, inputBackButton;

    // The buttons of the page for leaving. They open the key bindings, return to the main menu, end the run and quit the program. The last
    // one is optional
    Ref<Button> button_Control, button_Return, button_GiveUp, buttonExit;
    Ref<LocalizationLabel> local_Return;
    std::string giveUpContextKey;  // the question before a run is ended
};

}  // namespace tallivar
