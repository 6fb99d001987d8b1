#include "game/Framework/boot/KeshSetting.h"

#include "engine/core/The.h"
#include "engine/core/time/Calendar.h"

namespace tallivar {

void GameSetting::Describe(Fields<GameSetting>& f) {
    f("runInBackground", &GameSetting::runInBackground);
    f("neverSleep", &GameSetting::neverSleep);
    f("defaultUserId", &GameSetting::defaultUserId);
    f("_userId", &GameSetting::userId);
    f("offlineToken", &GameSetting::offlineToken);
}

void SteamSetting::Describe(Fields<SteamSetting>& f) {
    f("steamAppId", &SteamSetting::steamAppId);
    f("supportAchievement", &SteamSetting::supportAchievement);
}

void SVNSetting::SyncItem::Describe(Fields<SyncItem>& f) {
    f("leftFolder", &SyncItem::leftFolder);
    f("rightFolder", &SyncItem::rightFolder);
}

void SVNSetting::Describe(Fields<SVNSetting>& f) {
    f("copyCfgItems", &SVNSetting::copyCfgItems);
    f("syncCfgItems", &SVNSetting::syncCfgItems);
    f("banshuVersion", &SVNSetting::banshuVersion);
    f("banshuCfgItems", &SVNSetting::banshuCfgItems);
    f("updateRootPath", &SVNSetting::updateRootPath);
    f("commitAdditionalPaths", &SVNSetting::commitAdditionalPaths);
    f("commitAdditionalFiles", &SVNSetting::commitAdditionalFiles);
    f("_artPath", &SVNSetting::artPath);
}

void KeshSetting::Describe(Fields<KeshSetting>& f) {
    f("designWidth", &KeshSetting::designWidth);
    f("designHeight", &KeshSetting::designHeight);
    f("isLandscape", &KeshSetting::isLandscape);
    f("versionInfo", &KeshSetting::versionInfo);
    f("gameSetting", &KeshSetting::gameSetting);
    f("steamSetting", &KeshSetting::steamSetting);
    f("svnSetting", &KeshSetting::svnSetting);
}
REGISTER(KeshSetting);

void KeshSetting::SetVersionInfo() { versionInfo = The<Calendar>().Now().ToText("VyyyyMMdd"); }

}  // namespace tallivar
