// Nodes for enhancements that are owned or bought. In their checks, Is and And mean "equal", Or and Not "not equal".
#include <algorithm>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/Condition.h"
#include "game/battle/rules/language/Access.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/run/loot/CommodityData.h"

namespace tallivar::rules {
namespace {

// Requires both the enhancement and its table row, so the checks that go through here can't be
// used for an enhancement without a row.
const EnhanceTemplateVO& RowOf(const BaseEnhanceTemplate* enhance) { return Need(Need(enhance).Define()); }
const BaseEnhanceTemplate& GoodsOf(const CommodityData* offer) { return Need(Need(offer).commodity.get()); }

// Takes the input instead of its value, so that the caller's number is worked out first and the
// number to compare with is read after it.
bool CheckNumber(int number, BooleanCondition condition, const In<int>& other) {
    return Condition::CheckValueCondition(number, condition, other());
}

bool CheckSlotType(const EnhanceTemplateVO& row, BooleanCondition condition, EnhanceSlotType slotType) {
    return Condition::CheckValueCondition(static_cast<int>(row.slotType), condition, static_cast<int>(slotType));
}

// Counts entries, so a row that lists the tag twice gives 2.
int CountTag(const EnhanceTemplateVO& row, EnhanceTag tag) { return static_cast<int>(std::ranges::count(row.enhanceTags, tag)); }

}  // namespace

// Finding an enhancement
NODE(Enhance, CurrentTriggerFromEnhance, "当前触发器来源的强化") { return Need(event.triggerContext).FromEnhance.Get(); }
// Read from the event itself, without the trigger context that CurrentTriggerFromEnhance requires.
// The event's enhancements are passed on without Need; RowOf and the nodes that read numbers apply
// it to their input.
NODE(Enhance, CurrentTriggerEnhance, "当前触发事件的强化") { return event.currentTriggerEnhance.Get(); }
NODE(Enhance, ReplaceEnhance, "获得的新强化") { return event.newEnhance.Get(); }
NODE(Enhance, BeReplaceEnhance, "被替换的旧强化") { return event.oldEnhance.Get(); }
NODE(Enhance, BeSaleEnhance, "被出售的强化") { return event.beSaleEnhance.Get(); }
// The projectile is required, but the enhancement it came from is passed on as it is.
NODE(Enhance, ProjectileFromEnhance, "投射物来源的强化", In<Projectile> projectile) { return Need(projectile()).FromEnhanceTemplate.Get(); }
// Searches the hero's enhancements, whichever unit the event is about.
NODE(Enhance, PlayerEnhance, "玩家单位指定ID的强化", In<EnhanceId> enhanceId) {
    return Need(NeedHero().enhanceManager).GetEnhance(enhanceId());
}

// Numbers of an enhancement
NODE(int, EnhanceID, "强化ID", In<Enhance> unit) { return Need(unit()).enhanceTemplateID; }
NODE(int, EnhanceLevel, "强化等级", In<Enhance> unit) { return Need(unit()).CurrentEnhanceLevel(); }
NODE(int, EnhanceQuality, "强化品质", In<Enhance> unit) { return Need(unit()).Quality(); }
// The node behind the word "value" of module rules.
NODE(float, EnhanceValueAtLevel, "强化在指定等级的数值", In<EnhanceId> enhanceId, In<int> level) {
    // Reads the table by ID, so the result doesn't depend on whether anyone owns the enhancement
    // or at which level.
    return Need(EnhanceTemplateCfg::Instance().GetData(enhanceId())).ValueAtLevel(level());
}
// Adds up tag entries, not enhancements: if one enhancement lists the tag twice and another once,
// the result is 3. The unit is required, but one without an enhancement manager simply counts 0.
NODE(int, EnhanceTagCount, "单位的强化标签数量", In<Unit> unit, EnhanceTag tag) {
    const Ref<EnhanceManager> owned = Need(unit()).enhanceManager;
    if (!owned) return 0;
    int count = 0;
    for (const auto& enhance : owned->EnhanceList()) {
        // An enhancement without a row is skipped here, where RowOf would insist on it.
        if (const EnhanceTemplateVO* row = enhance->Define()) count += CountTag(*row, tag);
    }
    return count;
}

// Checks
NODE(bool, EnhanceIDCheck, "强化ID判断", In<Enhance> enhance, BooleanCondition booleanCondition, In<int> value) {
    return CheckNumber(RowOf(enhance()).id, booleanCondition, value);
}
// The level belongs to the enhancement and not to its row, so this check works without RowOf.
NODE(bool, EnhanceLvCheck, "强化等级判断", In<Enhance> enhance, BooleanCondition booleanCondition, In<int> value) {
    return CheckNumber(Need(enhance()).CurrentEnhanceLevel(), booleanCondition, value);
}
NODE(bool, EnhanceSlotTypeCheck, "强化槽位槽位类型判断", In<Enhance> enhance, BooleanCondition booleanCondition,
     EnhanceSlotType enhanceSlotType) {
    return CheckSlotType(RowOf(enhance()), booleanCondition, enhanceSlotType);
}
NODE(bool, EnhanceTagCheck, "强化是否含有指定Tag判断", In<Enhance> enhance, EnhanceTag enhanceTag) {
    return CountTag(RowOf(enhance()), enhanceTag) > 0;
}
// Without inputs it checks whether the event is about the enhancement that this rule belongs to.
NODE(bool, TriggerEnhanceIsCurrentEnhanceCheck, "强化引用判断", Maybe<Enhance> currentEnhance, Maybe<BooleanCondition> booleanCondition,
     Maybe<Enhance> otherEnhance) {
    // The first side falls back on the enhancement of the event, the second on that of the rule.
    // Both fallbacks are worked out even if the inputs are given, because they are ordinary
    // arguments of Or.
    const BaseEnhanceTemplate* current = currentEnhance.Or(event.currentTriggerEnhance.Get());
    return Condition::CheckReferenceCondition(current, booleanCondition.Or(BooleanCondition::Is), otherEnhance.Or(SourceEnhance(event)));
}

// The purchase
NODE(Commodity, PurchaseCommodityData, "当前购买的商品") { return event.purchaseCommodityData; }
NODE(int, CommodityID, "商品ID", In<Commodity> unit) { return GoodsOf(unit()).enhanceTemplateID; }
// Asks the goods for the cost, while CommodityCostCheck compares the buyCost of the table row. A
// change to one doesn't carry over to the other.
NODE(int, CommodityBuyCost, "商品购买消耗", In<Commodity> unit) { return GoodsOf(unit()).BuyCost(); }
// The offer, its goods and the row of the goods are all required. GoodsOf returns a reference, so
// its address is taken for RowOf, which expects a pointer.
NODE(bool, CommodityIDCheck, "购买商品ID判断", In<Commodity> commodity, BooleanCondition booleanCondition, In<int> value) {
    return CheckNumber(RowOf(&GoodsOf(commodity())).id, booleanCondition, value);
}
NODE(bool, CommodityCostCheck, "购买商品消耗代币数量判断", In<Commodity> commodity, BooleanCondition booleanCondition, In<int> value) {
    return CheckNumber(RowOf(&GoodsOf(commodity())).buyCost, booleanCondition, value);
}
NODE(bool, CommoditySlotTypeCheck, "购买商品槽位类型判断", In<Commodity> commodity, BooleanCondition booleanCondition,
     EnhanceSlotType enhanceSlotType) {
    return CheckSlotType(RowOf(&GoodsOf(commodity())), booleanCondition, enhanceSlotType);
}

}  // namespace tallivar::rules
