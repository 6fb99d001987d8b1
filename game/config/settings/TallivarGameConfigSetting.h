#pragma once

#include <map>
#include <string>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/enums/RunKinds.h"

namespace tallivar {

class Sprite;
class Template;
enum class Key;
enum class MouseControl;
enum class PadControl;

// The general settings that balance the game. Times are in seconds, distances in metres, angles in degrees.
// Only maxHomingSpeed is ever changed while the game runs.
class TallivarGameConfigSetting : public AssetSingleton<TallivarGameConfigSetting> {
public:
    int GetExtraFrame(ShowType showType) const { return showType == ShowType::CritAmend ? critExtraFrame : 0; }

    // Find the picture of a key or button. If it has none, the picture of a similar one is used. If that has none either, they return false
    // and set the sprite to null.
    bool TryGetInputBindingTipSprite(int playerIndex, InputActionId actionId, InputPromptDeviceType device, AssetRef<Sprite>& sprite) const;
    bool TryGetGamepadTipSprite(PadControl control, AssetRef<Sprite>& sprite) const;
    bool TryGetKeyboardTipSprite(Key key, AssetRef<Sprite>& sprite) const;
    // Return a key or button that looks similar and has a picture, or None.
    static PadControl ResolveFallbackGamepadControl(PadControl control);
    static Key ResolveFallbackKeyboardKey(Key key);

    // Return the names of the asset groups that contain the mole, and the orbs of experience that it drops. Defined by the code that loads
    // these.
    static const std::string& MoleGroupName();
    static const std::string& MoleExpGroupName();

    static void Describe(Fields<TallivarGameConfigSetting>& f);

    // The tags that scene objects carry, by their purpose
    std::string beBrokenTag, trapTag, canInteractiveTag, wallTag, playerTag, enemyTag, neutralTag;

    // How much longer the hit-stop (the short standstill after a hit) is for a critical hit, in 1/64 s
    int critExtraFrame = 2;

    // Creatures that split. `maxDivisionTime` is how often a creature can do so. The game doesn't use the other settings
    int maxDivisionTime = 2, divisionNum = 3;
    float angleRangeMin = 10, angleRangeMax = 20, divisionSpeed = 30;
    float divisionScaleRate = 0.7f, divisionStatusRate = 0.5f;

    // Ghosts. The game doesn't use these settings
    int maxGhostTime = 2;
    float ghostSpeed = 0.7f;
    Colour ghostColor = {0, 0, 1, 0.7f};
    AssetRef<Template> ghostPrefab;
    std::string ghostPointName;

    // Health bars, damage numbers and warnings on the ground
    float hpShowTime = 1.5f, deadHpShowTime = 1.5f;
    Vec3 hpShowOffset = {0, 1, 0};
    float hpShowFadeSpeed = 10;
    // The name of the settings for the numbers that float above characters. Not used, because those settings are found by their class.
    std::string numSetting;
    // The icons at the edge of the screen for objects that are out of view. Must contain every type.
    std::map<TargetInstructionType, AssetRef<Sprite>> targetInstructionTypeToTexture2D;
    Colour extraHPNormalColor, extraHPRecoverColor;
    int EnhanceEchoRewardBoxFallAnimTime = 2000;
    Colour emotionNormalColor, emotionMaxColor;
    AssetRef<Template> RangeShow_Line, RangeShow_Box, RangeShow_Circle;

    // Modules and levels
    std::string LevelParameterStr = "等级";  // the name of the variable with a module's level ("等级") in its rules
    int ModuleMaxCount = 6;
    std::string levelUpFX;
    AssetRef<Template> SectorForm;

    // The shop of a run: the number of offers, and the price for replacing them by new ones
    int maxCommodityCount = 4, refreshCostCount = 1;

    // The mole, a thief who comes when too many pickups are left on the ground
    float moleAppearNeedCount = 100;  // the mole only comes if there are this many pickups on the ground
    // With this many pickups on the ground the mole comes at once. With fewer, chance and the time since its last defeat decide too.
    float moleImmediateAppearNeedCount = 100;
    float moleAppearChance = 0.5f, moleReviveCD = 120;
    float moleApeearRange = 8, moleRunawayTime = 60;
    int moleStartEXP = 10;
    // The experience that the mole brings for each second since its last visit, and the experience and the sweets that it drops when it is
    // killed, for each second since its last defeat.
    float moleAppearEXPFactor = 1, moleDefeatEXPFactor = 1, moleDefeatCandyFactor = 0.01f;
    int moleDefeatCandyDropPool = 1001, moleDefeatItemDropPool = 1001;
    float moleDropExpIntervala = 0.2f;
    int moleRunawayDamage = 30;
    std::string molePrefabName, moleExpPrefabName;
    int MoleBeDamageAddBuffID = 200;
    TargetInstructionType moleTargetingType{};
    std::string pointName = "Common";
    float moleShowDelayTime = 1, moleAppearInterval = 10, moleRunawayCooldown = 10, moleDeadRewardMaxTime = 5;

