// Passive skills that react when a character dies that the owner has hit.

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Wait.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/ImpactAction.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/entities/roles/Companions.h"
#include "game/common/Marks.h"
#include "game/common/RandomValues.h"
#include "game/common/Transforms.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

// Breakable objects don't count as enemies, but still use the cooldown.
class EnemyDeadHandleSkillAbility : public Reaction<CharacterTotalController&> {
public:
    // Overrides should call this version first, as `EnemyDeadSkillAbility` does, or breakable
    // objects will count as enemies again.
    bool Check(CharacterTotalController& dead) override {
        return dead.GetObject().Tag() != TallivarGameConfigSetting::instance()->beBrokenTag;
    }

protected:
    void Prepare() override { Listen(Hub().onEnemyDead, Reacting()); }
    Pays Payment() const override { return Pays::BeforeCheck; }
};

// Acts each time the required number of kills is reached.
class EnemyDeadAccumulateAbility : public EnemyDeadHandleSkillAbility {
public:
    static void Describe(Fields<EnemyDeadAccumulateAbility>& f) {
        f.Base<SkillAbility>();
        f("accumulateNum", &EnemyDeadAccumulateAbility::accumulateNum);
    }
    // Final, so that each subclass goes through the count and supplies only `ActOnCount`.
    void Act(CharacterTotalController&) final {
        // With a requirement of 3, the first two deaths return here and the third continues. A
        // requirement of 1 or less acts on every counted death. While `IsCounting` is false the
        // number isn't raised, but earlier kills are kept.
        if (!IsCounting() || ++kills_ < accumulateNum.FinalValue()) return;
        // Cleared before acting, so a death caused by the action itself would already belong to
        // the next count.
        kills_ = 0;
        ActOnCount();
    }

private:
    virtual bool IsCounting() const { return true; }
    virtual void ActOnCount() = 0;

    IntNumeric accumulateNum;
    // Not touched by `Prepare`, so kills already counted remain if the skill is prepared again.
    int kills_ = 0;
};

class EnemyDeadRecoverAbility : public EnemyDeadAccumulateAbility {
    // Kills at full health aren't counted, so none are spent on healing that would have no effect.
    bool IsCounting() const override { return Status().HP() != Status().MaxHP(); }
    // Five percent of the maximum: an owner with 200 gains 10.
    void ActOnCount() override { Status().AddHP(0.05f * Status().MaxHP()); }
};
REGISTER(EnemyDeadRecoverAbility);

class EnemyDeadReleaseEntityAbility : public EnemyDeadHandleSkillAbility, public EnhanceFed {
    void Act(CharacterTotalController&) override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(EnemyDeadReleaseEntityAbility);

class EnemyDeadReleaseElectricEntityAbility : public EnemyDeadHandleSkillAbility, public EnhanceFed {
    // Placed where the character died, unlike the skills that release at the owner.
    void Act(CharacterTotalController& dead) override { ReleaseEntity(*this, dead.Position()); }
};
REGISTER(EnemyDeadReleaseElectricEntityAbility);

class EnemyDeadReleaseMultiEntityAbility : public EnemyDeadHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<EnemyDeadReleaseMultiEntityAbility>& f) {
        f.Base<SkillAbility>();
        f("entityNum", &EnemyDeadReleaseMultiEntityAbility::entityNum);
    }
    void Act(CharacterTotalController&) override { ReleaseEntitiesAtOwner(*this, entityNum.FinalValue()); }

    IntNumeric entityNum;
};
REGISTER(EnemyDeadReleaseMultiEntityAbility);

