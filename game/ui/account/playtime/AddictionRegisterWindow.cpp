// The form for verifying a player's identity.

#include <string>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/net/Network.h"
#include "engine/net/WebRequest.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "game/services/account/Exchange.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/panels/PanelScreen.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

// Asks for the player's name and identity number. The window stays open until the service has confirmed them or the player quits. Both are
// only used for the request and never stored.
class AddictionRegisterWindow : public PanelWindow {
public:
    static void Describe(Fields<AddictionRegisterWindow>& f);

    void StartRequestRegister(const std::string& name, const std::string& number, const std::string& ai, const std::string& userId) {
        if (!The<Network>().IsReachable()) return ShowPlayTimeToast("无网络连接", MessageBoardType::Error);  // no network connection
        const std::string& url = AntiSetting::Received().generalSettingData.isRealIdUrl;
        Log::Info("请求实名制地址：{0}", AddressForLog(url));  // address of the identity check
        Json card;
        card.Set("cardNo", number);
        card.Set("realName", name);
        card.Set("projectName", AntiSetting::Instance().projectName);
        card.Set("ai", ai);
        card.Set("userId", userId);
        SetBusy(true);
        Exchange(url, JsonPostOptions(card.Dump(), "application/json;charset=utf-8"),
                 [self = Ref(this), showing = showings_](const WebRequest& request) {
                     if (self && self->IsOpened() && self->showings_ == showing) self->OnReply(request);
                 });
    }

    Ref<InputField> nameInputField, idInputField;
    Ref<Button> confirmBtn, cancelBtn;
    Ref<Label> registerTipText, errorText;
    Ref<SceneObject> loading;
    Ref<Group> canvasGroup;

private:
    void OnAwake() override {
        confirmBtn->clicked.Add(this, &AddictionRegisterWindow::Confirm);
        cancelBtn->clicked.Add(this, [this] {
            CloseScreen();
            The<System>().Quit();
        });
    }

    void OnShowIng(const PanelArguments&) override {
        ++showings_;
        SetText(registerTipText, AntiSetting::Received().generalSettingData.registerTips);
        SetBusy(false);
    }

    void OnClosed() override {
        nameInputField->Set("");
        idInputField->Set("");
    }

    void OnBackScreenHandle() override {}

    void Confirm() {
        if (nameInputField->Text().empty()) return ShowError("身份证姓名不能为空");
        if (idInputField->Text().empty()) return ShowError("请输入正确的身份证号码");
        StartRequestRegister(nameInputField->Text(), idInputField->Text(), idInputField->Text(), AntiAddictionSystem::Instance()->UserId());
    }

    void OnReply(const WebRequest& request) {
        SetBusy(false);
        Log::Info("实名制请求返回的信息：{0}", ReplyForLog(request.Body()));  // reply of the identity check
        if (request.Text().empty()) {
            Log::Info("请求实名制错误：{0}==={1}", request.Error(), ReplyForLog(request.Body()));  // the identity check has failed
            // The request has failed. Check the network and try again.
            return ShowPlayTimeToast("请求错误，请确定网络状态并重新尝试！", MessageBoardType::Error);
        }
        const Json reply = ServiceJson::TryParse(request.Text()).value_or(Json());
        const std::string result = ServiceJson::TextOf(reply["result"]), number = ServiceJson::TextOf(reply["idcard"]);
        // Only numbers of these lengths contain a date of birth. Any other would be read as that of an adult born in 1900.
        if (result == "1" && reply["isok"] == Json(true) && (number.size() == 15 || number.size() == 18)) {
            AntiAddictionSystem::Instance()->Internal_RegisterSuccess(number);
            return CloseScreen();
        }
        ShowPlayTimeToast(result == "3" ? "身份实名认证中，当前无法进入，如多次尝试验证失败，建议24小时后重试"
                                        : "身份证错误或身份证姓名不匹配！请重新认证！",
                          MessageBoardType::Error);
    }

    void SetBusy(bool isBusy) {
        loading->SetActive(isBusy);
        canvasGroup->SetInteractable(!isBusy);
    }

    void ShowError(std::string_view text) {
        SetText(errorText, text);
        CancelCalls();
        Call(&AddictionRegisterWindow::ClearError, 2);
    }
    void ClearError() { SetText(errorText, ""); }

    int showings_ = 0;
};

void AddictionRegisterWindow::Describe(Fields<AddictionRegisterWindow>& f) {
    f.Base<PanelWindow>();
    f("nameInputField", &AddictionRegisterWindow::nameInputField);
    f("idInputField", &AddictionRegisterWindow::idInputField);
    f("confirmBtn", &AddictionRegisterWindow::confirmBtn);
    f("cancelBtn", &AddictionRegisterWindow::cancelBtn);
    f("registerTipText", &AddictionRegisterWindow::registerTipText);
    f("errorText", &AddictionRegisterWindow::errorText);
    f("loading", &AddictionRegisterWindow::loading);
    f("canvasGroup", &AddictionRegisterWindow::canvasGroup);
    f.Operation("StartRequestRegister", &AddictionRegisterWindow::StartRequestRegister);
}
REGISTER(AddictionRegisterWindow);

}  // namespace
}  // namespace tallivar
