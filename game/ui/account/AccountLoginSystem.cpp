/*
 * Starts the login's panels once and opens the login window, and asks for the offline mode at each
 * of these entries. StartSystemIfNecessary also checks the setting that enables the login.
 * StartSystem then creates the canvas, gives its window layer to the shared panel controller and
 * forwards that controller's window changes. The buttons for the legal texts take their addresses
 * from the settings by way of LoginConfig.
 */
#include "game/ui/account/AccountLoginSystem.h"

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "game/services/panels/PanelCanvas.h"
#include "game/services/panels/PanelControl.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/account/login/LoginWindows.h"

namespace tallivar {
namespace {

// Operations for the three buttons that open the legal texts.
class UsersAndPrivacy : public Component {
public:
    static void Describe(Fields<UsersAndPrivacy>& f);

    void ClickUserAgreementBtn() { LoginConfig::UserAgreement(); }
    void ClickPrivacyPolicyBtn() { LoginConfig::PrivacyPolicy(); }
    void ClickChildPrivacyProtectionBtn() { LoginConfig::ChildPrivacyProtection(); }
};

void UsersAndPrivacy::Describe(Fields<UsersAndPrivacy>& f) {
    f.Operation("ClickUserAgreementBtn", &UsersAndPrivacy::ClickUserAgreementBtn);
    f.Operation("ClickPrivacyPolicyBtn", &UsersAndPrivacy::ClickPrivacyPolicyBtn);
    f.Operation("ClickChildPrivacyProtectionBtn", &UsersAndPrivacy::ClickChildPrivacyProtectionBtn);
}
REGISTER(UsersAndPrivacy);

}  // namespace

void AccountLoginSettings::Describe(Fields<AccountLoginSettings>& f) {
    f("projectName", &AccountLoginSettings::projectName);
    f("supportAccountLoginSystem", &AccountLoginSettings::supportAccountLoginSystem);
    f("userAgreementUrl", &AccountLoginSettings::userAgreementUrl);
    f("privacyPolicyUrl", &AccountLoginSettings::privacyPolicyUrl);
    f("childPrivacyProtectionUrl", &AccountLoginSettings::childPrivacyProtectionUrl);
    f("forgotPasswordUrl", &AccountLoginSettings::forgotPasswordUrl);
    f("manageAccountUrl", &AccountLoginSettings::manageAccountUrl);
    f("serviceEmail", &AccountLoginSettings::serviceEmail);
}
REGISTER(AccountLoginSettings);

AccountLoginSettings& AccountLoginSettings::Instance() { return *instance(); }

void LoginConfig::OpenURL(const std::string& address) { The<System>().OpenAddress(address); }

// True means that the mode and the settings allow a start. It doesn't tell whether this call
// created the canvas, because StartSystem has checks of its own.
bool AccountLoginSystem::StartSystemIfNecessary(const std::string& projectName, bool isLandscape, bool isTestMode) {
    if (GameManager::UseStandaloneOfflineMode() || !IsEnable()) return false;
    Instance()->StartSystem(projectName, isLandscape, isTestMode);
    return true;
}

void AccountLoginSystem::StartSystem(const std::string& projectName, bool isLandscape, bool isTestMode) {
    if (GameManager::UseStandaloneOfflineMode()) return;
    // This tests the name in the settings, not the argument. It returns before anything is stored,
    // so a later call can still start the system.
    if (AccountLoginSettings::Instance().projectName.empty()) return Log::Error("AccountLoginSettings.projectName is empty.");
    // The canvas doubles as the mark of a started system. Leaving here keeps the first start's
    // values and prevents a second handler on the controller.
    if (canvas_) return;
    projectName_ = projectName;
    isLandscape_ = isLandscape;
    isTestMode_ = isTestMode;
    canvas_ = PanelCanvas::CreateForLogin(isLandscape);
    // The canvas has to exist by now, because the controller receives its window layer by
    // reference.
    ALGUIControl().Internal_Init(*canvas_->windowLayer);
    ALGUIControl().On_WindowChangeHandle.Add(this, [this] { OnBusyStateChanged.Raise(); });
}

void AccountLoginSystem::OpenLoginWindow() {
    GameManager::UseStandaloneOfflineMode() ? GameManager::instance()->EnterAccountLogin() : CustomUserLoginWindow::Open({}, {}, true);
}

// Null until StartSystem has created the canvas, so callers have to test it.
SceneObject* AccountLoginSystem::TopLayer() const { return canvas_ ? canvas_->topLayer.Get() : nullptr; }

}  // namespace tallivar
