#include "game/ui/account/login/UI_Main_UserLogin.h"

#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserModule.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/messages/MessageID.h"
#include "game/services/messages/MessageRecords.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/account/login/AccountFields.h"
#include "game/ui/hub/dialogs/UI_Main_Information.h"

namespace tallivar {
namespace {

constexpr RegisterFields::Complaints hubComplaints{"Please read and accept the agreement.", "Account format is invalid.",
                                                   "Password format is invalid.", "Phone number format is invalid.",
                                                   "Verification code is required."};

void CloseNotice() { Visitor::Window()->Close(UI_Main_Information::Instance(), false); }

// Replaces the current notice. Without a button the notice stays until the next one.
void ShowAccountNotice(const std::string& title, const std::string& content, const std::string& button = {}) {
    constexpr float width = 989, height = 508;
    CloseNotice();
    const InformationParam notice =
        button.empty() ? InformationParam(title, content, width, height) : InformationParam(title, content, button, nullptr, width, height);
    Visitor::Window()->Open(UI_Main_Information::Instance(), nullptr, std::make_shared<InformationParam>(notice));
}

void ShowLoginTip(const std::string& content) { ShowAccountNotice("提示", content, "确定"); }
void ShowRegisterTip(const std::string& content) { ShowAccountNotice("Tip", content, "OK"); }

}  // namespace

void UserLoginParam::Describe(Fields<UserLoginParam>& f) {
    f.Base<KeshWindowParam>();
    f("loginPanel", &UserLoginParam::loginPanel);
    f("registerPanel", &UserLoginParam::registerPanel);
    f("loginPanelToggle", &UserLoginParam::loginPanelToggle);
    f("registerPanelToggle", &UserLoginParam::registerPanelToggle);
}
REGISTER(UserLoginParam);

std::shared_ptr<UI_Main_UserLogin> UI_Main_UserLogin::Instance() {
    return Visitor::Logic()->Singleton<UI_Main_UserLogin>("UI_Main_UserLogin");
}
REGISTER_SCREEN(UI_Main_UserLogin);

void UI_Main_UserLogin::OnInitialize() {
    UserLoginParam& parts = *WindowParam();
    parts.loginPanelToggle->changed.Add(&parts, [&parts](bool on) { parts.loginPanel->GetObject().SetActive(on); });
    parts.registerPanelToggle->changed.Add(&parts, [&parts](bool on) { parts.registerPanel->GetObject().SetActive(on); });
    parts.loginPanel->loginButton->clicked.Add(this, &UI_Main_UserLogin::Login);
    parts.loginPanel->registerButton->clicked.Add(this, [this] { TryHandleTab(1); });
    parts.registerPanel->backButton->clicked.Add(this, [this] { TryHandleTab(-1); });
    parts.registerPanel->sendSmsButton->clicked.Add(this, &UI_Main_UserLogin::SendSms);
    parts.registerPanel->registerButton->clicked.Add(this, &UI_Main_UserLogin::Register);
}

void UI_Main_UserLogin::OnShowing(const UIParam&) {
    if (!GameManager::UseStandaloneOfflineMode()) WindowParam()->loginPanel->Recall();
}

void UI_Main_UserLogin::OnShowed() {
    if (!GameManager::UseStandaloneOfflineMode()) return;
    CloseSelf();
    GameManager::instance()->EnterAccountLogin();
}

bool UI_Main_UserLogin::TryHandleTab(int step) {
    (step > 0 ? WindowParam()->registerPanelToggle : WindowParam()->loginPanelToggle)->Set(true);
    return true;
}

// ---- Login

void UI_Main_UserLogin::Login() {
    if (GameManager::UseStandaloneOfflineMode()) {
        ShowLoginTip("单机版无需账号登录，将直接进入本地存档。");
        return GameManager::instance()->EnterAccountLogin();
    }
    const LoginFields& form = *WindowParam()->loginPanel;
    const ServiceFormatConfig& format = ServiceFormatConfig::Instance();
    if (!form.agreement->IsOn()) return ShowLoginTip("请阅读并同意协议");
    if (!format.CheckMatchForAccount(form.account->Text())) return ShowLoginTip("账号格式错误：仅限字母、数字、下划线，长度 4~16 位");
    if (!format.CheckMatchForPassWord(form.password->Text())) return ShowLoginTip("密码格式错误：仅限字母、数字、下划线，长度 6~16 位");

    ShowAccountNotice("", "登录中");
    NetManager::instance()->Call<LoginS2C>(MessageID::RequestLogin, LoginC2S{0, form.account->Text(), form.password->Text()},
                                           [self = Ref(this)](MessageStatus status, const LoginS2C* reply) {
                                               if (self) self->OnNetLoginResponse(status, reply);
                                           });
}

void UI_Main_UserLogin::OnNetLoginResponse(MessageStatus status, const LoginS2C* reply) {
    if (status != MessageStatus::Success) return LoginFailure({Format("{0}", status), Format("登录失败：{0}", NameOfMember(status))});
    if (!reply) return LoginFailure({"", "登录返回为空"});
    if (reply->code != RequestManager::SuccessCode()) return LoginFailure({reply->code, reply->message});

    LoginSuccessResponse response{{{reply->code, reply->message}}, {reply->data.token}};
    if (!reply->data.data.userId.empty()) response.data.data = reply->data.data;
    if (const std::optional<FailResponse> refusal = Visitor::Account()->user.TryApplyLoginResponse(response)) return LoginFailure(*refusal);

    CloseNotice();
    WindowParam()->loginPanel->ToRemember().Keep();
    OnLoginSuccess.Raise(response);
    CloseSelf();
}

void UI_Main_UserLogin::LoginFailure(const FailResponse& failure) {
    ShowAccountNotice("登录失败", failure.MessageForPlayer(), "确定");
    Visitor::Account()->user.Logout();
    RememberedLogin().Keep();
    OnLoginFail.Raise(failure);
}

// ---- Registration

void UI_Main_UserLogin::SendSms() {
    RegisterFields& form = *WindowParam()->registerPanel;
    if (GameManager::UseStandaloneOfflineMode()) return ShowRegisterTip(UserModule::OfflineSmsFailure().message);
    if (!form.HasValidPhone()) return ShowRegisterTip(hubComplaints.phone);
    form.StartCountdown("Get Code");
    Visitor::Account()->captchaModule.SendSmsByPhone(form.phone->Text(), {}, [self = Ref(this)](const FailResponse& failure) {
        if (self && self->IsOpen()) ShowAccountNotice("Send failed", failure.MessageForPlayer(), "OK");
    });
}

void UI_Main_UserLogin::Register() {
    const RegisterFields& form = *WindowParam()->registerPanel;
    if (GameManager::UseStandaloneOfflineMode()) return ShowRegisterTip(UserModule::OfflineRegisterFailure().message);
    if (const char* complaint = form.FirstComplaint(hubComplaints)) return ShowRegisterTip(complaint);

    ShowAccountNotice("", "Registering");
    const auto onSuccess = [self = Ref(this)](const SuccessResponse& response) {
        if (self) self->RegisterSuccess(response);
    };
    Visitor::Account()->user.Register(form.Form(), onSuccess, [self = Ref(this)](const FailResponse& failure) {
        if (!self) return;
        ShowAccountNotice("Register failed", failure.MessageForPlayer(), "OK");
        self->OnRegisterFailure.Raise(failure);
    });
}

void UI_Main_UserLogin::RegisterSuccess(const SuccessResponse& response) {
    const UserLoginParam& parts = *WindowParam();
    CloseNotice();
    parts.loginPanelToggle->Set(true);
    parts.loginPanel->account->Set(parts.registerPanel->account->Text());
    parts.loginPanel->password->Set(parts.registerPanel->password->Text());
    OnRegisterSuccess.Raise(response);
}

}  // namespace tallivar
