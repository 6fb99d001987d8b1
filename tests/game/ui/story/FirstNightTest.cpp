// The tutorial, from Start on an empty save to the square.
#include <algorithm>

#include "engine/core/Screen.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/run/loot/VSShopController.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/saving/GameManager.h"
#include "game/story/tutorial/TutorialManager.h"
#include "game/story/tutorial/UI_Win_BattleMessageMask.h"
#include "game/story/tutorial/UI_Win_TutorialComic.h"
#include "game/ui/battle/shop/UI_Win_Shop.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

class FirstNight : public RunTest {
protected:
    void PressStart() {
        Play("expect Start 30s\nrun 2s\nclick Start");
        ASSERT_TRUE(RunUntil(UI_Win_TutorialComic::IsOpened, 30));
    }

    static std::optional<TutorialType> Step() {
        return TutorialManager::HasInstance() ? TutorialManager::instance()->dataPlayManager.CurrentType() : std::nullopt;
    }

    // Lets the pilot play until that step shows, and notes the steps on the way.
    bool PlayUntil(TutorialType wanted) {
        for (int turn = 0; turn < 200 && Step() != wanted; ++turn) {
            Play(Step() || !VSBattleManager::IsStartBattle() ? "run 0.5s\npad A" : "pilot new 2s");
            if (Step() && std::ranges::count(seen, *Step()) == 0) seen.push_back(*Step());
        }
        return Step() == wanted;
    }

    static bool IsOnSquare() { return Visitor::View()->IsCurrentView<UI_View_OutSide>(); }

    std::vector<TutorialType> seen;
};

TEST_F(FirstNight, TeachesInOrderPaysAndIsPlayedOnce) {
    PressStart();
    using enum TutorialType;
    ASSERT_TRUE(PlayUntil(FirstTimeIntroduceRunAwayButton));
    EXPECT_THAT(seen,
                testing::ElementsAre(FirstShop, FirstIntroduceModule, FirstPurchaseBunEnhance, GetBiggerThanTwoModuleFirstPurchaseButton,
                                     FirstIntroduceRepeatModule, FirstIntroduceLockButton, FirstIntroduceBattleViewEnergy, LevelUp,
                                     SecondShop, FirstTripleModule, AllShopCommodityPurchased, FirstIntroduceSkill, BossDead, ThirdShop,
                                     FirstTimeSurviveTide, FirstTimeIntroduceRunAwayButton));

    Play("pilot new end");
    for (int presses = 0; presses < 30 && !IsOnSquare(); ++presses) Play("run 1s\npad A");
    EXPECT_TRUE(IsOnSquare());
    EXPECT_GE(TokenManager::Instance()->GetToken(TokenType::Coin), 80);
    EXPECT_TRUE(PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel);
}

class FirstShopBy : public FirstNight, public testing::WithParamInterface<std::string> {};

TEST_P(FirstShopBy, BuysTheBunAndOneGiggleAndNothingElse) {
    PressStart();
    ASSERT_TRUE(PlayUntil(TutorialType::FirstShop));
    EXPECT_EQ(Session().Shop->CurrentTokenValue(), 3);

    for (int presses = 0; presses < 30 && Step(); ++presses) {
        std::vector<Area> holes;
        app.Run(0.6f);
        UI_Win_BattleMessageMask::Instance()->WindowParam()->shown.getHoles(holes);
        ASSERT_EQ(holes.size(), 1u);
        const Vec2 place = holes[0].Centre();
        Play(GetParam() == "press E" ? GetParam() : Format("{0} {1} {2}", GetParam(), RoundToInt(place.x), RoundToInt(1080 - place.y)));
    }
    EXPECT_FALSE(Step());
    EXPECT_EQ(Session().Shop->CurrentTokenValue(), 0);
}
INSTANTIATE_TEST_SUITE_P(Hands, FirstShopBy, testing::Values("press E", "click", "touch 0"));

TEST_F(FirstNight, LeftHalfWayItLeavesNothingForTheNextRun) {
    PressStart();
    ASSERT_TRUE(PlayUntil(TutorialType::FirstPurchaseBunEnhance));
    GameManager::instance()->BackToMenu();
    app.Run(3);
    EXPECT_TRUE(PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel);
    EXPECT_FALSE(TutorialManager::HasInstance());
    EXPECT_FALSE(UI_Win_BattleMessageMask::IsOpened());

    Begin("neva 101 1");
    EXPECT_FALSE(Hero().buffManager->HasBuffEntity(TutorialManager::ImmortoalBuffID));
    Qa("/tgm 1");
    ASSERT_TRUE(RunUntil([] { return Visitor::Window()->HasInputBlocker(); }, 40));
    Play("pilot new until BtnRefresh");
    EXPECT_FALSE(Session().Shop->CanContinue);
}

class FirstNightWithMonkey : public FirstNight, public testing::WithParamInterface<TutorialType> {};

TEST_P(FirstNightWithMonkey, CanStillBeFinished) {
    PressStart();
    ASSERT_TRUE(PlayUntil(GetParam()));
    Play("monkey 300");
    InputBindingManager::ResetToDefault(0);
    for (int presses = 0; presses < 5 && Visitor::Window()->HasInputBlocker(); ++presses) Play("run 0.6s\npad B");
    if (VSBattleManager::IsStartBattle()) Play("pilot new end");
    EXPECT_FALSE(VSBattleManager::IsStartBattle());
}
INSTANTIATE_TEST_SUITE_P(Steps, FirstNightWithMonkey, testing::Values(TutorialType::FirstShop, TutorialType::LevelUp));

TEST(Comic, ShowsTheWholePanelsOfItsRange) {
    const struct {
        int start, end, clips, first, last;
    } cases[] = {{0, 3, 6, 0, 2}, {4, 5, 6, 4, 4}, {0, 4, 6, 0, 4}, {0, 4, 5, 0, 2}, {3, 1, 6, 2, 4}, {-1, -1, 6, 0, 4}};
    for (const auto& c : cases) EXPECT_EQ(UI_Win_TutorialComic::PanelsOf(c.start, c.end, c.clips), std::pair(c.first, c.last));
    EXPECT_FALSE(UI_Win_TutorialComic::PanelsOf(0, 3, 0));
}

}  // namespace

}  // namespace tallivar
