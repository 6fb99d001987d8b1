/*
 * Defines the events that can trigger rules, and the conversions between an event and its texts.
 * The values run from 0 without gaps, because they serve as indexes into the table of labels. A
 * new event therefore needs a label at the same position in that table, and a higher count.
 */
#pragma once

#include <optional>
#include <string_view>

namespace tallivar {

// The events that rules can listen to. content/rules/README.md lists the data of each event.
enum class AffixesEffectTriggerType {
    // Gets the value 0, and each later event one more than the event before it. Inserting an event
    // in the middle shifts all that follow, so their labels must shift too.
    OnCreateItem,
    OnWaveStart,
    OnWaveEnd,
    OnSecondTick,
    OnBattleStateSecondTick,
    OnCreateNewEnemy,
    OnEnterRoom,
    OnStartBattle,
    OnTakeRewardItem,
    OnCreateTotal,
    OnTotalBeDamage,
    OnTotalDamage,
    OnTotalDead,
    OnTotalStartRoll,
    OnTotalEndRoll,
    OnTotalReleaseSpecialSkill,
    OnTotalReleaseSpecialSkillEnd,
    OnTotalAddBuff,
    OnTotalRemoveBuff,
    OnTotalAddAffixes,
    OnTotalRemoveAffixes,
    OnTotalRecoverHp,
    OnCastMainProjectile,
    OnCastAnyProjectile,
    OnTotalShieldBreakDown,
    OnCreateProjectile,
    OnTotalRollEnterGround,
    OnPurchaseCommodity,
    OnSaleModule,
    OnCharacterLevelUp,
    OnCharacterAddExp,
    OnTriggerProjectileTriggerEnd,
    OnDamageDodged,
    OnDamageCritical,
    OnEnterShop,
    OnBattleOneHundredMillisecondsTick,
    OnReplaceEnhance,
    OnPreCastMainProjectile,
    OnProjectileDisappear,
    OnPurchaseCommodityEnd,
    OnExitShop,
    OnParentGameObjectDisable,
    OnParentGameObjectEnable,
    OnParentGameObjectMoveDelta,
    OnActiveAddAffixesTrigger,
    OnRemoveAddedAffixesTrigger,
    OnBattleTenMillisecondsTick,
    OnAddEnhance,
    OnPreTotalRemoveBuff,
    OnTotalAttack,
    OnTotalBeAttack,
    OnTotalPreAddBuff,
    OnCreateFollower,
    OnConsumeShopToken,
    BeforeTotalBeDamage,
    BeforeOnTotalDamage,
    OnCharacterMainAttributeChanged,
};
// Must be one more than the value of the last event, which is 56. It limits the search in
// EventNamed, and isn't derived from the enumeration.
inline constexpr int affixesEffectTriggerTypeCount = 57;

std::string_view NameOfEvent(AffixesEffectTriggerType type);
// Returns nullopt if no event has this name, so check the result before using it.
std::optional<AffixesEffectTriggerType> EventNamed(std::string_view name);
// Returns the category under which an editor lists the event.
std::string_view CategoryOfEvent(AffixesEffectTriggerType type);

}  // namespace tallivar
