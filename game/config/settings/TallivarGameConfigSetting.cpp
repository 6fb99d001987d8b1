/*
 * Describes the settings class to the engine: each field is listed with a name as text, a pointer
 * to the member and, where its value refers to something else, a mark. Describe is static and
 * passes member pointers instead of values, so one description fits any object of the class. The
 * initial values stand in the header, next to the declarations. A new setting therefore needs a
 * declaration there and a line in Describe, while the registration at the end covers the class as
 * a whole.
 */
#include "game/config/settings/TallivarGameConfigSetting.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/input/Controls.h"
#include "engine/render/Sprite.h"
#include "game/config/settings/RuntimeConfigWarmup.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

// The text and the member pointer of a line are independent, and the compiler doesn't notice if
// they name different members. Renaming a member leaves its text as it was, and a pointer to the
// wrong member still compiles. Keep the two equal, odd spellings included.
void TallivarGameConfigSetting::Describe(Fields<TallivarGameConfigSetting>& f) {
    f("beBrokenTag", &TallivarGameConfigSetting::beBrokenTag);
    f("trapTag", &TallivarGameConfigSetting::trapTag);
    f("canInteractiveTag", &TallivarGameConfigSetting::canInteractiveTag);
    f("wallTag", &TallivarGameConfigSetting::wallTag);
    f("playerTag", &TallivarGameConfigSetting::playerTag);
    f("enemyTag", &TallivarGameConfigSetting::enemyTag);
    f("neutralTag", &TallivarGameConfigSetting::neutralTag);

    // GetExtraFrame hands this out for ShowType::CritAmend and returns 0 for other types. The unit
    // is 1/64 s in spite of the name: the initial 2 adds 2/64 s, about 0.03 s.
    f("critExtraFrame", &TallivarGameConfigSetting::critExtraFrame);

    f("maxDivisionTime", &TallivarGameConfigSetting::maxDivisionTime);
    f("divisionNum", &TallivarGameConfigSetting::divisionNum);
    f("angleRangeMin", &TallivarGameConfigSetting::angleRangeMin);
    f("angleRangeMax", &TallivarGameConfigSetting::angleRangeMax);
    f("divisionSpeed", &TallivarGameConfigSetting::divisionSpeed);
    f("divisionScaleRate", &TallivarGameConfigSetting::divisionScaleRate);
    f("divisionStatusRate", &TallivarGameConfigSetting::divisionStatusRate);

    f("maxGhostTime", &TallivarGameConfigSetting::maxGhostTime);
    f("ghostSpeed", &TallivarGameConfigSetting::ghostSpeed);
    f("ghostColor", &TallivarGameConfigSetting::ghostColor);
    f("ghostPrefab", &TallivarGameConfigSetting::ghostPrefab);
    f("ghostPointName", &TallivarGameConfigSetting::ghostPointName);

    f("hpShowTime", &TallivarGameConfigSetting::hpShowTime);
    f("deadHpShowTime", &TallivarGameConfigSetting::deadHpShowTime);
    f("hpShowOffset", &TallivarGameConfigSetting::hpShowOffset);
    f("hpShowFadeSpeed", &TallivarGameConfigSetting::hpShowFadeSpeed);
    f("numSetting", &TallivarGameConfigSetting::numSetting);
    // The map is empty in a new object, so the icons have to come from the data. A new
    // TargetInstructionType needs an entry too.
    f("targetInstructionTypeToTexture2D", &TallivarGameConfigSetting::targetInstructionTypeToTexture2D);
    f("extraHPNormalColor", &TallivarGameConfigSetting::extraHPNormalColor);
    f("extraHPRecoverColor", &TallivarGameConfigSetting::extraHPRecoverColor);
    f("EnhanceEchoRewardBoxFallAnimTime", &TallivarGameConfigSetting::EnhanceEchoRewardBoxFallAnimTime);
    f("emotionNormalColor", &TallivarGameConfigSetting::emotionNormalColor);
    f("emotionMaxColor", &TallivarGameConfigSetting::emotionMaxColor);
    f("RangeShow_Line", &TallivarGameConfigSetting::RangeShow_Line);
    f("RangeShow_Box", &TallivarGameConfigSetting::RangeShow_Box);
    f("RangeShow_Circle", &TallivarGameConfigSetting::RangeShow_Circle);

    f("LevelParameterStr", &TallivarGameConfigSetting::LevelParameterStr);
    f("ModuleMaxCount", &TallivarGameConfigSetting::ModuleMaxCount);
    f("levelUpFX", &TallivarGameConfigSetting::levelUpFX);
    f("SectorForm", &TallivarGameConfigSetting::SectorForm);

    f("maxCommodityCount", &TallivarGameConfigSetting::maxCommodityCount);
    f("refreshCostCount", &TallivarGameConfigSetting::refreshCostCount);

    // Both counts start at 100, which leaves moleAppearChance and moleReviveCD nothing to decide:
    // 99 pickups are too few, and 100 bring the mole at once. They only matter if the immediate
    // count is higher. With 100 and 150, they would decide from 100 to 149 pickups.
    f("moleAppearNeedCount", &TallivarGameConfigSetting::moleAppearNeedCount);
    f("moleImmediateAppearNeedCount", &TallivarGameConfigSetting::moleImmediateAppearNeedCount);
    f("moleAppearChance", &TallivarGameConfigSetting::moleAppearChance);
    f("moleReviveCD", &TallivarGameConfigSetting::moleReviveCD);
    f("moleApeearRange", &TallivarGameConfigSetting::moleApeearRange);
    f("moleRunawayTime", &TallivarGameConfigSetting::moleRunawayTime);
    f("moleStartEXP", &TallivarGameConfigSetting::moleStartEXP);
    f("moleAppearEXPFactor", &TallivarGameConfigSetting::moleAppearEXPFactor);
    f("moleDefeatEXPFactor", &TallivarGameConfigSetting::moleDefeatEXPFactor);
    // At 0.01 for each second, 300 s since the last defeat make 3 sweets, while the experience
    // factor of 1 makes 300 points of the same time.
    f("moleDefeatCandyFactor", &TallivarGameConfigSetting::moleDefeatCandyFactor);
    // The mark names the table whose row the number selects. The field itself remains a plain int,
    // so its type doesn't tell it from a count.
    f("moleDefeatCandyDropPool", &TallivarGameConfigSetting::moleDefeatCandyDropPool).Mark(cell::RowOf, "RandomTagData");
    f("moleDefeatItemDropPool", &TallivarGameConfigSetting::moleDefeatItemDropPool).Mark(cell::RowOf, "RandomTagData");
    f("moleDropExpIntervala", &TallivarGameConfigSetting::moleDropExpIntervala);
    f("moleRunawayDamage", &TallivarGameConfigSetting::moleRunawayDamage);
    f("molePrefabName", &TallivarGameConfigSetting::molePrefabName);
    f("moleExpPrefabName", &TallivarGameConfigSetting::moleExpPrefabName);
    f("MoleBeDamageAddBuffID", &TallivarGameConfigSetting::MoleBeDamageAddBuffID).Mark(cell::RowOf, "Buff");
    f("moleTargetingType", &TallivarGameConfigSetting::moleTargetingType);
    f("pointName", &TallivarGameConfigSetting::pointName);
    f("moleShowDelayTime", &TallivarGameConfigSetting::moleShowDelayTime);
    f("moleAppearInterval", &TallivarGameConfigSetting::moleAppearInterval);
    f("moleRunawayCooldown", &TallivarGameConfigSetting::moleRunawayCooldown);
    f("moleDeadRewardMaxTime", &TallivarGameConfigSetting::moleDeadRewardMaxTime);

    // Starts empty as well. The key is a plain int and no enum, so the compiler can't point out a
    // quality that has no colour.
    f("qualityToColor", &TallivarGameConfigSetting::qualityToColor);

    // This is a length of time, although its name speaks of a ratio. With 3 times in 0.3 s, a
    // fourth start of the same sound within that span is over the limit.
    f("MinRepeatTimeRatio", &TallivarGameConfigSetting::MinRepeatTimeRatio);
    f("MaxRepeatTimes", &TallivarGameConfigSetting::MaxRepeatTimes);
    f("MaxKeepPlayedChannelCount", &TallivarGameConfigSetting::MaxKeepPlayedChannelCount);
    f("EachTimeClearPlayedChannelDataCount", &TallivarGameConfigSetting::EachTimeClearPlayedChannelDataCount);

    // Two references to the same fallback item: this one holds its key as text, the next its
    // number, hence the different marks. Change both together; they start with 1305.
    f("randomPoolCallBack", &TallivarGameConfigSetting::randomPoolCallBack).Mark(cell::KeyOf, "RandomTagData");
    f("randomPoolCallBackID", &TallivarGameConfigSetting::randomPoolCallBackID).Mark(cell::RowOf, "RandomTagData");

    // With 50 creatures at most and 2 spawned in a frame, it takes at least 25 frames to fill an
    // empty field.
    f("maxExitEnemyCount", &TallivarGameConfigSetting::maxExitEnemyCount);
    f("maxSpawnPerFrame", &TallivarGameConfigSetting::maxSpawnPerFrame);
    // Zero lifts the limit and doesn't stop the updates. With a limit of 10 and 50 creatures, a
    // round over all of them takes at least 5 frames.
    f("maxEnemyLogicTickPerFrame", &TallivarGameConfigSetting::maxEnemyLogicTickPerFrame);
    f("maxEnemyFixedTickPerFrame", &TallivarGameConfigSetting::maxEnemyFixedTickPerFrame);
    f("checkInterval", &TallivarGameConfigSetting::checkInterval);
    f("moveThreshold", &TallivarGameConfigSetting::moveThreshold);

    f("reviveImmBuffID", &TallivarGameConfigSetting::reviveImmBuffID).Mark(cell::RowOf, "Buff");
    f("surviveTideEnhanceInterval", &TallivarGameConfigSetting::surviveTideEnhanceInterval);
    // This number selects a row of Fodder and the next one a row of Commodity, so the two can't be
    // exchanged.
    f("PurchaseReviveFodderID", &TallivarGameConfigSetting::PurchaseReviveFodderID).Mark(cell::RowOf, "Fodder");
    f("PurchaseReviveFodderCommodity", &TallivarGameConfigSetting::PurchaseReviveFodderCommodity).Mark(cell::RowOf, "Commodity");
    f("drinkFreeRandomNeedPlayTime", &TallivarGameConfigSetting::drinkFreeRandomNeedPlayTime);
    f("TutorialUseHAtkSkill", &TallivarGameConfigSetting::TutorialUseHAtkSkill);

    f("battlePassMaxQuestCount", &TallivarGameConfigSetting::battlePassMaxQuestCount);
    f("battlePassExpShowMaxCount", &TallivarGameConfigSetting::battlePassExpShowMaxCount);
    f("battlePassStartFlyTime", &TallivarGameConfigSetting::battlePassStartFlyTime);
    f("battlePassStartCreateTime", &TallivarGameConfigSetting::battlePassStartCreateTime);
    f("battlePassEachFlyTime", &TallivarGameConfigSetting::battlePassEachFlyTime);
    f("battlePassExpCreateRangeOffset", &TallivarGameConfigSetting::battlePassExpCreateRangeOffset);

    f("sputteringfxName", &TallivarGameConfigSetting::sputteringfxName);
    f("sputteringRange", &TallivarGameConfigSetting::sputteringRange);
    f("chasingTargetRotationSpeed", &TallivarGameConfigSetting::chasingTargetRotationSpeed);
    f("chasingTargetDelayTime", &TallivarGameConfigSetting::chasingTargetDelayTime);
    f("splitAngelOffset", &TallivarGameConfigSetting::splitAngelOffset);

    f("liftDuration", &TallivarGameConfigSetting::liftDuration);
    f("liftHeight", &TallivarGameConfigSetting::liftHeight);
    f("liftAwayDistance", &TallivarGameConfigSetting::liftAwayDistance);
    f("liftCurve", &TallivarGameConfigSetting::liftCurve);
    // Since the description points to the member itself, reading this field through it gives the
    // speed of the moment, which may differ from the loaded one.
    f("maxHomingSpeed", &TallivarGameConfigSetting::maxHomingSpeed);
    f("homingAcceleration", &TallivarGameConfigSetting::homingAcceleration);
    f("turnSharpness", &TallivarGameConfigSetting::turnSharpness);
    f("arriveDistance", &TallivarGameConfigSetting::arriveDistance);
    f("arrivalBrakeBoost", &TallivarGameConfigSetting::arrivalBrakeBoost);
    f("lateralDamping", &TallivarGameConfigSetting::lateralDamping);
    f("captureDistance", &TallivarGameConfigSetting::captureDistance);
    f("nearSpeedClamp", &TallivarGameConfigSetting::nearSpeedClamp);

    f("UILongPressThreshold", &TallivarGameConfigSetting::UILongPressThreshold);
    f("UIEnterSurviveInterval", &TallivarGameConfigSetting::UIEnterSurviveInterval);
    f("IMPULSE_GLOBAL_CD", &TallivarGameConfigSetting::IMPULSE_GLOBAL_CD);
    f("defaultDamageDetailUI", &TallivarGameConfigSetting::defaultDamageDetailUI);
    // Unlike statusToDes, the maps of pictures may have gaps, because the lookup goes on to a
    // similar control and returns false if that fails too.
    f("gamepadInputControlTipSprites", &TallivarGameConfigSetting::gamepadInputControlTipSprites);
    f("keyboardMouseKeyTipSprites", &TallivarGameConfigSetting::keyboardMouseKeyTipSprites);
    f("mouseButtonTipSprites", &TallivarGameConfigSetting::mouseButtonTipSprites);
    // The mark tells that the map holds ids of texts and not the words to display.
    f("statusToDes", &TallivarGameConfigSetting::statusToDes).Mark(cell::TextId);
    f("MaxActivePropCount", &TallivarGameConfigSetting::MaxActivePropCount);
    f("canAdInteractBBKey", &TallivarGameConfigSetting::canAdInteractBBKey);
    f("canInteractBBKey", &TallivarGameConfigSetting::canInteractBBKey);
    f("battleMessageFallBackCloseTime", &TallivarGameConfigSetting::battleMessageFallBackCloseTime);
}
// Stands inside the namespace because it names the class without a qualifier.
REGISTER_SETTINGS(TallivarGameConfigSetting);

}  // namespace tallivar
