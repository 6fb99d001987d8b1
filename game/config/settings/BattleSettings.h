// The small settings of the fight, each in content/settings under the name of its class.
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

// The minds that a shadow can be switched to.
class AIStateConfigManager : public AssetSingleton<AIStateConfigManager> {
public:
    // An unknown id is logged, and answers the first graph; null if there is none at all.
    const std::string* GetStateGraph(int id) const;

    static void Describe(Fields<AIStateConfigManager>& f);

    std::map<int, std::string> idToAnimationCurveDic;  // the names of state graphs
};

// Curves that rules ask for by number.
class AnimationCurveConfigManager : public AssetSingleton<AnimationCurveConfigManager> {
public:
    // An unknown id is logged, and answers the first curve; null if there is none at all.
    const Curve* GetAnimationCurve(int id) const;

    static void Describe(Fields<AnimationCurveConfigManager>& f);

    std::map<int, Curve> idToAnimationCurveDic;
};

// What shows where a creature is about to come.
class BattleWaveConfig : public AssetSingleton<BattleWaveConfig> {
public:
    static void Describe(Fields<BattleWaveConfig>& f);

    std::string spawnSign, molePortal;
};

// Buffs that have a name in the code.
class BuffIDConfigManager : public AssetSingleton<BuffIDConfigManager> {
public:
    static void Describe(Fields<BuffIDConfigManager>& f);

    int BurnBuffID = 1, PoisonBuffID = 2;
};

// Templates that carry a ready-made way of dealing damage.
class DamageBattleComponentPrefabConfigManager : public AssetSingleton<DamageBattleComponentPrefabConfigManager> {
public:
    // None for an unknown id. The component is the template's own, so it is only for copying; whoever deals damage defines this.
    AssetRef<Template> GetTemplateByID(int id) const;
    const DamageBattleComponent* GetBattleComponentByID(int id) const;

    static void Describe(Fields<DamageBattleComponentPrefabConfigManager>& f);

    std::map<int, AssetRef<Template>> idToComponentDictionary;
};

// Which effect shows when one material meets another.
class FXPairConfigSetting : public PairConfigBase<std::string>, public AssetSingleton<FXPairConfigSetting> {
public:
    std::string_view GroupName() const override { return "FX"; }

    static void Describe(Fields<FXPairConfigSetting>& f);

    std::string hitExtraFXID;  // shown on every body that is hit or healed, besides that
};

// How a camera target follows the camera, in degrees.
struct CameraSetting {
    float lookDownOffset = 0;  // the pitch up to which it doesn't tilt
    float dirDeadAngle = 0;    // the angle within which it doesn't turn
    float dirRate = 0;         // how much of the rest it follows

    static void Describe(Fields<CameraSetting>& f);
};

// The ways of following, by name.
class MainCameraSetting : public AssetSingleton<MainCameraSetting> {
public:
    // The default for an empty or unknown key.
    const CameraSetting& Setting(std::string_view key) const;
    // For editors: the empty key, then all others.
    std::vector<std::string> SetKeys() const;

    static void Describe(Fields<MainCameraSetting>& f);

    CameraSetting defaultSetting;
    std::map<std::string, CameraSetting, std::less<>> setDic;
};

// The account of a run has nothing to be set yet.
class MarkStatisticsConfigSetting : public AssetSingleton<MarkStatisticsConfigSetting> {};

// A shop that stands in a room.
class RoomShopConfigSetting : public AssetSingleton<RoomShopConfigSetting> {
public:
    static void Describe(Fields<RoomShopConfigSetting>& f);

    std::vector<int> refreshPrice;
    int baseRefreshTimes = 2;
    Colour enoughColor, notEnoughColor;
};

// Names a room.
class SceneInfoConfig {
public:
    static void Describe(Fields<SceneInfoConfig>& f);

    std::string sceneName;
};

// Numbers for trying out how creatures grow.
class TestConfigManager : public AssetSingleton<TestConfigManager> {
public:
    static void Describe(Fields<TestConfigManager>& f);

    float enemyAtkK1 = 0.05f, enemyAtkP1 = 1.1f;
    Vec2 enemyAtkR{0};  // from x to y
    float enemyHPK2 = 0.08f, enemyHPP2 = 1.2f;
};

}  // namespace tallivar
