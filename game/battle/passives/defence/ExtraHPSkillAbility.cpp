/*
 * Puts a pool of extra health between a hit and its owner, and grants such a pool when a character
 * changes shape. Prepare fills the shield and subscribes to hits; Check lets them through to Act
 * while health is left. Act asks the subclass to divide the hit, stores the new health, announces
 * a break, shows number and effect, and finally overwrites the hit's damage with what still
 * reaches the owner. Subclasses supply the division, the flinch rule, the effect's parent and the
 * reaction to breaking.
 */
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/battle/ai/AIEvents.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/bars/ExtraHPShowManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/damage/NumType.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Logger.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/AnimationFX.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

void ShieldAbilityBase::Describe(Fields<ShieldAbilityBase>& f) {
    f.Base<SkillAbility>();
    f("fxID", &ShieldAbilityBase::fxID).Mark(EffectId);
    f("pointName", &ShieldAbilityBase::pointName);
    f("extraMaxHP", &ShieldAbilityBase::extraMaxHP);
    f("extraMaxHPRate", &ShieldAbilityBase::extraMaxHPRate);
    f("onExtraHPRunOut", &ShieldAbilityBase::onExtraHPRunOut);
}

void ShieldAbilityBase::Init(CharacterTotalController& owner) {
    Reaction::Init(owner);
    if (!fxID.empty()) FXManager::instance()->RegisterDemandAsset(fxID, this);
}

// With skills disabled, the shield is neither filled nor subscribed, so a new one stays at 0
// health and absorbs nothing.
void ShieldAbilityBase::Prepare() {
    if (!AreSkillsEnabled()) return;
    SetExtraHP();
    Listen(Hub().onBeDamagedAmending, priority, Reacting());
}

// A fixed part plus a part of the owner's maximum health: 100 with a rate of 0.1 and 2000 maximum
// health gives 300. Without an owner only the fixed part counts.
float ShieldAbilityBase::Size() const { return extraMaxHP.FinalValue() + (total ? Status().MaxHP() : 0) * extraMaxHPRate.FinalValue(); }

void ShieldAbilityBase::SetCurrentExtraHP(float value) {
    // Has to be read before isUntouched_ is cleared, because only an untouched shield computes its
    // size. From here on the maximum is frozen, and changes of the owner's maximum health no
    // longer move it until the next SetExtraHP.
    maxExtraHP_ = MaxExtraHP();
    currentExtraHP_ = value;
    isUntouched_ = false;
}

float ShieldAbilityBase::ExtraHPRate() const { return MaxExtraHP() > 0 ? CurrentExtraHP() / MaxExtraHP() : 0; }

// The new health is stored before the break is announced, so listeners already see an empty
// shield. The local values before and after keep the displayed loss right even if a listener
// refills the shield.
void ShieldAbilityBase::Act(BeHurtInfo& hit) {
    const Share share = Divide(hit);
    const float before = CurrentExtraHP(), after = before - share.taken;
    SetCurrentExtraHP(after);
    if (after <= 0) {
        onExtraHPRunOut.Raise();
        OnBroken();
    }
    ShowLoss(before, after);
    ShowHit(hit);

    const float passed = WithPiercing(share);
    // The test uses the damage after piercing, so a piercer can make a hit count as not fully
    // absorbed.
    if (HidesFlinch(passed)) hit.type = HurtType::SuperArmor;
    hit.damageInfo.CoverFinalDamage(passed);
}

void ShieldAbilityBase::AddIgnoreObj(const RefBase& source, float share) {
    // A source is listed once, and its first share stands: adding it again with another share
    // changes nothing.
    if (std::ranges::count(piercers_, source, &Piercer::source) == 0) piercers_.push_back({source, share});
}

void ShieldAbilityBase::RemoveIgnoreObj(const RefBase& source) {
    std::erase_if(piercers_, [&](const Piercer& piercer) { return piercer.source == source; });
}

// Returns the larger of the unabsorbed rest and the pierced part, not their sum. For 200 damage
// and a share of 0.25, 50 is pierced: a rest of 0 becomes 50, but a rest of 80 stays 80. The
// shield's own loss was set before this and isn't reduced.
float ShieldAbilityBase::WithPiercing(const Share& share) {
    std::erase_if(piercers_, [](const Piercer& piercer) { return piercer.share <= 0; });
    for (const Piercer& piercer : piercers_) piercingShare_ = std::max(piercingShare_, piercer.share);
    const float pierced = piercingShare_ * share.damage;
    return !piercers_.empty() && share.rest <= pierced ? std::trunc(pierced) : share.rest;
}

