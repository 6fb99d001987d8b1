// Tests that each module does what its card says, at its first and at its last level. Neva's attack is 10.
#include <cmath>

#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/run/VSTimer.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/records/VSDamageDetailManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "tests/game/battle/rules/RuleArena.h"

namespace tallivar {
namespace {

// Each test runs once per entry, so its expectations have to be written in terms of level and
// value or hold at both levels.
enum class AtLevel { First, Last };

class RuleModules : public RuleArena, public testing::WithParamInterface<AtLevel> {
protected:
    // Adds the module, and sets `level` and `value`.
    void Give(int id) {
        const EnhanceTemplateVO& row = *EnhanceTemplateCfg::Instance().GetData(id);
        level = GetParam() == AtLevel::First ? 1 : row.enhanceLevelLimit;
        // The tests work out their expected numbers from this table value, so a change to the
        // table needs no change here unless a test also relies on fixed numbers.
        value = row.ValueAtLevel(level);
        Qa(Format("/adde {0} {1}", id, level));
    }

    // Makes a new target and deals its whole health in one hit, so each call is one kill at the
    // given spot.
    void Kill(float x, float z = 0) { Hit(Hero(), Target(x, z), targetHealth); }
    // The 0.6 seconds count towards the times in the tests that call this.
    void Dodge() { Play("pad A\nrun 0.6s"); }
    // Damage is booked under the module's id as text, while shots have names such as neva_shot.
    static int Booked(int id) { return Report().damage[std::to_string(id)]; }

    // Hits the hero, and waits until the hit's effects are over.
    void Wound(float damage) {
        // One attacker is made at the first call and used again, so that repeated wounds don't
        // fill the arena. It stands far to the left, away from most targets.
        if (!bully_) bully_ = Target(-8, 3);
        Hit(*bully_, Hero(), damage);
        // This is also longer than the half second in which a further hit on the hero deals
        // nothing, so each call counts.
        app.Run(1.6f);
    }

