#include <tuple>

#include "game/Framework/boot/Visitor.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/run/BattleSession.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/battle/flow/pass/UI_Win_ShowBattlePass.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/hub/HubWindow.h"
#include "tests/game/ui/ledgers/LedgersTest.h"

namespace tallivar {
namespace {

struct LedgerHand {
    std::string name;
    std::vector<std::string> claims, claimsAllAndBuys, buysLevel, buysModule, takesErrand;

    friend std::ostream& operator<<(std::ostream& out, const LedgerHand& hand) { return out << hand.name; }
};

// clang-format off
const LedgerHand ledgerHands[] = {
    {"keys", {"press E"}, {"press S", "press E", "press Escape", "press A", "press E", "press S", "press E"},
     {"press D", "press D", "press W", "press E", "press E"},
     {"press W", "press D", "press E", "press W", "press D", "press E"},
     {"press E", "press E", "press E"}},
    {"gamepad", {"pad up", "pad A"}, {"pad A", "pad B", "pad left", "pad A", "pad down", "pad A"},
     {"pad right", "pad right", "pad up", "pad A", "pad A"},
     {"pad RB", "pad up", "pad right", "pad A"}, {"pad down", "pad up", "pad A", "pad A", "pad A"}},
    {"mouse", {"click 1030 350"}, {"click BtnClaimAll", "click 960 1000", "click BtnPurchase", "click BtnUnlock"},
     {"click BtnLevel", "click BtnConfirm"},
     {"click TabThings", "click 376 338", "click BtnBuy"}, {"click 530 400", "click BtnAccept"}},
    {"finger", {"touch 0 1030 350"}, {"touch 0 BtnClaimAll", "touch 0 960 1000", "touch 0 BtnPurchase", "touch 0 BtnUnlock"},
     {"touch 0 BtnLevel", "touch 0 BtnConfirm"},
     {"touch 0 TabThings", "touch 0 376 338", "touch 0 BtnBuy"}, {"touch 0 530 400", "touch 0 BtnAccept"}},
};
// clang-format on

class SecondEvening : public LedgersTest, public testing::WithParamInterface<LedgerHand> {
protected:
    void Visit(const std::string& window, const std::vector<std::string>& lines) {
        Do({"open " + window});
        Do(lines);
        Visitor::Window()->CloseAll();
        app.Run(0.5f);
    }
};

TEST_P(SecondEvening, ClaimsBuysAndTakesAnErrand) {
    OpenThePass();
    Visit("UI_Win_Achievement", GetParam().claims);
    EXPECT_TRUE(Achievements().IsClaimed(1));

    Give(TokenType::Gem, 8);
    Visit("UI_Win_BattlePass", GetParam().claimsAllAndBuys);
    EXPECT_EQ(Coin(), 30);
    EXPECT_TRUE(Pass().IsPurchased);
    Give(TokenType::Gem, 1);
    Visit("UI_Win_BattlePass", GetParam().buysLevel);
    EXPECT_EQ(Pass().CurrentLevel, 1);

    Give(TokenType::Coin, 200);
    Visit("UI_Win_Handbook", GetParam().buysModule);
    EXPECT_TRUE(EnhanceUnlockManager::Instance()->IsUsable(306));

    Do({"begin neva 101 1 calm", "run 0.1s"});  // until fingers may press
    Do(GetParam().takesErrand);
    EXPECT_TRUE(Session().BattlePassController->currentBattlePassQuest);
    EXPECT_FALSE(Visitor::Window()->HasInputBlocker());
}
INSTANTIATE_TEST_SUITE_P(ByEachHand, SecondEvening, testing::ValuesIn(ledgerHands));

TEST_F(LedgersTest, AfterBuyingALevelTheNextPressClaimsItsReward) {
    OpenThePass();
    Give(TokenType::Gem, 9);
    Do({"open UI_Win_BattlePass", "pad right", "pad right", "pad up", "pad A"});
    EXPECT_TRUE(Shows("Pay 1 Gem for the stamps that this level lacks?"));
    Do({"pad A", "pad A"});
    EXPECT_TRUE(Pass().IsClaimed(1, false));
    EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Gem), 8);
}

// The choice opens in the moment when a player puts his thumbs on the stick and the buttons.
TEST_F(LedgersTest, ThumbsOnTheControlsDontDismissTheErrands) {
    OpenThePass();
    Do({"size 2400 1080", "begin neva 101 1 calm", "touch 0 268 830", "touch 0 2240 930"});
    EXPECT_TRUE(Visitor::Window()->HasInputBlocker());
    Do({"touch 0 200 200"});
    EXPECT_FALSE(Visitor::Window()->HasInputBlocker());
}

TEST_F(LedgersTest, ARunsStampsAreAddedOnceWheneverTheShowIsSkipped) {
    OpenThePass();
    Begin();
    Visitor::Window()->CloseAll();
    VSBattlePassController& errands = *Session().BattlePassController;
    errands.SetCurrentBattlePassQuest({1, 1, &BattlePassQuestDataManager::instance()->BattlePassQuestDatas.front()});
    Happen({.amount = 600});
    EXPECT_EQ(errands.EndOfRunExp(1, 0, true), 0);

    // Skips the animation at different moments, and after its end.
    for (int skipAfter = 0; skipAfter <= 80; skipAfter += skipAfter < 64 ? 2 : 8) {
        Pass() = {.battlePassID = 1};
        errands.PayExperience(1, false);
        int callbacks = 0;
        const auto window = UI_Win_ShowBattlePass::Instance();
        const auto opening = std::make_shared<KeshShowBattlePassUIParam>();
        opening->battlePassID = 1;
        opening->onClose = [&] { ++callbacks; };
        OpenDealt(window, opening);
        ASSERT_TRUE(RunUntil([&] { return window->IsOpen(); }));
        for (int frame = 0; frame < skipAfter; ++frame) app.Step();
        for (int twice = 0; twice < 2; ++twice) window->AbortPlayAndComplete();
        app.Run(0.5f);
        EXPECT_EQ(std::tuple(Pass().CurrentLevel, Pass().CurrentExp, callbacks), std::tuple(1, 0.f, 1)) << skipAfter;
        EXPECT_THAT(window->Parts().startFlyPos->Items(), testing::IsEmpty());
        window->CloseSelf();
        app.Run(0.5f);
    }
}

}  // namespace
}  // namespace tallivar
