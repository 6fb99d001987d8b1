// Tests each ability and skill entity with the trial caster: what it does without interruption, and that it leaves nothing behind if it is
// interrupted.
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/battle/skills/abilities/tethers/RaidSkillAbility.h"
#include "game/battle/skills/abilities/tethers/ScissorSkillAbility.h"
#include "game/battle/skills/entities/roles/Companions.h"
#include "game/battle/skills/entities/tethers/ScissorSkillEntity.h"
#include "game/common/RandomValues.h"
#include "tests/game/battle/skills/CasterTest.h"

namespace tallivar {
namespace {

struct AbilityRow {
    std::string ability, state, entity, fields;
    std::string expected;

    std::string ToJson() const {
        return Format(R"("{0}": {{ "skillID": "{1}", "entityID": "{2}"{3} }})", ability, state, entity.empty() ? "" : "trial_" + entity,
                      fields.empty() ? "" : ", " + fields);
    }
};

constexpr const char* flyProp = "ReleaseFlyPropSkillAbility";
constexpr const char* throwing = "ParabolicThrowSkillAbility";
constexpr const char* sensor =
    R"("detectionRange3DToCustom": "." }, "RangeSensor": { "radius": 9, "layers": ["Enemy"] }, "DetectionRange3DToCustom": { "autoFlip": false)";
constexpr const char* summons =
    R"("summonSkillData": { "enemyAssetData": { "prefabID": "trial_imp" }, "maxExitCount": 3, "singleTimesSummonCount": 2 })";
constexpr const char* dashes =
    R"("triggerHPRate": 1, "releaseTime": 99, "keepTime": 3, "curve": [[0, 1], [1, 1]], "isInvincible": true, "entityPointID": "Plain")";

const std::vector<AbilityRow> shotsAndFans{
    {flyProp, "Plain", "bullet", "", "+bullet@0,0 A B -bullet@7,0"},
    {flyProp, "Plain", "dart", R"("isInvincible": true)", "+dart@0,0 A B -dart@10,0"},
    {flyProp, "Plain", "seed", "", "+seed@0,0 A B -seed@10,0 +blast@10,0 -blast@10,0"},
    {flyProp, "Plain", "orbit", "", "+orbit@0,1 A -orbit@0,3"},
    {"ShotBulletSkillAbility", "Plain", "bullet", "", "+bullet@0,0 A B -bullet@7,0"},
    {"ShellSkillAbility", "Plain", "slug", "", "+slug@0,0 A -slug@2,0"},
    {"ScissorsSkillAbility", "Plain", "bullet", R"("boomFXId": "splash", "dust2Id": "splash")", "+bullet@0,0 A B -bullet@7,0"},
    {"ReleaseMultiFlyPropSkillAbility", "Plain", "bullet", R"("extraBulletNum": { "baseValue": 1 })",
     "+bullet@0,0 +bullet@0,0 +bullet@0,0 A C B -bullet@7,0 -bullet@6,-3 -bullet@6,3"},
    {"ReleaseBarrageSkillAbility", "Plain", "bullet", R"("count": 3, "angle": 37, "startRadius": 1)",
     "+bullet@1,0 +bullet@1,-1 +bullet@0,-1 A C B -bullet@8,0 -bullet@6,-5 -bullet@2,-7"},
    {"ReleaseFlyPropWithAbsorbSkillAbility", "Plain", "bullet", sensor, "+bullet@0,0 A B -bullet@7,0"},
    {"ReleaseMultiFlyPropWithAbsorbSkillAbility", "Plain", "bullet", R"("extraBulletNum": { "baseValue": 1 }, )" + std::string(sensor),
     "+bullet@0,0 +bullet@0,0 +bullet@0,0 A C B -bullet@7,0 -bullet@6,-3 -bullet@6,3"},
    {"MultiReleaseSkillAbility", "Plain", "blast", R"("releaseArr": [{ "normalizedTime": 0.5, "entityID": "trial_bullet" }])",
     "+blast@0,0 -blast@0,0 +bullet@0,0 A B -bullet@7,0"},
};

const std::vector<AbilityRow> throwsAndAreas{
    {throwing, "Throw", "shell", "", "+shell@0,0 C -shell@4,-3 +pool@4,-3 C -pool@4,-3"},
    {throwing, "Throw", "bottle", "", "+bottle@0,0 C -bottle@4,-3 +pool@4,-3 C -pool@4,-3"},
    {throwing, "Throw", "stone", "", "+stone@0,0 C -stone@4,-3"},
    {"ParabolicHorizontalThrowSkillAbility", "Throw", "shell", R"("force": 6)", "+shell@0,0 A B -shell@6,0 +pool@6,0 B -pool@6,0"},
    {"ReleaseShitSkillAbility", "Throw", "dropping", R"("poolEntityID": "trial_puddle", "isInvincible": true)",
     "+dropping@0,0 A -dropping@3,0 +puddle@3,0 A -puddle@3,0"},
    {"ReleaseEntityAndDeadAbility", "Plain", "blast", "", "+blast@0,0 -blast@0,0"},
    {flyProp, "Plain", "water", "", "+water@0,0 -water@0,0"},
    {flyProp, "Plain", "fuse", "", "+fuse@0,0 -fuse@0,0 +blast@0,0 -blast@0,0"},
    {flyProp, "Plain", "field", "", "+field@0,0 A -field@0,0"},
    {flyProp, "Plain", "sphere", "", "+sphere@0,0 A -sphere@0,0"},
    {flyProp, "Plain", "rim", "", "+rim@0,0 -rim@0,0"},
};

const std::vector<AbilityRow> holdsAndDashes{
    {"KeepDiggingPoisonsSkillAbility", "Plain", "poison", R"("size": 3, "interval": 0.4)",
     "+poison@0,0 +poison@0,0 A A -poison@0,0 -poison@0,0"},
    {"ReleaseToKeepCreateEntityInTargetPosSkillAbility", "Held", "mine", R"("interval": 0.5, "time": 1)",
     "+mine@4,-3 C -mine@4,-3 +mine@4,-3 C -mine@4,-3"},
    {"ReleaseToKeepCreateEntityParabolicThrowSkillAbility", "Held", "stone", R"("interval": 0.6, "time": 1.2)",
     "+stone@0,0 +stone@0,0 -stone@4,-3 -stone@4,-3"},
    {"GamblingSkillAbility", "Held", "", R"("maxGrandTotalTime": 1.5)", ""},
    {"MultiReleaseKeepSkillAbility", "Plain", "blast", R"("keepTime": 2)", "+blast@0,0 -blast@0,0 +blast@0,0 -blast@0,0"},
    {"DashReleaseKeepSkillAbility", "Plain", "water", dashes, "+water@0,0 -water@0,0 +water@1,0 -water@0,0"},
};

const std::vector<AbilityRow> tethers{
    {"ReleaseSwingPropSkillAbility", "Wait", "boomerang", R"("swingTime": 0.5, "isInvincible": true)", "+boomerang@0,0 C C -boomerang@0,0"},
    {"ReleaseMultiSwingPropSkillAbility", "Wait", "hook", R"("swingTime": 0.5, "swingSpeed": 14, "entityCount": 3, "angle": 37)",
     "+hook@0,0 +hook@0,0 +hook@0,0 A C B B C A -hook@0,0 -hook@0,0 -hook@0,0"},
};

const std::vector<AbilityRow> rolesAndCompanions{
    {throwing, "Throw", "egg", "", "+egg@0,0 C imp@4,-3 -egg@4,-3"},
    {flyProp, "Plain", "hatch", "", "imp@0,0"},
    {"ReleaseMultiRoleSkillAbility", "Plain", "nest", R"("count": 3)", "imp@0,-2 imp@0,2 imp@0,-2"},
    {flyProp, "Plain", "spring", "", "+spring@0,0 imp@4,-3 imp@4,-3 -spring@0,0"},
    {flyProp, "Plain", "puppet", "", "+puppet@0,0 -puppet@0,0"},
};

// These don't depend on time alone, and have their own tests.
const AbilityRow summoning{"SummonAndKeepInvincibleUntilAllDeadSkillAbility", "Held", "", summons};
const AbilityRow deadDash{"DeadDashSkillAbility", "Held", "", R"("keepTime": { "baseValue": 0.5 }, "dashFX": "")"};
const AbilityRow scissor{"ScissorSkillAbility", "Plain", "scissor", R"("recoveryPointID": "Plain")"};
const AbilityRow umbrella{"ScissorSkillAbility", "Plain", "umbrella", R"("recoveryPointID": "Plain")"};
const AbilityRow ghost{flyProp, "Plain", "ghost"};
const AbilityRow raid{"RaidSkillAbility", "Raid", "chain", R"("pointID": "Plain")"};

class Abilities : public CasterTest {
protected:
    void Give(const AbilityRow& row) {
        SetUpCaster(row.ToJson());
        layer_ = caster->GetObject().Layer();
        if (const auto raiding = skill.As<RaidSkillAbility>()) raiding->TargetTotal = dummies[2];
    }