    int level = 0;
    float value = 0;

private:
    Ref<Character> bully_;
};
INSTANTIATE_TEST_SUITE_P(At, RuleModules, testing::Values(AtLevel::First, AtLevel::Last),
                         [](const auto& run) { return run.param == AtLevel::First ? "FirstLevel" : "LastLevel"; });

// The first check comes before the first burn, when only the hit's 1 is lost. Each burn is rounded
// by itself, hence 3 * Round and not the rounded sum, and the booked damage leaves out the hit.
TEST_P(RuleModules, BoilingPointBurnsThreeTimes) {
    Give(102);
    Character& target = Target(3);
    Hit(Hero(), target, 1);
    app.Run(0.4f);
    EXPECT_EQ(Lost(target), 1);
    app.Run(5);
    EXPECT_EQ(Lost(target), 1 + 3 * Round(10 * value));
    EXPECT_EQ(Booked(102), 3 * Round(10 * value));

    // A hit that the hero takes must not set the hero on fire.
    Wound(1);
    EXPECT_FALSE(Hero().buffManager->HasBuffEntity(1));
}

TEST_P(RuleModules, SlammedDoorHitsTheNeighboursAndSetsOffMoreDoors) {
    Give(103);
    Character &near = Target(3, 1), &far = Target(3, -2.5f), &weak = Target(4.2f), &beyond = Target(5.6f);
    weak.status->SetHP(1);
    Kill(3);
    app.Run(1);
    EXPECT_EQ(Lost(near), 2 * Round(10 * value));
    EXPECT_EQ(Lost(beyond), Round(10 * value));
    EXPECT_EQ(Lost(far), 0);
    // Not an exact sum, because the damage dealt to weak is booked as well.
    EXPECT_GE(Booked(103), Lost(near) + Lost(beyond));
}

TEST_P(RuleModules, LastStrawHoldsBelowHalfHealth) {
    Give(104);
    // Exactly half doesn't count as below half. The last step shows that the bonus comes back
    // after it was lost, and that it doesn't grow as health falls further.
    for (const auto& [share, attack] : {std::pair{0.49f, 10 + 10 * value}, {0.5f, 10.f}, {0.1f, 10 + 10 * value}}) {
        Hero().status->SetHP(share * Hero().status->MaxHP());
        app.Run(0.5f);
        EXPECT_NEAR(StatOf(Hero(), Stat::attackValue), attack, 1e-3f) << share;
    }
}

// Each of the six burns deals half of the attack of 10, times value. With two more modules of the
// series, the 5 becomes 6.
TEST_P(RuleModules, ScorchedEarthBurnsSixTimesAndGrowsWithItsSeries) {
    Give(105);
    Character& target = Target(0, 1.5f);
    const Vec3 start = Hero().Position();
    Dodge();
    app.Run(3);
    EXPECT_EQ(Lost(target), 6 * Round(5 * value));
    EXPECT_EQ(Booked(105), Lost(target));

    Qa("/adde 103 1");
    Qa("/adde 104 1");
    // Puts the hero back so that the second dodge takes the same path past the target; from
    // elsewhere it might burn less often or not at all.
    Hero().GetObject().SetPosition(start);
    Dodge();
    app.Run(3);
    EXPECT_EQ(Lost(target), 6 * Round(5 * value) + 6 * Round(6 * value));
}

TEST_P(RuleModules, SparksFlyFromEverySecondKillIntoTheNearest) {
    Give(106);
    Character &near = Target(4.5f), &far = Target(6.5f);
    for (int kills = 1; kills <= 4; ++kills) {
        Kill(3);
        app.Run(0.7f);
        // Whole division: kills 1 to 4 give 0, 1, 1 and 2 sparks.
        EXPECT_EQ(Lost(near), kills / 2 * Round(10 * value)) << kills;
    }
    // Far is in the line of flight behind near, so this also shows that a spark stops at the one
    // it hits.
    EXPECT_EQ(Lost(far), 0);
    EXPECT_EQ(Booked(106), Lost(near));
}

TEST_P(RuleModules, PersonalSpaceBurstsWithTheSpecialAttack) {
    Give(107);
    Character &near = Target(0, 3.5f), &beyond = Target(0, -5);
    // Raises the event directly, so that the test needs no charged special attack and nothing but
    // the module deals damage.
    RaiseAffixEvent(On::OnTotalReleaseSpecialSkill, Hero());
    app.Run(0.3f);
    EXPECT_EQ(Lost(near), Round(value * StatOf(Hero(), Stat::specialAttackValue)));
    EXPECT_EQ(Lost(beyond), 0);
}

TEST_P(RuleModules, PressureCookerGivesEveryThirdBlowBack) {
    Give(108);
    Character& target = Target(4);
    for (int blows = 1; blows <= 6; ++blows) {
        Wound(1);
        // Whole division again: only the third and the sixth blow are given back.
        EXPECT_EQ(Lost(target), blows / 3 * Round(10 * value)) << blows;
    }
    EXPECT_EQ(Booked(108), Lost(target));
}

TEST_P(RuleModules, ThickAirComesAtOnceAndThenWithEachSpecialAttack) {
    // Turns the damage of both targets into a number of strikes, each of which is rounded by
    // itself.
    const auto strikes = [&](const Character& first, const Character& second) {
        return (Lost(first) + Lost(second)) / static_cast<float>(Round(value * StatOf(Hero(), Stat::specialAttackValue)));
    };
    // The targets have to stand there before the module is added, as it strikes at once.
    Character &first = Target(3), &second = Target(-3);
    Give(109);
    app.Run(7);
    // About 12 strikes for each of the two targets. The special attack below brings as many again,
    // so the total and the tolerance double.
    EXPECT_NEAR(strikes(first, second), 24, 2);
    EXPECT_EQ(Lost(first), Lost(second));
    RaiseAffixEvent(On::OnTotalReleaseSpecialSkill, Hero());
    app.Run(7);
    EXPECT_NEAR(strikes(first, second), 48, 4);
}

// The second hit comes 1.8 seconds after the first. The slowdown is still there 1.8 seconds later,
// so it was renewed, and it is still a single value, so it didn't add up. It is gone 2.2 seconds
// after the last hit.
TEST_P(RuleModules, CreepingDoubtSlowsForTwoSecondsAfterTheLastHit) {
    Give(202);
    Character& target = Target(3);
    const float speed = StatOf(target, Stat::speedValue);
    for (int hits = 0; hits < 2; ++hits) {
        Hit(Hero(), target, 1);
        app.Run(1.8f);
        EXPECT_NEAR(StatOf(target, Stat::speedValue) / speed, 1 - value, 0.011f);
    }
    app.Run(0.4f);
    EXPECT_EQ(StatOf(target, Stat::speedValue), speed);
}

// The checks come 2.9 and 3.7 seconds after the second dodge begins. At the first the defence is
// up by one value and not two, and at the second it is back exactly.
TEST_P(RuleModules, LightsOutGivesNoMoreForASecondDodge) {
    Give(203);
    const float defence = StatOf(Hero(), Stat::defenseValue);
    app.Run(2);
    Dodge();
    app.Run(1);
    Dodge();
    app.Run(2.3f);
    EXPECT_EQ(StatOf(Hero(), Stat::defenseValue), defence + value);
    app.Run(0.8f);
    EXPECT_EQ(StatOf(Hero(), Stat::defenseValue), defence);
}

// Ordinary shots stop at the target at 3, so the two behind it lose health only at shots 8 and 16.
// The booked damage is two such shots through three targets, hence 6.
TEST_P(RuleModules, NightmareGoesThroughARowAtEachEighthShot) {
    Give(204);
    Target(3);
    Character &second = Target(5), &third = Target(7);
    for (int shot = 1; shot <= 16; ++shot) {
        Hero().castProjectileManager->CastAll(0);
        app.Run(0.5f);
        EXPECT_EQ(Lost(second), shot / 8 * Round(10 * value)) << shot;
        EXPECT_EQ(Lost(third), Lost(second));
    }
    EXPECT_EQ(Booked(204), 6 * Round(10 * value));
}

// The module's value is its cooldown in seconds. Moving the clock instead of waiting keeps the
// test short.
TEST_P(RuleModules, UnderTheBedSavesOnceInItsCooldown) {
    Give(205);
    Wound(1);
    const float health = Hero().status->HP(), savedAt = Session().Timer->TotalTime();
    Wound(1000);
    // A save doesn't lower health that is still high: the deadly hit costs nothing at all.
    EXPECT_EQ(Hero().status->HP(), health);

    // One second past the cooldown, the next save works. From 1 health it lifts the hero to 40
    // percent.
    Session().Timer->RestoreTime(savedAt + value + 1, 0);
    Hero().status->SetHP(1);
    Wound(1000);
    EXPECT_NEAR(Hero().status->HPRATE(), 0.4, 0.01);

    // The second save came just after savedAt + value + 1, so at savedAt + 2 * value slightly less
    // than one cooldown has passed and the hero dies.
    Session().Timer->RestoreTime(savedAt + 2 * value, 0);
    Hit(Target(3), Hero(), 1000);
    EXPECT_TRUE(Hero().IsDead());
}

TEST_P(RuleModules, PlugholeGathersThePackAwayFromTheHero) {
    Give(206);
    const std::vector<Character*> pack = {&Target(2), &Target(4, 2.5f), &Target(4, -2.5f), &Target(7)};
    app.Run(1.9f);
    // The first target started only 2 away, so it must have been pulled outwards, not just held in
    // place.
    for (const Character* one : pack) EXPECT_GT(glm::distance(one->Position(), Hero().Position()), 2.9f);
    EXPECT_LT(glm::distance(pack[0]->Position(), pack[3]->Position()), level == 1 ? 3 : 10);
    EXPECT_EQ(Lost(*pack[0]), 0);
    EXPECT_TRUE(pack[0]->buffManager->HasBuffEntity(2));
}

TEST_P(RuleModules, SecondShadowShootsBesideTheHeroForEightSeconds) {
    Character& target = Target(4);
    Give(207);
    app.Run(0.1f);
    ASSERT_EQ(Session().Total->totalList.size(), 2);
    // The shadow is in the list of characters but isn't counted as an enemy, so the count is 1
    // while the list holds 2.
    EXPECT_EQ(Session().Total->count, 1);
    const Loan<Character> shadow = Session().Total->totalList.back();
    EXPECT_THAT(*EnemiesOfRun(), testing::ElementsAre(&target));
    // Moves the hero away to show that the shadow follows: 6 seconds later it has to be 1.4 to 2.8
    // away again.
    Hero().GetObject().SetPosition(Hero().Position() + Vec3(0, 0, 4));
    app.Run(6);
    ASSERT_TRUE(shadow);
    EXPECT_NEAR(glm::distance(shadow->Position(), Hero().Position()), 2.1f, 0.7f);
    EXPECT_GT(Lost(target), 0);
    // The loss is a whole number of shadow shots, so nothing else has hurt the target.
    EXPECT_EQ(std::fmod(Lost(target), static_cast<float>(Round(10 * value))), 0);
    app.Run(2.2f);
    // The loan turns false once the character is gone. That is 8.3 seconds after the module was
    // added.
    EXPECT_FALSE(shadow);
    EXPECT_EQ(Session().DamageDetail->detailDic[207].damage, Lost(target));
    app.Run(8);
    // A new shadow has taken the place of the first.
    EXPECT_EQ(Session().Total->totalList.size(), 2);
}

TEST_P(RuleModules, ColdFeetSlowAndWeakenWhoeverIsWithinTheCircle) {
    Give(208);
    // Here value is the radius. One target stands right on the edge, which still counts as inside,
    // and the other one step beyond it on the opposite side.
    Character &inside = Target(value), &outside = Target(-value - 1);
    const float speed = StatOf(outside, Stat::speedValue), attack = StatOf(outside, Stat::attackValue);
    app.Run(3);
    EXPECT_FLOAT_EQ(StatOf(inside, Stat::speedValue), 0.5f * speed);
    EXPECT_FLOAT_EQ(StatOf(inside, Stat::attackValue), 0.8f * attack);
    EXPECT_EQ(StatOf(outside, Stat::speedValue), speed);
}

TEST_P(RuleModules, SecondThoughtsHurtTheSlowedAndStunnedMore) {
    Give(209);
    // Buff 0 stands for no buff. Such a target still takes 0.6 of the extra damage, while one with
    // buff 2 or 3 takes all of it: a value of 0.1 would mean 1060 against 1100. Each case needs
    // its own target, as Lost counts everything since the start.
    for (const int buff : {0, 2, 3}) {
        Character& target = Target(3);
        if (buff != 0) target.buffManager->AddBuff(buff, &Hero());
        Hit(Hero(), target, 1000);
        EXPECT_NEAR(Lost(target), 1000 * (1 + (buff == 0 ? 0.6f : 1) * value), 1) << buff;
    }
}

// The row stands 1.3 apart, from 2 to 8.5. The forced crit on the first target starts the laugh,
// which hits value others for 6 each, so the first loses only the shot itself.
TEST_P(RuleModules, CatchingLaughJumpsToOthersOnly) {
    Give(303);
    std::vector<Character*> row;
    for (int index = 0; index < 6; ++index) row.push_back(&Target(2 + 1.3f * static_cast<float>(index)));
    SetStat(Hero(), Stat::critRate, 100);
    Hero().castProjectileManager->CastAll(0);
    app.Run(1.5f);
    EXPECT_EQ(Lost(*row[0]), Report().damage["neva_shot"]);
    for (int index = 1; index < 6; ++index) EXPECT_EQ(Lost(*row[index]), index <= value ? 6 : 0) << index;
    EXPECT_EQ(Booked(303), 6 * value);
}

// Kills come one second apart, so the bonus has to outlast that gap to add up. The sixth kill adds
// nothing more, and 4.2 seconds after it the whole bonus is gone.
TEST_P(RuleModules, SugarRushCountsFiveKills) {
    Give(304);
    const float before = StatOf(Hero(), Stat::attackSpeedAddition);
    for (int kills = 1; kills <= 6; ++kills) {
        Kill(3);
        app.Run(1);
        EXPECT_NEAR(StatOf(Hero(), Stat::attackSpeedAddition) - before, std::min(kills, 5) * value, 1e-4f) << kills;
    }
    app.Run(3.2f);
    EXPECT_EQ(StatOf(Hero(), Stat::attackSpeedAddition), before);
}

TEST_P(RuleModules, FireworksNightFiresEverySixSecondsAtEnemiesAndFasterWithHaste) {
    SetStat(Hero(), Stat::critRate, -10);  // more than agility adds
    Give(305);
    app.Run(1);
    // Nothing is fired while there is no enemy.
    EXPECT_EQ(Report().shots, 0);
    Character& target = Target(6);
    app.Run(4.5f);
    EXPECT_EQ(Lost(target), 4 * value);
    app.Run(2.5f);
    EXPECT_EQ(Lost(target), 8 * value);
    EXPECT_EQ(Booked(305), Lost(target));

    SetStat(Hero(), Stat::haste, 100);  // affects only later rockets
    app.Run(9.8f);
    // Two more volleys of 4 * value each within 9.8 seconds.
    EXPECT_EQ(Lost(target), 16 * value);
}

TEST_P(RuleModules, NightMarketAndClosingTimeAddToEachShop) {
    Give(404);
    Hero().buffManager->AddBuff(406, &Hero());
    for (int shop = 0; shop < 2; ++shop) {
        Qa("/swt 3600");
        Play("expect UI_Win_Shop\nrun 1s");
        // The module adds its level and the buff adds 1. The second shop shows that the extra
        // tokens come each time but don't pile up.
        EXPECT_EQ(Session().Shop->CurrentTokenValue(), Session().Shop->MaxTokenValue() + level + 1);
        Play("pad B\nrun 1s");
    }
}

TEST_P(RuleModules, WholeStreetsGullsShootNineASecondEach) {
    Give(405);
    Character& target = Target(3);
    // Skips the gulls' arrival, so that the 10 seconds measured hold steady fire: 9 shots a second
    // make 90, and one second's worth may be missing or too much.
    app.Run(2);
    const float before = Lost(target);
    app.Run(10);
    EXPECT_NEAR(Lost(target) - before, 90 * value, 9 * value);
    EXPECT_EQ(Report().damage["gull_shot"], Lost(target));
}

TEST_P(RuleModules, EverythingIsFunnyLetsEveryHitCritExceptTheLaugh) {
    const float before = StatOf(Hero(), Stat::critRate);
    Give(306);
    EXPECT_EQ(StatOf(Hero(), Stat::critRate), before + value);
    Qa("/adde 303 1");
    SetStat(Hero(), Stat::critRate, 100);
    SetStat(Hero(), Stat::critAddition, 0.5f);
    Character &first = Target(3), &second = Target(4.5f), &third = Target(6), &fourth = Target(7.5f);
    Hit(Hero(), first, 10);
    app.Run(2);
    // The crit counts for this direct hit of 10, which is no shot.
    EXPECT_EQ(Lost(first), Round(10 * (1 + StatOf(Hero(), Stat::critAddition))));
    // With a crit rate of 100 the laugh still deals a plain 6. It also starts no laugh of its own,
    // or the fourth target would be hurt too.
    EXPECT_EQ(Lost(second), 6);
    EXPECT_EQ(Lost(third), 6);
    EXPECT_EQ(Lost(fourth), 0);
}

TEST_P(RuleModules, MerryGoRoundTouchesOncePerHorseAndRound) {
    Give(307);
    Character& target = Target(2.2f);
    app.Run(2 * 7.2f);
    // Two rounds of 7.2 seconds bring six touches of 4 * value. One more or fewer is allowed, as a
    // touch may fall right at the start or end.
    EXPECT_NEAR(Lost(target), 4 * value * 6, 4 * value);
    EXPECT_EQ(Booked(307), Lost(target));
}

// Each pass checks first and then adds a creature, so the bonus is 0, 1 and 2 times value.
TEST_P(RuleModules, StandingOvationCountsTheCrowd) {
    const float before = StatOf(Hero(), Stat::attackSpeedAddition);
    Give(308);
    for (int creatures = 0; creatures < 3; ++creatures) {
        app.Run(0.1f);
        EXPECT_NEAR(StatOf(Hero(), Stat::attackSpeedAddition) - before, static_cast<float>(creatures) * value, 1e-4f);
        Target(static_cast<float>(3 + creatures));
    }
}

TEST_P(RuleModules, FlowerPotsFallAtOnceAndEveryFiveSeconds) {
    Give(309);
    Character& target = Target(6);
    app.Run(1);
    EXPECT_EQ(Lost(target), 15 * value);
    app.Run(5);
    EXPECT_EQ(Lost(target), 30 * value);
    EXPECT_EQ(Booked(309), Lost(target));
}

TEST_P(RuleModules, SkimmingStonesFlyOnFromEachGem) {
    Give(406);
    Character& target = Target(5);
    // Each gain of experience sends off one stone, even when two come in the same frame.
    for (int gems = 0; gems < 2; ++gems) Hero().status->AddExp(1);
    app.Run(1);
    EXPECT_EQ(Lost(target), 2 * Round(10 * value));
    EXPECT_EQ(Booked(406), Lost(target));
}

TEST_P(RuleModules, OpenHouseFillsUpFromTheFifthLevelOn) {
    const FloatNumeric& crowd = Session().Data->EnemySpawnCountRate;
    const float before = crowd.FinalValue();
    for (int index = 0; index < 10; ++index) Target(4, static_cast<float>(index) - 5);  // an emptier stage draws a larger crowd by itself
    Give(407);
    app.Run(0.5f);
    EXPECT_EQ(crowd.FinalValue(), before);
    // Sets the level directly, without a level-up and its window.
    Hero().status->Lv = 5;
    app.Run(0.5f);
    EXPECT_NEAR(crowd.FinalValue(), before + value, 1e-4f);
    // After the sale, one step is enough to take the increase back.
    Hero().enhanceManager->RemoveLastModule();
    app.Step();
    EXPECT_EQ(crowd.FinalValue(), before);
}

TEST_P(RuleModules, LostUmbrellaHitsOnItsWayOutAndBack) {
    Give(408);
    Character &near = Target(2), &far = Target(5);
    app.Run(3.5f);
    // Both targets are hit twice for 6, once on each way. The module's level doesn't change these
    // numbers.
    EXPECT_EQ(Lost(near), 12);
    EXPECT_EQ(Lost(far), 12);
    EXPECT_EQ(Booked(408), 24);
    EXPECT_EQ(Report().shots, 0);
}

TEST_P(RuleModules, BigCoatTurnsHealthIntoAttack) {
    Give(409);
    SetStat(Hero(), Stat::maxHP, StatOf(Hero(), Stat::maxHP) + 100);
    // Only full tens of health count, hence the floor: 119 health would add 11 times value.
    EXPECT_NEAR(StatOf(Hero(), Stat::attackValue), 10 + value * std::floor(StatOf(Hero(), Stat::maxHP) / 10), 1e-3f);
}

TEST_P(RuleModules, BreadCrumbsBringOneGullThatShootsFaster) {
    Give(410);
    Character& target = Target(3);
    app.Run(2);
    const float before = Lost(target);
    app.Run(10);
    // The 90 shots in 10 seconds of a single gull, raised by the share in value.
    EXPECT_NEAR(Lost(target) - before, 90 * (1 + value), 18);

    Qa("/adde 405 1");  // the increase applies once and to all gulls
    app.Run(2);
    const float withTwo = Lost(target);
    app.Run(10);
    EXPECT_NEAR(Lost(target) - withTwo, 2 * 99 * (1 + value), 40);
}

TEST_P(RuleModules, LighthouseSweepsEverybodyUpToTheWalls) {
    Give(411);
    Character &right = Target(3), &left = Target(-7, 1), &back = Target(0, 4);
    app.Run(4);
    // At least one sweep each; the light may pass some targets twice in 4 seconds.
    for (const Character* target : {&right, &left, &back}) EXPECT_GE(Lost(*target), Round(10 * value));
    EXPECT_EQ(Booked(411), Lost(right) + Lost(left) + Lost(back));
}

TEST_P(RuleModules, TalentsHoldFromTheStartAndAfterARevive) {
    // The order has to match gains below and the talents' numbering, where talent 5 is the third
    // one in the second row. Hero() is asked for at each call, so this also works after a new run
    // has begun.
    const auto attributes = [] {
        const CharacterExtraStatus& extra = *Hero().extraStatus;
        return std::vector{Hero().status->MaxHP(),
                           StatOf(Hero(), Stat::defenseValue),
                           Hero().status->HPRecoveryRate(),
                           StatOf(Hero(), Stat::attackValue),
                           StatOf(Hero(), Stat::attackSpeedAddition),
                           StatOf(Hero(), Stat::critRate),
                           extra.GetFinalFloat(ExtraAttrType::AdsorbDistance),
                           extra.GetFinalFloat(ExtraAttrType::GainCoinRate),
                           static_cast<float>(Session().Shop->CurrentTokenValue())};
    };
    std::vector<float> expected = attributes();
    // The gain in pick-up distance is a share of the starting value, so it is worked out before
    // the loop changes expected.
    const float gains[] = {10, 4, 0.15f, 0.4f, 0.04f, 3, 0.2f * expected[6], 0.1f, 1};
    // These are talent levels, which replace the module level and end at 3.
    level = GetParam() == AtLevel::First ? 1 : 3;
    TokenManager::Instance()->Add(TokenType::Coin, 100000);
    for (int talent = 0; talent < 9; ++talent) {
        for (int bought = 0; bought < level; ++bought) ASSERT_TRUE(TalentManager::Instance()->RequestUpgradeTalent(talent / 3, talent % 3));
        expected[talent] += gains[talent] * static_cast<float>(level);
    }

    BeginQuietly();
    app.Run(0.1f);
    EXPECT_THAT(attributes(), testing::Pointwise(testing::FloatNear(1e-3f), expected));
    EXPECT_EQ(Hero().status->HPRATE(), 1);

    Hero().status->SetHP(0);
    app.Run(0.2f);
    Hero().ReviveHandle();
    app.Run(0.1f);
    // The same numbers as before the death show that a revive neither loses the talents nor
    // applies them twice.
    EXPECT_THAT(attributes(), testing::Pointwise(testing::FloatNear(1e-3f), expected));
}

TEST_P(RuleModules, ModulesSoldDuringTheirEffectsLeaveNothingBehind) {
    // Counted before any module is added, as the number to which the sales have to return.
    const int rulesBefore = Dispatcher().ActiveTriggerCount();
    Character& target = Target(2, 1);
    for (const int id : {102, 103, 104, 105, 106, 107, 108, 109, 202, 203, 204, 205, 206, 207, 208,
                         209, 303, 304, 305, 306, 307, 308, 309, 404, 405, 406, 408, 410, 411})
        Give(id);
    // Health below half, a dodge, a deadly hit, a hit and a kill each set off some of the modules,
    // so that they are sold in the midst of their effects.
    Hero().status->SetHP(10);
    Dodge();
    Hit(target, Hero(), 1000);
    Hit(Hero(), target, 1);
    Kill(2);
    app.Step();
    // Makes sure that effects are really running, or the checks below would prove nothing.
    EXPECT_THAT(Hero().buffManager->EntityList(), testing::SizeIs(testing::Ge(4)));

    while (Hero().enhanceManager->RemoveLastModule()) continue;
    for (const int id : {104, 203, 205, 304}) EXPECT_FALSE(Hero().buffManager->HasBuffEntity(id)) << id;
    EXPECT_EQ(StatOf(Hero(), Stat::attackValue), 10);
    app.Run(9);  // the shadow stays until its time is over
    EXPECT_EQ(Dispatcher().ActiveTriggerCount(), rulesBefore);
    EXPECT_EQ(Report().shots, 0);
}

using ModuleAssets = RuleArena;

TEST_F(ModuleAssets, AreLoadedBeforeTheFightNeedsThem) {
    std::vector<int> modules;
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
        if (row->slotType == EnhanceSlotType::module) modules.push_back(row->id);
    }
    // Unlocking has to come before the run begins, so that the loading at its start covers every
    // module.
    for (const int id : modules) EnhanceUnlockManager::Instance()->UnlockEnhance(id, false);
    Begin();
    app.Run(10);
    // Only warnings from the fight count, not those from loading.
    log.warnings.clear();
    for (const int id : modules) Qa(Format("/adde {0} 3", id));
    // A wounded hero who neither dies nor levels up, because that would open a window and pause the fight.
    SetStat(Hero(), Stat::maxHP, 3000);
    Hero().status->SetHP(1000);
    const ExtraHandle noExperience = Hero().extraStatus->Modify(ExtraAttrType::EXPAddRate, ModifierType::Add, -1.f);
    // The two enemies, the dodge and the waiting give the modules occasions to use their assets.
    Play("spawn grudge 3 6 0\nspawn sigh 30 4 0\nrun 3s\npad A\nrun 8s");
    EXPECT_THAT(log.warnings, testing::IsEmpty());
}

using DrinkRules = RuleArena;

TEST_F(DrinkRules, AddedHealthIsFullAtTheStartOfTheRun) {
    const float health = Hero().status->HP();
    TokenManager::Instance()->Add(TokenType::Coin, 1000);
    constexpr int harbourLight = 1;
    DrinkManager::Instance()->RequestUnlockDrink(harbourLight);
    BeginQuietly();
    EXPECT_EQ(Hero().status->HP(), health + 25);
    // A second run without a new drink is back at the old health, so a drink lasts for one run.
    BeginQuietly();
    EXPECT_EQ(Hero().status->HP(), health);
}

using CloneRules = RuleArena;

TEST_F(CloneRules, ACloneCountsAsAnEnemyWhileItExists) {
    Character& origin = Target(3);
    const int before = Session().Total->count;
    for (int life = 0; life < 2; ++life) {
        // The clone gets half the health of its origin and has to be gone after 1.2 seconds. The
        // second pass shows that the count isn't lowered twice or left too high.
        Do(R"json("CreateShadowClone(who, UnitPosition(who), 0.5, 1, 0, trial_clone)")json", origin);
        EXPECT_EQ(Session().Total->count, before + 1);
        EXPECT_EQ(Session().Total->totalList.back()->Position(), origin.Position());
        EXPECT_EQ(Session().Total->totalList.back()->status->MaxHP(), targetHealth / 2);
        app.Run(1.2f);
        EXPECT_EQ(Session().Total->count, before);
    }
}

using Smarting = RuleArena;

TEST_F(Smarting, OnlyTheFirstHitInHalfASecondDealsDamage) {
    Character& sigh = Target(3);
    const float health = Hero().status->HP();
    // Six hits in the same moment cost the hero only 5. After 0.6 seconds a hit counts again,
    // which makes 10.
    for (int blows = 0; blows < 6; ++blows) Hit(sigh, Hero(), 5);
    EXPECT_EQ(Hero().status->HP(), health - 5);
    app.Run(0.6f);
    Hit(sigh, Hero(), 5);
    EXPECT_EQ(Hero().status->HP(), health - 10);
}

}  // namespace
}  // namespace tallivar
