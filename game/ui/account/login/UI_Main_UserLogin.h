#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/services/account/Responses.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/messages/NetResult.h"
#include "game/ui/account/login/AccountWindow.h"

namespace tallivar {

class LoginFields;
class RegisterFields;
class Toggle;
struct LoginS2C;

class UserLoginParam : public KeshWindowParam {
public:
    static void Describe(Fields<UserLoginParam>& f);

    Ref<LoginFields> loginPanel;
    Ref<RegisterFields> registerPanel;
    Ref<Toggle> loginPanelToggle, registerPanelToggle;
};

// The game's own login window, with a tab for registration. Logins are sent through the game's message connection. In offline mode the
// window closes at once and the local game is entered.
class UI_Main_UserLogin : public AccountWindow<UserLoginParam> {
public:
    static std::shared_ptr<UI_Main_UserLogin> Instance();

    void Login();
    void SendSms();
    void Register();
    bool TryHandleTab(int step) override;

    Event<LoginSuccessResponse> OnLoginSuccess;
    Event<SuccessResponse> OnRegisterSuccess;
    Event<FailResponse> OnLoginFail, OnRegisterFailure;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnNetLoginResponse(MessageStatus status, const LoginS2C* reply);
    void LoginFailure(const FailResponse& failure);
    void RegisterSuccess(const SuccessResponse& response);
};

}  // namespace tallivar
