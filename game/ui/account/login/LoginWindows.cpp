#include "game/ui/account/login/LoginWindows.h"

#include <functional>
#include <utility>

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Responses.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserModule.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/panels/PanelScreen.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/login/AccountFields.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

constexpr const char* errorTitle = "错  误";             // error
constexpr const char* loginFailedTitle = "登录失败";     // login failed
constexpr const char* pleaseAgree = "请阅读并同意协议";  // please read and accept the agreement

// Tick the box; a bad account name, password, phone number; no code.
constexpr RegisterFields::Complaints panelComplaints{pleaseAgree, "帐号格式错误：仅限英文字母、数字、下划线。长度5~16位",
                                                     "密码格式错误：仅限英文字母、数字、下划线。长度8~16位", "手机号错误",
                                                     "验证码不能为空"};

OnFailure ShowingErrorOver(PanelWindow& window) {
    return [window = Ref(window)](const FailResponse& failure) {
        if (window && window->IsOpened()) InformationWindow::Open(errorTitle, failure.MessageForPlayer());
    };
}

// Connects the two buttons of a panel's registration form.
void BindRegistration(PanelWindow& window, RegisterFields& form, const char* idleText,
                      std::function<void(const std::string& account)> onRegistered) {
    form.sendSmsButton->clicked.Add(&form, [&window, &form, idleText] {
        if (!form.HasValidPhone()) return InformationWindow::Open("错 误", "手机号格式错误。");
        form.StartCountdown(idleText);
        const auto onSent = [](const SendSmsSuccessResponse&) { Log::Info("发送成功"); };  // sent successfully
        Visitor::Account()->captchaModule.SendSmsByPhone(form.phone->Text(), onSent, ShowingErrorOver(window));
    });
    form.registerButton->clicked.Add(&form, [&window, &form, onRegistered] {
        if (const char* complaint = form.FirstComplaint(panelComplaints)) return InformationWindow::Open(errorTitle, complaint);
        const auto onSuccess = [alive = Ref(window), account = form.account->Text(), onRegistered](const SuccessResponse&) {
            Log::Info("注册成功 打开登录窗口");  // registered; opening the login window
            if (alive && alive->IsOpened()) onRegistered(account);
        };
        Visitor::Account()->user.Register(form.Form(), onSuccess, ShowingErrorOver(window));
    });
}

}  // namespace

void InformationWindow::Describe(Fields<InformationWindow>& f) {
    f.Base<PanelWindow>();
    f("titleInfo", &InformationWindow::titleInfo);
    f("messageInfo", &InformationWindow::messageInfo);
}
REGISTER(InformationWindow);

void InformationWindow::Open(std::string title, std::string message) {
    ALGUIControl().OpenWindow(WINDOW_NAME, false, {std::move(title), std::move(message)});
}

void InformationWindow::OnShowIng(const PanelArguments& arguments) {
    SetText(titleInfo, ArgumentAt<std::string>(arguments, 0));
    SetText(messageInfo, ArgumentAt<std::string>(arguments, 1));
    ScrollToTop();
}

void UserLoginWindow::Describe(Fields<UserLoginWindow>& f) {
    f.Base<PanelWindow>();
    f("loginView", &UserLoginWindow::loginView);
}
REGISTER(UserLoginWindow);

void UserLoginWindow::Open(OnResponse<LoginSuccessResponse> success, bool closeCurrent) {
    ALGUIControl().OpenWindow(WINDOW_NAME, closeCurrent, {std::move(success)});
}

void UserLoginWindow::LoginByToken(OnResponse<TokenLoginResponse> success, OnFailure failure) {
    UserModule& user = Visitor::Account()->user;
    user.LoginWithToken(user.token, std::move(success), std::move(failure));
}

void UserLoginWindow::OnAwake() {
    loginView->loginButton->clicked.Add(this, &UserLoginWindow::ClickConfirmBtn);
    loginView->registerButton->clicked.Add(this, &UserLoginWindow::ClickRegister);
}

void UserLoginWindow::OnShowIng(const PanelArguments& arguments) {
    onLoginSuccess_ = ArgumentAt<OnResponse<LoginSuccessResponse>>(arguments, 0);
    onLoginFailed_ = ArgumentAt<OnFailure>(arguments, 1);
    loginView->Recall();
}

