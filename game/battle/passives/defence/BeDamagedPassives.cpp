// Passive skills that react when the owner is hit.

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/battle/ai/AIEvents.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/common/Logger.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/spawning/VSMoleController.h"

namespace tallivar {

// Acts after a hit on the owner.
class BeDamagedOverHandleSkillAbility : public Reaction<BeHurtInfo&> {
    void Prepare() override { Listen(Hub().onBeDamagedOver, Reacting()); }
    // The subclasses below don't override `Check`, so they act on each of these events that
    // arrives while the cooldown isn't running.
    Pays Payment() const override { return Pays::AfterCheck; }
};

// Puts the owner itself into the shock state for two seconds after a hit, with its motor frozen.
class BeDamagedEnterStunAbility : public BeDamagedOverHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedEnterStunAbility>& f) {
        f.Base<SkillAbility>();
        // The key differs from the name of the member: `stuns` is described as "IsActive".
        f("IsActive", &BeDamagedEnterStunAbility::stuns);
    }
    void Act(BeHurtInfo&) override {
        // `React` has already used the cooldown at this point, even if the skill is switched off
        // here.
        if (!stuns) return;
        EnterPassiveState(total.Get(), PassiveStateType::Shock, 2, true);
        if (Logger* logger = Logger::Instance()) logger->Log("因为受击导致了进入眩晕状态: 2 秒");  // "stunned by a hit: 2 s"
    }

    bool stuns = false;
};
REGISTER(BeDamagedEnterStunAbility);

// Releases one entity at the owner's position after a hit. `EnhanceFed` supplies
// `BeforeAbilityAction`, through which `ReleaseEntities` gives the entity the stored enhancement.
class BeDamagedOverReleaseEntityAbility : public BeDamagedOverHandleSkillAbility, public EnhanceFed {
    void Act(BeHurtInfo&) override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(BeDamagedOverReleaseEntityAbility);

// Releases `entityNum` entities at the owner's position. They all start at the same point unless a
// subclass places them differently.
class BeDamagedOverReleaseMultiEntityAbility : public BeDamagedOverHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<BeDamagedOverReleaseMultiEntityAbility>& f) {
        f.Base<SkillAbility>();
        f("entityNum", &BeDamagedOverReleaseMultiEntityAbility::entityNum);
    }
    void Act(BeHurtInfo&) override { ReleaseEntitiesAtOwner(*this, entityNum.FinalValue()); }

    IntNumeric entityNum;
};
REGISTER(BeDamagedOverReleaseMultiEntityAbility);

// Places the entities in a fan. It is centred on the right axis of the owner's common point, and mirrored with the owner.
class BeDamagedOverReleaseFireEntityAbility : public BeDamagedOverReleaseMultiEntityAbility {
public:
    using Self = BeDamagedOverReleaseFireEntityAbility;
    static void Describe(Fields<Self>& f) {
        f.Base<BeDamagedOverReleaseMultiEntityAbility>();
        f("startAngle", &Self::startAngle);
        f("endAngle", &Self::endAngle);
        f("distance", &Self::distance);
    }
    void Act(BeHurtInfo&) override {
        const int count = entityNum.FinalValue();
        // The axis is read once, so the whole fan has one orientation, while the owner's position
        // is read again for each entity.
        const Vec3 right = total->pointManager->CommonPoint().Right();
        ReleaseEntities(*this, count, [&](int index) {
            // Spreads the entities evenly, with the first at `startAngle` and the last at
            // `endAngle`. With angles from -30 to 30, three entities get shares 0, 0.5 and 1, and
            // so angles -30, 0 and 30. A single entity goes to the middle, which also avoids
            // dividing by zero.
            const float share = count == 1 ? 0.5f : static_cast<float>(index) / static_cast<float>(count - 1);
            const float angle = Lerp(startAngle.FinalValue(), endAngle.FinalValue(), share);
            // An axis that points to negative x means that the owner is mirrored. The angle is
            // then negated, so that an entity above or below the axis in depth stays on that side.
            return total->Position() + RotateAroundYAxis(right, right.x < 0 ? -angle : angle) * distance.FinalValue();
        });
    }

