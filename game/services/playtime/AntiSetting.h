#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

struct AntiSettingData;

// The game's settings for the compliance service, which provides the play-time rules for minors. All names and addresses are empty when the
// game ships.
class AntiSetting : public AssetSingleton<AntiSetting> {
public:
    static void Describe(Fields<AntiSetting>& f);
    // Returns the settings, with default values if the file is missing.
    static AntiSetting& Instance();

    // Returns the rules that the service has sent. They are empty until they arrive.
    static const AntiSettingData& Received();
    // Returns the game's age rating: 0 from 8 years, 1 from 12, 2 from 16.
    static int AboveAge();
    // Return the contact information and the address of the game's web page that the service has sent, or the built-in ones until those
    // arrive
    std::string ContactInformation() const;
    std::string GameUrl() const;

    std::string projectName, isAntiDataUrl, querySingleProjectDataPath;
    bool isApplyAuditMode = false;                        // whether unregistered players see the registration form at once
    bool isOfflineMode = false;                           // whether the service isn't asked for its rules
    bool isShowAgeBtn = false, isShowPrivacyBtn = false;  // not used by the game
    std::string contactInformation, gameUrl, gameEnUrl;
};

// Requests the text of the game's publishing approval from the service.
struct PublishInformation {
    static std::string SendJson(std::string_view key, std::string_view value);
    // Requests the text of the game's publishing approval. Exactly one of the two functions is called.
    static void GetRequestData(const std::string& body, std::function<void(const std::string&)> success, std::function<void()> fail);
};

}  // namespace tallivar
