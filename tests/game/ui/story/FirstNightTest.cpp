// The tutorial, from the start with an empty save to the square.
#include <algorithm>
#include <functional>

#include "engine/core/Random.h"
#include "engine/core/Screen.h"
#include "engine/core/time/Time.h"
#include "engine/render/gpu/Page.h"
#include "engine/ui/Visible.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/text/I18n.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/saving/GameManager.h"
#include "game/story/tutorial/TutorialManager.h"
#include "game/story/tutorial/UI_Win_BattleMessageMask.h"
#include "game/story/tutorial/UI_Win_TutorialComic.h"
#include "game/story/windows/UI_Win_BattleMessage.h"
#include "game/ui/battle/rewards/RewardWindows.h"
#include "game/ui/battle/shop/UI_Win_Shop.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tests/game/ui/story/Newcomer.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

using enum TutorialType;
constexpr int lightsOn = 4;

class FirstNight : public RunTest {
protected:
    void PressStart(std::string_view press = "click Button-Start") {
        Play(Format("expect Button-Start 30s\nrun 2s\n{0}", press));
        ASSERT_TRUE(RunUntil(UI_Win_TutorialComic::IsOpened, 30));
    }

    // Leaves the first wave by that button of the options, and gives the hero a level right afterwards.
    void RiseAfterLeavingBy(std::string_view button) {
        PressStart();
        while (!VSBattleManager::IsStartBattle()) Play("run 1s\npad A");
        Play(Format("press Escape\nrun 1s\nclick Leave\nrun 1s\nclick \"{0}\"\nrun 1s\nclick \"All right\"", button));
        Hero().status->AddExp(Hero().status->LevelUpNeedExp());
    }

    static std::optional<TutorialType> Step() {
        return TutorialManager::HasInstance() ? TutorialManager::instance()->dataPlayManager.CurrentType() : std::nullopt;
    }

    // Lets the simulated player continue until this step is shown, and records all steps.
    bool PlayUntil(TutorialType wanted) {
        for (int turn = 0; turn < 200 && Step() != wanted; ++turn) {
            const char* press = Step() == LevelUp ? "run 0.5s\npad A 0.6s" : "run 0.5s\npad A";
            Play(Step() || !VSBattleManager::IsStartBattle() ? press : "pilot new 2s");
            if (Step() && std::ranges::count(seen, *Step()) == 0) seen.push_back(*Step());
        }
        return Step() == wanted;
    }

    // Plays one move after the other and records the steps.
    testing::AssertionResult Arrives(const std::function<std::string()>& nextMove) {
        for (int moves = 0; moves < 2500 && !IsOnSquare(); ++moves) {
            Play(nextMove());
            if (Step() && std::ranges::count(seen, *Step()) == 0) seen.push_back(*Step());
        }
        const Glance last = TakeGlance();
        return IsOnSquare() ? testing::AssertionSuccess() : testing::AssertionFailure() << "ended at " << last.topWindowName;
    }

    static bool IsOnSquare() { return Visitor::View()->IsCurrentView<UI_View_OutSide>(); }

    std::vector<TutorialType> seen;
};

TEST_F(FirstNight, TellsWhoeverClicksOnTheGroundHowToWalkThere) {
    PressStart();
    while (!VSBattleManager::IsStartBattle()) Play("run 1s\nclick 900 600");
    Play("run 1s\nclick 1300 500\nrun 0.5s");
    EXPECT_TRUE(FindVisible(ToLocalizeStr("11_28")));
}

TEST_F(FirstNight, TellsFingersWhichButtonDodgesUntilTheyHaveDodged) {
    PressStart("touch 0 Button-Start");
    while (!VSBattleManager::IsStartBattle()) Play("run 1s\ntouch 0 900 600");
    Play("run 1s\nexpect dodge\ntouch 0 Button_Dodog\nrun 1s");
    EXPECT_FALSE(FindVisible("dodge"));
}

