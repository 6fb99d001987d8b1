#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/FieldPath.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/actions/conditions/DivisionAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/ImpactAction.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/actions/states/WalkStateBehaviour.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/spare/battle/hit/reactions/BarrageBattleComponent.h"
#include "game/spare/battle/passives/events/MoveSkillAbility.h"
#include "game/spare/battle/passives/offence/AttackAmendingSkillAbility.h"
#include "tests/game/battle/passives/PassiveArena.h"

namespace tallivar {

// Adds its position to the trace when it is released, "unarmed" if it has no owner, and the id of its enhancement.
class ProbeEntity : public SkillEntity, public IEntityEnhanceAssociation {
    void GetEnhanceInfo(BaseEnhanceTemplate* enhance) override { enhanceId_ = enhance ? enhance->ID() : 0; }
    void ReleaseEnter() override {
        const auto tenths = [](float metres) { return RoundToInt(metres * 10) / 10.f; };
        const Vec3 place = GetObject().Position();
        PassiveArena::current->trace(Format("({0},{1}){2}{3}", tenths(place.x), tenths(place.z), validTrigger->ownerTotal ? "" : "unarmed",
                                            enhanceId_ ? Format("#{0}", enhanceId_) : ""));
        SkillEntity::ReleaseEnter();
    }

    int enhanceId_ = 0;
};
REGISTER(ProbeEntity);

class ProbeSkill : public ReleaseSkillAbility {
    void ReleaseEnter(const SkillArgs& args) override { PassiveArena::current->trace(args.target ? "skill-at-target" : "skill"); }
};
REGISTER(ProbeSkill);

// Test classes for groups of passive skills that have no class in the game.
class TimedWalkProbe : public MovingIntervalTimeAbility {
    void Act() override { PassiveArena::current->trace("walked"); }
};
REGISTER(TimedWalkProbe);

class DamageOverProbe : public DamageOverHandleSkillAbility {
    bool Check(BeHurtInfo&) override { return true; }
    void Act(BeHurtInfo&) override { PassiveArena::current->trace("over"); }
};
REGISTER(DamageOverProbe);

namespace {

// The events that can happen to the owner. Each function also adds the visible results to the trace.
class Members : public PassiveArena {
public:
    using Happening = void (Members::*)();

    void Note(bool happened, std::string_view what, const auto&... values) {
        if (happened) trace(Format(what, values...));
    }
    void NoteHit(const BeHurtInfo& hit) {
        Note(hit.damageInfo.FinalDamage() != 10, "damage={0:0.#}", hit.damageInfo.FinalDamage());
        Note(hit.IsCrit(), "crit");
        Note(hit.beDamagedExtraFrame != 0, "frames={0}", hit.beDamagedExtraFrame);
        NoteOthers();
    }
    void NoteOthers() {
        for (Character* who : {hero, foe}) {
            auto* state = who->actionManager->FindAction<PassiveStateAction>();
            if (state->CurrentState()) trace(NameOfMember(*state->CurrentState()));
            state->ExitState();
        }
        Note(std::exchange(divisions_, division_->DivisionCount()) != division_->DivisionCount(), "divided");
        Note(hero->Animator()->GetInt("Tumble") != 0, "value={0}", hero->Animator()->GetInt("Tumble"));
        hero->Animator()->SetInt("Tumble", 0);
    }
    template <class... Args>
    void CallAct(Args&... args) {
        if (auto* reaction = dynamic_cast<Reaction<Args&...>*>(passive); reaction && reaction->total) reaction->Act(args...);
    }

