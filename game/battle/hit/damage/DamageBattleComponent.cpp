/*
 * Turns contacts of an attack volume into hits and reports their results. OnValidCallBack filters
 * the contacts, and ManualDamage passes one BeHurtInfo by reference to the hurt body, then to the
 * listeners, the attacker's hub and the run's statistics, so each step sees what the earlier ones
 * changed. CurrentDamage and HitForce supply the numbers for that calculation. Reset and Close
 * form a pair that tells the attacker's hub when the check starts and ends. Listeners may cause
 * further hits while one is in progress, so state that is needed after the events is captured
 * before them.
 */
#include "game/battle/hit/damage/DamageBattleComponent.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/Lists.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSDamageDetailManager.h"

namespace tallivar {

namespace {

// Counts hits that are caused by other hits. This stops an endless loop of listeners that hit back at each other.
class NestedHit {
public:
    // The counter is raised before it is compared, so 16 hits can be nested and the 17th is the
    // first to be dropped.
    static constexpr int mostDepth = 16;

    NestedHit() { ++depth_; }
    ~NestedHit() { --depth_; }
    bool IsTooDeep() const { return depth_ > mostDepth; }

private:
    struct Depth {
        int hits = 0;
    };

    // All instances refer to one shared counter, so a chain that alternates between several damage
    // components is counted as a whole.
    int& depth_ = The<Depth>().hits;
};

// The entry in the run's statistics for a hit. It is determined before the hit, because a listener may remove the projectile during the
// hit.
class Booking {
public:
    Booking(const DamageBattleComponent& damage, const CharacterTotalController& attacker, const BaseEnhanceTemplate* enhance)
        : id_(damage.damageDetailID) {
        // Returning here leaves `isBooked_` false, so Book ignores the hits of enemies.
        if (attacker.HasTag(EntityTag::Enemy)) return;
        // Splash damage isn't part of the projectile whose volume it uses, but is counted for it.
        projectile_ = damage.projectileBase ? damage.projectileBase.Get() : damage.battleObject->GetObject().InParents<ProjectileBase>();
        // The enhancement that the caller passed comes first, then that of the projectile, and
        // only then a lookup by id.
        if (!enhance && projectile_) enhance = projectile_->FromEnhanceTemplate.Get();
        // The id can also be that of a special attack, for which there is no enhancement.
        if (!enhance) enhance = GetData(EnhanceTemplateManager::instance()->enhanceTemplateDic, id_).get();
        row_ = enhance ? enhance->Define() : nullptr;
        // One source is enough. A hit with neither enhancement nor projectile and the default id
        // -1 isn't counted, while an id of 0 or more is counted even without an enhancement.
        isBooked_ = row_ || projectile_ || id_ >= 0;
    }

