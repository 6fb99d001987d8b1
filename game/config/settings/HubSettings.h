// The small settings of the game between runs, each in content/settings under the name of its class.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class Sprite;

enum class CustomPartType { Body, Equip };
ENUM_NAMES(CustomPartType, Body, Equip);

// One part of a figure that the player may dress.
struct CustomPartData {
    std::string partName;
    CustomPartType type{};
    Vec3 targetPos{0};  // where the preview looks
    Vec2 iconScale{0}, partIconPos{0};

    static void Describe(Fields<CustomPartData>& f);
};

// What can be dressed.
class CustomSkinSetting : public AssetSingleton<CustomSkinSetting> {
public:
    static void Describe(Fields<CustomSkinSetting>& f);

    std::string baseName;  // the skin that is always worn
    std::vector<CustomPartData> partList;
};

// One offer of gems for money.
struct IAPData {
    AssetRef<Sprite> icon;
    float price = 0;
    int rechargeNum = 0, extraRechargeNum = 0;

    static void Describe(Fields<IAPData>& f);
};

// The gift for coming back on one day.
struct ClockInData {
    int day = 0, addNum = 0;

    static void Describe(Fields<ClockInData>& f);
};

// What the kiosk sells for money.
class IAPPayDataSetting : public AssetSingleton<IAPPayDataSetting> {
public:
    static void Describe(Fields<IAPPayDataSetting>& f);

    std::string iapTitleKey;
    std::vector<std::string> clockInTitleKeys;
    std::vector<IAPData> IAPDatas;
    std::vector<ClockInData> clockInDatas;
};

// One page that explains something.
struct LeadIntroduceConfig {
    AssetRef<Sprite> image;
    std::string titleId, tipsId1, tipsId2;
    std::string targetKey;  // what on the screen its arrow points at, if anything
    bool hide = false;

    static void Describe(Fields<LeadIntroduceConfig>& f);
};

// The explanations, each of some pages.
class LeadIntroduceConfigSetting : public AssetSingleton<LeadIntroduceConfigSetting> {
public:
    std::vector<std::string> LeadIntroduceKeys() const;

    static void Describe(Fields<LeadIntroduceConfigSetting>& f);

    std::map<std::string, std::vector<LeadIntroduceConfig>, std::less<>> LeadIntroduceDic;
};

// One method of the account service.
struct PostInterfaceInfo {
    std::string interfaceName, purpose;

    static void Describe(Fields<PostInterfaceInfo>& f);
};

// How the look of the player's figure is sent and fetched.
class UserDataUrlConfigSetting : public AssetSingleton<UserDataUrlConfigSetting> {
public:
    static void Describe(Fields<UserDataUrlConfigSetting>& f);

    PostInterfaceInfo uploadInterface, downloadInterface;
};

// The faces of one hero.
struct HeroConfigSetting {
    AssetRef<Sprite> commom, fear1, fear2, anger1, anger2, joy1, joy2;

    static void Describe(Fields<HeroConfigSetting>& f);
};

// The faces of all heroes.
class HeroConfigManager : public AssetSingleton<HeroConfigManager> {
public:
    static void Describe(Fields<HeroConfigManager>& f);

    std::map<int, HeroConfigSetting> heroConfigDic;
};

}  // namespace tallivar