    // Groups that don't listen to events
    void ActOnHit() {
        BeHurtInfo hit = Record(*hero, *foe);
        CallAct(hit);
        NoteHit(hit);
    }
    void ActOnWindow() { CallAct(*Record(*hero, *foe).damage); }
    void ActOnRepel() {
        auto& repelled = *foe->actionManager->FindAction<BeRepelledAction>();
        repelled.EnterBeRepelled(nullptr, 4, hero, {1, 0, 0});
        CallAct(repelled);
        Note(repelled.RepelDistance() != 4, "distance={0:0.#}", repelled.RepelDistance());
        Note(repelled.ReboundCount != 0, "rebounds={0}", repelled.ReboundCount);
    }
    void ActOnImpact() {
        Character& next = Make("sigh", {6, 0, 0});
        next.GetObject().SetTag(foe->GetObject().Tag());
        foe->actionManager->FindAction<BeRepelledAction>()->EnterBeRepelled(nullptr, 4, hero, {1, 0, 0});
        impact_->impactBattleObjectTrigger = FirstHurtBody(next)->battleObject;
        impact_->ImpactNormalDir = {1, 0, 0};
        CallAct(*impact_);
        Note(next.actionManager->FindAction<BeRepelledAction>()->BeRepelled(), "passed-on");
        NoteOthers();
    }

    // Attacks of the hero
    void Strike(bool isCrit) {
        BeHurtInfo hit = Record(*hero, *foe);
        Hub().onDamageAmending.Invoke(hit);
        if (isCrit) hit.showType = ShowType::CritAmend;
        Hub().DamageOver(hit);
        hit.showType = ShowType::Normal;
        NoteHit(hit);
    }
    void Crit() { Strike(false), Strike(true); }
    void Hit() { Strike(false); }
    void TwoWindowsOfTwoHits() {
        for (int window = 0; window < 2; ++window) {
            Hub().AttackCheckStart(*Record(*hero, *foe).damage);
            Strike(false), Strike(false);
        }
    }
    void ThreeAttacks() {
        AttackStateBehaviour attack;
        attack.battleArr.emplace_back().battleObject = &Hub().attacklist.front();
        for (int i = 1; i <= 3; ++i) {
            Hub().AttackStart(attack);
            Note(hero->Animator()->GetInt("Dodge") == 1, "dodge-at-{0}", i);
            hero->Animator()->SetInt("Dodge", 0);
            Strike(false);
        }
    }
    void KillingBlow() {
        BeHurtInfo hit = Record(*hero, *foe);
        Hub().DamageDead(hit);
    }
    void Kill() {
        hero->status->SetHP(50);
        probe->currentCDTime = -1;
        Hub().EnemyDead(*foe);
        Note(hero->status->HP() != 50, "health={0}", hero->status->HP());
        Note(probe->currentCDTime != -1, "ready");
    }
    void TwoKills() { Kill(), Kill(); }
    void SendShotsBack() {
        hero->status->SetHP(50);
        for (int i = 0; i < 4; ++i)
            Hub().ReboundBarrageOver(foe->GetObject().GetOrAdd<ReboundBarrageBattleComponent>(),
                                     foe->GetObject().GetOrAdd<BarrageBattleComponent>());
        Note(hero->status->HP() != 50, "health={0}", hero->status->HP());
    }

    // Hits on the hero, changes of health
    void BeHitFrom(float side) {
        BeHurtInfo hit = Record(*foe, *hero);
        hit.damageDir = {side, 0, 0};
        const Ref<BeDamagedExtra> extra = hit.beDamaged->beDamagedExtra;
        extra->parameterInt = 1;
        hit.beDamaged->onHurting.Raise(*hit.damage, *hit.beDamaged);
        Hub().onBeDamagedAmending.Invoke(hit);
        Hub().BeDamagedOver(hit);
        Note(extra->parameterInt != 1, "flinch={0}", extra->parameterInt);
        NoteHit(hit);
    }
    void BeHit() { BeHitFrom(1); }
    void BeHitFromBothSides() { BeHitFrom(-1), trace("|"), BeHitFrom(1); }
    void Heal() {
        hero->status->SetHP(10);
        hero->status->AddHP(40);
        Note(hero->status->HP() != 50, "health={0}", hero->status->HP());
    }
    void LoseHealth() {
        hero->status->SetHP(100);
        hero->status->SetHP(35);
        Note(hero->Animator()->GetInt("Tumble") == 1, "stage={0}", hero->Animator()->GetFloat("JointX"));
        hero->status->SetHP(36);
        NoteOthers();
        Note(Enhances().GetEnhance(303)->CurrentValue() != 2, "level={0}", Enhances().GetEnhance(303)->CurrentEnhanceLevel());
    }
    void Die() { hero->onDeadAction1.Invoke(*hero); }

