// Where creatures appear, how strong they are, and how they are counted and ticked.
#include "engine/physics/MoveMap.h"
#include "engine/physics/Physics.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/registries/VSFollowerController.h"
#include "game/run/spawning/SpawnPlaces.h"
#include "game/run/warmup/RunWarmups.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {

namespace {

class Spawning : public ShortRun {
protected:
    // Starts a run in which nobody can be hurt.
    void BeginPeacefully() {
        Begin();
        Qa("/tgm 1");
    }

    // Starts the first tide of the run, during a wave without creatures.
    SurvivalTide& RunTide() {
        // Waves count from 0, so this is the fourth. It has to be set before StartWave, which
        // starts the current wave.
        Session().Wave->CurrentWave = 3;
        Session().Wave->StartWave(true);
        // The wait ends as soon as the tide runs. Tests then step the app themselves, so GoOn
        // doesn't end the tide after two seconds.
        GoOnUntil(IsTideRunning);
        return *Tide();
    }

    // The delay of 1 is the second between the warning sign and the creature. The test of the
    // spawn rate relies on it.
    static BattleWaveVO Row(std::string pool, int num, bool together = false) {
        return {.prefabPoolName = std::move(pool), .num = num, .minDistance = 5, .maxDistance = 9, .delay = 1, .appearTogether = together};
    }
};

TEST_F(Spawning, CreaturesAppearOnFreeGroundOnTheOpenSideOfEveryRoom) {
    Begin();
    const LayerMask solid = LayerMask::Named({"Scenery", "BarrierMain"});
    for (const int stage : {0, 1, 2}) {
        // The command counts waves from 1 and CurrentWave from 0, with four waves to a stage: for
        // stage 1, "/setwave 5" leads to wave 4.
        Qa(Format("/setwave {0}", 4 * stage + 1));
        RunUntil([&] { return Session().Wave->CurrentWave == 4 * stage; });
        const RoomCreateForm& room = *VSBattleManager::currentRoom();
        // The rooms of the stages stand 100 apart along x.
        const Vec3 middle(100 * stage, 0, 0);
        EXPECT_LT(glm::distance(room.RoomCenter(), middle + Vec3(0, -0.5f, -3)), 0.01f);

        const Vec3 atWall(0, 0, -10.5f), inCorner(-5, 0, 4.4f);
        for (const Vec3& offset : {Vec3(0), atWall, inCorner}) {
            int towardsOpenSide = 0;
            for (int search = 0; search < 1000; ++search) {
                // Odd searches use the places of waves and even ones those of tides, 500 of each.
                const Vec3 place = (search % 2 ? FindWaveSpawnPlace : FindTideSpawnPlace)(middle + offset, 5, 9);
                ASSERT_TRUE(room.moveMap->IsPaintedAt(place)) << Format("{0}", place);
                ASSERT_FALSE(Physics::AnyOverlap(PlacedShape::Sphere(place, 0.6f), solid)) << Format("{0}", place);
                // A distance of at least 5 is asked for, but places down to about 3 are accepted.
                ASSERT_GE(glm::distance(place, middle + offset), 2.99f);
                // The middle has z 0, so the place can be compared with the offset directly. From
                // the wall at -10.5, places beyond -8 count.
                towardsOpenSide += place.z > offset.z + 2.5f;
            }
            // The direction matters only for the source at the wall, where more than 700 of 1000
            // places must lie on the open side.
            EXPECT_TRUE(offset != atWall || towardsOpenSide > 700) << towardsOpenSide;
        }
    }
}

TEST(SpawnWeight, PlacesAwayFromTheWallArePreferred) {
    const Bounds room = Bounds::Around({}, {20.6f, 1, 20.6f});
    // Dividing by the weight seen from the middle leaves only the influence of where the source
    // stands.
    const auto ratio = [&](Vec3 source, Vec3 way) {
        // Compared with the weight of the same place, seen from the middle of the room.
        return SpawnPlaceWeight(source, source + way, room, 0.01f) / SpawnPlaceWeight({}, source + way, room, 0.01f);
    };
    // From a source at x 10, a place 3 nearer the middle weighs over three times as much, one 0.2
    // further out less than a third, and one straight along z the same.
    EXPECT_NEAR(ratio({10, 0, 0}, {-3, 0, 0}), 3.32f, 0.01f);
    EXPECT_NEAR(ratio({10, 0, 0}, {0.2f, 0, 0}), 0.30f, 0.01f);
    EXPECT_NEAR(ratio({10, 0, 0}, {0, 0, 3}), 1, 0.01f);
}

TEST_F(Spawning, NoCreatureIsPushedOutOfTheRoom) {
    BeginPeacefully();
    Hero().GetObject().SetPosition({0, 0, -10.5f});
    // 67 creatures crowd around a hero at the wall, so they push each other towards it.
    Play("spawn sigh 60 0 -8\nspawn grudge 6 4 -9\nspawn last_ferry 1 -3 -10");
    const Bounds room = VSBattleManager::currentRoom()->RoomEnvelope();
    for (int frame = 0; frame < 600; ++frame, app.Step()) {
        // The height is replaced by one inside the room, so only x and z are checked.
        for (const auto& enemy : Session().Total->totalList) ASSERT_TRUE(room.Contains({enemy->Position().x, -0.5f, enemy->Position().z}));
    }
}

TEST_F(Spawning, TheSpawnRateAddsSmallCreaturesOnly) {
    struct Case {
        BattleWaveVO row;
        float rate;
        int signs;
    };
    Begin();
    int signs = 0;
    const Subscription counting = Session().Spawn->onSpawnSign.Add([&] { ++signs; });
    // A rate of 2 turns 3 sighs into 6 and a rate of 0 into none. Creatures that appear together
    // show one sign even at 0. A rate of 3 adds no letters or grudges, but 0.5 still halves 2
    // grudges to 1.
    for (const Case& test : {Case{Row("sigh", 3), 2, 6}, Case{Row("sigh", 3), 0, 0}, Case{Row("grin", 3, true), 0, 1},
                             Case{Row("unsent_letter", 1), 3, 1}, Case{Row("grudge", 2), 3, 2}, Case{Row("grudge", 2), 0.5f, 1}}) {
        Session().Data->EnemySpawnCountRate.SetBaseValue(test.rate);
        Session().Spawn->Spawn(test.row);
        // The exchange also resets the counter for the next case.
        EXPECT_EQ(std::exchange(signs, 0), test.signs);
    }

    // The second of warning only elapses while the run is running.
    VSBattleManager::instance()->Pause(true);
    // Two paused seconds would be more than enough for the delay of 1, if they counted. After that
    // 0.9 isn't enough yet, but 1.1 is.
    app.Run(2);
    VSBattleManager::instance()->Pause(false);
    app.Run(0.9);
    EXPECT_EQ(Report().alive, 0);
    app.Run(0.2);
    // One creature for each sign above: 6 + 0 + 1 + 1 + 2 + 1.
    EXPECT_EQ(Report().alive, 11);
}

TEST_F(Spawning, AtTheCapTheOldestWeakCreatureIsRemovedWithoutCountingAsAKill) {
    BeginPeacefully();
    Visitor::TallivarSetting()->maxExitEnemyCount = 4;
    // They are made in this order, so both elite and nearHero are older than oldest. Among weak
    // creatures, the distance comes before the age: the two that are 8 away go first, and nearHero
    // only after them.
    const Loan elite(Spawn("undertow", 8, 0)), nearHero(Spawn("sigh", -3, 0)), oldest(Spawn("sigh", -8, 0)), other(Spawn("sigh", 0, -8));
    const auto bringOne = [&] {
        Session().Spawn->SpawnAsync("grin", {0, 0, 4});
        // The creature is queued, so it needs a few frames to come. The number alive stays at the
        // cap, as one is removed for each that arrives.
        app.Run(0.1);
        EXPECT_EQ(Report().alive, 4);
    };
    bringOne();
    EXPECT_TRUE(oldest->IsDead());
    bringOne();
    EXPECT_TRUE(other->IsDead());
    EXPECT_FALSE(nearHero->IsDead());
    bringOne();
    EXPECT_TRUE(nearHero->IsDead());
    EXPECT_FALSE(elite->IsDead());
    EXPECT_EQ(Report().kills, 0);
}

TEST_F(Spawning, AnUnknownTemplateSpawnsNothingAndTheQueueContinues) {
    Begin();
    std::vector<bool> came;
    // The callback is also called for the unknown template, with null, which is stored as false.
    // The order of the answers shows that the failure doesn't hold up the next request.
    for (const char* id : {"nobody", "sigh"})
        Session().Spawn->SpawnAsync(id, {5, 0, 0}, [&](CharacterTotalController* one) { came.push_back(one); });
    app.Run(0.1);
    EXPECT_EQ(came, (std::vector{false, true}));
    EXPECT_EQ(Session().Spawn->Spawn("nobody", {}), nullptr);
}

TEST_F(Spawning, AReusedTideCreatureLosesItsBonusAndCountsOnce) {
    BeginPeacefully();
    SurvivalTide& tide = RunTide();
    // With no room for creatures of its own, the tide only advances through its rows and raises
    // the bonus.
    tide.MaxEnemyExitsCount = 0;
    tide.HandleUpdate(81);  // the fourth row, and one step beyond it
    tide.ClearRoom();
    app.Run(1.5);

    // A creature made without the bonus gives the values to compare with, even though the tide has
    // already raised it.
    CharacterTotalController& plainOne = *Session().Spawn->Spawn("sigh", {5, 0, 0});
    const float health = plainOne.status->HP(), speed = plainOne.status->FinalValue(CharacterStatusType::speedValue);
    int deaths = 0;
    // The last argument asks for the bonus of the tide.
    CharacterTotalController& strong = *Session().Spawn->Spawn(
        "sigh", {-5, 0, 0}, [&](auto&) { ++deaths; }, true);
    // Four steps of 1.25 multiply the health by about 2.44, while the speed gains 15% once.
    EXPECT_NEAR(strong.status->HP(), health * std::pow(1.25f, 4), 0.01f);
    EXPECT_NEAR(strong.status->FinalValue(CharacterStatusType::speedValue), speed * 1.15f, 0.001f);

    strong.Despawn();
    // Despawned creatures are reused, so the same object comes back after some tries. Comparing
    // addresses proves that the values below belong to a second life of the strong one.
    for (int tries = 0; Session().Spawn->Spawn("sigh", {0, 0, -8}) != &strong; ++tries) ASSERT_LT(tries, 30);
    EXPECT_FLOAT_EQ(strong.status->HP(), health);
    EXPECT_FLOAT_EQ(strong.status->FinalValue(CharacterStatusType::speedValue), speed);

    app.Step();
    const RunReport before = Report();
    EXPECT_EQ(before.alive, std::ssize(Session().Total->totalList));
    strong.status->SetHP(0);
    app.Run(0.1);
    // Exactly one kill: anything still subscribed from the first life would count this death
    // twice.
    EXPECT_EQ(Report().kills, before.kills + 1);
    EXPECT_EQ(Report().alive, before.alive - 1);
    // The callback belonged to the first life, which ended by despawning, so neither that nor the
    // later death may call it.
    EXPECT_EQ(deaths, 0);
}

TEST_F(Spawning, TheTideFillsTheRoomQuicklyAtFirstAndThenSlowly) {
    BeginPeacefully();
    SurvivalTide& tide = RunTide();
    const auto comeIn = [&](float seconds) {
        const int before = Report().alive;
        tide.HandleUpdate(seconds);
        // Steps of no duration let the queued creatures arrive without more time passing for the
        // tide.
        for (int frame = 0; frame < 30; ++frame) Session().Total->HandleLateUpdate(), app.Step(0);
        return Report().alive - before;
    };
    // About 3 a second at the start. After 48 seconds it's 5 in 10 seconds, or one every two
    // seconds.
    EXPECT_NEAR(comeIn(3), 9, 1);
    comeIn(45);
    EXPECT_NEAR(comeIn(10), 5, 1);
    comeIn(200);
    // 200 more seconds fill the room up to its limit of 100.
    EXPECT_EQ(Report().alive, 100);

    // The full room has to be emptied first, or there would be no space for the creatures that
    // come in beside a boss.
    tide.ClearRoom();
    app.Run(0.05);
    Session().Wave->BossCount = 1;
    EXPECT_NEAR(comeIn(10), 5, 1);
    EXPECT_EQ(Report().kills, 0);
}

TEST_F(Spawning, WithATickLimitTheCreaturesAreTickedInTurn) {
    BeginPeacefully();
    Play("spawn sigh 5 5 0");
    std::string ticks;
    const Object listener;
    // Each listener keeps its own letter, so the text shows who was ticked and in which order.
    for (char name = 'a'; const auto& enemy : Session().Total->totalList)
        enemy->onUpdateAction.Add(&listener, [&, letter = name++] { ticks += letter; });

    const auto passes = [&](int budget, int count) {
        // Both limits are set, so the result doesn't depend on which of the two ticks runs the
        // action.
        Visitor::TallivarSetting()->maxEnemyLogicTickPerFrame = Visitor::TallivarSetting()->maxEnemyFixedTickPerFrame = budget;
        // The space after each step separates the frames in the text.
        for (; count > 0; --count, ticks += ' ') app.Step();
        return std::exchange(ticks, {});
    };
    // Two of the five are ticked per frame, and the turn goes on where it stopped: after "cd" come
    // e and then a again. A limit of 0 means no limit.
    EXPECT_EQ(passes(2, 4), "ab cd ea bc ");
    EXPECT_EQ(passes(0, 1), "abcde ");
}

TEST_F(Spawning, FollowersGetCommonModifiersAndThoseOfTheirEnhancement) {
    BeginPeacefully();
    VSFollowerController& followers = *Session().Follower;
    // Enhancements are only compared here, so any addresses will do.
    const auto *one = reinterpret_cast<const BaseEnhanceTemplate*>(&log), *other = reinterpret_cast<const BaseEnhanceTemplate*>(&app);
    const auto attack = [](const CharacterTotalController& total) { return total.status->FinalValue(CharacterStatusType::attackValue); };
    CharacterTotalController &first = Spawn("sigh", 5, 0), &second = Spawn("sigh", -5, 0), &third = Spawn("sigh", 0, -8);
    const float base = attack(first);

    FloatModifierAdd forAll(1), forOne(10);
    // One modifier is added before there are followers and the other after, so both ways of
    // receiving one are covered.
    followers.AddAttributeModifier(CharacterStatusType::attackValue, forAll);
    // The third is added twice on purpose. It must keep index 1, behind the first one of the same
    // enhancement.
    for (const auto& [total, enhance] : {std::pair(&first, one), {&second, other}, {&third, one}, {&third, one}})
        followers.AddFollower(*total, enhance);
    followers.AddAttributeModifier(CharacterStatusType::attackValue, forOne, one);
    EXPECT_EQ(followers.Find(&third)->index, 1);
    // The common 1 reaches all three, the 10 only those of the first enhancement: 1 + 10 = 11.
    EXPECT_EQ((std::vector{attack(first), attack(second), attack(third)}), (std::vector{base + 11, base + 1, base + 11}));

    followers.RemoveEnhanceAttributeModifer(one);
    // Only the 10 is taken away, the common 1 stays.
    EXPECT_EQ(attack(third), base + 1);
    followers.TeleportFollowersToMainTotal();
    EXPECT_LT(glm::distance(third.Position(), Hero().Position()), 1.5f);

    second.Despawn();
    EXPECT_EQ(followers.Find(&second), nullptr);
    // Removes both remaining followers, as they share this enhancement. The lists are checked
    // after a step.
    followers.RemoveFollower(one);
    app.Step();
    EXPECT_TRUE(followers.followerList().empty());
    EXPECT_FALSE(first.GetObject().IsActive());
    followers.HardReset();
}

TEST_F(Spawning, CreaturesAndFollowersStopWhenTheRunIsWon) {
    BeginPeacefully();
    CharacterTotalController &creature = Spawn("grudge", 8, 0), &follower = Spawn("grudge", -8, 0);
    app.Run(1);
    // Taken off the list of creatures first, so that it is run only as a follower from here on.
    Session().Total->RemoveTotal(follower);
    Session().Follower->AddFollower(follower, nullptr);
    app.Run(0.1);

    VSBattleManager::instance()->OnLastWaveWin();
    // A short time to come to rest. The positions are compared only after it.
    app.Run(0.1);
    const Vec3 creatureAt = creature.Position(), followerAt = follower.Position();
    app.Run(0.4);
    EXPECT_LT(glm::distance(creature.Position(), creatureAt), 0.01f);
    EXPECT_LT(glm::distance(follower.Position(), followerAt), 0.01f);
}

TEST_F(Spawning, TheWarmUpPreparesAFractionOfTheLargestWave) {
    // No run is begun, since the targets are computed from the plan alone.
    SetPlan({{plain, boss}});
    const auto sighsIn = [](const Wave& wave) {
        int sighs = 0;
        for (const BattleWaveVO* row : BattleWaveCfg::Instance().GetWaveItems(wave.id))
            sighs += row->prefabPoolName == "sigh" ? row->num : 0;
        return sighs;
    };
    const std::map<std::string, int> targets = RunWarmups::BuildCacheTargetMap(Plan(), 0.1f);
    // The larger wave counts, not the sum of both. Adding 9 before the division rounds up: 25
    // sighs give 34 / 10 = 3.
    EXPECT_EQ(targets.at("sigh"), (std::max(sighsIn(plain), sighsIn(boss)) + 9) / 10);
    EXPECT_EQ(targets.at("unsent_letter"), 1);
    // Five times the wave would exceed the limit, so the limit itself is returned.
    EXPECT_EQ(RunWarmups::BuildCacheTargetMap(Plan(), 5).at("sigh"), RunWarmups::maxCachedEnemyNum);
}

}  // namespace

}  // namespace tallivar
