#pragma once

// Panels for login and registration. They only open after `AccountLoginSystem` has been started.

#include <string>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/panels/PanelScreen.h"

namespace tallivar {

class Label;
class LoginFields;
class RegisterFields;
class Toggle;

// Shows an error or another message. While the window is open, further messages are dropped.
class InformationWindow : public PanelWindow {
public:
    static constexpr const char* WINDOW_NAME = "Information";
    static void Describe(Fields<InformationWindow>& f);
    static void Open(std::string title, std::string message);

    Ref<Label> titleInfo, messageInfo;

private:
    void OnShowIng(const PanelArguments& arguments) override;
};

// Logs in by password. The register button opens the separate registration window.
class UserLoginWindow : public PanelWindow {
public:
    static constexpr const char* WINDOW_NAME = "UserLogin";
    static void Describe(Fields<UserLoginWindow>& f);
    static void Open(OnResponse<LoginSuccessResponse> success, bool closeCurrent);
    static void LoginByToken(OnResponse<TokenLoginResponse> success, OnFailure failure);

    void ClickConfirmBtn();
    virtual void ClickRegister();

    Ref<LoginFields> loginView;

protected:
    void OnAwake() override;
    void OnShowIng(const PanelArguments& arguments) override;

private:
    OnResponse<LoginSuccessResponse> onLoginSuccess_;
    OnFailure onLoginFailed_;
    bool isWaiting_ = false;
};

// A login window that contains the registration form. This is the one that the login system opens.
class CustomUserLoginWindow : public UserLoginWindow {
public:
    static constexpr const char* WINDOW_NAME = "CustomUserLogin";
    static void Describe(Fields<CustomUserLoginWindow>& f);
    static void Open(OnResponse<LoginSuccessResponse> success, OnFailure failure, bool closeCurrent);

    void ClickRegister() override { SwitchToRegister(); }
    void SwitchToRegister();
    void SwitchToLogin();

    Ref<RegisterFields> registerView;

private:
    void OnAwake() override;
};

class UserRegisterWindow : public PanelWindow {
public:
    static constexpr const char* WINDOW_NAME = "UserRegister";
    static void Describe(Fields<UserRegisterWindow>& f);
    static void Open(bool closeCurrent);

    void ClickEyeBtnEvent(bool showsPassword);

    Ref<RegisterFields> registerView;
    Ref<Toggle> eyeToggle;

private:
    void OnAwake() override;
};

// A short message in the top layer. It closes automatically and isn't managed by a panel controller.
class TipMessageBox : public PanelScreen {
public:
    static void Describe(Fields<TipMessageBox>& f);
    static void Open(bool closeCurrent);

    float showTime = 1;

private:
    void OnShowed() override { Call(&PanelScreen::CloseScreen, showTime); }
    void OnClosed() override;
};

}  // namespace tallivar
