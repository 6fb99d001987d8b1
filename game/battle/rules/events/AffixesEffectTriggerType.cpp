/*
 * Translates between events and their texts with a single table, in which the numeric value of an
 * event is the index of its row. NameOfEvent and CategoryOfEvent read that row directly, while
 * EventNamed searches the names and turns the index it finds back into an event. All three rely on
 * the table having the same order as the enumeration.
 */
#include "game/battle/rules/events/AffixesEffectTriggerType.h"

#include <iterator>

namespace tallivar {
namespace {

// The views point to string literals, so the texts can be returned without a copy and stay valid
// as long as the program runs.
struct EventLabel {
    std::string_view name, category;
};

// Labels in the order of the enumeration. The categories are flow, map, pickup, unit, projectile, interface, object and trigger.
constexpr EventLabel eventLabels[] = {
    {"OnCreateItem", "流程"},
    {"OnWaveStart", "流程"},
    {"OnWaveEnd", "流程"},
    {"OnSecondTick", "流程"},
    {"OnBattleStateSecondTick", "流程"},
    {"OnCreateNewEnemy", "流程"},
    {"OnEnterRoom", "地图"},
    {"OnStartBattle", "地图"},
    {"OnTakeRewardItem", "拾取"},
    {"OnCreateTotal", "单位"},
    {"OnTotalBeDamage", "单位"},
    {"OnTotalDamage", "单位"},
    {"OnTotalDead", "单位"},
    {"OnTotalStartRoll", "单位"},
    {"OnTotalEndRoll", "单位"},
    {"OnTotalReleaseSpecialSkill", "单位"},
    {"OnTotalReleaseSpecialSkillEnd", "单位"},
    {"OnTotalAddBuff", "单位"},
    {"OnTotalRemoveBuff", "单位"},
    {"OnTotalAddAffixes", "单位"},
    {"OnTotalRemoveAffixes", "单位"},
    {"OnTotalRecoverHp", "单位"},
    {"OnCastMainProjectile", "投射物"},
    {"OnCastAnyProjectile", "投射物"},
    {"OnTotalShieldBreakDown", "单位"},
    {"OnCreateProjectile", "投射物"},
    {"OnTotalRollEnterGround", "单位"},
    {"OnPurchaseCommodity", "UI"},
    {"OnSaleModule", "UI"},
    {"OnCharacterLevelUp", "单位"},
    {"OnCharacterAddExp", "单位"},
    {"OnTriggerProjectileTriggerEnd", "投射物"},
    {"OnDamageDodged", "单位"},
    {"OnDamageCritical", "单位"},
    {"OnEnterShop", "UI"},
    {"OnBattleOneHundredMillisecondsTick", "流程"},
    {"OnReplaceEnhance", "UI"},
    {"OnPreCastMainProjectile", "投射物"},
    {"OnProjectileDisappear", "投射物"},
    {"OnPurchaseCommodityEnd", "UI"},
    {"OnExitShop", "UI"},
    {"OnParentGameObjectDisable", "物体"},
    {"OnParentGameObjectEnable", "物体"},
    {"OnParentGameObjectMoveDelta", "物体"},
    {"OnActiveAddAffixesTrigger", "触发器"},
    {"OnRemoveAddedAffixesTrigger", "触发器"},
    {"OnBattleTenMillisecondsTick", "流程"},
    {"OnAddEnhance", "单位"},
    {"OnPreTotalRemoveBuff", "单位"},
    {"OnTotalAttack", "单位"},
    {"OnTotalBeAttack", "单位"},
    {"OnTotalPreAddBuff", "单位"},
    {"OnCreateFollower", "单位"},
    {"OnConsumeShopToken", "流程"},
    {"BeforeTotalBeDamage", "单位"},
    {"BeforeOnTotalDamage", "单位"},
    {"OnCharacterMainAttributeChanged", "单位"},
};
// Stops the build if the number of labels differs from the count in the header. The order isn't
// compared: two swapped rows would still compile, and each of the two events would get the other's
// name and category.
static_assert(std::size(eventLabels) == affixesEffectTriggerTypeCount);

}  // namespace

// The index isn't checked, so the type must be one of the declared events. For example, OnWaveEnd
// has the value 2 and reads the third row.
std::string_view NameOfEvent(AffixesEffectTriggerType type) { return eventLabels[static_cast<int>(type)].name; }

std::string_view CategoryOfEvent(AffixesEffectTriggerType type) { return eventLabels[static_cast<int>(type)].category; }

// Compares complete names, including their case: "OnEnterShop" is found at index 34, but
// "onEnterShop" gives nullopt.
std::optional<AffixesEffectTriggerType> EventNamed(std::string_view name) {
    for (int index = 0; index < affixesEffectTriggerTypeCount; ++index) {
        if (eventLabels[index].name == name) return static_cast<AffixesEffectTriggerType>(index);
    }
    return std::nullopt;
}

}  // namespace tallivar