TEST_F(FirstNight, TeachesInOrderPaysAndIsPlayedOnce) {
    PressStart();
    const double start = Time::UnscaledNow();
    while (!VSBattleManager::IsStartBattle()) Play("run 1s\npad A");
    EXPECT_LT(Time::UnscaledNow() - start, 20) << "until the first step";
    ASSERT_TRUE(PlayUntil(FirstTimeIntroduceRunAwayButton));
    EXPECT_THAT(seen,
                testing::ElementsAre(FirstShop, FirstIntroduceModule, FirstPurchaseBunEnhance, GetBiggerThanTwoModuleFirstPurchaseButton,
                                     FirstIntroduceRepeatModule, FirstIntroduceLockButton, FirstIntroduceBattleViewEnergy, LevelUp,
                                     SecondShop, FirstTripleModule, AllShopCommodityPurchased, FirstIntroduceSkill, BossDead, ThirdShop,
                                     FirstTimeSurviveTide, FirstTimeIntroduceRunAwayButton));

    Play("pilot new end");
    for (int presses = 0; presses < 30 && !IsOnSquare(); ++presses) Play("run 1s\npad A");
    EXPECT_TRUE(IsOnSquare());
    EXPECT_LT(Time::UnscaledNow() - start, 200);
    EXPECT_GE(TokenManager::Instance()->GetToken(TokenType::Coin), 80);
    EXPECT_TRUE(PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel);
}

TEST_F(FirstNight, TheFirstDishIsHeldAsItsCardSays) {
    const auto isServed = [] { return Visitor::Window()->IsOpened<UI_Win_LevelUPReward>(); };
    PressStart();
    ASSERT_TRUE(PlayUntil(LevelUp));
    Play("run 2s\npress E\nrun 0.6s\npad A\nrun 0.6s\npress E\nrun 0.6s");
    EXPECT_TRUE(isServed());
    Play("hold E 0.6s\nrun 1s");
    EXPECT_FALSE(isServed());
    EXPECT_NE(Step(), LevelUp);
}

TEST_F(FirstNight, ALevelThatComesWhileTheRunEndsIsntExplained) {
    RiseAfterLeavingBy("End the run");
    Play("run 0.5s");
    EXPECT_FALSE(Step());
    Play("expect \"To the square\" 10s");
}

TEST_F(FirstNight, ALevelThatComesOnTheWayToTheTitleIsntExplained) {
    RiseAfterLeavingBy("To the title");
    app.Step();
    EXPECT_FALSE(Step());
}

struct Evening {
    const char* name;
    Newcomer::Hand hand;
    const char* setting;
    const char* start;
};

// Uses only one device, with a different language and aspect ratio for each.
class FirstNightBy : public FirstNight, public testing::WithParamInterface<Evening> {
protected:
    // The message must not cover the element that it explains.
    void LookAtStep() {
        std::vector<Area> holes;
        UI_Win_BattleMessageMask::Instance()->WindowParam()->shown.getHoles(holes);
        const Area slip = UI_Win_BattleMessage::Instance()->WindowParam()->slip->groupMessageUI->ScreenBox();
        const Area screen{{}, The<Screen>().Size()};
        for (const Area& hole : holes) {
            EXPECT_TRUE(hole.Within(slip).Empty()) << NameOfMember(*Step());
            EXPECT_TRUE(screen.Contains(hole.Centre())) << NameOfMember(*Step());
        }
        const bool speaksOnly = Step() == BossDead || Step() == ThirdShop;
        const bool showsDish = Step() == LevelUp;
        EXPECT_EQ(holes.size(), speaksOnly ? 0u : showsDish ? 2u : 1u) << NameOfMember(*Step());
    }
};

TEST_P(FirstNightBy, LeadsFromStartToTheSquare) {
    Play(GetParam().setting);
    PressStart(GetParam().start);
    Newcomer newcomer(GetParam().hand);
    ASSERT_TRUE(Arrives([&] {
        if (Step()) LookAtStep();
        return newcomer.NextMove();
    }));
    EXPECT_THAT(
        seen, testing::IsSupersetOf({FirstShop, FirstPurchaseBunEnhance, LevelUp, SecondShop, FirstTripleModule, AllShopCommodityPurchased,
                                     FirstIntroduceSkill, ThirdShop, FirstTimeSurviveTide, FirstTimeIntroduceRunAwayButton}));
    EXPECT_GE(TokenManager::Instance()->GetToken(TokenType::Coin), 80);
    EXPECT_FALSE(AchievementManager::Instance()->IsCompleted(lightsOn));
    EXPECT_LE(The<PageStack>().MostAtOnce(), 12) << "the comic needs its pages beside those of a run";
}
INSTANTIATE_TEST_SUITE_P(Hands, FirstNightBy,
                         testing::Values(Evening{"Keys", Newcomer::Hand::Keys, "language Chinese\nsize 1440 1080", "press E"},
                                         Evening{"Mouse", Newcomer::Hand::Mouse, "language Chinese", "click Button-Start"},
                                         Evening{"Finger", Newcomer::Hand::Finger, "size 2400 1080", "touch 0 Button-Start"}),
                         [](const auto& test) { return test.param.name; });