    // The colour of an enhancement's name. Must contain every quality
    std::map<int, Colour> qualityToColor;

    // The same sound can be played `MaxRepeatTimes` times within `MinRepeatTimeRatio` seconds
    float MinRepeatTimeRatio = 0.3f;
    int MaxRepeatTimes = 3;
    int MaxKeepPlayedChannelCount = 100, EachTimeClearPlayedChannelDataCount = 70;

    // The item that is given if a random draw finds nothing (a "lucky bag")
    std::string randomPoolCallBack = "1305_福气包";
    int randomPoolCallBackID = 1305;

    // Limits that keep fights fast
    int maxExitEnemyCount = 50;  // the most creatures alive at the same time
    int maxSpawnPerFrame = 2;
    int maxEnemyLogicTickPerFrame = 0, maxEnemyFixedTickPerFrame = 0;  // the most creatures that are updated in each frame; 0 for all
    // The seconds between two checks whether a character has moved, and the metres from which on the rules are notified of it.
    float checkInterval = 0.05f, moveThreshold = 0.01f;

    // Revival, the tide, drinks and the tutorial
    int reviveImmBuffID = 10;
    float surviveTideEnhanceInterval = 10;  // seconds until creatures get stronger again, after the last row of the tide's table
    int PurchaseReviveFodderID = 15;
    int PurchaseReviveFodderCommodity = 1;
    int drinkFreeRandomNeedPlayTime = 1800;
    std::string TutorialUseHAtkSkill;  // the id of the special attack that the hero has in the tutorial

    // The battle pass: the number of its quests, and the orbs that fly to its progress bar
    int battlePassMaxQuestCount = 3, battlePassExpShowMaxCount = 50;
    float battlePassStartFlyTime = 0.5f, battlePassStartCreateTime = 1, battlePassEachFlyTime = 0.5f;
    Vec2 battlePassExpCreateRangeOffset = {200, 200};

    // Values for projectiles that don't set their own
    std::string sputteringfxName;
    float sputteringRange = 3;
    float chasingTargetRotationSpeed = 7, chasingTargetDelayTime = 0.5f;
    float splitAngelOffset = 10;

    // Pickups that fly to the hero. Before that, they rise by `liftHeight` and move away from the hero by `liftAwayDistance`
    float liftDuration = 0.25f, liftHeight = 1.2f, liftAwayDistance = 0.6f;
    Curve liftCurve = Curve::EaseInOut();
    float maxHomingSpeed = 12, homingAcceleration = 60, turnSharpness = 12;
    float arriveDistance = 0.15f, arrivalBrakeBoost = 1, lateralDamping = 18;
    float captureDistance = 0.18f, nearSpeedClamp = 4.5f;

    // Times, pictures and texts of the interface
    float UILongPressThreshold = 0.1f;
    float UIEnterSurviveInterval = 0.5f;  // before a tide, the clock on the screen runs down to 0 in this time
    float IMPULSE_GLOBAL_CD = 0.2f;       // the shortest time between two camera shakes
    AssetRef<Sprite> defaultDamageDetailUI;
    // The pictures of buttons and keys. The game has none for keys, whose letters depend on the keyboard: prompts write these on a blank
    // one.
    std::map<PadControl, AssetRef<Sprite>> gamepadInputControlTipSprites;
    std::map<Key, AssetRef<Sprite>> keyboardMouseKeyTipSprites;
    std::map<MouseControl, AssetRef<Sprite>> mouseButtonTipSprites;
    std::map<CharacterStatusType, std::string> statusToDes;  // the ids of the texts that describe attributes; must contain every attribute
    int MaxActivePropCount = 2;
    std::string canAdInteractBBKey = "CanAdGambleToday", canInteractBBKey = "CanGambleToday";
    float battleMessageFallBackCloseTime = 5;
};

// Return the key or button that is bound to an action, or None. Defined by the code for input.
Key FindBoundKey(int playerIndex, InputActionId actionId);
MouseControl FindBoundMouseButton(int playerIndex, InputActionId actionId);
// Returns the button as prompts draw it. On a gamepad of unknown make that is a numbered one, and not the one that is bound.
PadControl ShownPadControl(int playerIndex, InputActionId actionId);

}  // namespace tallivar
