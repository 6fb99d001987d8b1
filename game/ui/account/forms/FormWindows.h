#pragma once

#include <functional>
#include <memory>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/account/login/AccountWindow.h"

namespace tallivar {

class Button;

struct AccountLoginUIParam : IUIParam {
    std::function<void()> LoginSuccessCallBack;  // called once when the window closes, even without a login
};

class KeshAccountFormParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshAccountFormParam>& f);

    Ref<Button> button_ToRegister, button_Close;
};

// Windows for login and registration that consist of forms with automatic checks. The game itself doesn't open the login window.
class UI_Win_AccountLogin : public AccountWindow<KeshAccountFormParam> {
public:
    static std::shared_ptr<UI_Win_AccountLogin> Instance();
    void EnterRegister();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override;

    std::function<void()> callBack_;
};

class UI_Win_AccountRegister : public AccountWindow<KeshAccountFormParam> {
public:
    static std::shared_ptr<UI_Win_AccountRegister> Instance();

private:
    void OnInitialize() override;
};

}  // namespace tallivar
