// The small creatures with an AI, the thief and the gull, in the complete game.
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/spawning/VSMoleController.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/pickups/TokenItem.h"
#include "tests/game/battle/ai/MindTest.h"

namespace tallivar {
namespace {

class SmallOnes : public MindTest {
protected:
    SmallOnes() {
        BeginWith("odo 201");
        Hero().status->ExpExtraAddRate.SetBaseValue(0);  // a level would open a window
    }
    static bool IsUnhurt() { return Hero().status->HPRATE() == 1; }
};

TEST_F(SmallOnes, EachReachesAndHitsAStandingHeroInEachLife) {
    for (const char* name : {"grin", "hearsay", "qualm", "grudge", "bolted_grudge", "sour_grin"}) {
        for (int life = 1; life <= 2; ++life) {
            Hero().status->SetHP(Hero().status->MaxHP());
            Put(Hero(), 0, 0);
            // The creature may already be gone once it has hit, as a grin that bursts is, so the
            // Loan is tested before Eliminate.
            const Loan<Character> creature = Spawn(name, 8, -2);
            EXPECT_TRUE(RunUntil([] { return !IsUnhurt(); }, 12)) << name << ", life " << life;
            if (creature) creature->Eliminate();
            Pass(3);
            EXPECT_FALSE(creature) << name;
        }
    }
}

TEST_F(SmallOnes, AGrinThatBurstsCountsAsAKill) {
    Spawn("grin", 5, 0);
    Pass(4);
    EXPECT_EQ(Report().kills, 1);
    EXPECT_EQ(Report().alive, 0);
}

TEST_F(SmallOnes, TheDoorBlocksThreeQuartersOfTheDamageFromTheFront) {
    Character& grudge = Puppet("bolted_grudge", 0, 0);
    // The door covers one side, so the creature must not turn or walk. Its nodes are switched off
    // here, and the next line keeps hits from pushing it.
    grudge.GetObject().Child("Nodes")->SetActive(false);
    grudge.battleObjectManager->bodyList[0].beDamaged->pushShare = 0;
    MakeTough(grudge);
    Hero().status->GetStatusByType(CharacterStatusType::critRate)->SetBaseValue(0);
    const auto largestHitFrom = [&](float side) {
        Put(Hero(), 2.5f * side * grudge.Facing(), 0);
        float largest = 0, health = grudge.status->HP();
        AllowShots(true);
        // The condition is false on purpose, so the whole 4 s are used. Each call compares the
        // loss since the last one: health of 9000, 8990 and 8988 gives losses of 10 and 2, and
        // largest stays 10.
        RunUntil([&] { return largest = std::max(largest, health - grudge.status->HP()), health = grudge.status->HP(), false; }, 4);
        AllowShots(false);
        // Lets shots still in the air land before the hero changes sides, or they would count for
        // the wrong one.
        Pass(1);
        return largest;
    };
    const float front = largestHitFrom(1), back = largestHitFrom(-1);
    EXPECT_GT(back, 0);
    EXPECT_NEAR(front / back, 0.25f, 0.06f);
}

TEST_F(SmallOnes, ASourGrinLeavesAPuddleWhereItDies) {
    Character& grin = Puppet("sour_grin", 0, 0);
    // The hero stays away during the death, so the buff must come from what is left on the ground
    // afterwards.
    Put(Hero(), 6, 0);
    grin.status->SetHP(0);
    Pass(1);
    Put(Hero(), 0, 0);
    Pass(0.5f);
    EXPECT_TRUE(Hero().buffManager->HasBuffEntity(4));
    Pass(6);
    EXPECT_FALSE(Hero().buffManager->HasBuffEntity(4));
}

TEST_F(SmallOnes, ADiveEndsAtTheWall) {
    Put(Hero(), 9.4f, -5);
    Character& qualm = Subject(7.5f, -5, "qualm");
    GiveMind(qualm, R"("A": { "start": true, "do": [{ "AttackTarget": { "enter": "Action1" } }] })");
    Pass(0.6f);
    // At 0.6 s the dive is still under way; at 1.4 s it has met the wall, which "Blocked" reports.
    EXPECT_FALSE(qualm.Animator()->GetBool("Blocked"));
    Pass(0.8f);
    EXPECT_TRUE(qualm.Animator()->GetBool("Blocked"));
    EXPECT_NEAR(PlaceOf(qualm).x, 9.6f, 0.5f);
}

TEST_F(SmallOnes, ADiveHitsAHeroWhoKeepsRunningAndMissesOneWhoStops) {
    Character& qualm = Puppet("qualm", 1, 0);
    // The hero already runs for 0.4 s before the dive is ordered, then for 1.2 s or 0.45 s more.
    // Stopping after 0.45 s makes the dive miss, so health must be full just where runsFor is
    // below 1.
    for (const float runsFor : {1.2f, 0.45f}) {
        Hero().status->SetHP(Hero().status->MaxHP());
        Put(qualm, 1, 0);
        Put(Hero(), -4, -3);
        Stick({1, 0});
        Pass(0.4f);
        Action<AttackAction>(qualm).Down(0);
        Pass(runsFor);
        Stick({});
        Pass(1.5f - runsFor);
        EXPECT_EQ(IsUnhurt(), runsFor < 1) << runsFor;
    }
}

TEST_F(SmallOnes, ThreeGullsFollowTheHeroAndShootOncePerSecond) {
    Qa("/adde 405 3");
    Stick({-1, 0});
    Pass(1.2f);
    Stick({0, 0});
    Pass(0.3f);
    const TotalList gulls = FindTotalManager::Instance()->GetTotalRecycle(EntityTag::Follower);
    ASSERT_EQ(gulls->size(), 3u);
    for (const Character* gull : *gulls) EXPECT_LT(WayFrom(Hero().Position(), *gull), 2.6f);

    Character& target = Puppet("grudge", -3, -3);
    MakeTough(target);
    Pass(10);
    // Damage for each gull and second. With an attack of 10, a loss of 270 gives 270 / 10 / 3 = 9,
    // and so a share of 0.9 in the next check.
    const float eachASecond = (9000 - target.status->HP()) / 10 / 3;
    EXPECT_NEAR(eachASecond / Hero().status->FinalValue(CharacterStatusType::attackValue), 0.9f, 0.15f);
}

class Thief : public SmallOnes {
protected:
    static VSMoleController& Mole() { return *Session().Mole; }
    void Scatter(int orbs, int each, float x) {
        for (int i = 0; i < orbs; ++i)
            Session().Reward->CreateRewardObjectAt(RewardInfoType::Experience, -1, each, middle + Vec3(x, 0, -6));
    }
    static int LyingExperience() {
        int sum = 0;
        for (const auto& pickup : Session().Reward->RewardList()) {
            if (const auto* orb = dynamic_cast<ExpItem*>(pickup.Get())) sum += orb->addTokenNum;
        }
        return sum;
    }
};

TEST_F(Thief, DropsTheStolenExperienceWhenKilledInEachLife) {
    Put(Hero(), -8, 0);
    Mole().SetAutoAppearEnabled(false);
    // The hero must not pick up orbs, or what lies about would no longer show what the thief took
    // and dropped.
    Hero().interactionManager->SetIsActive(false);
    DestroyNow(Hero().GetObject().Child("Actions/Absorber"));
    for (int life = 0; life < 2; ++life) {
        Scatter(10, 7, 6);
        Pass(2);
        ASSERT_TRUE(Mole().ManualSpawnMole(middle + Vec3(6, 0, -6)));
        EXPECT_FALSE(Mole().ManualSpawnMole());
        const int brought = Mole().expStorageValue, lying = LyingExperience();
        Character& mole = *Mole().MoleTotal();
        // With its AI off the thief still swallows orbs. Of the 70 experience scattered, at least
        // 49, the worth of 7 orbs, must be taken within the next second.
        mole.AIController->Disable = true;
        Pass(1);
        const int swallowed = Mole().expStorageValue - brought;
        EXPECT_GE(swallowed, 49);

        AllowShots(true);
        const auto isHuntedDown = [&] {
            Put(Hero(), 2, -6);
            Put(mole, 6, -6);
            return mole.IsDead();
        };
        ASSERT_TRUE(RunUntil(isHuntedDown, 20));
        AllowShots(false);
        Put(Hero(), -8, 0);
        mole.AIController->Disable = false;
        EXPECT_EQ(Mole().expStorageValue, 0);
        Pass(7);
        // The scattered orbs were still lying when lying was counted. To exceed lying + brought,
        // the drop has to return what was swallowed and what the thief came with, and more
        // besides.
        EXPECT_GT(LyingExperience(), lying + brought);
        for (const auto& pickup : Session().Reward->RewardList()) EXPECT_LT(glm::length(pickup->GetObject().Position() - middle), 20);
        EXPECT_FALSE(Mole().IsMoleActive());
    }
}

TEST_F(Thief, ComesOnceEnoughLiesAboutAndEscapesWithoutPaying) {
    const TallivarGameConfigSetting& setting = *TallivarGameConfigSetting::instance();
    // One orb fewer than needed must not bring the thief; the single orb scattered next completes
    // the number.
    Scatter(RoundToInt(setting.moleAppearNeedCount) - 1, 1, -7);
    Pass(1);
    EXPECT_FALSE(Mole().IsMoleActive());
    Scatter(1, 1, -7);
    Pass(0.1f);
    ASSERT_TRUE(Mole().IsMoleActive());
    const Loan<Character> mole = Mole().MoleTotal();
    // Clears the ground, so that an empty list at the end proves that the escaping thief dropped
    // nothing.
    Session().Reward->Reset();

    // Together with the 0.1 s above, this ends 0.4 s before the thief's time is up; the next
    // second leads 0.6 s past it.
    Pass(setting.moleRunawayTime - 0.5f);
    EXPECT_TRUE(Mole().IsMoleActive());
    Pass(1);
    EXPECT_TRUE(IsIn("MoleRunawayClip", *mole));
    Pass(3);
    EXPECT_FALSE(mole);
    EXPECT_THAT(Session().Reward->RewardList(), testing::IsEmpty());
    EXPECT_EQ(Report().alive, 0);
    EXPECT_EQ(Report().kills, 0);
}

TEST_F(Thief, DropsNothingIfTheRunRemovesItAndCanAppearAgain) {
    ASSERT_TRUE(Mole().ManualSpawnMole());
    Session().Reward->ForceKillNoReward(*Mole().MoleTotal());
    Pass(3);
    EXPECT_THAT(Session().Reward->RewardList(), testing::IsEmpty());
    EXPECT_TRUE(Mole().ManualSpawnMole());
    Pass(2);
    EXPECT_TRUE(Mole().IsMoleActive());
}

}  // namespace
}  // namespace tallivar