    FloatNumeric startAngle, endAngle, distance{0.5f};
};
REGISTER(BeDamagedOverReleaseFireEntityAbility);

class BeDamagedOverReleaseElectricEntityAbility : public BeDamagedOverReleaseFireEntityAbility {
public:
    // `distance` belongs to the base class, so its default is changed in the constructor. The fan
    // is otherwise the same, with a radius of 3 instead of 0.5.
    BeDamagedOverReleaseElectricEntityAbility() { distance.SetBaseValue(3); }
};
REGISTER(BeDamagedOverReleaseElectricEntityAbility);

// Rolls for its chance, but has no effect.
class BeDamagedOverAttackerOutSoul : public BeDamagedOverHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedOverAttackerOutSoul>& f) {
        f.Base<SkillAbility>();
        f("outSoulChance", &BeDamagedOverAttackerOutSoul::outSoulChance);
        f("RepelDis", &BeDamagedOverAttackerOutSoul::RepelDis);
    }
    void Act(BeHurtInfo&) override { RollPercent(outSoulChance); }

    float outSoulChance = 0;
    FloatNumeric RepelDis;
};
REGISTER(BeDamagedOverAttackerOutSoul);

// Modifies a hit on the owner before it reduces health. Skills with a lower priority run first.
class BeDamagedAmendHandleSkillAbility : public Reaction<BeHurtInfo&> {
protected:
    // `Priority` is read when the skill subscribes. A different value would take effect only after
    // the skill is prepared again.
    void Prepare() override { Listen(Hub().onBeDamagedAmending, Priority(), Reacting()); }
    // A hit that `Check` rejects doesn't use up the cooldown.
    Pays Payment() const override { return Pays::AfterCheck; }
    virtual int Priority() const { return 0; }
};

// Limits the damage of each hit.
class BeDamagedAmendFixedNumHandleSkillAbility : public BeDamagedAmendHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedAmendFixedNumHandleSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("fixedNum", &BeDamagedAmendFixedNumHandleSkillAbility::fixedNum);
    }
    // Runs before the skills that keep the default priority of 0.
    int Priority() const override { return -99; }
    // Damage equal to the limit is left alone. With a limit of 1, a hit of 5 is reduced to 1, but
    // a hit of 1 is rejected and doesn't use the cooldown.
    bool Check(BeHurtInfo& hit) override { return hit.damageInfo.FinalDamage() > static_cast<float>(fixedNum.FinalValue()); }
    void Act(BeHurtInfo& hit) override { hit.damageInfo.CoverFinalDamage(static_cast<float>(fixedNum.FinalValue())); }

    IntNumeric fixedNum{1};
};
REGISTER(BeDamagedAmendFixedNumHandleSkillAbility);

// Limits the damage of a hit in exchange for coins. The owner doesn't show a reaction to the hit.
class BeDamagedAmendFixedNumUseCoinSkillAbility : public BeDamagedAmendFixedNumHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<BeDamagedAmendFixedNumUseCoinSkillAbility>& f) {
        f.Base<BeDamagedAmendFixedNumHandleSkillAbility>();
        f("singleCoins", &BeDamagedAmendFixedNumUseCoinSkillAbility::singleCoins);
    }
    bool Check(BeHurtInfo& hit) override {
        // Both conditions must hold before anything is paid, so a hit that is already within the
        // limit costs no coins. With a price of 50, an owner with 49 coins takes the full damage,
        // and one with exactly 50 is protected and left with 0.
        return BattleViewCoinNum() >= singleCoins.FinalValue() && BeDamagedAmendFixedNumHandleSkillAbility::Check(hit);
    }
    void Act(BeHurtInfo& hit) override {
        // `React` calls this right after `Check` has compared the same two numbers, so paying
        // can't make the balance negative.
        SetBattleViewCoinNum(BattleViewCoinNum() - singleCoins.FinalValue());
        hit.type = HurtType::NoHurt;
        BeDamagedAmendFixedNumHandleSkillAbility::Act(hit);
    }
    // `EnhanceFed::AddEnhance` calls this, so the enhancement sets the price and not the damage
    // limit. Fractions are cut off: 37.5 becomes 37.
    void TakeEnhanceValue(float value) override { singleCoins.SetBaseValue(static_cast<int>(value)); }

    IntNumeric singleCoins{50};
};
REGISTER(BeDamagedAmendFixedNumUseCoinSkillAbility);

