/*
 * Connects two overlays that explain the controls to their buttons and gives those buttons the
 * focus on showing. The introduction closes itself and then opens the window that follows it. The
 * help also listens for prompt changes, so that its title follows the device in use.
 */
#include "game/ui/components/overlays/ControlHelp.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/words/LocalizationLabel.h"

namespace tallivar {
namespace {

// Text keys for `deviceTitle`, which looks up the words itself. They aren't meant for display.
constexpr std::string_view keyboardTitle = "91_10", gamepadTitle = "91_11";

}  // namespace

// Marks an object in templates. Does nothing.
class KeshControllerTips final : public Component {};
REGISTER(KeshControllerTips);

// ---- Introduction for new players

REGISTER_SCREEN(UI_Top_OperateIntroduce);

void KeshOperateIntroduceParam::Describe(Fields<KeshOperateIntroduceParam>& f) {
    f.Base<KeshViewParam>();
    f("button_Click", &KeshOperateIntroduceParam::button_Click);
}
REGISTER(KeshOperateIntroduceParam);

void UI_Top_OperateIntroduce::OnInitialize() {
    Overlay::OnInitialize();
    ViewParam()->button_Click->clicked.Add(this, &UI_Top_OperateIntroduce::GoOn);
}

void UI_Top_OperateIntroduce::OnShowing(const UIParam& param) { GiveFocusTo(*ViewParam()->button_Click); }

void UI_Top_OperateIntroduce::GoOn() {
    CloseSelf();
    OpenLeadIntroduce("系统键使用提示");
}

// ---- Help from the options

REGISTER_SCREEN(UI_Top_Control);

void KeshControlParam::Describe(Fields<KeshControlParam>& f) {
    f.Base<KeshViewParam>();
    f("touchCloseButton", &KeshControlParam::touchCloseButton);
    f("deviceTitle", &KeshControlParam::deviceTitle);
}
REGISTER(KeshControlParam);

void UI_Top_Control::OnInitialize() {
    Overlay::OnInitialize();
    ViewParam()->touchCloseButton->clicked.Add(this, &UI_Top_Control::CloseSelf);
    PromptsChanged().Add(this, &UI_Top_Control::RefreshPromptUi);
}

void UI_Top_Control::OnShowing(const UIParam& param) {
    RefreshPromptUi();
    GiveFocusTo(*ViewParam()->touchCloseButton);
}

void UI_Top_Control::RefreshPromptUi() {
    // The subscription from `OnInitialize` isn't removed on closing, so a change may arrive while
    // the overlay is closed. It is skipped here, and `OnShowing` catches up by calling this method
    // before the title is seen.
    if (!IsOpen()) return;
    ViewParam()->deviceTitle->SetKey(InputPromptService::UsesGamepad() ? gamepadTitle : keyboardTitle);
}

}  // namespace tallivar
