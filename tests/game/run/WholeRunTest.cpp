// The game's own plan, played by the automatic player.
#include <set>

#include "engine/core/time/Time.h"
#include "engine/input/ScriptPad.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/warmup/BattleExitDiagnostics.h"
#include "tests/game/run/ShortRun.h"
#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {

namespace {

using testing::HasSubstr;
using testing::Not;

// Plays complete runs from short text scripts and checks what the game reports afterwards. Play
// runs a script in the current game, and Report, Session and Hero then read the state it left, so
// the order of the steps matters. ByTheFerry starts a run through the menus with four input
// devices. The pilot tests compare reports of separately built games, which works only if the same
// start gives the same run.
class WholeRun : public RunTest {};

TEST_F(WholeRun, TheFirstWaveCanBeSurvivedAndADefeatIsReported) {
    Play("begin neva 101 1\npilot average 19.6s");
    EXPECT_EQ(Report().wave, 1);
    EXPECT_GE(Report().kills, 6);
    EXPECT_GT(Report().health, 0);

    Play("qa /suicide\npilot new end");
    EXPECT_EQ(Report().outcome, "lost");
    EXPECT_THAT(Play("diary"), testing::ContainsRegex(R"("end":"1",.*"lost":\{"1":\{"all":)"));
}

TEST_F(WholeRun, IsWonInWaveTwelveAndPaysTheReportedCoin) {
    const std::string firstReport = Play("begin neva 101 1\nreport");
    const int coinBefore = TokenManager::Instance()->GetToken(TokenType::Coin);
    Play("qa \"/tgm 1\"\npilot good end");
    EXPECT_EQ(Report().outcome, "won");
    EXPECT_EQ(Report().wave, 12);
    EXPECT_THAT(log.warnings, testing::IsEmpty());

    // The session's figures are read before the next begin replaces the session. The product is
    // rounded down, so 101 coins at a rate of 1.5 would pay 151.
    const VSBattleDataController& data = *Session().Data;
    const int earned = FloorToInt(data.markStatistics.GetSettlementCoinNum() * data.GainCoinRate.FinalValue());
    EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), coinBefore + earned);

    // A second run from the same start must report exactly what the first did, so things the won
    // run left behind would show up here.
    EXPECT_EQ(Play("begin neva 101 1\nreport"), firstReport);
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("AfterExit: session=null, projectiles=0, battleCoroutines=0, activeAffixes=0")));
    EXPECT_THAT(log.warnings, testing::IsEmpty());
}

struct Boarding {
    std::string hand, script;
};

// Builds the presses by recursion: Paced("pad A", 2) gives the press and the wait twice, each on
// its own line. A negative count would never reach the end at zero.
std::string Paced(const std::string& press, int times) { return times == 0 ? "" : press + "\nrun 0.8s\n" + Paced(press, times - 1); }

class ByTheFerry : public RunTest, public testing::WithParamInterface<Boarding> {};

TEST_P(ByTheFerry, EachInputDeviceStartsTheSameRun) {
    Play("skip-tutorial\nrun 8s\nclick Start\nexpect walk 20s\nrun 1s\n" + GetParam().script + "\nexpect \"Wave 1\" 20s");
    EXPECT_EQ(Hero().status->statusID, 10001);
    EXPECT_EQ(Session().Data->hardLevel, 1);
    EXPECT_EQ(VSBattleManager::instance()->BattleSessionGeneration(), 1);
}

INSTANTIATE_TEST_SUITE_P(Hands, ByTheFerry,
                         testing::Values(Boarding{"keys", "hold W 1.5s\n" + Paced("press E", 7)},
                                         Boarding{"gamepad", "stick 0 1 1.5s\npad Y\nrun 0.4s\n" + Paced("pad A", 4)},
                                         Boarding{"mouse", "hold W 1.5s\nclick \"Night ferry\"\nrun 0.8s\n" + Paced("click 960 920", 2)},
                                         Boarding{"finger", "touch 0 300 800 300 680 1.7s\ntouch 0 \"Night ferry\"\nrun 0.8s\n" +
                                                                Paced("touch 0 960 920", 2)}),
                         [](const auto& boarding) { return boarding.param.hand; });

// ---- The automatic player

std::string ReportAfter(const std::function<void(App&)>& play) {
    const LogTrace quiet;
    App app(AppOptions::ForGame(Display::None));
    EXPECT_EQ(PlayScript(app, "begin neva 101 1").failure, "");
    play(app);
    return PlayScript(app, "report").output;
}

TEST(ThePilot, IsRepeatableAndChangesNothingByObserving) {
    // Written by letItPlay and read by playBack, so a played run must come before the played-back
    // one.
    std::vector<PilotHands::Move> moves;
    std::int64_t lastFrame = 0;
    const auto letItPlay = [&](App& app) {
        EXPECT_EQ(PlayScript(app, "pilot average 70s").failure, "");
        moves = The<Pilot>().Hands().Record();
        lastFrame = Time::Frame();
    };
    const auto playBack = [&](App& app) {
        The<ScriptPad>().PlugIn();
        // Makes each recorded move in its own frame, before the step that advances the clock. The
        // iterator moves on only when the frames are equal, so a move from a frame before the loop
        // starts would hold up all later ones.
        for (auto move = moves.begin(); Time::Frame() < lastFrame; app.Step()) {
            for (; move != moves.end() && move->frame == Time::Frame(); ++move) move->Make();
        }
    };

    const std::string report = ReportAfter(letItPlay);
    // Reports of runs without a kill could be equal too easily, so the pilot must have achieved
    // something.
    EXPECT_THAT(report, Not(HasSubstr("\"kills\":0")));
    EXPECT_EQ(ReportAfter(letItPlay), report);
    EXPECT_EQ(ReportAfter(playBack), report);
}

TEST_F(WholeRun, ThePilotReactsToAThreatAfterItsReactionTime) {
    for (const PilotCharacter& character : pilotCharacters) {
        Play(Format("begin neva 101 1 calm\npilot {0} 1s", character.name));
        // The record goes on growing over both pilot commands, so its size now is the index of the
        // first move after the threat appears.
        const size_t movesAtRest = The<Pilot>().Hands().Record().size();
        const std::int64_t appeared = Time::Frame();
        Session().Spawn->Spawn("grudge", {2, 0, 0});
        Play(Format("pilot {0} 1s", character.name));

        // Frames become seconds at 60 a second. With a reaction time of 0.3 s, a move 20 frames
        // later counts as 0.33 s and passes, as up to 0.41 s is allowed.
        const float answeredAfter = (The<Pilot>().Hands().Record().at(movesAtRest).frame - appeared) / 60.f;
        EXPECT_GE(answeredAfter, character.reactionTime) << character.name;
        EXPECT_LE(answeredAfter, character.reactionTime + 0.11f) << character.name;
    }
}

TEST_F(WholeRun, ThePilotReportsAnUnknownWindowAndAStoppedClock) {
    Begin();
    EXPECT_THAT(PlayScript(app, "open UI_Win_Option\npilot new 10s").failure, HasSubstr("doesn't know the window UI_Win_Option"));
    Play("close UI_Win_Option");
    VSBattleManager::instance()->Pause(true);
    EXPECT_THAT(PlayScript(app, "pilot new 60s").failure, HasSubstr("clock stands"));
}

}  // namespace

}  // namespace tallivar
