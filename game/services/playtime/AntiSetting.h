#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

struct AntiSettingData;

// The game's settings for the compliance service. All names and addresses are empty when the game ships.
class AntiSetting : public AssetSingleton<AntiSetting> {
public:
    static void Describe(Fields<AntiSetting>& f);
    // Returns the defaults if the file is missing.
    static AntiSetting& Instance();

    // Returns the settings received from the service. Empty until they arrive.
    static const AntiSettingData& Received();
    // Returns 0, 1 or 2, the index of the age rating.
    static int AboveAge();
    // Return the values from the service, or the built-in ones until those arrive
    std::string ContactInformation() const;
    std::string GameUrl() const;

    std::string projectName, isAntiDataUrl, querySingleProjectDataPath;
    bool isApplyAuditMode = false;                        // the registration form opens at once for unregistered players
    bool isOfflineMode = false;                           // no settings are requested
    bool isShowAgeBtn = false, isShowPrivacyBtn = false;  // not used by the game
    std::string contactInformation, gameUrl, gameEnUrl;
};

// Requests the text of the game's publishing approval from the service.
struct PublishInformation {
    static std::string SendJson(std::string_view key, std::string_view value);
    // Calls exactly one of the two functions.
    static void GetRequestData(const std::string& body, std::function<void(const std::string&)> success, std::function<void()> fail);
};

}  // namespace tallivar