    // Movement of the hero
    void Dodge() {
        auto& dodge = static_cast<DodgeSkillAbility&>(*hero->skillManager->FindSkillAbilty("Dodge"));
        const auto land = [&] { hero->rayController->GetRayHandle<RayHandle3DToGround>()->onEnterGround.Raise(); };
        Note(dodge.dodgeVerticalSpeed.FinalValue() != 0, "hop");
        land();
        dodge.onDodgeReleaseEnter.Raise(dodge, {});
        trace("|");
        dodge.onDodgeReleaseExit.Raise(dodge, {});
        trace("|");
        land(), land();
    }
    void Walk() {
        WalkStateBehaviour walk;
        const StateInfo walking{.tag = BaseParameters::IdleID};
        hero->PhysicUpdate();
        hero->GetObject().SetPosition({});
        hero->customAnimator->MoveStart(walk, walking);
        for (int step = 1; step <= 5; ++step) {
            hero->GetObject().SetPosition({1.5f * step, 0, 0});
            hero->customAnimator->Moving(walk, walking);
        }
        hero->customAnimator->Moving(walk, {});
        hero->customAnimator->MoveStop(walk, walking);
        Note(Buffs().HasBuffEntity(9000), "layers={0}", Buffs().FindBuff(9000) ? Buffs().FindBuff(9000)->CurrentBufflayer() : 0);
        Buffs().ClearBuff();
    }
    void WalkAndAttackTwice() {
        Walk();
        for (int window = 0; window < 2; ++window) Strike(false), Hub().AttackCheckEnd(*Record(*hero, *foe).damage);
    }
    void Wait() {
        for (int tick = 0; tick < 3; ++tick) hero->skillManager->UpdateAction(0.1f), NoteOthers();
    }

protected:
    Members() {
        Set(*hero, Stat::critAddition, 0.5f);
        Enhances().JoinEnhance(Groups(303, ""));
        hero->dodgeManager->NoCost = true;
    }

private:
    DivisionAction* division_ = foe->actionManager->FindAction<DivisionAction>();
    ImpactAction* impact_ = foe->actionManager->FindAction<ImpactAction>();
    int divisions_ = 0;
};

struct MemberCase {
    const char* kind;
    const char* fields;
    Members::Happening happening;
    const char* outcome;
};
void PrintTo(const MemberCase& each, std::ostream* out) { *out << each.kind; }

// Skills that depend on an enhancement get Catching Laugh (303), whose value is 2.
const MemberCase memberCases[] = {
    {"AttackBackAmendSkillAbility", "", &Members::ActOnHit, "damage=10.3"},
    {"AttackFrontAmendSkillAbility", "", &Members::ActOnHit, "damage=13"},
    {"AttackAddTumbleFrameAbility", R"("addTime": 0.1)", &Members::ActOnHit, "frames=6"},
    {"AttackBackSkillAbility", R"("releaseAbilityID": "Probe")", &Members::ActOnHit, "skill-at-target"},
    {"AttackTypeAmendAbility", R"("changeRate": 1)", &Members::ActOnHit, ""},
    {"AtkUhdCritSkillAbility", "", &Members::ActOnHit, "damage=15 crit"},
    {"AttackAmendPctHPAbility", R"("pctInfos": [{ "selfTag": "Elite" }, { "selfTag": "Enemy", "pct": { "baseValue": 0.25 } }])",
     &Members::ActOnHit, "damage=25"},
    {"AttackAmendSelfTagAbility", R"("addDamageRateInfos": [{ "selfTag": "Enemy" }, { "selfTag": "LowLevel" }])", &Members::ActOnHit,
     "damage=30"},
    {"DamageOverProbe", R"("extraDamageRate": 0.5)", &Members::Hit, "over damage=15"},

    {"AtkAccumulateCritSkillAbility", "", &Members::ActOnHit, "damage=15 crit"},
    {"AtkAccumulateReleaseEntitySkillAbility", "", &Members::ActOnHit, "(4,0)"},
    {"AtkAccumulateToDivisionSkillAbility", "", &Members::ActOnHit, "divided"},
    {"AtkAccumulateToGhostSkillAbility", "", &Members::ActOnHit, ""},
    {"AtkAccumulateStartSkillAbility", R"("skillId": "Dodge", "needAccumulateTime": { "baseValue": 2 })", &Members::ThreeAttacks,
     "dodge-at-3"},
    {"AtkAccumulateStartSkillBasisEmotion", R"("emotionSkillInfo": { "needAccumulateNum": 2, "skillId": "Dodge" })", &Members::ThreeAttacks,
     "dodge-at-1 dodge-at-3"},
    {"DamageOverSetAnimParamAbility",
     R"("needAccumulateTime": { "baseValue": 2 }, "extraDamageRate": 1, "paramName": "Tumble", "paramType": "Int", "paramIntValue": 4)",
     &Members::TwoWindowsOfTwoHits, "value=4 damage=20 value=4"},

    {"AttackCheckStartReleaseEntityAbility", "", &Members::ActOnWindow, "(0,0)#303"},
    {"AttackCheckEndReleaseEntityAbility", "", &Members::ActOnWindow, "(0,0)#303"},
    {"AttackCheckStartReleaseMultiEntityAbility", "", &Members::ActOnWindow, ""},
    {"AttackCheckEndReleaseMultiEntityAbility", R"("entityNum": { "baseValue": 2 })", &Members::ActOnWindow, "(0,0)#303 (0,0)#303"},
    {"AtkCritPassiveStateSkillAbility", R"("probability": { "baseValue": 101 }, "passiveStateType": "Cry")", &Members::Crit, "Cry"},
    {"AtkCritToDivisionSkillAbility", R"("probability": { "baseValue": 101 })", &Members::Crit, "divided"},
    {"AtkDeadReleaseEntityAbility", R"("probability": { "baseValue": 101 }, "targetTags": ["Enemy"])", &Members::KillingBlow, "(4,0)"},

    {"BeDamagedEnterStunAbility", R"("IsActive": true)", &Members::BeHit, "Shock"},
    {"BeDamagedOverReleaseEntityAbility", "", &Members::BeHit, "(0,0)#303"},
    {"BeDamagedOverReleaseMultiEntityAbility", R"("entityNum": { "baseValue": 2 })", &Members::BeHit, "(0,0)#303 (0,0)#303"},
    {"BeDamagedOverReleaseFireEntityAbility", R"("entityNum": { "baseValue": 3 }, "endAngle": { "baseValue": 90 })", &Members::BeHit,
     "(0.5,0)#303 (0.4,-0.4)#303 (0,-0.5)#303"},
    {"BeDamagedOverReleaseElectricEntityAbility",
     R"("hasCD": true, "skillCD": { "baseValue": 2 }, "entityNum": { "baseValue": 1 }, "endAngle": { "baseValue": 90 })", &Members::BeHit,
     "(2.1,-2.1)#303"},
    {"BeDamagedOverAttackerOutSoul", R"("outSoulChance": 1)", &Members::BeHit, ""},
    {"BeDamagedAmendFixedNumHandleSkillAbility", "", &Members::BeHit, "damage=1"},
    {"BeDamagedBackAmendSkillAbility", "", &Members::BeHitFromBothSides, "damage=10.3 |"},
    {"BeDamagedFrontAmendSkillAbility", "", &Members::BeHitFromBothSides, "| damage=10.3"},
    {"BeHurtRandomParaValueSkillAbility", R"("beHurtArr": [{ "key": "Body", "randomValue": [3] }])", &Members::BeHit, "flinch=3"},
    {"ShieldSkillAbility", "", &Members::BeHit, ""},

    {"DodgeEnterReleaseEntityAbility", "", &Members::Dodge, "(0,0)#303 | |"},
    {"DodgeOverReleaseEntityAbility", "", &Members::Dodge, "| (0,0)#303 |"},
    {"DodgeEnterReleaseAutoFearAbility", R"("triggerChance": 1)", &Members::Dodge, "(0,0)unarmed | |"},
    {"DodgeEnterTriggerGhostActionAbility", R"("triggerChance": 1)", &Members::Dodge, "| |"},
    {"DodgeEnterGroundReleaseEntityAbility", "", &Members::Dodge, "hop | | (0,0)#303"},
    {"DodgeEnterGroundReleaseMultiEntityAbility", R"("entityNum": 2)", &Members::Dodge, "hop | | (0,0)#303 (0,0)#303"},

    {"AddHPAmendSkillAbility", "", &Members::Heal, "health=52"},
    {"HPRecoverAmendRateSkillAbility", R"("amendRate": 0.5, "Priority": 3)", &Members::Heal, "health=70"},
    {"DeadReleaseEntitySkillAbility", "", &Members::Die, "(0,0)#303"},
    {"DeadReleaseAutoFearEntitySkillAbility", R"("GenerateIgnoreTags": ["Elite"])", &Members::Die, "(0,0)#303"},
    {"DeadReleaseSkillAbility", R"("releaseProbability": { "baseValue": 1 }, "releaseAbilityID": "Probe")", &Members::Die, "skill"},
    {"BoxSkillAbility", R"("statusParameter": "Tumble", "clearValue": 2)", &Members::Wait, "value=2"},

    {"EnemyDeadRecoverAbility", R"("accumulateNum": { "baseValue": 2 })", &Members::TwoKills, "health=55"},
    {"EnemyDeadReleaseEntityAbility", "", &Members::Kill, "(0,0)#303"},
    {"EnemyDeadReleaseElectricEntityAbility", "", &Members::Kill, "(4,0)#303"},
    {"EnemyDeadReleaseMultiEntityAbility", R"("entityNum": { "baseValue": 2 })", &Members::Kill, "(0,0)#303 (0,0)#303"},
    {"EnemyDeadReleaseFireEntityAbility", R"("entityNum": { "baseValue": 2 }, "distance": { "baseValue": 0.01 })", &Members::Kill,
     "(4,0)#303 (4,0)#303"},
    {"EnemyDeadReleaseAutoFearAbility", R"("chance": 1)", &Members::Kill, "(0,0)"},
    {"EnemyDeadSkillAbility", R"("releaseProbability": { "baseValue": 1 }, "releaseAbilityID": "Probe")", &Members::Kill,
     "skill-at-target"},
    {"EnemyDeadInstantiateSoulAbility", "", &Members::Kill, "(0,0)#303 (0,0)#303"},

    {"MovingItDisReleaseEntityAbility", "", &Members::Walk, "(3,0)#303 (6,0)#303"},
    {"MovingltDisExertBuffAbility", R"("buffEntities": [{ "buffID": 9000, "maxLayer": 9 }])", &Members::Walk, "layers=2"},
    {"MovingltDisAttackUpAbility", R"("fxID": "still", "singleLiftTime": 4)", &Members::WalkAndAttackTwice, "damage=50"},
    {"TimedWalkProbe", R"("intervalTime": { "baseValue": 0.07 })", &Members::Walk, "walked"},

    {"BeBrokenSkillAbility", R"("brokenParameter": "Tumble", "statusParameter": "JointX", "brokeArr": [
        { "triggerHPRate": 0.4, "status": 2 }, { "triggerHPRate": 0.7, "status": 1 }, { "triggerHPRate": 0.2, "status": 3 }])",
     &Members::LoseHealth, "stage=2"},
    {"BeHurtReleaseSkillAbility", R"("releaseProbability": { "baseValue": 1 }, "releaseAbilityID": "Probe")", &Members::LoseHealth,
     "skill"},
    {"HPChangedEnhanceLevelUpSkillAbility", R"("singleLevelUp": 1)", &Members::LoseHealth, "level=4"},