// Adds `beDamagedRate` to the damage factor of hits from behind. With the default, a factor of 1
// becomes 1.03; a negative rate would reduce the damage.
class BeDamagedBackAmendSkillAbility : public BeDamagedAmendHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedBackAmendSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("beDamagedRate", &BeDamagedBackAmendSkillAbility::beDamagedRate);
    }
    // `GetAttackDir` returns 1 if the hit has no hurt body or target, so such a hit doesn't count
    // as coming from behind.
    bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) < 0; }
    void Act(BeHurtInfo& hit) override { AddToRate(hit, beDamagedRate); }

    float beDamagedRate = 0.03f;
};
REGISTER(BeDamagedBackAmendSkillAbility);

// Uses the same rate and `Act` for hits from the front. A result of 0 counts as the front, and so
// does a hit without a hurt body, so the two classes never both accept the same hit.
class BeDamagedFrontAmendSkillAbility : public BeDamagedBackAmendSkillAbility {
    bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) >= 0; }
};
REGISTER(BeDamagedFrontAmendSkillAbility);

// Changes the player's coins by a share of the current number when the owner is hit from behind.
// The hit itself isn't modified.
class BeDamagedBackReduceCoinNumSkillAbility : public BeDamagedAmendHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedBackReduceCoinNumSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("reduceCoinRate", &BeDamagedBackReduceCoinNumSkillAbility::reduceCoinRate);
    }
    bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) < 0; }
    void Act(BeHurtInfo&) override {
        // The change is truncated towards zero. With a rate of -0.1, 55 coins change by -5 to 50,
        // and 9 coins don't change at all.
        const int change = static_cast<int>(reduceCoinRate * static_cast<float>(BattleViewCoinNum()));
        if (Logger* logger = Logger::Instance())
            logger->Log(Format("背面受击变动了: {0} 的游戏币", change));  // "a hit from behind changed the coins by {0}"
        SetBattleViewCoinNum(BattleViewCoinNum() + change);
    }

    float reduceCoinRate = 0;  // negative values take coins away
};
REGISTER(BeDamagedBackReduceCoinNumSkillAbility);

// The thief. Each hit makes it drop experience and gives it a buff, and after enough damage it runs away.
class MoleBeDamageSkillAbility : public BeDamagedAmendHandleSkillAbility {
    // `Ruffle` looks for this buff to tell whether the thief is running away, and `Bolt` adds it.
    static constexpr int runAwayBuffID = 201;

    // Runs after the other skills in this document part with lower priorities, so the damage that
    // it counts already includes their changes.
    int Priority() const override { return 9999; }
    void Prepare() override {
        // The count starts at zero each time the skill is prepared.
        countDamage_ = 0;
        BeDamagedAmendHandleSkillAbility::Prepare();
    }
    void Act(BeHurtInfo& hit) override {
        const float damage = hit.damageInfo.FinalDamage();
        // A hit without damage has no effect here. The test of `oriHp` also prevents a division by
        // zero in the next step.
        if (damage == 0 || hit.oriHp == 0) return;
        // The share is the damage relative to the health before the hit: 30 damage at 120 health
        // gives 0.25. Damage above the remaining health is clamped to 1, so no more than the whole
        // store can drop.
        DropExperience(hit, Clamp01(damage / hit.oriHp));
        // This comes before `Bolt`, so the hit that starts the escape still triggers the hurt
        // animation and the hit buff. In the reverse order `Ruffle` would find the escape buff and
        // return early.
        Ruffle();
        // Each hit is truncated before it is added: 2.9 counts as 2, and damage below 1 counts as
        // nothing.
        countDamage_ += static_cast<int>(damage);
        if (countDamage_ >= TallivarGameConfigSetting::instance()->moleRunawayDamage) Bolt();
    }

