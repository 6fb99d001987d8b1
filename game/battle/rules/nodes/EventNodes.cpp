// Nodes that read the event's data on hits, heals, buffs and rules. If the event doesn't carry a value, the result is 0, false or null.
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/language/Access.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar::rules {
namespace {

// Null if the event has no hit, or if the hit has no damage component. The callers have to test
// for it, and they answer false or null in that case.
const DamageBattleComponent* DamageComponentOf(const EventRecord& event) {
    return event.beHurtInfo ? event.beHurtInfo->damage.Get() : nullptr;
}

}  // namespace

// The character that the event is about
NODE(Unit, AffixesAttachUnit, "当前词缀所属的单位") { return event.currenTotal.Get(); }
NODE(Unit, TriggerUnit, "当前触发事件的单位") { return event.currentTriggerUnit.Get(); }
// Reads the same field as TriggerUnit, so the two nodes give the same unit.
NODE(Unit, TriggerGameObeject, "当前触发事件的物体绑定的单位") { return event.currentTriggerUnit.Get(); }
NODE(bool, TriggerUnitIsCurrentUnit, "触发事件单位为词缀附加单位判断") {
    // An event that was triggered by an object never counts as the unit's own, even if both units
    // are the same.
    return !event.isAddTriggerBehaviourGOTrigger && event.currenTotal.Get() == event.currentTriggerUnit.Get();
}
NODE(Room, CurrentRoom, "当前所在的房间") { return event.currentRoom.Get(); }

// The hit
NODE(Unit, DamageUnit, "造成伤害的单位") { return event.CurrentDamageSource(); }
NODE(Unit, BeDamageUnit, "受到攻击的单位") { return event.CurrentDamageTarget(); }
// Requires the hit, but not its damage component, which only the next three nodes look at.
NODE(float, DamageInfoDamageValue, "伤害信息的最终伤害值") { return Need(event.beHurtInfo).damageInfo.FinalDamage(); }
NODE(bool, DamageTagCheck, "伤害标签判断", ProjectileTag tagsString) {
    const DamageBattleComponent* damage = DamageComponentOf(event);
    return damage && damage->HasTag(tagsString);
}
NODE(bool, DamageSourceIsProjectile, "伤害来源为投射物") {
    const DamageBattleComponent* damage = DamageComponentOf(event);
    return damage && damage->IsProjectileBattleComponent();
}
NODE(Projectile, DamageSourceProjectile, "造成伤害的投射物") {
    const DamageBattleComponent* damage = DamageComponentOf(event);
    // A hit can have a damage component without a projectile, so the result can be null here too.
    return damage ? damage->projectileBase.Get() : nullptr;
}

// Health and attributes
NODE(float, RecoverHPValue, "回血时的回血数值") { return event.recoverHPValue; }
NODE(float, ChangedStatusValue, "当前增加主属性增量值") {
    // The flag says whether the event carries a change at all. The value is only used together
    // with it.
    return event.hasChangedMainAttributeInfo ? event.changedMainAttributeDeltaValue : 0;
}
NODE(bool, ChangedStatusTypeCheck, "当前增加主属性类型判断", CharacterStatusType statusType) {
    // The type alone can't tell "no change" from a change of that type, hence the test of the
    // flag.
    return event.hasChangedMainAttributeInfo && event.changedMainAttributeType == statusType;
}

// The buff. Unless the event carries the actual buff, this is its prototype
NODE(int, TriggerBuffID, "触发的BuffID") { return event.modifyBuffID; }
NODE(int, TriggerBuffLayer, "触发的Buff层数") { return event.modifyBuffLayer; }
NODE(bool, TriggerBuffEntityIdCheck, "BuffID判断", In<BuffId> type) { return event.modifyBuffID == type(); }
// Prefers the buff that the event carries and otherwise looks up the prototype by ID.
// TriggerBuffID and TriggerBuffLayer read the event's own fields, so they don't depend on which of
// the two is returned here.
NODE(Buff, TriggerBuff, "") { return event.triggerBuff ? event.triggerBuff.Get() : BuffDataManager::instance()->Find(event.modifyBuffID); }
NODE(bool, BuffTagCheck, "Buff标签判断", Maybe<Buff> buff, Maybe<BuffTag> buffTag) {
    const BuffEntity* entity = Present(buff.Or(nullptr));
    // False if the buff is missing or no tag is given. The tag is tested before it is read, so the
    // empty default of Or is never compared.
    return entity && buffTag && entity->HasTag(buffTag.Or({}));
}

// Rules, and the objects that attach them
NODE(int, CurrentTriggerAffixesEffectID, "触发当前事件的词缀ID") { return event.triggerAffixesID; }
// Compares the trigger contexts and not the affix IDs, so it asks for this very trigger and not
// for one with the same ID.
NODE(bool, IsThisTriggerAffixesEffect, "当前触发的触发器是否为自己") { return event.triggerContext == event.fromTriggerContext; }
NODE(float, GOMoveDeltaDistance, "物体移动的距离") { return event.parentGOMoveDeltaDistance; }
NODE(bool, TriggerObjectCheck, "触发事件物体为附加词缀脚本来源物体判断") {
    // The context is required, but the behaviour isn't: a rule that no behaviour attached gives
    // false. The test also protects the dereference in the next line.
    const Ref<AddTriggerBehaviour>& behaviour = Need(event.triggerContext).FromAddTriggerBehaviour;
    return behaviour && event.parentGO == &behaviour->GetObject();
}

}  // namespace tallivar::rules
