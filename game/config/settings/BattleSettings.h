// Smaller settings for fights. Each is stored in content/settings under the name of its class.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/settings/PairConfigBase.h"

namespace tallivar {

class DamageBattleComponent;
class Template;

// The state graphs that can control a shadow, which is a temporary copy of a character. Rules refer to them by number.
class AIStateConfigManager : public AssetSingleton<AIStateConfigManager> {
public:
    // Returns the name of the state graph with this id. An unknown id is logged and gives the first graph. Null if there is none at all.
    const std::string* GetStateGraph(int id) const;

    static void Describe(Fields<AIStateConfigManager>& f);

    std::map<int, std::string> idToAnimationCurveDic;  // the names of state graphs, not of curves; the keys are the ids that rules use
};

// Curves that rules refer to by number.
class AnimationCurveConfigManager : public AssetSingleton<AnimationCurveConfigManager> {
public:
    // Returns the curve with this id. An unknown id is logged and gives the first curve. Null if there is none at all.
    const Curve* GetAnimationCurve(int id) const;

    static void Describe(Fields<AnimationCurveConfigManager>& f);

    std::map<int, Curve> idToAnimationCurveDic;
};

// Signs that show where a creature is about to appear.
class BattleWaveConfig : public AssetSingleton<BattleWaveConfig> {
public:
    static void Describe(Fields<BattleWaveConfig>& f);

    std::string spawnSign, molePortal;
};

// The ids of those buffs that the code has to know.
class BuffIDConfigManager : public AssetSingleton<BuffIDConfigManager> {
public:
    static void Describe(Fields<BuffIDConfigManager>& f);

    int BurnBuffID = 1, PoisonBuffID = 2;
};

// Templates with a component that deals damage, such as that of burning. Rules and buffs refer to them by number.
class DamageBattleComponentPrefabConfigManager : public AssetSingleton<DamageBattleComponentPrefabConfigManager> {
public:
    // Return the template to which rules and buffs refer by this id, or only its component that deals damage. Null if the id is unknown.
    // The component belongs to the template, so it must only be copied
    AssetRef<Template> GetTemplateByID(int id) const;
    const DamageBattleComponent* GetBattleComponentByID(int id) const;

    static void Describe(Fields<DamageBattleComponentPrefabConfigManager>& f);

    std::map<int, AssetRef<Template>> idToComponentDictionary;
};

// The effects that are shown when one material hits another.
class FXPairConfigSetting : public PairConfigBase<std::string>, public AssetSingleton<FXPairConfigSetting> {
public:
    std::string_view GroupName() const override { return "FX"; }

    static void Describe(Fields<FXPairConfigSetting>& f);

    std::string hitExtraFXID;  // an additional effect, which is shown on every body that is hit or healed
};

// How a `MainCameraTarget` turns its object along with the main camera. Angles are in degrees.
struct CameraSetting {
    float lookDownOffset = 0;  // `MainCameraTarget` tilts its object by the camera's pitch minus this angle, but never by less than 0
    float dirDeadAngle = 0;    // within this angle of the middle of the camera's view, `MainCameraTarget` doesn't turn its object sideways
    float dirRate = 0;         // the fraction of the angle beyond `dirDeadAngle` by which `MainCameraTarget` turns its object sideways

    static void Describe(Fields<CameraSetting>& f);
};

// Camera settings by name.
class MainCameraSetting : public AssetSingleton<MainCameraSetting> {
public:
    // Returns the settings with this name, or the default if the name is empty or unknown.
    const CameraSetting& Setting(std::string_view key) const;
    // Returns the names of all camera settings for editors to choose from, beginning with an empty one for the default.
    std::vector<std::string> SetKeys() const;

    static void Describe(Fields<MainCameraSetting>& f);

    CameraSetting defaultSetting;
    std::map<std::string, CameraSetting, std::less<>> setDic;
};

// Settings for a run's statistics. There are none yet.
class MarkStatisticsConfigSetting : public AssetSingleton<MarkStatisticsConfigSetting> {};

// The prices and colours of the shop in a room.
class RoomShopConfigSetting : public AssetSingleton<RoomShopConfigSetting> {
public:
    static void Describe(Fields<RoomShopConfigSetting>& f);

    std::vector<int> refreshPrice;
    int baseRefreshTimes = 2;
    Colour enoughColor, notEnoughColor;
};

class SceneInfoConfig {
public:
    static void Describe(Fields<SceneInfoConfig>& f);

    std::string sceneName;
};

// Values for testing how creatures grow. Nothing reads them at present.
class TestConfigManager : public AssetSingleton<TestConfigManager> {
public:
    static void Describe(Fields<TestConfigManager>& f);

    float enemyAtkK1 = 0.05f, enemyAtkP1 = 1.1f;
    Vec2 enemyAtkR{0};
    float enemyHPK2 = 0.08f, enemyHPP2 = 1.2f;
};

}  // namespace tallivar
