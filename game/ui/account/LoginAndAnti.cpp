/*
 * Registers the panels' windows by name and ties a successful login to the play-time rules.
 * InitSystem prepares the rules before a user is known. After the login of a user with a
 * registered identity, StartUserAntiAddiction switches them to that user's file and starts them,
 * and ResaveBirthDay stores the birthday.
 */
#include "game/ui/account/LoginAndAnti.h"

#include <memory>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/services/account/Responses.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserModule.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSaveDB.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/account/login/LoginWindows.h"
#include "game/ui/account/login/UI_Main_UserLogin.h"

namespace tallivar {

void RunAccountLoadHooks() {
    AntiGUIControl().RegisterWindow({PlayTimeWindows::registration, "AntiAddictionRegisterWindow"});
    for (const char* name : {PlayTimeWindows::warning, PlayTimeWindows::kindTips, PlayTimeWindows::privacy, PlayTimeWindows::privacyDetail,
                             PlayTimeWindows::ageTip, PlayTimeWindows::messageBox}) {
        AntiGUIControl().RegisterWindow({name, name});
    }
    for (const std::string name : {CustomUserLoginWindow::WINDOW_NAME, UserLoginWindow::WINDOW_NAME, UserRegisterWindow::WINDOW_NAME,
                                   InformationWindow::WINDOW_NAME}) {
        // The second name is built from the first: "X" is registered with "XWindow".
        ALGUIControl().RegisterWindow({name, name + "Window"});
    }
    // Comes last, so the windows are already registered when the rules are initialised.
    LoginAndAnti::OnLoad();
}

void LoginAndAnti::OnLoad() {
    if (!GameManager::UseStandaloneOfflineMode()) InitSystem();
}

void LoginAndAnti::InitSystem() {
    AntiAddictionSystem::Instance()->SetCustomSaveFile({});
    AntiAddictionSystem::Instance()->InitSystem("");
}

void LoginAndAnti::OpenLoginWindow(OnResponse<LoginSuccessResponse> success, OnFailure failure) {
    if (GameManager::UseStandaloneOfflineMode()) return GameManager::instance()->EnterAccountLogin();
    const std::shared_ptr<UI_Main_UserLogin> window = UI_Main_UserLogin::Instance();
    Visitor::Window()->Open(window);
    // The exchange returns false on the first call and true on later ones, which leave here.
    // Otherwise each opening would add another handler, and one login would be reported several
    // times. Offline calls return earlier and don't use up the first turn.
    if (std::exchange(The<LoginAndAnti>().hasOpened_, true)) return;

    // The callback is captured by copy because the handler outlives this call.
    window->OnLoginSuccess.Add(window.get(), [success](const LoginSuccessResponse& response) {
        const UserModule& user = Visitor::Account()->user;
        // Registration is tested first, so CurrentUserInfo is read only for a registered user.
        if (user.IsUserRegistration() && !user.CurrentUserInfo->identity->empty()) {
            // The user's save file is selected here, before the birthday is written.
            StartUserAntiAddiction(user.UserId());
            ResaveBirthDay(user.BirthDay());
        }
        // Called for accounts without a registered identity too, and after the rules have been
        // started for the others.
        if (success) success(response);
    });
    if (failure) window->OnLoginFail.Add(window.get(), std::move(failure));
}

void LoginAndAnti::StartUserAntiAddiction(const std::string& userId) {
    AntiAddictionSystem::Instance()->SetCustomSaveFile(AntiSaveDB::FileOf(userId));
    AntiAddictionSystem::Instance()->StartSystem(userId);
}

void LoginAndAnti::ResaveBirthDay(const std::string& birthday) {
    // A fixed text, so the birthday itself doesn't reach the log.
    Log::Info("Birthday***");
    AntiSaveDB::BirthDay.Set(birthday);
    AntiSaveDB::SaveNow();
}

}  // namespace tallivar
