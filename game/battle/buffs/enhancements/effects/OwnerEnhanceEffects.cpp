// Enhancement effects that give their owner an aura, a hop or a skin. Another one switches critical hits on or off for the run.

#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "game/assets/Loan.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/hit/projectiles/kinds/FollowTransProjectile.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Marks.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleParameterController.h"
#include "game/world/loaders/ProjectileLoadManager.h"

namespace tallivar {

// Creates a permanent projectile that follows one of the owner's attachment points.
class EnhanceTemplateEffect_AddFollowTransformProjectile : public EnhanceTemplateEffectBase {
public:
    using Self = EnhanceTemplateEffect_AddFollowTransformProjectile;
    static void Describe(Fields<Self>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("projectileID", &Self::projectileID).Mark(ProjectileId);
        f("attachName", &Self::attachName);
        f("growth", &Self::growth);
    }

private:
    // Activation and OnLevelUP both come through here. Clearing the earlier projectile first means
    // that a repeated run replaces it, so the owner doesn't collect several of them.
    void OnEffect() override {
        OnDisableEffect();
        CharacterTotalController& owner = Owner();
        projectile_ = ProjectileLoadManager::CreateAssetProjectileBase(projectileID, &owner);
        if (!projectile_) return;
        projectile_->Init(owner);
        // The projectile's asset has to provide a FollowTransProjectile, because the target is
        // written to it without a check.
        projectile_->Need<FollowTransProjectile>().followTarget = owner.pointManager->GetPoint(attachName);
        // With -1 the projectile has no time limit of its own, so it stays until OnDisableEffect
        // clears it.
        projectile_->SetDieTime(-1);
        // The size grows linearly and is the same on all axes. With a growth of 0.2, level 1 gives
        // a scale of 1 and level 3 gives 1 + 0.2 × 2 = 1.4.
        projectile_->GetObject().SetLocalScale(Vec3(1 + growth * static_cast<float>(Level() - 1)));
        // Both notifications come after the setup, so listeners receive a projectile that already
        // has its target, lifetime and scale. The owner's own listeners are told before the rules.
        if (owner.castProjectileManager) owner.castProjectileManager->onCreateProjectile.Raise(*projectile_);
        RaiseAffixEvent(AffixesEffectTriggerType::OnCreateProjectile,
                        [&](AffixesEffectEventContext& event) { event.projectile = projectile_.Get(); });
    }
    void OnDisableEffect() override {
        if (projectile_) projectile_->Clear(false);
    }
    // Without growth the scale is 1 at each level, so the existing projectile can stay. Otherwise
    // it is created anew at the current level, which also raises the creation events again.
    void OnLevelUP() override {
        if (growth != 0) OnEffect();
    }

    std::string projectileID, attachName;
    float growth = 0;  // added size per level, relative to that at level 1
    Loan<ProjectileBase> projectile_;
};
REGISTER(EnhanceTemplateEffect_AddFollowTransformProjectile);

// Adds a vertical speed to the dodge, which makes it a hop.
class EnhanceTemplateEffect_DodgeAddVerticalSpeed : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_DodgeAddVerticalSpeed>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("DodgeSkillID", &EnhanceTemplateEffect_DodgeAddVerticalSpeed::DodgeSkillID);
        f("verticalSpeedValue", &EnhanceTemplateEffect_DodgeAddVerticalSpeed::verticalSpeedValue);
    }

private:
    void OnEffect() override {
        // The value has to be in the modifier before it is added, so that the dodge's speed is
        // never calculated with an older one.
        cover_.coverValue = verticalSpeedValue;
        if (DodgeSkillAbility* dodge = Dodge()) dodge->dodgeVerticalSpeed.AddModifier(cover_);
    }
    void OnDisableEffect() override {
        // Removal needs the same `cover_` object that was added. The skill is looked up again, so
        // this does nothing if the owner no longer has it.
        if (DodgeSkillAbility* dodge = Dodge()) dodge->dodgeVerticalSpeed.RemoveModifier(cover_);
    }
    // Returns null if the owner has no skill manager, no skill with this ID, or a skill of another
    // type under it. Both callers then leave everything as it is.
    DodgeSkillAbility* Dodge() const {
        return Owner().skillManager ? dynamic_cast<DodgeSkillAbility*>(Owner().skillManager->FindSkillAbilty(DodgeSkillID)) : nullptr;
    }

    std::string DodgeSkillID = "Dodge";
    float verticalSpeedValue = 50;
    FloatModifierCover cover_;
};
REGISTER(EnhanceTemplateEffect_DodgeAddVerticalSpeed);

// On deactivation the switch is set to the opposite value, not to its previous one.
class EnhanceTemplateEffect_ModifyGlobalCritable : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_ModifyGlobalCritable>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("isCritable", &EnhanceTemplateEffect_ModifyGlobalCritable::isCritable);
    }

private:
    // With `isCritable` false, activation switches critical hits off and deactivation switches
    // them on. The switch is a single value for the whole session, so the latest call decides.
    void OnEffect() override { Switch(isCritable); }
    void OnDisableEffect() override { Switch(!isCritable); }
    // Outside a session there is no switch to set, and the call has no effect.
    static void Switch(bool on) {
        if (BattleSession* run = VSBattleManager::CurrentSession()) run->Parameter->GlobalDamageCritical = on;
    }

    bool isCritable = false;
};
REGISTER(EnhanceTemplateEffect_ModifyGlobalCritable);

// Dresses the owner in another skin of its skeleton while the enhancement is active, and puts the
// earlier skin back afterwards.
class EnhanceTemplateEffect_SwitchSkin : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_SwitchSkin>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("index", &EnhanceTemplateEffect_SwitchSkin::index);
    }

private:
    void OnEffect() override {
        const Skeleton* skeleton = Owner().skeletonAnimator->Built();
        // A skeleton with three skins accepts the indexes 0 to 2. For other indexes, or before the
        // skeleton is built, `previous_` isn't written, so a first activation that stops here
        // leaves nothing to restore.
        if (!skeleton || index < 0 || index >= std::ssize(skeleton->Skins())) return;
        // The current skin must be saved before Wear replaces it, since nothing else here
        // remembers it.
        previous_ = Owner().skeletonAnimator->Skin();
        Wear(skeleton->Skins()[index]);
    }
    void OnDisableEffect() override {
        // The exchange empties `previous_`, so a second deactivation in a row doesn't put an
        // outdated skin on.
        if (previous_) Wear(*std::exchange(previous_, std::nullopt));
    }
    // Putting on and restoring a skin share this pair of calls, which keeps their order the same
    // in both directions.
    void Wear(const FigureSkin& skin) const {
        Owner().skeletonAnimator->SetSkin(skin);
        Owner().skeletonAnimator->RestDrawings();
    }

    int index = 0;  // index of the skeleton's skin
    std::optional<FigureSkin> previous_;
};
REGISTER(EnhanceTemplateEffect_SwitchSkin);

}  // namespace tallivar
