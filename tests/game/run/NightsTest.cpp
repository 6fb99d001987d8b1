// The choice of a run's plan, its spawn rate, and the rewards of its levels.
#include <set>

#include "game/battle/rules/events/AffixEvents.h"
#include "game/run/records/VSBattleDataController.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {
namespace {

struct Nights : ShortRun {
    static float SpawnRate() { return Session().Data->EnemySpawnCountRate.FinalValue(); }
};

TEST_F(Nights, EveryPlanOfADifficultyCanBeDrawn) {
    Begin();
    std::set<int> drawn;
    for (int draw = 0; draw < 100; ++draw) {
        VSBattleManager::instance()->InitBattle();
        drawn.insert(Session().Data->planID);
    }
    const List<int>& nights = BattleHardLevelCfg::Instance().GetData(1)->planID;
    EXPECT_EQ(drawn, std::set<int>(nights.begin(), nights.end()));
}

TEST_F(Nights, TheSpawnRateRisesInAnEmptyRoomAndFallsInAFullOne) {
    Begin();
    Qa("/tgm 1");
    app.Run(3);
    EXPECT_EQ(SpawnRate(), 1);
    Hero().status->Lv = 4;
    app.Run(5);
    const float afterAnEmptyStage = SpawnRate();
    EXPECT_GT(afterAnEmptyStage, 1.3f);
    Play("spawn sigh 30 5 0\nrun 3s");
    EXPECT_LT(SpawnRate(), afterAnEmptyStage - 0.1f);
    app.Run(8);
    EXPECT_LT(SpawnRate(), 0.9f);
    RaiseAffixEvent(AffixesEffectTriggerType::OnEnterRoom);
    app.Step();
    EXPECT_EQ(SpawnRate(), 1);
}

TEST_F(Nights, AHigherDifficultyStartsWithAHigherSpawnRate) {
    Begin("neva 101 2 calm");
    EXPECT_FLOAT_EQ(SpawnRate(), 1.5f);
}

TEST_F(Nights, EveryThirdLevelOffersModules) {
    Begin();
    const auto gainLevel = [] { Hero().status->AddExp(Hero().status->LevelUpNeedExp()); };
    gainLevel();
    Play("expect \"On the house\"\nrun 0.5s\nhold E 0.8s\nrun 1s");
    gainLevel();
    Play("expect \"You got better. At what?\"");
}

}  // namespace
}  // namespace tallivar
