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

// When a character shows its health bar.
enum class HPShowType { BeDamagedShow, Always, Never };
ENUM_NAMES(HPShowType, BeDamagedShow, Always, Never);

struct HPShowData {
    HPShowType type = HPShowType::BeDamagedShow;
    std::string nameKey;

    static void Describe(Fields<HPShowData>& f);
};

// The parts of the options' template that their code works with.
class KeshOptionParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshOptionParam>& f);

    // The frame
    Ref<UITabGroup> optionTabGroup;
    Ref<UITabPage> systemPage, inputBindingPage, actionPage;
    Ref<Button> button_Close;

    // The settings. What is stored of the health bars is the place in this list, so it stands in the order of the enum
    std::vector<HPShowData> hpShowDatas;
    Ref<Dropdown> dropdown_HPShow;
    Ref<Slider> slider_BGMValue, slider_SEValue;
    Ref<Toggle> toggle_CameraImpulse;
    // A template may leave these out, as one for phones would
    Ref<Dropdown> dropdown_View, dropdown_Language, dropdown_WindowType;
    Ref<Toggle> toggle_UseMouseMove;

    // The keys. The controller's page 0 is the keyboard, 1 the gamepad
    Ref<UIController> ctrlInputType;
    Ref<Button> keyboard, Controller;
    Ref<UIListComponent> listInputSetting;
    Ref<Button> inputHelpButton, inputResetButton, inputBackButton;

    // The ways out. That out of the program may be left out
    Ref<Button> button_Control, button_Return, button_GiveUp, buttonExit;
    Ref<LocalizationLabel> local_Return;
    std::string giveUpContextKey;  // what is asked before a run is ended
};

}  // namespace tallivar
