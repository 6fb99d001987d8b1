// A run can be left at any moment, and leaves nothing behind.
#include "engine/audio/Voice.h"
#include "engine/core/LivingListeners.h"
#include "engine/core/Random.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/assets/AssetPool.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/run/Departure.h"
#include "game/run/warmup/BattleExitDiagnostics.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {

namespace {

class Leaving : public ShortRun {
protected:
    // Returns to the menu after 0 frames of a phase, then after 1, and so on until the phase is over. Skips frames in a long phase.
    void LeaveAtEachFrame(const auto& beginStretch, const auto& isOver) {
        for (int frames = 0;; frames += frames < 12 ? 1 : 7) {
            SCOPED_TRACE(frames);
            const int coin = Coin();
            beginStretch();
            int played = 0;
            GoOnUntil([&] { return isOver() || played++ >= frames; });
            const bool wasLast = isOver();

            for (int times = 0; times <= frames % 2; ++times) Visitor::Level()->BackToMenu();
            app.Run(2.5);
            ASSERT_TRUE(IsInMenu());
            ASSERT_EQ(Scenes::MainName(), "Empty");
            const auto left = BattleExitDiagnostics::CaptureSnapshot("AfterExit");
            ASSERT_FALSE(left.HasLeftovers()) << left.ToLogMessage();
            ASSERT_TRUE(ReceiverBase::IsGlobalInputEnabled());
            ASSERT_EQ(RoleAssetManager::Hero(), nullptr);
            ASSERT_LE(Coin() - coin, 1);
            ASSERT_THAT(log.errors, testing::IsEmpty());
            if (wasLast) return;
        }
    }

    void BeginAndLeaveTide(const std::vector<std::vector<Wave>>& stages) {
        BeginOn(stages);
        GoOnUntil(IsTideRunning);
        Tide()->OnEnd();
    }

    static const AssetPool& PoolOf(std::string_view effect) {
        const auto& pools = FXManager::instance()->AssetCache();
        return **std::ranges::find_if(pools, [&](const auto& pool) { return pool->Prefab()->Name() == effect; });
    }

    static constexpr Wave brief{101, 0};
};

TEST_F(Leaving, DuringTheStartOfARun) {
    Begin();
    Visitor::Level()->BackToMenu();
    RunUntil(IsInMenu);
    LeaveAtEachFrame([] { DepartForRun(1, 101, 1); }, VSBattleManager::IsStartBattle);
    Begin();
}

TEST_F(Leaving, DuringARoomChange) {
    LeaveAtEachFrame([this] { BeginAndLeaveTide({{brief}, {plain}}); }, [] { return Session().Wave->CurrentWave == 1; });
}

TEST_F(Leaving, WhileTheNextRoomIsBuilt) {
    const auto jump = [this] {
        BeginOn({{plain}, {plain}});
        Session().Wave->JumpToWave(1);
    };
    LeaveAtEachFrame(jump, [] { return Session().Wave->CurrentWave == 1; });
}

TEST_F(Leaving, DuringTheEndOfARun) {
    LeaveAtEachFrame([this] { BeginAndLeaveTide({{brief}}); }, IsOnSquare);
}

TEST_F(Leaving, ThroughTheOptionsWindow) {
    Begin("neva 101 1");
    Play("run 3s\npress Escape\nrun 0.5s\nclick Leave\nclick Button_giveUp\nrun 0.5s\npress E\nrun 0.5s");
    ASSERT_FALSE(VSBattleManager::IsStartBattle());

    const CharacterTotalController& first = *Session().Total->totalList.front();
    const Vec3 place = first.Position();
    app.Run(0.3);
    EXPECT_LT(glm::distance(first.Position(), place), 0.01f);
    EXPECT_TRUE(GoOnToSquare());
    EXPECT_EQ(trace.Take(), "wave1 lost");
}

TEST_F(Leaving, KeepsOnlyAFewOfEachEffect) {
    Begin();
    for (int splinters = 0; splinters < 40; ++splinters) FXManager::Play("door_splinters", {});
    app.Run(2);
    const AssetPool& pool = PoolOf("door_splinters");
    EXPECT_EQ(pool.DeactiveCount(), 40);
    Visitor::Level()->BackToMenu();
    app.Run(2.5);
    EXPECT_EQ(pool.DeactiveCount(), 16);
}

TEST_F(Leaving, EndsEffectsThatHaveNoEnd) {
    Begin();
    FXManager::Play("winded", {});
    app.Run(0.5);
    EXPECT_EQ(PoolOf("winded").ActiveCount(), 1);
    Visitor::Level()->BackToMenu();
    app.Run(2.5);
    EXPECT_EQ(PoolOf("winded").ActiveCount(), 0);
}

TEST_F(Leaving, TenRunsLeaveNoMoreObjectsThanTwo) {
    const auto playRuns = [this](int runs) {
        for (; runs > 0; --runs) {
            The<Random>().Seed(1);
            BeginOn({{plain}, {plain}});
            GoOnToSquare();
            app.Run(3);
        }
        return std::map<std::string, size_t>{{"objects", Scenes::AllObjects(Inactive::Too).size()},
                                             {"voices", Scenes::FindAll<Voice>(Inactive::Too).size()},
                                             {"listeners", CountLivingListeners()}};
    };
    const auto afterTwo = playRuns(2);
    EXPECT_EQ(playRuns(8), afterTwo);
}

}  // namespace

}  // namespace tallivar