// Players who don't follow the tutorial.
struct Contrary {
    const char* name;
    // Called before each normal move. If it returns lines, they replace the move.
    std::string (*act)(int move);
};

const char* const hands[] = {"press E", "click 960 540", "touch 0 960 540", "pad A"};
CharacterTotalController* Boss() {
    for (const Loan<CharacterTotalController>& enemy : VSBattleManager::CurrentSession()->Total->totalList) {
        if (enemy && !enemy->IsDead() && enemy->status->statusID == TutorialManager::BOSSID) return enemy.Get();
    }
    return nullptr;
}

const Contrary contraries[] = {
    {"NeverMoves", [](int) -> std::string { return TakeGlance().window || TakeGlance().tideClock ? "" : "run 1s"; }},
    {"ConfirmsAllTheTime", [](int move) -> std::string { return move % 6 ? "press E\npress E\npress E\npress E\npress E" : ""; }},
    {"ReservesAndSellsAndRefreshesAndLeaves",
     [](int move) -> std::string {
         const char* const keys[] = {"press C", "press D", "press C", "press R", "press Escape", "press A", "press Q", "press F"};
         const Glance seen = TakeGlance();
         if (seen.window && seen.window->name == "UI_Win_Option") return "press Escape";
         return seen.window && move % 30 < 8 ? keys[move % 8] : "";
     }},
    {"ChangesHands", [](int move) -> std::string { return TakeGlance().window && move % 5 ? hands[move % 4] : ""; }},
    {"KillsTheBossAtOnce",
     [](int) -> std::string {
         if (CharacterTotalController* boss = VSBattleManager::CurrentSession() ? Boss() : nullptr) boss->status->SetHP(1);
         return "";
     }},
    {"LetsTheBossLive",
     [](int move) -> std::string {
         CharacterTotalController* boss = VSBattleManager::CurrentSession() && move < 600 ? Boss() : nullptr;
         if (boss) boss->status->SetHP(boss->status->MaxHP());
         return "";
     }},
    {"StaysInTheTide", [](int) -> std::string { return TakeGlance().window || !TakeGlance().tideClock ? "" : "run 2s"; }},
};

class FirstNightOfOneWho : public FirstNight, public testing::WithParamInterface<Contrary> {};

TEST_P(FirstNightOfOneWho, StillLeadsToTheSquare) {
    PressStart();
    Newcomer newcomer(Newcomer::Hand::Keys);
    EXPECT_TRUE(Arrives([&, move = 0]() mutable {
        const std::string instead = GetParam().act(move++);
        return instead.empty() ? newcomer.NextMove() : instead;
    }));
}
INSTANTIATE_TEST_SUITE_P(Contraries, FirstNightOfOneWho, testing::ValuesIn(contraries), [](const auto& test) { return test.param.name; });

TEST_F(FirstNight, ALevelInAWavesLastFrameIsExplainedToo) {
    PressStart();
    Newcomer newcomer(Newcomer::Hand::Keys);
    while (!VSBattleManager::IsStartBattle()) Play(newcomer.NextMove());
    Session().Wave->onWaveEnd.Add(&Hero(), [] { Hero().status->AddExp(30); });
    ASSERT_TRUE(Arrives([&] { return newcomer.NextMove(); }));
    EXPECT_THAT(seen, testing::IsSupersetOf({LevelUp, FirstShop, FirstPurchaseBunEnhance, SecondShop, ThirdShop}));
}

// A dish that the player already knows raises no event.
TEST_F(FirstNight, AllDishesMayBeKnown) {
    PressStart();
    Newcomer newcomer(Newcomer::Hand::Keys);
    while (!VSBattleManager::IsStartBattle()) Play(newcomer.NextMove());
    for (int dish = 1301; dish <= 1307; ++dish) Qa(Format("/adde {0} 1", dish));
    ASSERT_TRUE(Arrives([&] { return newcomer.NextMove(); }));
    EXPECT_THAT(seen, testing::IsSupersetOf({LevelUp, SecondShop, AllShopCommodityPurchased, ThirdShop}));
}

