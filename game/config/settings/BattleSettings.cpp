/*
 * Describes the fields of the smaller settings for fights, so that they can be stored by name, and
 * looks up entries by number or name. The lookups treat an unknown key differently: state graphs
 * and curves log an error and fall back to another entry, damage templates give null, and camera
 * settings use their default. Pointers and references that are returned lead into the settings
 * themselves, so they mustn't outlive the entries.
 */
#include "game/config/settings/BattleSettings.h"

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {
namespace {

// The map is sorted by id, so the fallback is the entry with the lowest id, whatever the order in
// which entries were added. With ids 3 and 5, asking for 4 logs an error and returns entry 3.
// `kind` only serves the message.
template <class Value>
const Value* EntryOrFirst(const std::map<int, Value>& entries, int id, std::string_view kind) {
    if (const auto found = entries.find(id); found != entries.end()) return &found->second;
    Log::Error("{0} with ID {1} not found.", kind, id);
    return entries.empty() ? nullptr : &entries.begin()->second;
}

}  // namespace

void AIStateConfigManager::Describe(Fields<AIStateConfigManager>& f) {
    f("idToAnimationCurveDic", &AIStateConfigManager::idToAnimationCurveDic);
}
REGISTER_SETTINGS(AIStateConfigManager);

const std::string* AIStateConfigManager::GetStateGraph(int id) const { return EntryOrFirst(idToAnimationCurveDic, id, "AIState"); }

void AnimationCurveConfigManager::Describe(Fields<AnimationCurveConfigManager>& f) {
    f("idToAnimationCurveDic", &AnimationCurveConfigManager::idToAnimationCurveDic);
}
REGISTER_SETTINGS(AnimationCurveConfigManager);

const Curve* AnimationCurveConfigManager::GetAnimationCurve(int id) const {
    return EntryOrFirst(idToAnimationCurveDic, id, "AnimationCurve");
}

void BattleWaveConfig::Describe(Fields<BattleWaveConfig>& f) {
    f("spawnSign", &BattleWaveConfig::spawnSign);
    f("molePortal", &BattleWaveConfig::molePortal);
}
REGISTER_SETTINGS(BattleWaveConfig);

void BuffIDConfigManager::Describe(Fields<BuffIDConfigManager>& f) {
    f("BurnBuffID", &BuffIDConfigManager::BurnBuffID);
    f("PoisonBuffID", &BuffIDConfigManager::PoisonBuffID);
}
REGISTER_SETTINGS(BuffIDConfigManager);

void DamageBattleComponentPrefabConfigManager::Describe(Fields<DamageBattleComponentPrefabConfigManager>& f) {
    f("idToComponentDictionary", &DamageBattleComponentPrefabConfigManager::idToComponentDictionary);
}
REGISTER_SETTINGS(DamageBattleComponentPrefabConfigManager);

// Unlike `EntryOrFirst`, this neither logs an unknown id nor substitutes another template, so
// callers have to handle null.
AssetRef<Template> DamageBattleComponentPrefabConfigManager::GetTemplateByID(int id) const {
    const auto found = idToComponentDictionary.find(id);
    return found == idToComponentDictionary.end() ? nullptr : found->second;
}

void FXPairConfigSetting::Describe(Fields<FXPairConfigSetting>& f) {
    // Includes the fields of the base class, which this method would otherwise leave out.
    f.Base<PairConfigBase>();
    f("hitExtraFXID", &FXPairConfigSetting::hitExtraFXID);
}
REGISTER_SETTINGS(FXPairConfigSetting);

void CameraSetting::Describe(Fields<CameraSetting>& f) {
    f("lookDownOffset", &CameraSetting::lookDownOffset);
    f("dirDeadAngle", &CameraSetting::dirDeadAngle);
    f("dirRate", &CameraSetting::dirRate);
}

void MainCameraSetting::Describe(Fields<MainCameraSetting>& f) {
    f("defaultSetting", &MainCameraSetting::defaultSetting);
    f("setDic", &MainCameraSetting::setDic);
}
REGISTER_SETTINGS(MainCameraSetting);

// An empty key skips the search, so it means the default even if the map has an entry with an
// empty name.
const CameraSetting& MainCameraSetting::Setting(std::string_view key) const {
    const auto found = key.empty() ? setDic.end() : setDic.find(key);
    return found == setDic.end() ? defaultSetting : found->second;
}

// The names after the empty one come in the map's sorted order. Passing any of them to `Setting`
// selects the matching settings.
std::vector<std::string> MainCameraSetting::SetKeys() const {
    std::vector<std::string> keys{""};
    for (const auto& entry : setDic) keys.push_back(entry.first);
    return keys;
}

REGISTER_SETTINGS(MarkStatisticsConfigSetting);

void RoomShopConfigSetting::Describe(Fields<RoomShopConfigSetting>& f) {
    f("refreshPrice", &RoomShopConfigSetting::refreshPrice);
    f("baseRefreshTimes", &RoomShopConfigSetting::baseRefreshTimes);
    f("enoughColor", &RoomShopConfigSetting::enoughColor);
    f("notEnoughColor", &RoomShopConfigSetting::notEnoughColor);
}
REGISTER_SETTINGS(RoomShopConfigSetting);

// This class isn't an `AssetSingleton`, so it is described here without being registered as
// settings, like `CameraSetting`.
void SceneInfoConfig::Describe(Fields<SceneInfoConfig>& f) { f("sceneName", &SceneInfoConfig::sceneName); }

void TestConfigManager::Describe(Fields<TestConfigManager>& f) {
    f("enemyAtkK1", &TestConfigManager::enemyAtkK1);
    f("enemyAtkP1", &TestConfigManager::enemyAtkP1);
    f("enemyAtkR", &TestConfigManager::enemyAtkR);
    f("enemyHPK2", &TestConfigManager::enemyHPK2);
    f("enemyHPP2", &TestConfigManager::enemyHPP2);
}
REGISTER_SETTINGS(TestConfigManager);

}  // namespace tallivar