void UserLoginWindow::ClickRegister() { UserRegisterWindow::Open(true); }

void UserLoginWindow::ClickConfirmBtn() {
    if (!loginView->agreement->IsOn()) return InformationWindow::Open(loginFailedTitle, pleaseAgree);
    if (std::exchange(isWaiting_, true)) return;
    const auto onSuccess = [self = Ref(this), remembered = loginView->ToRemember()](const LoginSuccessResponse& response) {
        if (!self) return;
        self->isWaiting_ = false;
        remembered.Keep();
        self->CloseScreen();
        if (const auto next = self->onLoginSuccess_) next(response);
    };
    const auto onFailure = [self = Ref(this)](const FailResponse& failure) {
        if (!self) return;
        self->isWaiting_ = false;
        Log::Info("{0} {1} {2}", loginFailedTitle, failure.code, failure.MessageForLog());
        Visitor::Account()->user.token.clear();
        if (self->IsOpened()) InformationWindow::Open(loginFailedTitle, failure.MessageForPlayer());
        RememberedLogin().Keep();
        if (const auto next = self->onLoginFailed_) next(failure);
    };
    Visitor::Account()->user.Login(loginView->account->Text(), loginView->password->Text(), onSuccess, onFailure);
}

void CustomUserLoginWindow::Describe(Fields<CustomUserLoginWindow>& f) {
    f.Base<UserLoginWindow>();
    f("registerView", &CustomUserLoginWindow::registerView);
}
REGISTER(CustomUserLoginWindow);

void CustomUserLoginWindow::Open(OnResponse<LoginSuccessResponse> success, OnFailure failure, bool closeCurrent) {
    ALGUIControl().OpenWindow(WINDOW_NAME, closeCurrent, {std::move(success), std::move(failure)});
}

void CustomUserLoginWindow::OnAwake() {
    UserLoginWindow::OnAwake();
    registerView->backButton->clicked.Add(this, &CustomUserLoginWindow::SwitchToLogin);
    BindRegistration(*this, *registerView, "获取验证码", [this](const std::string& account) {
        SwitchToLogin();
        loginView->account->Set(account);
    });
}

void CustomUserLoginWindow::SwitchToRegister() {
    registerView->Clear();
    loginView->GetObject().SetActive(false);
    registerView->GetObject().SetActive(true);
}

void CustomUserLoginWindow::SwitchToLogin() {
    loginView->account->Set("");
    loginView->password->Set("");
    loginView->GetObject().SetActive(true);
    registerView->GetObject().SetActive(false);
}

void UserRegisterWindow::Describe(Fields<UserRegisterWindow>& f) {
    f.Base<PanelWindow>();
    f("registerView", &UserRegisterWindow::registerView);
    f("eyeToggle", &UserRegisterWindow::eyeToggle);
}
REGISTER(UserRegisterWindow);

void UserRegisterWindow::Open(bool closeCurrent) { ALGUIControl().OpenWindow(WINDOW_NAME, closeCurrent); }
void UserRegisterWindow::ClickEyeBtnEvent(bool showsPassword) { registerView->password->SetPassword(!showsPassword); }

// Opening the login window closes the current window, which is this one.
void UserRegisterWindow::OnAwake() {
    eyeToggle->changed.Add(this, &UserRegisterWindow::ClickEyeBtnEvent);
    registerView->backButton->clicked.Add(&AccountLoginSystem::OpenLoginWindow);
    BindRegistration(*this, *registerView, "获取", [](const std::string&) { AccountLoginSystem::OpenLoginWindow(); });
}

void TipMessageBox::Describe(Fields<TipMessageBox>& f) {
    f.Base<PanelScreen>();
    f("showTime", &TipMessageBox::showTime);
}
REGISTER(TipMessageBox);

void TipMessageBox::Open(bool closeCurrent) {
    SceneObject* layer = AccountLoginSystem::Instance()->TopLayer();
    if (!layer) return;
    if (closeCurrent) ALGUIControl().CloseCurrentWindow();
    if (SceneObject* box = CopyTemplate("TipMessageBox", layer)) box->Need<TipMessageBox>().OpenScreen();
}

void TipMessageBox::OnClosed() { Destroy(GetObject()); }

}  // namespace tallivar
