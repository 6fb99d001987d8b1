// Nodes that read the properties of a unit.
#include <algorithm>

#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/Condition.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/SimplePool.h"
#include "game/common/geometry/Ground.h"
#include "game/run/BattleSession.h"
#include "game/run/registries/VSFollowerController.h"

namespace tallivar::rules {
namespace {

// Gives null both for a missing unit and for one that has no follower record, so callers can't
// tell the two apart. The run is asked only about a unit that is present.
const Follower* FollowerRecordOf(CharacterTotalController* unit) { return Present(unit) ? CurrentRun().Follower->Find(unit) : nullptr; }

}  // namespace

// Identity. These nodes accept a missing unit
NODE(Unit, PlayerUnit, "玩家单位") { return RoleAssetManager::Hero(); }
NODE(bool, UnitIsNullCheck, "单位是否为空判断", In<Unit> unit) { return !Present(unit()); }
// A missing unit counts as dead, so a rule that waits for a death is also met once the unit is
// gone.
NODE(bool, UnitIsDeadCheck, "单位是否死亡判断", In<Unit> unit) {
    const CharacterTotalController* total = Present(unit());
    return !total || total->IsDead();
}
// A missing unit counts as active here although UnitIsDeadCheck calls it dead, so a rule that
// needs an existing unit has to ask UnitIsNullCheck too.
NODE(bool, UnitIsActiveCheck, "单位是否激活判断", In<Unit> unit) {
    const CharacterTotalController* total = Present(unit());
    return !total || total->IsActiveAndEnabled();
}
// The first unit is evaluated before the second, and missing units take part as null pointers
// instead of failing.
NODE(bool, UnitAddressCheck, "单位引用判断", In<Unit> checkUnit1, BooleanCondition condition, In<Unit> checkUnit2) {
    const CharacterTotalController* first = Present(checkUnit1());
    return Condition::CheckReferenceCondition(first, condition, Present(checkUnit2()));
}
NODE(bool, UnitTypeIDCheck, "单位ID判断", In<Unit> unit, In<int> intValue) {
    if (!Present(unit())) return false;
    // Read before the other input is evaluated, so nothing which that evaluation changes can alter
    // the ID compared.
    const int id = StatusOf(unit()).statusID;
    return id == intValue();
}
NODE(bool, UnitIsFollower, "单位是否为随从判断", In<Unit> unit) { return FollowerRecordOf(unit()) != nullptr; }
NODE(int, FollowerIndex, "随从生成顺序索引", In<Unit> unit) {
    const Follower* follower = FollowerRecordOf(unit());
    return follower ? follower->index : -1;
}

// Type
NODE(int, UnitTypeID, "单位ID", In<Unit> unit) { return StatusOf(unit()).statusID; }
NODE(bool, UnitHasTag, "单位是否拥有标签", In<Unit> unit, EntityTag entityTag) { return Need(unit()).HasTag(entityTag); }
NODE(bool, TotalIsBossCheck, "单位是否为BOSS判断", In<Unit> unit) { return StatusOf(unit()).IsBoss(); }

// Health and attributes
NODE(float, UnitHP, "单位当前血量值", In<Unit> unit) { return StatusOf(unit()).HP(); }
NODE(float, UnitHPRate, "单位当前血量百分比", In<Unit> unit) { return StatusOf(unit()).HPRATE(); }
NODE(float, UnitStatusValue, "单位属性值", In<Unit> unit, CharacterStatusType statusType) {
    return Need(StatusOf(unit()).GetStatusByType(statusType)).FinalValue();
}
NODE(float, UnitExtraStatusValue, "单位额外属性值", In<Unit> unit, ExtraAttrType statusType) {
    return Need(Need(unit()).extraStatus).GetFinalFloat(statusType);
}
NODE(int, PlayerLv, "当前玩家角色等级") { return StatusOf(&NeedHero()).Lv; }

// Moving and shooting
NODE(float, UnitSpeed, "单位当前实际速度", In<Unit> unit) { return glm::length(RemoveY(Need(Need(unit()).Motor()).LocalVelocity())); }
NODE(float, BetweenUnitDistance, "单位与单位之间的距离", In<Unit> unit1, In<Unit> unit2) {
    // Height counts here, unlike in UnitSpeed: (0, 0, 0) and (3, 4, 0) are 5 apart. The first
    // position is copied before the second unit is evaluated.
    const Vec3 first = Need(unit1()).Position();
    return glm::distance(first, Need(unit2()).Position());
}
NODE(float, UnitMainAtkCD, "单位当前主攻击CD", In<Unit> unit) {
    return Need(Need(Need(unit()).castProjectileManager).MainComponent).cdTime;
}
NODE(int, CurrentProjectileIndex, "单位当前使用的主发射投射物组件的索引", In<Unit> unit) {
    const CharacterCastProjectileManager& caster = Need(Need(unit()).castProjectileManager);
    const auto found = std::ranges::find(caster.MainComponentList, caster.MainComponent);
    // The index starts at 0, so the third component gives 2, and -1 means that the current
    // component isn't in the list.
    return found == caster.MainComponentList.end() ? -1 : static_cast<int>(found - caster.MainComponentList.begin());
}

// Buffs, rules and modules
NODE(bool, UnitHasBuffTag, "单位是否存在指定BuffTag", Maybe<Unit> unit, Maybe<BuffTag> buffTag) {
    const CharacterTotalController* total = Present(unit.Or(nullptr));
    // If the unit, its buff manager or the tag is missing, the answer is false. Because buffTag is
    // tested first, the empty fallback in Or is never searched for.
    return total && total->buffManager && buffTag && total->buffManager->HasBuffTag(buffTag.Or({}));
}
NODE(int, UnitBuffLayer, "单位身上Buff层数总和", In<Unit> unit, In<BuffId> buffID) {
    const Ref<BuffManager> buffs = Need(unit()).buffManager;
    // A unit without a buff manager has no layers, though the unit itself must exist.
    if (!buffs) return 0;
    Scratch<BuffEntity*> instances;
    buffs->FindAllBuff(buffID(), *instances);
    int layers = 0;
    // One ID can have several instances, and their layers add up: instances with 3 and 2 layers
    // give 5.
    for (const BuffEntity* instance : instances) layers += instance->CurrentBufflayer();
    return layers;
}
NODE(bool, HasAffixes, "判断单位是否有词缀", In<Unit> unit, In<RuleId> id) {
    const Ref<AffixesManager> carried = Need(unit()).affixesManager;
    // Without a manager the answer is false, whereas AffixesEffectCount requires the manager.
    return carried && carried->HasAffixesEffect(id());
}
NODE(int, AffixesEffectCount, "拥有的词缀数量", In<Unit> unit, In<RuleId> affixesID) {
    return Need(Need(unit()).affixesManager).GetCount(affixesID());
}

}  // namespace tallivar::rules