    void Cast(float seconds) {
        EXPECT_TRUE(Release());
        Watch(seconds);
    }

    void ExpectTraces(const std::vector<AbilityRow>& rows) {
        for (const AbilityRow& row : rows) {
            SCOPED_TRACE(row.ability + " " + row.entity);
            Give(row);
            Cast(4);
            EXPECT_EQ(trace.Take(), row.expected);
            ExpectNothingLeft();
        }
    }

    // Expects that nothing of the skill is left. Only a scissor stays with its ability.
    void ExpectNothingLeft() {
        for (const Loan<SkillEntityBase>& entity : LentEntities())
            EXPECT_TRUE(skill.As<ScissorSkillAbility>() && entity == skill->skillEntity) << entity->ID() << " is still out";
        EXPECT_FALSE(IsCasting());
        if (caster->IsDead() || !caster->GetObject().IsActive()) return;
        EXPECT_EQ(caster->GetObject().Layer(), layer_);
        EXPECT_TRUE(CanBeHit(*caster));
        EXPECT_FALSE(caster->battleObjectManager->IsAllInvincible());
    }

    void DoSomethingRude() {
        const bool isPooled = !caster->GetObject().IsActive();
        if (isPooled) return SpawnCaster();
        switch (Range(0, 9)) {
            case 0: return SkillStateBehaviour::OnSkillInterrupts(*caster);
            case 1: return caster->buffManager->AddBuff(3, &Hero());
            case 2: return caster->Eliminate();
            case 3: return caster->ReviveHandle();
            case 4: return Pool();
            default: Release();
        }
    }