    static void DropExperience(const BeHurtInfo& hit, float share) {
        if (Logger* logger = Logger::Instance()) {
            // "Damage {0}, health before it {1}, share of the experience that is dropped {2}%"
            logger->Log(
                Format("当前受到伤害为{0},原始的血量为{1},掉落的经验百分比为{2}%", hit.damageInfo.CurrentDamage(), hit.oriHp, share));
        }
        const BattleSession* run = VSBattleManager::CurrentSession();
        if (!run) return;
        // The share applies to what is still stored. From 200, a share of 0.25 drops 50 and leaves
        // 150; the same share then drops 37 and leaves 113. The fraction that is cut off stays in
        // the store.
        const int drop = static_cast<int>(share * static_cast<float>(run->Mole->expStorageValue));
        run->Mole->expStorageValue -= drop;
        run->Mole->AddExpDrop(drop);
    }
    // Removes all other buffs, and adds the one for being hit unless the thief is already running away.
    void Ruffle() const {
        const int ruffledID = TallivarGameConfigSetting::instance()->MoleBeDamageAddBuffID;
        BuffManager& buffs = *total->buffManager;
        // The escape buff is spared so that further hits don't end the escape, and the hit buff is
        // spared so that it isn't removed just before it is added again.
        buffs.ClearBuff([&](const BuffEntity& buff) { return buff.buffID != runAwayBuffID && buff.buffID != ruffledID; });
        // During the escape, hits still clear the other buffs, but they don't start the hurt
        // animation or add the hit buff.
        if (buffs.HasBuffEntity(runAwayBuffID)) return;
        if (StateMachine* machine = total->Animator()) machine->SetInt(BaseParameters::HurtID, 1);
        buffs.AddBuff(ruffledID, total.Get());
    }
    void Bolt() {
        // Damage beyond the threshold isn't carried over, so another escape needs the full amount
        // again. Hits during the escape already count towards it.
        countDamage_ = 0;
        if (Logger* logger = Logger::Instance()) logger->Log("鼹鼠开始逃跑");  // The mole starts to run.
        // Tells state graphs that the threshold was reached, and passes the thief as the value.
        GraphEvents::Raise(OnMoleDamageCountEvent, GraphValue(total.Get()));
        total->buffManager->AddBuff(runAwayBuffID, total.Get());
    }

    int countDamage_ = 0;
};
REGISTER(MoleBeDamageSkillAbility);

// Connects one body of the character with the reaction values from which a hit on it can choose.
struct SkillBeHurtInfo {
    static void Describe(Fields<SkillBeHurtInfo>& f) {
        f("key", &SkillBeHurtInfo::key);
        f("randomValue", &SkillBeHurtInfo::randomValue);
    }

    std::string key;  // key of a body that can be hit
    std::vector<int> randomValue;
};

// Selects the reaction of a body to a hit at random.
class BeHurtRandomParaValueSkillAbility : public ListeningPassive {
public:
    static void Describe(Fields<BeHurtRandomParaValueSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("beHurtArr", &BeHurtRandomParaValueSkillAbility::beHurtArr);
    }

private:
    // This skill derives from `ListeningPassive` directly, so it has no `Check` and uses no
    // cooldown: a new value is chosen at each hit while skills are enabled.
    void Prepare() override {
        for (const SkillBeHurtInfo& info : beHurtArr) {
            const BattleBeDamagedObject* body = Hub().FindBodyObject(info.key);
            // Bodies are looked up only during preparation. An entry is skipped if its body is
            // missing or can't be damaged, or if it has no values to choose from.
            if (!body || !body->beDamaged || info.randomValue.empty()) continue;
            // The listener holds its own copy of the values, so later changes to `beHurtArr` have
            // no effect until the skill is prepared again.
            Listen(body->beDamaged->onHurting, [this, values = info.randomValue](DamageBattleComponent&, BeDamagedBattleComponent& hurt) {
                // While skills are disabled, `parameterInt` keeps the value from the last choice.
                if (AreSkillsEnabled() && hurt.beDamagedExtra) hurt.beDamagedExtra->parameterInt = GetRandomValueFromList(values);
            });
        }
    }

    std::vector<SkillBeHurtInfo> beHurtArr;
};
REGISTER(BeHurtRandomParaValueSkillAbility);

}  // namespace tallivar
