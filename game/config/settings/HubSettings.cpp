/*
 * Describes the fields of several small settings classes and of the records inside them, and
 * registers the classes. Each string is the name under which a field is stored, so renaming a
 * member is harmless, but changing its string cuts it off from the existing content.
 * REGISTER_SETTINGS also adds a class to the entries of RuntimeConfigWarmup, which loads them
 * before a run. The nested records have no registration of their own, because they are only
 * reached through the class that holds them.
 */
#include "game/config/settings/HubSettings.h"

#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void CustomPartData::Describe(Fields<CustomPartData>& f) {
    f("partName", &CustomPartData::partName);
    f("type", &CustomPartData::type);
    f("targetPos", &CustomPartData::targetPos);
    f("iconScale", &CustomPartData::iconScale);
    f("partIconPos", &CustomPartData::partIconPos);
}

void CustomSkinSetting::Describe(Fields<CustomSkinSetting>& f) {
    f("baseName", &CustomSkinSetting::baseName);
    f("partList", &CustomSkinSetting::partList);
}
REGISTER_SETTINGS(CustomSkinSetting);

void IAPData::Describe(Fields<IAPData>& f) {
    f("icon", &IAPData::icon);
    f("price", &IAPData::price);
    f("rechargeNum", &IAPData::rechargeNum);
    f("extraRechargeNum", &IAPData::extraRechargeNum);
}

void ClockInData::Describe(Fields<ClockInData>& f) {
    f("day", &ClockInData::day);
    f("addNum", &ClockInData::addNum);
}

void IAPPayDataSetting::Describe(Fields<IAPPayDataSetting>& f) {
    f("iapTitleKey", &IAPPayDataSetting::iapTitleKey);
    f("clockInTitleKeys", &IAPPayDataSetting::clockInTitleKeys);
    f("IAPDatas", &IAPPayDataSetting::IAPDatas);
    f("clockInDatas", &IAPPayDataSetting::clockInDatas);
}
REGISTER_SETTINGS(IAPPayDataSetting);

void LeadIntroduceConfig::Describe(Fields<LeadIntroduceConfig>& f) {
    f("image", &LeadIntroduceConfig::image);
    f("titleId", &LeadIntroduceConfig::titleId);
    f("tipsId1", &LeadIntroduceConfig::tipsId1);
    f("tipsId2", &LeadIntroduceConfig::tipsId2);
    f("targetKey", &LeadIntroduceConfig::targetKey);
    f("hide", &LeadIntroduceConfig::hide);
}

void LeadIntroduceConfigSetting::Describe(Fields<LeadIntroduceConfigSetting>& f) {
    f("LeadIntroduceDic", &LeadIntroduceConfigSetting::LeadIntroduceDic);
}
REGISTER_SETTINGS(LeadIntroduceConfigSetting);

// Copies the names out of the map, so the list is sorted and has no duplicates. It is empty if
// there are no explanations. Later changes to the map don't reach a list that was already
// returned.
std::vector<std::string> LeadIntroduceConfigSetting::LeadIntroduceKeys() const {
    std::vector<std::string> keys;
    for (const auto& entry : LeadIntroduceDic) keys.push_back(entry.first);
    return keys;
}

void PostInterfaceInfo::Describe(Fields<PostInterfaceInfo>& f) {
    f("interfaceName", &PostInterfaceInfo::interfaceName);
    f("purpose", &PostInterfaceInfo::purpose);
}

void UserDataUrlConfigSetting::Describe(Fields<UserDataUrlConfigSetting>& f) {
    f("uploadInterface", &UserDataUrlConfigSetting::uploadInterface);
    f("downloadInterface", &UserDataUrlConfigSetting::downloadInterface);
}
REGISTER_SETTINGS(UserDataUrlConfigSetting);

void HeroConfigSetting::Describe(Fields<HeroConfigSetting>& f) {
    // The unusual spelling is part of the stored name, so it has to stay the same here and in the
    // content.
    f("commom", &HeroConfigSetting::commom);
    f("fear1", &HeroConfigSetting::fear1);
    f("fear2", &HeroConfigSetting::fear2);
    f("anger1", &HeroConfigSetting::anger1);
    f("anger2", &HeroConfigSetting::anger2);
    f("joy1", &HeroConfigSetting::joy1);
    f("joy2", &HeroConfigSetting::joy2);
}

void HeroConfigManager::Describe(Fields<HeroConfigManager>& f) { f("heroConfigDic", &HeroConfigManager::heroConfigDic); }
REGISTER_SETTINGS(HeroConfigManager);

}  // namespace tallivar