    void Pool() {
        Session().Total->RemoveTotal(*caster);
        caster->Despawn();
    }

private:
    int layer_ = 0;
};

TEST_F(Abilities, ShotsAndFans) { ExpectTraces(shotsAndFans); }
TEST_F(Abilities, ThrowsAndAreas) { ExpectTraces(throwsAndAreas); }
TEST_F(Abilities, HoldsAndDashes) { ExpectTraces(holdsAndDashes); }
TEST_F(Abilities, Tethers) { ExpectTraces(tethers); }
TEST_F(Abilities, RolesAndCompanions) { ExpectTraces(rolesAndCompanions); }

TEST_F(Abilities, LeaveNothingBehindWhateverHappensToTheirCaster) {
    std::vector<AbilityRow> rows{summoning, deadDash, scissor, umbrella, ghost, raid};
    for (const auto& group : {shotsAndFans, throwsAndAreas, holdsAndDashes, tethers, rolesAndCompanions})
        rows.insert(rows.end(), group.begin(), group.end());

    for (const AbilityRow& row : rows) {
        SCOPED_TRACE(row.ability + " " + row.entity);
        Give(row);
        for (int spell = 0; spell < 3; ++spell) {
            for (int act = 0; act < 8; ++act) {
                DoSomethingRude();
                Frames(Range(1, 30));
            }
            Pass(2);
            KillImps();
            Pass(3);
            ExpectNothingLeft();
        }
    }
}

TEST_F(Abilities, AThrowLandsOnTargetEvenIfItsCasterIsGone) {
    for (const float distance : {3.f, 12.f}) {
        Give({throwing, "Throw", "shell"});
        Put(*caster, -5, -6);
        Put(*dummies[2], distance - 5, -6);
        Cast(0.3f);
        Pool();
        Watch(1.1f);
        ASSERT_THAT(trace.Take(), testing::HasSubstr("+pool"));
        EXPECT_LT(WayFrom(LentEntities().at(0)->GetObject().Position(), *dummies[2]), distance / 60 + 0.01f) << "more than one step off";
        EXPECT_LT(dummies[2]->status->HPRATE(), 1);
        Watch(1);
    }
}

TEST_F(Abilities, NothingMovesOrAgesWhileTheRunIsPaused) {
    for (const AbilityRow& row : {shotsAndFans[3], throwsAndAreas[0], holdsAndDashes[1], tethers[1]}) {
        SCOPED_TRACE(row.ability + " " + row.entity);
        Give(row);
        Cast(0.6f);
        Play("open UI_Win_Option");
        Watch(3);
        Play("close UI_Win_Option");
        Watch(3);
        EXPECT_EQ(trace.Take(), row.expected);
    }
}

TEST_F(Abilities, AnAimedReleaseTargetsTheNearestDamageableEnemyAhead) {
    Give({"ReleaseFlyPropWithAbsorbSkillAbility", "Plain", "bullet", sensor});
    Put(*dummies[1], -2, 0);
    dummies[0]->battleObjectManager->OpenAllBodyInvincible();
    Cast(1.5f);
    EXPECT_THAT(trace.Take(), testing::HasSubstr(" C "));
}

TEST_F(Abilities, ShotsCountHitsAndShellsCountMisses) {
    const auto isComplete = [&] { return skill.As<IAttackMiss>()->MissComplete(); };
    Give({"ShotBulletSkillAbility", "Plain", "bullet", R"("needMissTime": { "baseValue": 3 })"});
    for (const bool expected : {false, true, false}) {
        Cast(1.2f);  // two hits each
        EXPECT_EQ(isComplete(), expected);
    }
    Give({"ShellSkillAbility", "Plain", "slug", R"("needMissTime": { "baseValue": 2 })"});
    Put(*dummies[1], 6, 3);
    for (const auto& [isInTheWay, expected] : {std::pair(false, false), {true, false}, {false, false}, {false, true}, {false, false}}) {
        Put(*dummies[0], 3, isInTheWay ? 0 : 3);
        Cast(1.3f);
        EXPECT_EQ(isComplete(), expected);
    }
}

TEST_F(Abilities, ReleaseEntityAndDeadKillsItsOwnerOnlyAfterTheRelease) {
    for (const float interruptedAt : {0.1f, 0.5f}) {
        Give({"ReleaseEntityAndDeadAbility", "Plain", "blast"});
        Cast(interruptedAt);
        SkillStateBehaviour::OnSkillInterrupts(*caster);
        EXPECT_EQ(caster->IsDead(), interruptedAt > 0.2f);
    }
}

TEST_F(Abilities, ATimedHoldHasTheSameDurationEachTime) {
    Give({"KeepInvincibleUntilGrandTotalTimeSkillAbility", "Held", "", R"("maxGrandTotalTime": 2.5)"});
    for (int release = 0; release < 2; ++release) {
        Cast(2.4f);
        EXPECT_TRUE(caster->battleObjectManager->IsAllInvincible());
        Watch(0.2f);
        ExpectNothingLeft();
    }
}

TEST_F(Abilities, ASummoningHoldLastsUntilAllItsSummonsAreDead) {
    Give(summoning);
    const int alive = Report().alive;
    Cast(1);
    SkillStateBehaviour::OnSkillInterrupts(*caster);
    Cast(1);
    ASSERT_EQ(imps.size(), 3) << "those of the first release count";
    imps[0]->Eliminate();
    Watch(1);
    EXPECT_TRUE(caster->battleObjectManager->IsAllInvincible());
    KillImps();
    Watch(2);
    ExpectNothingLeft();
    EXPECT_EQ(Report().alive, alive);
}

TEST_F(Abilities, AGuardTellsTheMachineWhetherItsButtonIsHeld) {
    Give({"AntiCounterKeepSkillAbility", "Held"});
    skill->KeepSkill();
    EXPECT_EQ(caster->Animator()->GetInt("Held"), 2);
    skill->StopKeepSkill();
    EXPECT_EQ(caster->Animator()->GetInt("Held"), 0);
}

TEST_F(Abilities, ADashNeedsLowHealthAndWorksOncePerLife) {
    Give({"DashReleaseKeepSkillAbility", "Plain", "water", R"("curve": [[0, 1], [1, 1]])"});
    caster->status->SetHP(caster->status->MaxHP() * 0.51f);
    EXPECT_FALSE(Release());
    caster->status->SetHP(caster->status->MaxHP() * 0.5f);
    Cast(1.5f);
    EXPECT_GT(caster->Position().x, 0.5f);
    EXPECT_FALSE(Release());
}

TEST_F(Abilities, ADeadDashStartsWithTheKillingHitAndEndsInDeath) {
    Give(deadDash);
    caster->status->SetHP(-5);
    Watch(0.4f);
    EXPECT_EQ(caster->status->HP(), 1);
    EXPECT_TRUE(caster->battleObjectManager->IsAllInvincible());
    EXPECT_GT(caster->Position().x, 0.3f);
    Watch(0.3f);
    EXPECT_TRUE(caster->IsDead());

    Give({"DeadDashSkillAbility", "NoSuchState"});
    caster->status->SetHP(0);
    EXPECT_TRUE(caster->IsDead());
}

TEST_F(Abilities, AScissorReturnsAndDragsEnemiesHitFromBehind) {
    for (const AbilityRow& row : {scissor, umbrella}) {
        SCOPED_TRACE(row.entity);
        Give(row);
        Put(*dummies[0], 4.5f, 0);
        dummies[0]->Motor()->SetCurrentDir({1, 0, 0});
        dummies[1]->Motor()->SetCurrentDir({-1, 0, 0});
        for (const Ref<Character>& dummy : dummies) dummy->SetFlip();
        const ScissorSkillEntity& thrown = *skill.As<ScissorSkillAbility>()->CurrentScissor();

        Cast(1.2f);
        skill->skillEntity->ReleaseEnd();
        Watch(0.1f);
        EXPECT_EQ(thrown.Status(), ScissorStatus::Drop);
        EXPECT_TRUE(caster->Animator()->GetBool("ScissorStatus"));
        Cast(2);
        EXPECT_THAT(trace.Take(), testing::HasSubstr("A B B A"));
        EXPECT_EQ(thrown.PulledCount(), 1);
        EXPECT_EQ(thrown.Status(), ScissorStatus::Idle);
        EXPECT_FALSE(caster->Animator()->GetBool("ScissorStatus"));

        Cast(0.5f);
        EXPECT_EQ(thrown.Status(), ScissorStatus::Releasing) << "the same one is thrown again";
    }
}

TEST_F(Abilities, ARaidPullsItsOwnerToTheCharacterThatTheChainHits) {
    Give(raid);
    Cast(1.5f);
    EXPECT_LT(WayFrom(dummies[2]->Position(), *caster), 3.2f);
    ExpectNothingLeft();

    Give(raid);
    Put(*dummies[0], 5, 0);
    Put(*dummies[2], 9, 0);
    Cast(1.5f);
    EXPECT_EQ(skill.As<RaidSkillAbility>()->TargetTotal, dummies[0].Get());
    EXPECT_NEAR(caster->Position().x, 2.7f, 0.8f);

    skill.As<RaidSkillAbility>()->TargetTotal = nullptr;
    EXPECT_FALSE(Release());
}

TEST_F(Abilities, GhostsAndSpheresKnockBack) {
    for (const char* entity : {"ghost", "sphere"}) {
        Give({flyProp, "Plain", entity});
        Cast(1.5f);
        EXPECT_GT(WayFrom({3, 0, 0}, *dummies[0]), 1) << entity;
        Watch(2);
    }
}

TEST_F(Abilities, ACreatedCharacterDiesWithItsCaster) {
    Give({flyProp, "Plain", "hatch"});
    Cast(1.5f);
    caster->Eliminate();
    Watch(0.1f);
    EXPECT_TRUE(imps.at(0)->IsDead());
}

TEST_F(Abilities, AnEntityLastsUntilItsCompanionIsDead) {
    for (const char* name : {"fear", "fire", "fear"}) {
        SCOPED_TRACE(name);
        Give({flyProp, "Plain", name});
        Cast(0.3f);
        Character& companion = *skill->skillEntity->GetObject().InChildren<Character>();
        if (auto* fire = dynamic_cast<AutoFireSkillEntity*>(skill->skillEntity.Get())) {
            fire->InfectDataInit(*dummies[0], Hero());
            EXPECT_EQ(AutoFireSkillEntity::GetParentTotal(companion), dummies[0].Get());
            EXPECT_EQ(AutoFireSkillEntity::GetCasterTotal(companion), &Hero());
        }
        Watch(2);
        EXPECT_TRUE(skill->skillEntity) << "its clock waits for the death";
        companion.Eliminate();
        Watch(0.6f);
        ExpectNothingLeft();
        EXPECT_FALSE(AutoFireSkillEntity::GetCasterTotal(companion));
    }
}

TEST_F(Abilities, APuppetInheritsAttributesAndIsUnregisteredAtTheEnd) {
    constexpr auto attack = CharacterStatusType::attackValue;
    Give({flyProp, "Plain", "puppet"});
    MakeTough(*caster);
    Cast(0.3f);
    const Character& puppet = *skill->skillEntity->GetObject().InChildren<Character>();
    EXPECT_FLOAT_EQ(puppet.status->FinalValue(attack), caster->status->FinalValue(attack) / 2);
    EXPECT_EQ(puppet.status->HP(), caster->status->MaxHP());
    Watch(1.5f);
    EXPECT_FALSE(FindTotalManager::Instance()->GetTotalReference(puppet));
}

}  // namespace
}  // namespace tallivar
