#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

// How the program behaves on its device, and whose saves it opens.
struct GameSetting {
    static void Describe(Fields<GameSetting>& f);

    // Returns the player's full id: `userId` if it is set, followed by the default id.
    std::string UserId() const { return userId.empty() ? defaultUserId : userId + "_" + defaultUserId; }
    void SetUserId(std::string id) { userId = std::move(id); }

    bool runInBackground = false;
    bool neverSleep = true;
    std::string defaultUserId;
    std::string userId;
    std::string offlineToken;  // used instead of a login while there is no server
};

// The game's registration with the Steam store.
struct SteamSetting {
    static void Describe(Fields<SteamSetting>& f);

    std::uint32_t steamAppId = 0;
    bool supportAchievement = true;
};

// Folders that authors synchronise with version control. The game never reads this.
struct SVNSetting {
    struct SyncItem {
        static void Describe(Fields<SyncItem>& f);

        std::string leftFolder;
        std::string rightFolder;
    };

    static void Describe(Fields<SVNSetting>& f);

    bool HasArtPathConfiged() const { return !artPath.empty(); }

    std::vector<SyncItem> copyCfgItems;
    std::vector<SyncItem> syncCfgItems;
    bool banshuVersion = false;
    std::vector<SyncItem> banshuCfgItems;
    std::string updateRootPath;
    std::vector<std::string> commitAdditionalPaths;
    std::vector<std::string> commitAdditionalFiles;
    std::string artPath;
};

// The framework's settings: `Visitor::Settings()`.
class KeshSetting : public AssetSingleton<KeshSetting> {
public:
    static void Describe(Fields<KeshSetting>& f);

    // Sets the version to "V" and today's date.
    void SetVersionInfo();

    // The screen size in pixels that the interface was designed for
    float designWidth = 1920;
    float designHeight = 1080;
    bool isLandscape = true;

    std::string versionInfo;
    GameSetting gameSetting;
    SteamSetting steamSetting;
    SVNSetting svnSetting;
};

}  // namespace tallivar