void ShieldAbilityBase::ShowLoss(float before, float after) const {
    // Rounding both values up makes the number match whole points of health. From 10.2 to 9.8 it
    // shows -1, but from 9.8 to 9.3 both round to 10 and nothing is shown.
    const int change = static_cast<int>(std::ceil(after) - std::ceil(before));
    TallivarEffectManager* displays = TallivarEffectManager::CurrentInstance();
    if (change < 0 && displays) displays->ShowNum(total->Position() + Vec3(0, total->Height() / 2, 0), change, NumType::extraHPBeDamaged);
}

// The effect is 1 m wide and high by default, and is scaled to surround the owner.
void ShieldAbilityBase::ShowHit(const BeHurtInfo& hit) const {
    FXBase* fx = FXManager::CreateAssetFX(fxID, this);
    if (!fx) return;
    // An owner with radius 0.5 and height 2 gets a scale of 1.75 by 2.4 by 1.75, placed 0.2 lower
    // than its position, so the effect extends past the body.
    const float width = 3.5f * total->Radius(), height = total->Height();
    const Vec3 feet = total->fxManager ? total->fxManager->GetObject().Position() : total->Position();
    fx->GetObject().SetParent(&EffectParent());
    fx->Release(feet - Vec3(0, 0.1f * height, 0), {width, 1.2f * height, width}, total->GetObject().Rotation());

    if (auto* rimmed = dynamic_cast<ExtraHPHitFX*>(fx)) {
        // The rim points at the object that dealt the hit, or at the hit position if there is
        // none. The conversion to local space depends on where Release has put the effect, so it
        // has to follow that call.
        const bool hasVolume = hit.damage && hit.damage->battleObject;
        rimmed->SetRimTarPos(fx->GetObject().ToLocal(hasVolume ? hit.damage->battleObject->SelfTrans().Position() : hit.damagePos));
    }
}

void ExtraHPSkillAbility::Describe(Fields<ExtraHPSkillAbility>& f) {
    f.Base<ShieldAbilityBase>();
    f("brokenThumbleTime", &ExtraHPSkillAbility::brokenThumbleTime);
}
REGISTER(ExtraHPSkillAbility);

ShieldAbilityBase::Share ExtraHPSkillAbility::Divide(const BeHurtInfo& hit) const {
    const float damage = hit.damageInfo.FinalDamage() * (hit.damage ? hit.damage->extraHPRate.FinalValue() : 1);
    return {damage, damage, 0};
}

SceneObject& ExtraHPSkillAbility::EffectParent() const {
    return total->pointManager ? total->pointManager->GetPoint(pointName) : total->GetObject();
}

void ExtraHPSkillAbility::OnBroken() { EnterPassiveState(total.Get(), PassiveStateType::Shock, brokenThumbleTime); }

void ExtraHPRecoverableSkillAbility::Describe(Fields<ExtraHPRecoverableSkillAbility>& f) {
    f.Base<ExtraHPSkillAbility>();
    f("recoverTime", &ExtraHPRecoverableSkillAbility::recoverTime);
    f("onExtraHPRecover", &ExtraHPRecoverableSkillAbility::onExtraHPRecover);
}
REGISTER(ExtraHPRecoverableSkillAbility);

void ExtraHPRecoverableSkillAbility::OnBroken() {
    // Restarts the wait that PassiveUpdate counts, or time left from an earlier break would
    // shorten it.
    brokenFor_ = 0;
    if (Logger* logger = Logger::Instance()) logger->Log("可恢复护盾消耗完毕，开始等待重置");  // "shield used up, waiting to reset"
    ExtraHPSkillAbility::OnBroken();
}

// Time only counts while the shield is empty. The shield is refilled before the events are raised,
// so listeners find it full, with a size that follows the owner's current maximum health.
void ExtraHPRecoverableSkillAbility::PassiveUpdate(float dt) {
    if (CurrentExtraHP() > 0) return;
    brokenFor_ += dt;
    if (brokenFor_ < recoverTime.FinalValue()) return;
    SetExtraHP();
    onExtraHPRecover.Raise();
    GraphEvents::Raise(OnExtraHPRecoverEvent, GraphValue(total.Get()));
    if (Logger* logger = Logger::Instance()) logger->Log("可恢复护盾重置");  // "the shield was reset"
}

