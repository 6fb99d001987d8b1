// Actions on a single unit. Only the one for damage checks whether the unit is dead.
#include "engine/animation/figures/StateFigure.h"
#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/ai/ShadowCloneTotalController.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/language/Access.h"
#include "game/run/BattleSession.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/world/loaders/RoleLoadManager.h"

namespace tallivar::rules {
namespace {

// Adds a modifier that stays until the unit's rules are cleared. Each call adds another one.
template <class Modifier>
void AddLastingModifier(CharacterTotalController* unit, CharacterStatusType statusType, const In<float>& value) {
    Need(StatusOf(unit).GetStatusByType(statusType));
    Need(unit->affixesManager).AddStatusModifier(statusType, Modifier(value()));
}

}  // namespace

// Damage
ACTION(CoverBeHurtInfoValue, "伤害信息", "修改此次受到的伤害", In<float> resultValue) {
    Need(event.beHurtInfo).damageInfo.CoverFinalDamage(resultValue());
}

// Deals a complete hit from a damage template. The attacker is the character on whose behalf the rule acts.
ACTION(DamageUnit, "单位", "对单位造成伤害", In<Unit> beDamageUnit, In<int> damageComIndex, In<float> damageValue) {
    CharacterTotalController& target = Need(beDamageUnit());
    if (target.IsDead()) return;
    const int templateId = damageComIndex();
    const float value = damageValue();
    const auto& volumes = Need(Need(Need(event.triggerContext).FromTotal()).battleObjectManager).attacklist;
    if (volumes.empty()) FailForLackOf("attack volume");
    if (Need(target.battleObjectManager).bodyList.empty()) FailForLackOf("hurt body");
    if (!DealDamage(templateId, Need(volumes[0].battleTrigger), target, value, SourceEnhance(event))) {
        FailForLackOf(Format("damage template {0}", templateId));
    }
}

// Health. A unit without any health left dies in its next tick, without a hit
ACTION(KillUnit, "单位", "杀死单位", In<Unit> unit) { StatusOf(unit()).SetHP(0); }
ACTION(SetUnitHP, "单位", "设置单位当前血量", In<Unit> unit, In<float> targetValue) { StatusOf(unit()).SetHP(targetValue()); }
ACTION(RecoveryUnitHP, "单位", "恢复单位当前血量", In<Unit> unit, In<float> recoveryValue) { StatusOf(unit()).AddHP(recoveryValue()); }

// Attributes. Rates are added up: 1.2 twice gives 1.4
ACTION(ModifyUnitStatusAdd, "单位", "修改单位的属性值(加法)", In<Unit> unit, CharacterStatusType statusType, In<float> value) {
    AddLastingModifier<FloatModifierAdd>(unit(), statusType, value);
}
ACTION(ModifyUnitStatusMul, "单位", "修改单位的属性值(乘法)", In<Unit> unit, CharacterStatusType statusType, In<float> value) {
    AddLastingModifier<FloatModifierMulti>(unit(), statusType, value);
}
ACTION(SetUnitStatus, "单位", "设置单位属性值", In<Unit> unit, CharacterStatusType statusType, In<float> value) {
    FloatNumeric& numeric = Need(StatusOf(unit()).GetStatusByType(statusType));
    numeric.SetBaseValue(value());
    numeric.Calculation();
    numeric.OnModifierChanged.Raise();
}

// A passing copy. It is listed and ticked with the enemies, but counts as one only if it is no follower.
ACTION(CreateShadowClone, "单位", "创建一个单位的分身", In<Unit> beShadowCloneUnit, In<Position> initPosition, In<float> statusRate,
       In<float> time, In<int> AIIndex, Maybe<RoleName> ShadowCloneRoleName, Maybe<String> ShadowCloneRoleConfigName) {
    CharacterTotalController& origin = Need(beShadowCloneUnit());
    VSEnemyTotalController& enemies = *CurrentRun().Total;
    const std::string role = ShadowCloneRoleName.Or("ShadowCloneTemplate");
    const std::string model = ShadowCloneRoleConfigName.Or({});
    const float rate = statusRate(), seconds = time();
    const int mind = AIIndex();
    // The position is evaluated once for the body and once for the object, and the second result is used.
    initPosition();
    const Vec3 place = initPosition();

    SceneObject& made = Need(RoleLoadManager::instance()->CreateAsset(role, &origin));
    auto* clone = made.Get<ShadowCloneTotalController>();
    if (!clone) {
        Destroy(&made);
        FailForLackOf(Format("shadow clone in {0}", role));
    }
    clone->fromEnhance = SourceEnhance(event);
    clone->InitTotal(origin, rate, seconds, mind, model);
    made.SetPosition(place);
    enemies.AddTotal(*clone->bindTotal, !clone->bindTotal->HasTag(EntityTag::Follower));
}

// Moving and shooting
ACTION(SetPushSpeed, "单位", "给予单位一个指定方向的速度", In<Unit> unit, In<Direction> direction, In<float> speed, In<float> time) {
    BePushAction& push = Need(Need(Need(unit()).actionManager).FindAction<BePushAction>());
    const Vec3 way = direction();
    const float metresASecond = speed();
    push.SetPushSpeed(way, metresASecond, time());
}
ACTION(SetUnitAtkCD, "单位", "设置单位下一次攻击间隔CD", In<Unit> unit, In<float> targetValue) {
    if (const auto caster = Need(unit()).castProjectileManager) Need(caster->MainComponent).ResetCastTime(targetValue());
}
ACTION(SwitchMainProjectileIndex, "投射物", "修改主投射的发射索引", In<Unit> unit, In<int> index) {
    Need(Need(unit()).castProjectileManager).SwitchMainComponent(index());
}

// If the figure doesn't have this skin, it gets the default one.
ACTION(ChangeUnitSkin, "单位", "修改单位的皮肤", In<Unit> unit, In<String> targetSkinName) {
    const CharacterTotalController* total = Present(unit());
    const std::string name = targetSkinName();
    Puppet* figure = total ? total->skeletonAnimator.Get() : nullptr;
    if (total && !figure) figure = total->GetObject().InChildren<Puppet>(Inactive::Too);
    if (!figure || !figure->Built()) return Log::WarningOnce("There is no figure to wear the skin \"{0}\", so it is skipped.", name);

    const FigureSkin* skin = figure->Built()->FindSkin(name);
    figure->SetSkin(skin ? *skin : figure->Built()->Skins().front());
    figure->RestDrawings();
}

}  // namespace tallivar::rules
