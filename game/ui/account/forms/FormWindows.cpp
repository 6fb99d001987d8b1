/*
 * Handles the login and registration windows of an account, and the automatic login by token. When
 * its form is initialised, the login part reads the player's setting and may send a request at
 * once, with a mask on top until the reply. Success closes the login window, whose OnClosing then
 * runs the callback that OnShowing took from the parameter.
 */
#include "game/ui/account/forms/FormWindows.h"

#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserModule.h"
#include "game/state/settings/UserData.h"
#include "game/ui/account/forms/UserModes.h"
#include "game/ui/components/overlays/PlainOverlays.h"
#include "game/ui/components/overlays/TopUIManager.h"

namespace tallivar {
namespace {

// Closes the login window after a successful login. If the player has enabled automatic login, logs in by token.
class UI_LoginBackRichText : public UI_UserBackBase {
public:
    static void Describe(Fields<UI_LoginBackRichText>& f);

    void Init() override {
        UI_UserBackBase::Init();
        // AutoLoginCheck does more than read the setting, as it may also start the login. The
        // toggle is set quietly and before its handler is added, so showing the stored value
        // doesn't save it again.
        toggle_AutoLogin->SetQuietly(AutoLoginCheck());
        // A change by the player is only stored. It starts no login now, and counts the next time
        // Init runs.
        toggle_AutoLogin->changed.Add(this, [](bool on) { Visitor::UserData()->SetAutoLogin(on); });
    }

    Ref<Toggle> toggle_AutoLogin;

private:
    bool AutoLoginCheck() {
        if (!Visitor::UserData()->AutoLogin()) return false;
        // The mask opens before the request is sent. If a reply came at once, its handler would
        // otherwise try to close a mask that isn't there yet, and the mask would then stay.
        TopUILayer::instance()->manager->OpenTop(UI_Top_ServiceMask::Instance());
        UserModule& user = Visitor::Account()->user;
        user.LoginWithToken(user.token, SuccessHandler(), FailureHandler());
        return true;
    }

    static void CloseMask() { TopUILayer::instance()->manager->Close(UI_Top_ServiceMask::Instance()); }
    // Failure removes only the mask, so the login window remains for another attempt.
    void UrlFail() override { CloseMask(); }
    void UrlSuccess() override {
        CloseMask();
        // This leads to UI_Win_AccountLogin::OnClosing, and so to the callback of whoever opened
        // the window.
        Visitor::Window()->Close(UI_Win_AccountLogin::Instance());
    }
};

void UI_LoginBackRichText::Describe(Fields<UI_LoginBackRichText>& f) {
    f.Base<UI_UserBackBase>();
    f("toggle_AutoLogin", &UI_LoginBackRichText::toggle_AutoLogin);
}
REGISTER(UI_LoginBackRichText);

}  // namespace

void KeshAccountFormParam::Describe(Fields<KeshAccountFormParam>& f) {
    f.Base<KeshWindowParam>();
    f("button_ToRegister", &KeshAccountFormParam::button_ToRegister);
    f("button_Close", &KeshAccountFormParam::button_Close);
}
REGISTER(KeshAccountFormParam);

std::shared_ptr<UI_Win_AccountLogin> UI_Win_AccountLogin::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_AccountLogin>("UI_Win_AccountLogin");
}
REGISTER_SCREEN(UI_Win_AccountLogin);

void UI_Win_AccountLogin::OnInitialize() {
    WindowParam()->button_ToRegister->clicked.Add(this, &UI_Win_AccountLogin::EnterRegister);
    WindowParam()->button_Close->clicked.Add(this, &UI_Win_AccountLogin::CloseSelf);
}

// Nothing here closes the login window or touches its callback, which stays pending during the
// registration.
void UI_Win_AccountLogin::EnterRegister() { Visitor::Window()->Open(UI_Win_AccountRegister::Instance()); }

void UI_Win_AccountLogin::OnShowing(const UIParam& param) {
    const auto login = ParamAs<AccountLoginUIParam>(param);
    // Assigned at every showing, so a callback left from an earlier one is dropped when no
    // parameter is given.
    callBack_ = login ? login->LoginSuccessCallBack : nullptr;
}

void UI_Win_AccountLogin::OnClosing() {
    // Runs at any closing, including one by the close button, so the callback can't take a login
    // for granted. It is emptied before the call, which lets it open the window again with a new
    // callback.
    if (const auto callBack = std::exchange(callBack_, nullptr)) callBack();
}

std::shared_ptr<UI_Win_AccountRegister> UI_Win_AccountRegister::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_AccountRegister>("UI_Win_AccountRegister");
}
REGISTER_SCREEN(UI_Win_AccountRegister);

// Unlike the login window, this one stores no callback, so closing it reports nothing from here.
void UI_Win_AccountRegister::OnInitialize() { WindowParam()->button_Close->clicked.Add(this, &UI_Win_AccountRegister::CloseSelf); }

}  // namespace tallivar