// With a recoverTime of 5, an empty shield shows 0.4 after 2 seconds.
float ExtraHPRecoverableSkillAbility::ExtraHPRate() const {
    return CurrentExtraHP() > 0 ? ExtraHPSkillAbility::ExtraHPRate() : InverseLerp(0, recoverTime.FinalValue(), brokenFor_);
}

REGISTER(BOSSExtraHPSkillAbility);

void BOSSExtraHPSkillAbility::Prepare() {
    // Leaves only the part that depends on maximum health: 5000 with a rate of 0.2 gives 1000.
    extraMaxHP.SetBaseValue(0);
    ShieldAbilityBase::Prepare();
}

// With 30 health left, a hit of 50 takes 30 and passes on 20, so the shield ends at exactly 0 and
// not below.
ShieldAbilityBase::Share BOSSExtraHPSkillAbility::Divide(const BeHurtInfo& hit) const {
    const float damage = hit.damageInfo.FinalDamage(), taken = std::min(CurrentExtraHP(), damage);
    return {damage, taken, damage - taken};
}

SceneObject& BOSSExtraHPSkillAbility::EffectParent() const { return total->GetObject(); }

// Has no effect.
class ShieldSkillAbility : public PassiveSkillAbility {};
REGISTER(ShieldSkillAbility);

// Acts when the owner has finished changing to its emotion shape.
class EmotionStageChangeOverSkillAbility : public Reaction<> {
    // The owner must be an EmotionCharacterTotalController, as the result of the conversion is
    // used directly.
    void Prepare() override { Listen(total.As<EmotionCharacterTotalController>()->onShapeChangeOver, Reacting()); }
};

// Adds a shield at each change of shape. When it breaks, the owner loses health, but always keeps at least 1.
class EmotionStageChangeOverGainShieldSkillAbility : public EmotionStageChangeOverSkillAbility {
public:
    using Self = EmotionStageChangeOverGainShieldSkillAbility;
    static void Describe(Fields<Self>& f) {
        f.Base<SkillAbility>();
        f("shieldSkillAbility", &Self::shieldSkillAbility);
        f("shieldInheritHPRate", &Self::shieldInheritHPRate);
        f("lostCurrentHPRate", &Self::lostCurrentHPRate);
    }
    void Act() override {
        if (Logger* logger = Logger::Instance()) logger->Log("通过情绪爆炸（变身）获得了护盾BUFF");  // "the change of shape gave a shield"
        const float size = std::trunc(Status().MaxHP() * shieldInheritHPRate);
        // A shield that the skill manager still knows is refilled, so repeated changes of shape
        // don't stack shields. Otherwise a new copy is granted.
        if (shield_ && total->skillManager->FindSkillAbilty(shield_->skillID)) {
            shield_->extraMaxHP.SetBaseValue(size);
            shield_->SetCurrentExtraHP(size);
        } else {
            Grant(size);
        }
        if (TallivarEffectManager* displays = TallivarEffectManager::CurrentInstance()) bar_ = displays->ExtraHPShow(total.Get());
    }

private:
    // The size and the break handler are set before AddSkill, so the shield is fully configured
    // when the manager receives it.
    void Grant(float size) {
        shield_ = CopyAbilityFor(*total, *shieldSkillAbility).Need<ExtraHPSkillAbility>();
        shield_->extraMaxHP.SetBaseValue(size);
        shield_->onExtraHPRunOut.RemoveWritten();
        shield_->onExtraHPRunOut.Add(this, &Self::OnShieldBroken);
        total->skillManager->AddSkill(*shield_);
    }
    // Works on the current health, not the maximum: 1000 with a rate of 0.3 leaves 700. The bar
    // reference is emptied as it is passed on, so a later break can't hide the same bar twice.
    void OnShieldBroken() {
        if (!total) return;
        const float loss = Status().HP() * lostCurrentHPRate;
        if (Logger* logger = Logger::Instance()) logger->Log(Format("护盾被击破，损失{0}", loss));  // "the shield broke: {0} health lost"
        Status().SetHP(std::max(Status().HP() - loss, 1.f));
        if (bar_) TallivarEffectManager::instance()->ExtraHPHide(std::exchange(bar_, nullptr).Get());
    }

    AssetRef<Template> shieldSkillAbility;
    float shieldInheritHPRate = 0, lostCurrentHPRate = 0;
    Ref<ExtraHPSkillAbility> shield_;
    Loan<ExtraHPShowForm> bar_;
};
REGISTER(EmotionStageChangeOverGainShieldSkillAbility);

}  // namespace tallivar
