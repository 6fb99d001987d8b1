#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/Framework/boot/Singleton.h"

namespace tallivar {

class PanelCanvas;
class SceneObject;

// Settings of the login. All names and addresses are empty in the published game.
class AccountLoginSettings : public AssetSingleton<AccountLoginSettings> {
public:
    static void Describe(Fields<AccountLoginSettings>& f);
    // Returns the login's settings, which have default values if their file is missing.
    static AccountLoginSettings& Instance();

    std::string projectName;
    bool supportAccountLoginSystem = true;
    std::string userAgreementUrl, privacyPolicyUrl, childPrivacyProtectionUrl, forgotPasswordUrl, manageAccountUrl;
    std::string serviceEmail;
};

// Opens web pages in the browser. Their addresses are in the login's settings.
struct LoginConfig {
    static void UserAgreement() { OpenURL(AccountLoginSettings::Instance().userAgreementUrl); }
    static void PrivacyPolicy() { OpenURL(AccountLoginSettings::Instance().privacyPolicyUrl); }
    static void ChildPrivacyProtection() { OpenURL(AccountLoginSettings::Instance().childPrivacyProtectionUrl); }
    static void ForgotPassword() { OpenURL(AccountLoginSettings::Instance().forgotPasswordUrl); }
    static void ManageAccount() { OpenURL(AccountLoginSettings::Instance().manageAccountUrl); }
    static void OpenURL(const std::string& address);
};

// Creates the canvas and the controller of the login's panels. In offline mode the system isn't started.
class AccountLoginSystem : public Object, public Singleton<AccountLoginSystem> {
public:
    static constexpr std::string_view AccountLoginSystemVersion = "1.0.0";

    static bool IsEnable() { return AccountLoginSettings::Instance().supportAccountLoginSystem; }
    static bool StartSystemIfNecessary(const std::string& projectName, bool isLandscape, bool isTestMode);
    // Starts the login system. Only the first call has an effect. `projectName` and `isTestMode` are only stored, and change nothing.
    void StartSystem(const std::string& projectName, bool isLandscape, bool isTestMode);
    // Opens the login window. In offline mode, enters the local game instead.
    static void OpenLoginWindow();

    const std::string& ProjectName() const { return projectName_; }
    bool IsLandScape() const { return isLandscape_; }
    bool IsTestMode() const { return isTestMode_; }
    SceneObject* TopLayer() const;

    Event<> OnBusyStateChanged;

private:
    Ref<PanelCanvas> canvas_;
    std::string projectName_;
    bool isLandscape_ = false, isTestMode_ = false;
};

}  // namespace tallivar