class EnemyDeadReleaseFireEntityAbility : public EnemyDeadReleaseMultiEntityAbility {
public:
    static void Describe(Fields<EnemyDeadReleaseFireEntityAbility>& f) {
        f.Base<EnemyDeadReleaseMultiEntityAbility>();
        f("distance", &EnemyDeadReleaseFireEntityAbility::distance);
    }
    // Each position is worked out by the callback, which ignores its index and asks for a new
    // scatter direction every time. The entities therefore spread around the dead character rather
    // than around the owner.
    void Act(CharacterTotalController& dead) override {
        ReleaseEntities(*this, entityNum.FinalValue(), [&](int) { return dead.Position() + ScatterDirection() * distance.FinalValue(); });
    }

    FloatNumeric distance{0.5f};
};
REGISTER(EnemyDeadReleaseFireEntityAbility);

class EnemyDeadReleaseAutoFearAbility : public EnemyDeadHandleSkillAbility {
public:
    static void Describe(Fields<EnemyDeadReleaseAutoFearAbility>& f) {
        f.Base<SkillAbility>();
        f("chance", &EnemyDeadReleaseAutoFearAbility::chance);
    }
    void Act(CharacterTotalController&) override {
        // Asks first whether such an entity may be generated, so no chance is rolled when it can't
        // be.
        if (AutoFearSkillEntity::Generable() && RollPercent(chance)) ReleaseEntitiesAtOwner(*this);
    }

    // In percent, and zero by default, so a chance must be configured.
    float chance = 0;
};
REGISTER(EnemyDeadReleaseAutoFearAbility);

class EnemyDeadSkillAbility : public EnemyDeadHandleSkillAbility {
public:
    static void Describe(Fields<EnemyDeadSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("releaseProbability", &EnemyDeadSkillAbility::releaseProbability);
        f("releaseAbilityID", &EnemyDeadSkillAbility::releaseAbilityID);
    }
    // The manager tested here belongs to the dead character, not to the owner. The roll comes last
    // and accepts equality, so with 0.25 a roll of 0.25 still passes.
    bool Check(CharacterTotalController& dead) override {
        return EnemyDeadHandleSkillAbility::Check(dead) && dead.skillManager && dead.skillManager->Enable() &&
               Range(0.f, 1.f) <= releaseProbability.FinalValue();
    }
    // The owner releases the skill, with the dead character as its target.
    void Act(CharacterTotalController& dead) override { ReleaseOwnSkill(*total, releaseAbilityID, &dead); }

    // A fraction from 0 to 1, not a percentage like the chances of the critical hit and kill
    // skills.
    FloatNumeric releaseProbability;
    std::string releaseAbilityID;
};
REGISTER(EnemyDeadSkillAbility);

class EnemyDeadResetSkillCDAbility : public EnemyDeadHandleSkillAbility {
public:
    static void Describe(Fields<EnemyDeadResetSkillCDAbility>& f) {
        f.Base<SkillAbility>();
        f("resetCDSkills", &EnemyDeadResetSkillCDAbility::resetCDSkills);
    }
    void Act(CharacterTotalController&) override {
        for (const Ref<SkillAbility>& skill : resetCDSkills) {
            // Empty references are skipped. The value is assigned, not added, so two deaths in a
            // row have the same result as one.
            if (skill) skill->currentCDTime = skill->skillCD.FinalValue();
        }
    }

    std::vector<Ref<SkillAbility>> resetCDSkills;
};
REGISTER(EnemyDeadResetSkillCDAbility);

// Creates characters from a template. They aren't registered anywhere, so their own components must do that.
class EnemyDeadInstantiateRoleAbility : public EnemyDeadHandleSkillAbility {
public:
    static void Describe(Fields<EnemyDeadInstantiateRoleAbility>& f) {
        f.Base<SkillAbility>();
        f("role", &EnemyDeadInstantiateRoleAbility::role);
        f("num", &EnemyDeadInstantiateRoleAbility::num);
    }
    void Act(CharacterTotalController& dead) override {
        // A missing template or a number of zero or less creates nothing. All copies are put at
        // the same point, without any spread.
        for (int i = 0; role && i < num; ++i) SetPosition(role->Copy(), dead.Position());
    }