class FirstNightLeftAt : public FirstNight, public testing::WithParamInterface<TutorialType> {};

TEST_P(FirstNightLeftAt, LeavesNothingForTheNextRun) {
    PressStart();
    ASSERT_TRUE(PlayUntil(GetParam()));
    GameManager::instance()->BackToMenu();
    app.Run(3);
    EXPECT_TRUE(PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel);
    EXPECT_FALSE(TutorialManager::HasInstance());
    EXPECT_FALSE(UI_Win_BattleMessageMask::IsOpened() || UI_Win_BattleMessage::IsOpened());

    Begin("neva 101 1");
    EXPECT_FALSE(Hero().buffManager->HasBuffEntity(TutorialManager::ImmortoalBuffID));
    Qa("/tgm 1");
    ASSERT_TRUE(RunUntil([] { return Visitor::Window()->HasInputBlocker(); }, 40));
    Play("pilot new until BtnRefresh");
    EXPECT_FALSE(Session().Shop->CanContinue);
    EXPECT_FALSE(UI_Win_BattleMessageMask::IsOpened());
}
INSTANTIATE_TEST_SUITE_P(Steps, FirstNightLeftAt,
                         testing::Values(FirstPurchaseBunEnhance, LevelUp, FirstIntroduceSkill, ThirdShop, FirstTimeSurviveTide));

// Seconds after the start button was pressed: during loading, and during the comic.
class FirstNightLeftAfter : public FirstNight, public testing::WithParamInterface<float> {};

TEST_P(FirstNightLeftAfter, IsOverAndLetsTheNextPressLeadToTheSquare) {
    Play("expect Button-Start 30s\nrun 2s\nclick Button-Start");
    app.Run(GetParam());
    Visitor::Level()->BackToMenu();
    app.Run(3);
    EXPECT_FALSE(TutorialManager::HasInstance());
    EXPECT_FALSE(UI_Win_TutorialComic::IsOpened());
    Play("expect Button-Start 10s\nrun 2s\nclick Button-Start");
    EXPECT_TRUE(RunUntil(IsOnSquare, 20));
}
INSTANTIATE_TEST_SUITE_P(Moments, FirstNightLeftAfter, testing::Values(0.1f, 0.3f, 0.6f, 1.f, 1.5f, 2.5f));

class FirstNightWithMonkey : public FirstNight, public testing::WithParamInterface<int> {};

TEST_P(FirstNightWithMonkey, CanStillBeFinished) {
    constexpr TutorialType moments[] = {FirstShop, LevelUp, SecondShop, FirstIntroduceSkill, ThirdShop, FirstTimeSurviveTide};
    PressStart();
    ASSERT_TRUE(PlayUntil(moments[GetParam() % std::size(moments)]));
    The<Random>().Seed(GetParam());
    Play("monkey 500");
    InputBindingManager::ResetToDefault(0);
    for (int presses = 0; presses < 5 && Visitor::Window()->HasInputBlocker(); ++presses) Play("run 0.6s\npad B");
    if (VSBattleManager::IsStartBattle()) Play("pilot new end");
    EXPECT_FALSE(VSBattleManager::IsStartBattle());
}
INSTANTIATE_TEST_SUITE_P(Seeds, FirstNightWithMonkey, testing::Range(0, 4));

TEST(Comic, ShowsTheCompletePanelsInARange) {
    const struct {
        int start, end, clips, first, last;
    } cases[] = {{0, 3, 6, 0, 2}, {4, 5, 6, 4, 4}, {0, 4, 6, 0, 4}, {0, 4, 5, 0, 2}, {3, 1, 6, 2, 4}, {-1, -1, 6, 0, 4}, {0, 3, 1, 0, 0}};
    for (const auto& c : cases) EXPECT_EQ(UI_Win_TutorialComic::PanelsOf(c.start, c.end, c.clips), std::pair(c.first, c.last));
    EXPECT_FALSE(UI_Win_TutorialComic::PanelsOf(0, 3, 0));
}

}  // namespace

}  // namespace tallivar
