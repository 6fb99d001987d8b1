#include "game/battle/hit/damage/BeDamagedBattleComponent.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/TagDamageAmpManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleParameterController.h"

namespace tallivar {

namespace {

constexpr float pushTime = 0.1f;

bool IsDodged(const DamageBattleComponent& damage, const CharacterStatus& target) {
    const int chance = FloorToInt(target.DODGE());
    return chance > 0 && !damage.HasTag(ProjectileTag::IgnoreDodge) && Roll(chance, 0, 100);
}

bool CanCrit(const DamageBattleComponent& damage) {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return damage.fixedCriticle || damage.isCritable || (run && run->Parameter->GlobalDamageCritical);
}

// Rounds to whole numbers. Any damage above 0 costs at least 1, and NaN costs nothing.
float WholeDamage(float damage) { return damage > 0 ? std::max(Round(damage), 1.f) : 0; }

NumType NumTypeOf(const BeHurtInfo& info) {
    NumType type = info.damage->numType;
    if (type == NumType::none)
        type = info.target->IsMainPlayer() ? NumType::beDamage : info.attacker->IsMainPlayer() ? NumType::damage : NumType::otherDamage;
    return info.IsCrit() ? CritOf(type) : type;
}

// Returns a position above the target's head, but low enough that a boss's health bar doesn't cover the numbers. The hero's are beside him
// at waist height, on the side to which the hit pushes him.
Vec3 NumberPosition(const BeHurtInfo& info) {
    constexpr float mostRise = 2.7f, besideHero = 1.4f;
    if (info.target->IsMainPlayer())
        return info.target->Position() + Vec3(info.hitDir.x < 0 ? -besideHero : besideHero, info.target->Height() / 2, 0);
    return {info.damagePos.x, info.target->Position().y + std::min(info.target->Height() / 0.75f, mostRise), info.damagePos.z};
}

}  // namespace

REGISTER(BeDamagedBattleComponent);

void BeDamagedBattleComponent::Describe(Fields<BeDamagedBattleComponent>& f) {
    f("isInvincible", &BeDamagedBattleComponent::isInvincible);
    f("superArmor", &BeDamagedBattleComponent::superArmor);
    f("hasPush", &BeDamagedBattleComponent::hasPush);
    f("pushShare", &BeDamagedBattleComponent::pushShare);
}

void BeDamagedBattleComponent::Init(BattleObjectTrigger& trigger) {
    BattleComponentBase::Init(trigger);
    beDamagedExtra = GetObject().InChildren<BeDamagedExtra>(Inactive::Too);
}

void BeDamagedBattleComponent::BeHurted(BeHurtInfo& info) {
    onHurting.Raise(*info.damage, *this);
    Fill(info);
    if (isInvincible) {
        info.type = HurtType::NoHurt;
    } else {
        Amend(info);
        TakeHealth(info);
        Show(info);
    }

    onHurted.Raise(*info.damage, info);
    const Ref<BattleObjectManager> hub = info.target->battleObjectManager;
    if (!hub) return;
    if (info.killed) hub->BeDamageDead(info);
    hub->BeDamagedOver(info);
}

void BeDamagedBattleComponent::Fill(BeHurtInfo& info) const {
    const DamageBattleComponent& damage = *info.damage;
    const Vec3 from = damage.battleObject->SelfTrans().Position();
    const Collider* collider = battleObject->GetCollier();
    info.damagePos = collider ? collider->NearestPointOnBounds(damage.battleObject->Centre()) : info.target->Position();
    info.damageDir = from - battleObject->SelfTrans().Position();
    if (damage.projectileBase) info.hitDir = Normalised(RemoveY(damage.projectileBase->MoveDir()));
    if (info.hitDir == Vec3(0)) info.hitDir = Normalised(RemoveY(info.target->Position() - from));
    info.oriDirFlip = info.target->Facing();
    info.oriHp = info.expectHP = info.target->status->HP();
    info.damageInfo.SetCurrentDamage(damage.CurrentDamage(*info.attacker->status));
}

void BeDamagedBattleComponent::Amend(BeHurtInfo& info) {
    const DamageBattleComponent& damage = *info.damage;
    const CharacterStatus& status = *info.target->status;
    DamageInfo& sums = info.damageInfo;

    if (const BattleSession* run = VSBattleManager::CurrentSession()) run->TagDamageAmp->ApplyToDamageInfo(sums, damage.tags);
    const bool isDodged = IsDodged(damage, status);
    ChooseType(info);
    sums.SetExpectDamage(sums.CurrentDamage() * status.DEF(damage.HasTag(ProjectileTag::IgnoreDefense) ? 0 : 1));

    if (damage.canAmend && info.attacker->battleObjectManager) info.attacker->battleObjectManager->AmendHandle(info, CanCrit(damage));
    if (isDodged) {
        info.type = HurtType::Dodged;
        sums.SetExpectDamage(0);  // so that the hit stays without damage if its rate is changed later
    }
    if (info.target->battleObjectManager) info.target->battleObjectManager->BeDamageAmendHandle(info);
}

void BeDamagedBattleComponent::ChooseType(BeHurtInfo& info) {
    const CharacterStatus& status = *info.target->status;
    const float overflow = info.damage->HitForce(*info.attacker->status) - status.AS(superArmor);
    info.type = overflow > 0 ? HurtType::BeHurt : hasPush ? HurtType::SAHasPush : HurtType::SuperArmor;
    if (overflow > 0) hurtTime = CharacterStatus::DELAYT(overflow) / (status.RECOVERYTR() > 0 ? status.RECOVERYTR() : 1);
}

// Reads the health again, because a listener may have changed it.
void BeDamagedBattleComponent::TakeHealth(BeHurtInfo& info) {
    CharacterStatus& status = *info.target->status;
    const float damage = WholeDamage(info.damageInfo.FinalDamage());
    info.damageInfo.CoverFinalDamage(damage);
    info.oriHp = status.HP();
    info.expectHP = std::max(info.oriHp - damage, 0.f);
    info.extraDamage = std::max(damage - info.oriHp, 0.f);
    info.killed = info.oriHp > 0 && info.expectHP == 0;
    info.beDamagedExtraFrame += TallivarGameConfigSetting::instance()->GetExtraFrame(info.showType);
    if (info.oriHp > 0) status.SetHP(info.expectHP);
}

void BeDamagedBattleComponent::Show(const BeHurtInfo& info) {
    TallivarEffectManager* displays = TallivarEffectManager::CurrentInstance();
    if (info.damageInfo.FinalDamage() > 0) {
        ShowDamage(info, NumberPosition(info));
    } else if (info.type == HurtType::Dodged && displays) {
        displays->ShowNum(NumberPosition(info), 0, NumType::dodge);
    }
    if (info.target->HasTag(EntityTag::Enemy)) info.target->status->ShowHPAction(info);
    if (!info.Landed()) return;

    // Damage without its own feedback, such as burning, only lets the body flash.
    DamageExtra* blow = info.damage->damageExtra.Get();
    const bool withContact = blow && (!beDamagedExtra || beDamagedExtra->TakeTurnToShow(info));
    if (blow) blow->ShowHit(info, withContact);
    if (beDamagedExtra) beDamagedExtra->ShowHit(info, withContact);
    if (info.type != HurtType::SuperArmor) Push(info);
}

void BeDamagedBattleComponent::ShowDamage(const BeHurtInfo& info, Vec3 position) {
    constexpr float mostShown = 1e9f;  // fits into an int
    NumberShowManager::EnqueueDamage().Raise(info.target.Get(), position, -FloorToInt(std::min(info.damageInfo.FinalDamage(), mostShown)),
                                             NumTypeOf(info));
}

void BeDamagedBattleComponent::Push(const BeHurtInfo& info) const {
    const DamageBattleComponent& damage = *info.damage;
    const Vec3 across(-info.hitDir.z, 0, info.hitDir.x);
    const Vec3 slide = (info.hitDir * damage.pushDir.x + across * damage.pushDir.z) * (damage.pushRate.FinalValue() * pushShare);
    if (Equal(slide, Vec3(0)) || !info.target->actionManager) return;
    if (BePushAction* push = info.target->actionManager->FindAction<BePushAction>())
        push->SetPushSpeed(Normalised(slide), glm::length(slide) / pushTime, pushTime);
}

BeDamagedBattleComponent* FirstHurtBody(const CharacterTotalController& total) {
    const BattleObjectManager* hub = total.battleObjectManager.Get();
    return hub && !hub->bodyList.empty() ? hub->bodyList.front().beDamaged.Get() : nullptr;
}

}  // namespace tallivar