    void Book(float damage) const {
        // There may be no run at this point. Hits without damage, such as blocked ones, add no
        // entry.
        BattleSession* run = VSBattleManager::CurrentSession();
        if (run && isBooked_ && damage > 0)
            run->DamageDetail->AddDamageDetail(row_, damage, id_, projectile_ ? std::string_view(projectile_->ProjectileID()) : "");
    }

private:
    const EnhanceTemplateVO* row_ = nullptr;
    Ref<ProjectileBase> projectile_;
    int id_;
    bool isBooked_ = false;
};

}  // namespace

REGISTER(DamageBattleComponent);

void DamageBattleComponent::Describe(Fields<DamageBattleComponent>& f) {
    f.Base<IntervalBattleComponentBase>();
    f("attackRate", &DamageBattleComponent::attackRate);
    // Loading goes through the setter, so that a factor other than 1 also becomes a modifier of
    // `attackRate`.
    f("rateFactor", &DamageBattleComponent::RateFactor, &DamageBattleComponent::SetRateFactor);
    f("extraHPRate", &DamageBattleComponent::extraHPRate);
    f("useSpecialAttack", &DamageBattleComponent::useSpecialAttack);
    f("isCritable", &DamageBattleComponent::isCritable);
    f("fixedCriticle", &DamageBattleComponent::fixedCriticle);
    f("canAmend", &DamageBattleComponent::canAmend);
    f("hitRate", &DamageBattleComponent::hitRate);
    f("pushDir", &DamageBattleComponent::pushDir);
    f("pushRate", &DamageBattleComponent::pushRate);
    f("playerBeDamageImpulse", &DamageBattleComponent::playerBeDamageImpulse);
    f("extraTags", &DamageBattleComponent::extraTags);
    f("numType", &DamageBattleComponent::numType);
    f("damageDetailID", &DamageBattleComponent::damageDetailID);
    f("onKill", &DamageBattleComponent::onKill);
}

// ---- Damage values

bool DamageBattleComponent::HasTag(ProjectileTag tag) const { return std::ranges::count(tags, tag) > 0; }

void DamageBattleComponent::AddTag(ProjectileTag tag) { AddCE(tags, tag); }

void DamageBattleComponent::SetRateFactor(float factor) {
    // The exchange stores the new factor and returns the old one. If they are equal, `attackRate`
    // is already up to date. Otherwise the rate has changed inside the modifier object, so
    // `attackRate` must be marked for a refresh.
    if (std::exchange(rateFactor_.rate, factor) == factor) return;
    attackRate.AddModifier(rateFactor_);
    attackRate.AddRefreshDirty();
}

// Stores a ratio, not the amount: with an attack value of 20, a value of 30 gives the base rate
// 1.5. The damage therefore still follows later changes of the attack value, and modifiers and
// `bulletRate` apply on top. Without a handler or status, or with an attack value of 0, the rate
// becomes 0, which avoids a division by zero.
void DamageBattleComponent::SetDamageValue(float value) {
    const CharacterTotalController* handler = HandleTotal();
    const float attack = handler && handler->status ? AttackOf(*handler->status, 1) : 0;
    attackRate.SetBaseValue(attack != 0 ? value / attack : 0);
}

float DamageBattleComponent::AttackOf(const CharacterStatus& status, float rate) const {
    return useSpecialAttack ? status.SpecialATK(rate) : status.ATK(rate);
}

// The final value of `attackRate` contains its modifiers, including the one from SetRateFactor.
// `bulletRate` is kept apart from them and multiplied last.
float DamageBattleComponent::CurrentDamage(const CharacterStatus& attacker) const {
    return AttackOf(attacker, attackRate.FinalValue()) * bulletRate;
}

float DamageBattleComponent::HitForce(const CharacterStatus& attacker) const { return attacker.HIT(hitRate); }

// ---- Functions for the volume

void DamageBattleComponent::Init(BattleObjectTrigger& trigger) {
    IntervalBattleComponentBase::Init(trigger);
    // This replaces the list, so tags added earlier are lost. It matters for the shared components
    // of DealDamage, which are initialized again for each hit.
    tags = extraTags;
    damageExtra = GetObject().InChildren<DamageExtra>(Inactive::Too);
}

void DamageBattleComponent::Reset() {
    IntervalBattleComponentBase::Reset();
    const CharacterTotalController* handler = HandleTotal();
    // The hub is remembered so that Close informs the same one, even if the volume is credited to
    // another character by then.
    toldOfStart_ = handler ? handler->battleObjectManager : nullptr;
    if (toldOfStart_) toldOfStart_->AttackCheckStart(*this);
}

void DamageBattleComponent::Close() {
    // The member is cleared before the call, so a repeated Close, even from within AttackCheckEnd,
    // does nothing.
    if (const Ref<BattleObjectManager> hub = std::exchange(toldOfStart_, nullptr)) hub->AttackCheckEnd(*this);
}

void DamageBattleComponent::ClearRuntimeState() {
    tags = extraTags;
    bulletRate = 1;
    for (FloatNumeric* numeric : {&attackRate, &extraHPRate, &pushRate}) numeric->ClearModifier();
    // ClearModifier has also dropped the modifier of the rate factor, but the factor itself is
    // kept. Without adding it again, RateFactor and `attackRate` would disagree.
    if (RateFactor() != 1) attackRate.AddModifier(rateFactor_);
    onAttackOver.RemoveAll();
    onKill.RemoveAll();
}

void DamageBattleComponent::OnValidCallBack(BattleObjectTrigger& other) {
    CharacterTotalController* target = other.HandleTotal();
    // A volume without an owner deals no damage, and a character isn't hit by a volume that is
    // credited to it.
    if (!battleObject->ownerTotal || target == HandleTotal()) return;
    BeDamagedBattleComponent* body = other.GetBattleComponent<BeDamagedBattleComponent>();
    // The body is dereferenced only after AddBeBattleTotal has accepted it. ManualDamage itself
    // doesn't check the interval.
    if (AddBeBattleTotal(body, target)) ManualDamage(*body, *target);
}

// ---- Dealing a hit

BeHurtInfo DamageBattleComponent::ManualDamage(CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance) {
    BeDamagedBattleComponent* body = FirstHurtBody(target);
    // This result has no attacker, because the hit ended before one was looked up.
    return body ? ManualDamage(*body, target, fromEnhance) : BeHurtInfo{.damage = this, .target = target, .type = HurtType::NoHurt};
}

BeHurtInfo DamageBattleComponent::ManualDamage(BeDamagedBattleComponent& body, CharacterTotalController& target,
                                               BaseEnhanceTemplate* fromEnhance) {
    // The type starts as `NoHurt`, so that each early return below reports a hit without effect.
    BeHurtInfo info{.damage = this, .beDamaged = body, .attacker = HandleTotal(), .target = target, .type = HurtType::NoHurt};
    // Booking and DamageCheck dereference the attacker without a check, so this must stay ahead of
    // them.
    if (!info.attacker || !info.attacker->status || !target.status || target.IsDead()) return info;
    // Lives until the function returns, so hits caused by `onAttackOver`, the hub or `onKill`
    // count as nested too.
    const NestedHit nesting;
    if (nesting.IsTooDeep()) {
        Log::ErrorOnce("Hits cause each other without end; those beyond a depth of {0} are dropped", NestedHit::mostDepth);
        return info;
    }

    const Booking booking(*this, *info.attacker, fromEnhance);
    // Listeners can remove the projectile during the hit. If its launch number differs afterwards,
    // the hit belongs to an earlier launch and must not be noted for the current one.
    const unsigned launch = projectileBase ? projectileBase->Launch() : 0;
    body.BeHurted(info);
    if (info.Landed()) {
        onAttackOver.Raise(body, info);
        if (projectileBase && projectileBase->Launch() == launch) projectileBase->NoteHit(info);
    }
    // Runs for blocked and dodged hits as well, unlike `onAttackOver`.
    DamageCheck(info);
    if (info.killed) onKill.Raise(info);
    // Booked last, so the statistics get the final damage as the listeners left it.
    booking.Book(info.damageInfo.FinalDamage());
    return info;
}

void DamageBattleComponent::DamageCheck(BeHurtInfo& info) {
    // The local reference keeps using one hub for the whole sequence, even if a listener changes
    // the attacker's member.
    const Ref<BattleObjectManager> hub = info.attacker->battleObjectManager;
    if (!hub) return;
    hub->DamageOver(info);
    if (info.killed) {
        hub->DamageDead(info);
        hub->EnemyDead(*info.target);
    }
    // This isn't the same test as Landed: a dodged hit is reported here too.
    if (info.type != HurtType::NoHurt) hub->DamageHit(info);
}

// ---- Fixed damage

REGISTER(ValueDamageBattleComponent);

void ValueDamageBattleComponent::Describe(Fields<ValueDamageBattleComponent>& f) {
    f.Base<DamageBattleComponent>();
    f("damageValue", &ValueDamageBattleComponent::damageValue);
    f("hitValue", &ValueDamageBattleComponent::hitValue);
}

// The attacker is ignored, and `attackRate` is a plain multiplier here: a `damageValue` of 10 with
// rates of 1.5 and 2 gives 30.
float ValueDamageBattleComponent::CurrentDamage(const CharacterStatus&) const { return damageValue * attackRate.FinalValue() * bulletRate; }

float ValueDamageBattleComponent::HitForce(const CharacterStatus& attacker) const {
    // The bracket grows from 1 at a `hitValue` of 0 to 1.5 at 50, and stays below 2 however high
    // the value is. With a base of 10 and a `hitRate` of 2, a `hitValue` of 50 gives a force of
    // 30. A `hitRate` of 0 gives no force at all.
    return attacker.FinalValue(CharacterStatusType::baseHit) * (1 + hitValue / (hitValue + 50)) * hitRate;
}

}  // namespace tallivar
