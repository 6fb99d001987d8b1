#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <climits>
#include <thread>

#include "engine/core/Engine.h"
#include "game/devtools/stats/BattleGcDiagnostics.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/devtools/stats/DeepProfiler.h"
#include "game/devtools/stats/MainThreadInfo.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using Stats = BattleRuntimeStats;
using testing::ElementsAre;
using testing::HasSubstr;

class StatsTest : public testing::Test {
protected:
    Engine engine;
    LogTrace log;
};

TEST_F(StatsTest, PeaksOnlyIncludeCompletedFrames) {
    Stats::RecordTargetQuery(3);
    Stats::RecordTargetQuery(4);
    EXPECT_EQ(Stats::TargetQueryCountThisFrame(), 2);
    EXPECT_EQ(Stats::GetSnapshot().PeakPerFrame(BattleMeasure::TargetQueryCandidateCount), 0);

    engine.Run(0.05);
    Stats::RecordTargetQuery(1);
    EXPECT_THAT(Stats::GetSnapshot().ToString(), HasSubstr("TargetQuery frame/peak/total 1/2/3, TargetCandidatesPeak 7, "));
}

TEST_F(StatsTest, InvalidReportsAreCorrected) {
    const struct {
        void (*report)();
        const char* expected;
    } cases[] = {
        {[] { Stats::RecordEnemyLogicTick(5, 7); }, "logic run/list/skip frame 5/5/0 peak"},
        {[] { Stats::RecordEnemyFixedTick(5, 2); }, "fixed run/list/skip frame 2/5/3 peak"},
        {[] { Stats::RecordEnemyLogicTick(-2, 3); }, "logic run/list/skip frame 0/0/0 peak"},
        {[] { Stats::RecordSkillTick(4, 2, 5); }, "frame 1/4/5/2/0 peak"},
        {[] { Stats::RecordEnemySpawnResult(false, true, true, 9); }, "frame 0/1/0/0/1/9 peak 0/0/0/0/0/0 total 0/1/0/0/1/9, "},
        {[] { Stats::RecordAudioClipRequest(true, false); }, "AudioClip req/hit/miss/null frame 1/1/0/1 peak 0/0/0 total 1/1/0/1, "},
        {[] { Stats::SetActiveEnemyCount(6), Stats::SetActiveEnemyCount(-4); }, "Enemy 0/6, Projectile 0/0, "},
        {[] { Stats::RecordProjectileCleanupBatch(8, 2), Stats::RecordProjectileCleanupBatch(0, 0); }, "last 0/0ms peak 8/2ms"},
        {[] { Stats::RecordProjectileCleanup(INT_MAX), Stats::RecordProjectileCleanup(); }, "-2147483648/0/-2147483648"},
        {[] { Stats::RecordRoomAudioWarmup(1, INT_MAX), Stats::RecordRoomAudioWarmup(1, 1); }, "frame 2/2/2147483648 peak"},
    };
    for (const auto& c : cases) {
        Stats::ResetSession();
        c.report();
        EXPECT_THAT(Stats::GetSnapshot().ToString(), HasSubstr(c.expected));
    }
}

TEST_F(StatsTest, AFinishedRunIsSavedAndTheCountersAreReset) {
    Stats::SetActiveEnemyCount(30);
    Stats::RecordSyncLoadWarning();
    Stats::FinishSession();
    EXPECT_EQ(Stats::LastSessionSnapshot().peakActiveEnemyCount, 30);
    EXPECT_THAT(Stats::LastSessionSnapshot().ToString(), testing::EndsWith("total 0/0/0/0/0, SyncLoadWarnings 1"));
    EXPECT_EQ(Stats::GetSnapshot().ToString(), Stats::Snapshot().ToString());
}

TEST_F(StatsTest, ACollectionIsLogged) {
    BattleGcDiagnostics::CollectAfterBattleExit("Leaving");
    EXPECT_THAT(
        log.lines,
        ElementsAre(testing::MatchesRegex(R"(\[BattleGC\] Leaving forced GC cost [0-9]+ ms, managed memory [0-9]+ -> [0-9]+ bytes.)")));
}

TEST(MainThread, ACallBeforeStartUpIsReportedOnce) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto ask = [] { return MainThreadInfo::IsInMainThread(); };
    EXPECT_EXIT(std::exit(ask() + ask()), testing::ExitedWithCode(0), "^在MainThreadInfo初始化之前调用到了\n$");
}

class DeepProfilerTest : public StatsTest {
protected:
    DeepProfilerTest() { MainThreadInfo::CaptureMainThreadInfo(); }

    void Region(
        const char* label, double ownTime, const std::function<void()>& inside = [] {}) {
        profiler.Start(label);
        now += ownTime;
        inside();
        profiler.End();
    }

    double now = 0;
    ThreadLocalDeepProfiler profiler{[this] { return now; }};
};

TEST_F(DeepProfilerTest, ReportsTheTreeAndThenTheHotspots) {
    Region("Load", 1, [&] {
        Region("A", 2, [&] { Region("C", 1); });
        Region("A", 2);
        Region("B", 4);
    });
    EXPECT_THAT(log.lines, ElementsAre(R"(性能分析
--- 主线程 ---
 10.0000ms (自身消耗: 1.0000 ms) Load
 - 5.0000ms (自身消耗: 4.0000 ms) 2x A
 - - 1.0000ms (自身消耗: 1.0000 ms) C
 - 4.0000ms (自身消耗: 4.0000 ms) B


热点分析
----------------------------------------
2x A -> 4.0000 ms (总计 (w/children): 5.0000 ms)
1x B -> 4.0000 ms (总计 (w/children): 4.0000 ms)
1x Load -> 1.0000 ms (总计 (w/children): 10.0000 ms)
1x C -> 1.0000 ms (总计 (w/children): 1.0000 ms)
)"));
}

TEST_F(DeepProfilerTest, ASingleRegionHasAShortLineAndAnExtraEndIsAnError) {
    Region("Alone", 2);
    profiler.End();
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("\n 2.0000ms Alone\n"), "没有需要停止的性能分析"));
}

TEST_F(DeepProfilerTest, TheIndentIsLimitedToFiftyLevels) {
    for (int level = 0; level < 52; ++level) profiler.Start("deep");
    for (int level = 0; level < 52; ++level) profiler.End();
    std::string deepest = "\n";
    for (int level = 0; level < 49; ++level) deepest += " -";
    EXPECT_THAT(log.lines, ElementsAre(testing::AllOf(HasSubstr(deepest + " 0"), testing::Not(HasSubstr(deepest + " -")))));
}

TEST_F(DeepProfilerTest, AnotherThreadReportsWithoutTouchingTheLog) {
    testing::internal::CaptureStderr();
    std::thread([this] { Region("Elsewhere", 1); }).join();
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::StartsWith("性能分析\n--- 线程 "));
    EXPECT_TRUE(log.lines.empty());
}

}  // namespace
}  // namespace tallivar
