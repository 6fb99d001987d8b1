#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

struct AntiSettingData;

// The game's own settings for the compliance service. Every name and address ships empty.
class AntiSetting : public AssetSingleton<AntiSetting> {
public:
    static void Describe(Fields<AntiSetting>& f);
    // The defaults, if the file is missing.
    static AntiSetting& Instance();

    // What the service has sent; all empty until then.
    static const AntiSettingData& Received();
    // 0, 1 or 2.
    static int AboveAge();
    // The service's, or until those have come the built-in ones
    std::string ContactInformation() const;
    std::string GameUrl() const;

    std::string projectName, isAntiDataUrl, querySingleProjectDataPath;
    bool isApplyAuditMode = false;                        // an unregistered player goes straight to the form
    bool isOfflineMode = false;                           // no settings are requested
    bool isShowAgeBtn = false, isShowPrivacyBtn = false;  // the game reads neither
    std::string contactInformation, gameUrl, gameEnUrl;
};

// Asks the service for the text of the game's publishing approval.
struct PublishInformation {
    static std::string SendJson(std::string_view key, std::string_view value);
    // Exactly one of the two is called.
    static void GetRequestData(const std::string& body, std::function<void(const std::string&)> success, std::function<void()> fail);
};

}  // namespace tallivar
