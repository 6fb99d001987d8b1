// Smaller settings outside of runs. Each is stored in content/settings under the name of its class.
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

// A part of the figure that the player can dress in the wardrobe.
struct CustomPartData {
    std::string partName;
    CustomPartType type{};
    Vec3 targetPos{0};  // the point that the wardrobe's camera looks at when this part is chosen, relative to the figure
    Vec2 iconScale{0}, partIconPos{0};

    static void Describe(Fields<CustomPartData>& f);
};

// The parts of the figure that the player can dress in the wardrobe.
class CustomSkinSetting : public AssetSingleton<CustomSkinSetting> {
public:
    static void Describe(Fields<CustomSkinSetting>& f);

    std::string baseName;  // the name of a skin that the wardrobe doesn't offer as a choice; it has no other effect
    std::vector<CustomPartData> partList;
};

// An offer in which the player buys gems for money.
struct IAPData {
    AssetRef<Sprite> icon;
    float price = 0;
    int rechargeNum = 0, extraRechargeNum = 0;

    static void Describe(Fields<IAPData>& f);
};

// The gift for one day's check-in.
struct ClockInData {
    int day = 0, addNum = 0;

    static void Describe(Fields<ClockInData>& f);
};

// The kiosk's offers for money, and its gifts for daily check-ins.
class IAPPayDataSetting : public AssetSingleton<IAPPayDataSetting> {
public:
    static void Describe(Fields<IAPPayDataSetting>& f);

    std::string iapTitleKey;
    std::vector<std::string> clockInTitleKeys;
    std::vector<IAPData> IAPDatas;
    std::vector<ClockInData> clockInDatas;
};

// A page of a window that explains a part of the game.
struct LeadIntroduceConfig {
    AssetRef<Sprite> image;
    std::string titleId, tipsId1, tipsId2;
    std::string targetKey;  // the `targetKey` of the control (a `LeadIntroduceTarget`) that the window's arrow points at, or empty
    bool hide = false;

    static void Describe(Fields<LeadIntroduceConfig>& f);
};

// The explanations that the game can show, by name. Each consists of several pages.
class LeadIntroduceConfigSetting : public AssetSingleton<LeadIntroduceConfigSetting> {
public:
    std::vector<std::string> LeadIntroduceKeys() const;

    static void Describe(Fields<LeadIntroduceConfigSetting>& f);

    std::map<std::string, std::vector<LeadIntroduceConfig>, std::less<>> LeadIntroduceDic;
};

// A method of the account service: its name, which is the end of the URL, and what it is for.
struct PostInterfaceInfo {
    std::string interfaceName, purpose;

    static void Describe(Fields<PostInterfaceInfo>& f);
};

// The methods of the account service that upload and download the look of the player's figure.
class UserDataUrlConfigSetting : public AssetSingleton<UserDataUrlConfigSetting> {
public:
    static void Describe(Fields<UserDataUrlConfigSetting>& f);

    PostInterfaceInfo uploadInterface, downloadInterface;
};

// The portraits of a hero: the usual one, and two for each of the three emotions.
struct HeroConfigSetting {
    AssetRef<Sprite> commom, fear1, fear2, anger1, anger2, joy1, joy2;

    static void Describe(Fields<HeroConfigSetting>& f);
};

// The portraits of all heroes, by id.
class HeroConfigManager : public AssetSingleton<HeroConfigManager> {
public:
    static void Describe(Fields<HeroConfigManager>& f);

    std::map<int, HeroConfigSetting> heroConfigDic;
};

}  // namespace tallivar