    {"RepelMaxDistanceAbility", "", &Members::ActOnRepel, "distance=12"},
    {"RepelReboundAbility", "", &Members::ActOnRepel, "rebounds=2"},
    {"EnemyImpactReleaseEntityAbility", "", &Members::ActOnImpact, "(4,0)#303"},
    {"ImpactDivisionAbility", "", &Members::ActOnImpact, "divided"},
    {"ImpactInfectAbility", "", &Members::ActOnImpact, "passed-on"},
};

class EachMember : public Members, public testing::WithParamInterface<MemberCase> {};

TEST_P(EachMember, ActsOnceAfterTwoResetsAndNeverAfterItsRemoval) {
    const MemberCase& each = GetParam();
    (this->*each.happening)();
    const std::string without = trace.Take();
    hero->status->SetHP(100);

    SkillAbility& member = Add(each.kind, each.fields);
    if (auto* fed = dynamic_cast<IEnhanceAssociation*>(&member)) fed->AddEnhance(Enhances().GetEnhance(303));
    hero->skillManager->ResetSkill();
    hero->skillManager->ResetSkill();
    (this->*each.happening)();
    EXPECT_EQ(trace.Take(), each.outcome);

    hero->skillManager->RemoveSkill(member);
    (this->*each.happening)();
    EXPECT_EQ(trace.Take(), without);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(, EachMember, testing::ValuesIn(memberCases), [](const auto& info) { return info.param.kind; });

TEST_F(Members, UseTheirCooldownBeforeOrAfterTheCheckOrRestartIt) {
    const struct {
        std::string_view kind, fields;
        std::function<void()> failCheck, passCheck;
        float afterFailing, afterPassing;
    } cases[] = {
        {"BeDamagedBackAmendSkillAbility", "", [&] { BeHitFrom(1); }, [&] { BeHitFrom(-1); }, 2.5f, 0.5f},
        {"EnemyDeadReleaseEntityAbility", "", [&] { foe->GetObject().SetTag(TallivarGameConfigSetting::instance()->beBrokenTag), Kill(); },
         [&] { foe->GetObject().SetTag(""), Kill(); }, 0.5f, 0.5f},
        {"DeadReleaseSkillAbility", R"(, "releaseAbilityID": "Probe")", [&] { Die(); },
         [&] { SetByName(ViewOf(*passive), "releaseProbability.baseValue", "1"), Die(); }, 0, 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.kind);
        SkillAbility& member = Add(each.kind, Format(R"("hasCD": true, "skillCD": {{ "baseValue": 2 }}{0})", each.fields));
        member.currentCDTime = 2.5f;
        each.failCheck();
        EXPECT_EQ(std::pair(member.currentCDTime, trace.Take()), std::pair(each.afterFailing, std::string()));
        member.currentCDTime = 1.9f;
        each.passCheck();
        EXPECT_EQ(std::pair(member.currentCDTime, trace.Take()), std::pair(1.9f, std::string()));
        member.currentCDTime = 2.5f;
        each.passCheck();
        EXPECT_EQ(member.currentCDTime, each.afterPassing);
        EXPECT_NE(trace.Take(), "");
        hero->skillManager->RemoveSkill(member);
    }
}

TEST_F(Members, FindTheAttackBehaviourOfTheirState) {
    StateMachine& machine = *foe->Animator();
    for (const auto& [state, attacks] : {std::pair("Attack", true), {"idle", false}}) {
        machine.Play(state);
        machine.Update(0);
        EXPECT_EQ(SkillAbility::GetAttackState({&machine, machine.Current()}) != nullptr, attacks) << state;
    }
    EXPECT_EQ(SkillAbility::GetAttackState({}), nullptr);
}

TEST_F(Members, LowerPrioritiesModifyAHitFirst) {
    Add("ExtraHPSkillAbility");
    auto& shield = *passive;
    Add("BeDamagedAmendFixedNumHandleSkillAbility");
    BeHit();
    EXPECT_EQ(trace.Take(), "damage=0");
    EXPECT_EQ(static_cast<ExtraHPSkillAbility&>(shield).CurrentExtraHP(), 99);
}

TEST_F(Members, HealingForReflectedProjectilesIsLimited) {
    Add("ReboundBarrageOverRecoverHPSkillAbility", R"("hasLimit": true)");
    SendShotsBack();
    SendShotsBack();
    EXPECT_EQ(trace.Take(), "health=65");
}

TEST_F(Members, AKillEndsCooldownsAndCreatesCharacters) {
    FieldPath::Find(*ViewOf(Add("EnemyDeadResetSkillCDAbility")).type, "resetCDSkills")
        ->Set(ViewOf(*passive).address, std::vector{Ref(probe)});
    Add("EnemyDeadInstantiateRoleAbility", R"("role": "grin", "num": 2)");
    const size_t before = Scenes::FindAll<Character>().size();
    Kill();
    EXPECT_EQ(trace.Take(), "ready");
    EXPECT_EQ(Scenes::FindAll<Character>().size(), before + 2);
}

TEST_F(Members, OperationsOfASoulMoveItKnockEnemiesBackAndKillThem) {
    const ValueView soul =
        ViewOf(Add("EnemyDeadInstantiateSoulAbility", R"("distance": { "baseValue": 2 }, "repelDistance": { "baseValue": 3 })"));
    const auto call = [&](std::string_view name, const auto&... arguments) {
        soul.type->As<ClassType>().FindOperation(name)->Call(soul.address, std::vector<const void*>{&arguments...});
    };
    call("ScatterOwner");
    EXPECT_EQ(hero->Position(), Vec3());
    engine.Step();
    EXPECT_NEAR(std::hypot(hero->Position().x, hero->Position().z), 2, 1e-3);

    auto* repelled = foe->actionManager->FindAction<BeRepelledAction>();
    auto* impact = foe->actionManager->FindAction<ImpactAction>();
    impact->impactBattleObjectTrigger = FirstHurtBody(*foe)->battleObject;
    impact->ImpactNormalDir = {1, 0, 0};
    call("Impact", Ref(impact));
    EXPECT_TRUE(repelled->BeRepelled());
    call("RepelExit", Ref(repelled));
    EXPECT_EQ(foe->status->HP(), 0);
}

TEST_F(Members, AChangeOfShapeReleasesAnEntityAndGivesAShield) {
    auto& shaped = static_cast<EmotionCharacterTotalController&>(*hero);
    Add("StageChangeReleaseEntitySkillAbility");
    EXPECT_EQ(trace.Take(), "(0,0)") << "once as it is prepared";

    Add("EmotionStageChangeOverGainShieldSkillAbility",
        R"("shieldSkillAbility": "gained_shield", "shieldInheritHPRate": 0.155, "lostCurrentHPRate": 0.995)");
    for (const float healthAfterBreak : {1.f, 1.f}) {
        hero->status->SetHP(100);
        shaped.onShapeChangeOver.Raise(shaped);
        EXPECT_EQ(static_cast<ExtraHPSkillAbility*>(hero->skillManager->FindSkillAbilty("Gained"))->CurrentExtraHP(), 15);
        BeHit(), BeHit();
        EXPECT_EQ(hero->status->HP(), healthAfterBreak);
    }
}

}  // namespace
}  // namespace tallivar
