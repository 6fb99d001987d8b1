// The pause, the clocks and the records of a run.
#include <limits>

#include "game/config/rows/battle/EnhanceTables.h"
#include "game/run/EventScope.h"
#include "game/run/VSTimer.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/records/VSDamageDetailManager.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/Trace.h"

namespace tallivar {

namespace {

class Bookkeeping : public RunTest {};

TEST_F(Bookkeeping, TheRunIsPausedWhileThereIsAnyPauseOwner) {
    Begin();
    VSBattleManager& manager = *VSBattleManager::instance();
    const Object window;
    manager.Pause(Ref(window), true);
    manager.Pause("text", true);
    // The literal and the string have to count as the same owner, since a single release further
    // down must end both pauses.
    manager.Pause(std::string("text"), true);
    manager.Pause(Ref(window), false);
    app.Run(1);
    // The window has let go, but the text still holds the pause, so almost no time may be counted.
    EXPECT_LT(Report().time, 0.02f);
    manager.Pause("text", false);
    EXPECT_TRUE(manager.IsRunning());

    manager.Pause(true);
    // Clearing drops the owners but leaves the run standing. The next call to Pause sets it going,
    // even when it releases an owner that never held it.
    manager.ForceClearPauseState(true);
    EXPECT_FALSE(manager.IsRunning());
    manager.Pause("never held", false);
    app.Run(1);
    EXPECT_NEAR(Report().time, 1, 0.02f);
}

TEST_F(Bookkeeping, EachTickIsRaisedAtMostOnceAFrameAndOnlyAfterItsPeriod) {
    VSTimer timer;
    Trace trace;
    timer.onSecondTick = [&] { trace("second"); };
    timer.onOneHundredMillisecondsTick = [&] { trace("tenth"); };
    timer.onTenMillisecondsTick = [&] { trace("hundredth"); };
    const auto frame = [&](float seconds) {
        timer.HandleUpdate(seconds);
        return trace.Take();
    };

    EXPECT_EQ(frame(5), "");
    timer.Init();
    // A long frame raises a tick once and does not catch up on the ones it skipped. A period has
    // to be exceeded: exactly one second does not yet raise the second, and 0.005 more does.
    EXPECT_EQ(frame(1), "tenth hundredth");
    EXPECT_EQ(frame(0.005f), "second");
    EXPECT_EQ(frame(0.09f), "hundredth");
    // A negative total is restored as 0. The remainders start afresh too: the 0.095 gathered for
    // the tenth plus 0.05 would otherwise have raised it.
    timer.RestoreTime(-5, 3);
    EXPECT_EQ(frame(0.05f), "hundredth");
    EXPECT_FLOAT_EQ(timer.TotalTime(), 0.05f);
    EXPECT_FLOAT_EQ(timer.WaveTime(), 3.05f);
}

TEST(RunRecords, TimesAreFormattedAndEachStartedMinutePaysACoin) {
    const std::pair<float, std::string> times[] = {
        {5, "00:05"}, {125.9f, "02:05"}, {3725, "1:02:05"}, {-1, ""}, {std::numeric_limits<float>::infinity(), ""}};
    // Fractions are cut off and not rounded, hours appear only when there are some, and a negative
    // or infinite time gives an empty text.
    for (const auto& [seconds, text] : times) EXPECT_EQ(MarkStatistics::TimeStr(seconds), text);
    for (const auto& [seconds, coins] : {std::pair(0.f, 0), {60.f, 1}, {61.f, 2}})
        EXPECT_EQ(MarkStatistics{.totalBattleTime = seconds}.GetSettlementCoinNum(), coins);
}

TEST(RunRecords, DamageAddsUpBySource) {
    const EnhanceTemplateVO module{.id = 101};
    VSDamageDetailManager details;
    details.AddDamageDetail(&module, 1, -1, "spark");
    details.AddDamageDetail(nullptr, 10, -1, "spark");
    // Only the round's figures are emptied here. The module's total goes on to 1 + 2 = 3, while
    // its round shows just the 2.
    details.ClearRoundDetail();
    details.AddDamageDetail(&module, 2, 7, "other");
    details.AddDamageDetail(nullptr, 20, -1, "spark");

    ASSERT_EQ(details.detailDic.size(), 2u);
    EXPECT_EQ(details.detailDic.at(101).damage, 3);
    // Damage without a module is gathered in an entry of its own, 10 + 20, although it shares the
    // text "spark" with the module.
    EXPECT_EQ(details.detailDic.begin()->second.damage, 30);
    EXPECT_EQ(details.roundDetialDic.at(101).damage, 2);
}

TEST_F(Bookkeeping, ModifiersAndUsedRevivesChangeTheRevivesLeft) {
    VSBattleDataController data;
    EXPECT_EQ(data.LessReviveTimes(), 0);
    data.InitReviveCount();
    const int usual = data.LessReviveTimes();
    FloatModifierAdd debt(-5);
    IntModifierAdd talent(2);
    data.reviveDatas[1].currentTimes.AddModifier(talent);
    data.usedReviveTimes[ReviveType::OutSide] = 1;
    data.GainCoinRate.AddModifier(debt);
    // The modifier adds 2 revives and one has been used, which leaves 1 more than usual.
    EXPECT_EQ(data.LessReviveTimes(), usual + 1);
    // The modifier of -5 would take the rate below zero, and it is held at 0.
    EXPECT_EQ(data.GainCoinRate.FinalValue(), 0);
}

TEST(RunRecords, AnEventScopeUndoesEachBindingOnceTheLastOneFirst) {
    Trace trace;
    EventScope scope;
    scope.Track([&] { trace("+a"); }, [&] { trace("-a"); });
    // The first action may be empty. When it is given, it runs at once inside Track.
    const auto link = scope.Track({}, [&] { trace("-b"); });
    scope.Track({}, [&] { trace("-c"); });
    link->Dispose();
    scope.Dispose();
    scope.Dispose();
    // The binding b was undone through its own link, so the scope skips it and goes from c back to
    // a. The second Dispose finds nothing left to undo.
    EXPECT_EQ(trace.Take(), "+a -b -c -a");
}

}  // namespace

}  // namespace tallivar
