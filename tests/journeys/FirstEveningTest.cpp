// What a new player passes on the first evening, from an empty data folder.
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

class FirstEvening : public RunTest {
protected:
    static bool IsOnSquare() { return Visitor::View()->IsCurrentView<UI_View_OutSide>(); }
    static int Coin() { return TokenManager::Instance()->GetToken(TokenType::Coin); }

    // The pilot fights; whatever else is on the screen is confirmed.
    void PlayHome(std::string_view pilot) {
        for (int turn = 0; turn < 600 && !IsOnSquare(); ++turn) {
            Play(VSBattleManager::IsStartBattle() ? Format("pilot {0} 2s", pilot) : "run 0.5s\npad A");
        }
        ASSERT_TRUE(IsOnSquare());
    }
};

TEST_F(FirstEvening, LeadsFromTheTutorialThroughAWholeRunToItsCoinOnTheSquare) {
    Play("expect Start 30s\nrun 2s\nclick Start");
    PlayHome("new");
    const int taught = Coin();
    EXPECT_GT(taught, 0);

    Play("run 2s\nstick 0 1 1.5s\nrun 1s\npad Y\nrun 1s");
    for (int presses = 0; presses < 8 && !VSBattleManager::IsStartBattle(); ++presses) Play("pad A\nrun 0.8s");
    Play("expect \"Wave 1\" 20s\nqa \"/tgm 1\"\npilot good end");
    EXPECT_EQ(Report().outcome, "won");
    PlayHome("good");
    EXPECT_GT(Coin(), taught);
}

}  // namespace
}  // namespace tallivar
