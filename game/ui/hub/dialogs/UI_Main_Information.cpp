#include "game/ui/hub/dialogs/UI_Main_Information.h"

#include <stdexcept>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

InformationParam::InformationParam(std::string title, std::string content, float width, float height)
    : title(std::move(title)), content(std::move(content)), showButton(false), width(width), height(height) {}

InformationParam::InformationParam(std::string title, std::string content, std::string buttonContent,
                                   std::function<void()> buttonClickCallback, float width, float height)
    : title(std::move(title)),
      content(std::move(content)),
      showButton(true),
      buttonContent(std::move(buttonContent)),
      buttonClickCallback(std::move(buttonClickCallback)),
      width(width),
      height(height) {}

void KeshInformationParam::Describe(Fields<KeshInformationParam>& f) {
    f.Base<KeshWindowParam>();
    f("panel", &KeshInformationParam::panel);
    f("titleText", &KeshInformationParam::titleText);
    f("contentText", &KeshInformationParam::contentText);
    f("button", &KeshInformationParam::button);
    f("buttonText", &KeshInformationParam::buttonText);
}
REGISTER(KeshInformationParam);

std::shared_ptr<UI_Main_Information> UI_Main_Information::Instance() {
    return Visitor::Logic()->Singleton<UI_Main_Information>("UI_Main_Information");
}

void UI_Main_Information::SetShowButton(bool show) {
    if (std::exchange(showButton_, show) != show) WindowParam()->button->GetObject().SetActive(show);
}

void UI_Main_Information::Change(std::string& shown, const std::string& text, const Ref<Label>& label) {
    if (std::exchange(shown, text) != text) SetText(label, text);
}

void UI_Main_Information::OnInitialize() { WindowParam()->button->clicked.Add(this, &UI_Main_Information::OnButton); }

void UI_Main_Information::OnShowing(const UIParam& param) {
    const auto information = ParamAs<InformationParam>(param);
    if (!information) throw std::invalid_argument("UI_Main_Information needs an InformationParam");

    WindowParam()->panel->SetSize({information->width, information->height});
    SetTitle(information->title);
    SetContent(information->content);
    SetShowButton(information->showButton);
    SetButtonContent(information->buttonContent);
    buttonClickCallback_ = information->buttonClickCallback;
}

// The callback is cleared first, because the button can be clicked again while the window closes.
void UI_Main_Information::OnButton() {
    if (const auto callback = std::exchange(buttonClickCallback_, nullptr)) Guarded("The button of an information", callback);
    CloseSelf();
}

}  // namespace tallivar
