// Actions that add and remove buffs, rules and modules. The caster of the buffs is the rule's unit, and their source is its enhancement.
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/language/Access.h"
#include "game/config/rows/battle/EnhanceTables.h"

namespace tallivar::rules {
namespace {

// Null if the unit can't have buffs.
BuffManager* BuffsOf(CharacterTotalController* unit) { return Need(unit).buffManager.Get(); }

const AffixesVO& RuleGroup(int id) { return Need(AffixesCfg::Instance().GetData(id)); }

EnhanceManager& HerosEnhancements() { return Need(NeedHero().enhanceManager); }

}  // namespace

ACTION(AddBuffEntity, "Buff", "添加Buff", In<Unit> unit, In<BuffId> buffID) {
    const int id = buffID();
    if (BuffManager* buffs = BuffsOf(unit())) buffs->AddBuff(id, event.currenTotal.Get(), SourceEnhance(event));
}

// Does nothing without a unit or with less than one layer.
ACTION(AddBuffEntityWithLayer, "Buff", "批量添加Buff", Maybe<Unit> unit, In<BuffId> buffID, Maybe<int> buffLayer) {
    const CharacterTotalController* total = Present(unit.Or(nullptr));
    const int layers = buffLayer.Or(0);
    if (layers < 1 || !total || !total->buffManager) return;
    total->buffManager->AddBuffLayer(buffID(), layers, event.currenTotal.Get(), SourceEnhance(event));
}

// A time of 0 resets the buff to its full duration.
ACTION(RefreshBuffEntityTime, "Buff", "刷新BUFF持续时间", In<Unit> unit, In<BuffId> buffID, In<float> buffTime) {
    const int id = buffID();
    const float time = buffTime();
    const BuffManager* buffs = BuffsOf(unit());
    if (BuffEntity* buff = buffs ? buffs->FindBuff(id) : nullptr) buff->RefreshTime(time);
}

ACTION(ReduceBuffEntityLayer, "Buff", "扣除Buff层数", In<Unit> unit, In<int> buffLayer, In<BuffId> buffID) {
    BuffManager* buffs = BuffsOf(unit());
    if (!buffs) return;
    const int id = buffID();
    buffs->RemoveBuffLayer(id, buffLayer());
}

ACTION(RemoveBuffEntity, "Buff", "移除Buff", In<Unit> unit, In<BuffId> buffID) {
    if (BuffManager* buffs = BuffsOf(unit())) buffs->RemoveBuff(buffID());
}

ACTION(RemoveAllBuffEntity, "Buff", "移除全部指定ID的Buff", In<Unit> unit, In<BuffId> buffID) {
    if (BuffManager* buffs = BuffsOf(unit())) buffs->RemoveAllBuff(buffID());
}

// The id is that of a row in the table Affixes. Each of the row's rules is added once
ACTION(AddAffixes, "单位", "增加词缀", In<Unit> unit, In<RuleGroupId> affixesID) {
    for (const int id : RuleGroup(affixesID()).EffectList) Need(Need(unit()).affixesManager).AddAffixesEffect(id);
}
ACTION(RemoveAffixes, "单位", "移除词缀", In<Unit> unit, In<RuleGroupId> affixesID) {
    for (const int id : RuleGroup(affixesID()).EffectList) Need(Need(unit()).affixesManager).RemoveAffixesEffect(id);
}

// Removes a module from the hero, even if another character has this rule. The variable is set to 1 if a module was removed, otherwise to 0
ACTION(RemoveEnhanceByID, "强化模块", "移除指定ID的强化", Maybe<EnhanceId> index, Var<int> removeVariable) {
    removeVariable() = HerosEnhancements().RemoveModuleByTemplateId(index.Or(0));
}
ACTION(RemoveIndexEnhance, "强化模块", "移除指定索引的模块", Maybe<int> index, Var<int> removeVariable) {
    removeVariable() = HerosEnhancements().RemoveModuleAtIndex(index.Or(0));
}
ACTION(RemoveLastEnhance, "强化模块", "移除最靠后的模块", Var<int> removeVariable) {
    removeVariable() = HerosEnhancements().RemoveLastModule();
}
ACTION(CopyEnhance, "", "") {}

}  // namespace tallivar::rules