    AssetRef<Template> role;
    int num = 0;
};
REGISTER(EnemyDeadInstantiateRoleAbility);

// Releases souls when an enemy dies. Its three operations are called by templates.
class EnemyDeadInstantiateSoulAbility : public EnemyDeadHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<EnemyDeadInstantiateSoulAbility>& f) {
        f.Base<SkillAbility>();
        f("fxID", &EnemyDeadInstantiateSoulAbility::fxID).Mark(EffectId);
        f("distance", &EnemyDeadInstantiateSoulAbility::distance);
        f("repelDistance", &EnemyDeadInstantiateSoulAbility::repelDistance);
        f("speed", &EnemyDeadInstantiateSoulAbility::speed);
        f("entityNum", &EnemyDeadInstantiateSoulAbility::entityNum);
        // Templates refer to the operations by these strings, so renaming one breaks the templates
        // that use it.
        f.Operation("ScatterOwner", &EnemyDeadInstantiateSoulAbility::ScatterOwner);
        f.Operation("Impact", &EnemyDeadInstantiateSoulAbility::Impact);
        f.Operation("RepelExit", &EnemyDeadInstantiateSoulAbility::RepelExit);
    }
    void Act(CharacterTotalController& dead) override {
        // Stricter than the inherited check: the dead character must also carry the enemy tag. The
        // cooldown has been paid by now, so a death rejected here still uses it.
        if (!dead.HasTag(EntityTag::Enemy)) return;
        // The effect is optional, and the entities are released even if it can't be created. Its
        // own scale and rotation are kept; only the position comes from the dead character.
        if (FXBase* fx = FXManager::CreateAssetFX(fxID, this))
            fx->Release(dead.Position(), fx->GetObject().Scale(), fx->GetObject().Rotation());
        ReleaseEntitiesAtOwner(*this, entityNum.FinalValue());
    }
    // Replaces the configured number of entities, rounded to a whole one: 2.6 gives 3.
    void TakeEnhanceValue(float value) override { entityNum.SetBaseValue(RoundToInt(value)); }

    void ScatterOwner() { Start(ScatterInNextFrame()); }
    // Knocks back an enemy that was struck by the impact. It does nothing if there is no trigger,
    // the trigger has no owner, the owner isn't an enemy, or that enemy has no repel action.
    void Impact(Ref<ImpactAction> impact) {
        const CharacterTotalController* struck =
            impact->impactBattleObjectTrigger ? impact->impactBattleObjectTrigger->ownerTotal.Get() : nullptr;
        auto* repelled = struck && struck->HasTag(EntityTag::Enemy) ? ActionOf<BeRepelledAction>(struck) : nullptr;
        if (repelled)
            repelled->EnterBeRepelled(impact->preRepelDamageSource.Get(), repelDistance.FinalValue(), total.Get(), impact->ImpactNormalDir);
    }
    // Kills the character whose repel action has ended by setting its health to zero, without
    // testing its tags.
    void RepelExit(Ref<BeRepelledAction> repelled) { repelled->Total()->status->SetHP(0); }

private:
    Routine ScatterInNextFrame() {
        co_await NextFrame();
        // The owner may have disappeared during the wait, so it must be tested again before use.
        if (!total) co_return;
        // Asked for once and used twice, so the owner is thrown further in the direction in which
        // it was displaced.
        const Vec3 direction = ScatterDirection();
        SetPosition(total->GetObject(), total->Position() + direction * distance.FinalValue());
        // An owner without a motor is still moved, but gets no velocity.
        if (GravityMotor* motor = total->Motor()) motor->SetWorldVelocity(direction * speed.FinalValue());
    }

    std::string fxID;
    FloatNumeric distance{1}, repelDistance, speed;
    IntNumeric entityNum;
};
REGISTER(EnemyDeadInstantiateSoulAbility);

}  // namespace tallivar
