#include <set>

#include "engine/animation/clips/Clip.h"
#include "engine/input/ScriptPad.h"
#include "engine/ui/Visible.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "game/battle/Needs.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/FodderManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "tests/screens/hands/Unreachable.h"
#include "tests/screens/run/LootTest.h"

namespace tallivar {
namespace {

using Kind = RewardWindowKind;

struct RewardCase {
    std::string name;
    Kind kind;
    std::vector<int> offers;
    int joins;   // how many enhancements the hero gets by accepting
    int refund;  // 0 if the offers can't be refused
    bool swapsModules;

    friend std::ostream& operator<<(std::ostream& out, const RewardCase& window) { return out << window.name; }
};

// Neva's special attack can't use a prop, so the last window gives nothing.
const RewardCase rewardCases[] = {
    {"Dish", Kind::LevelUp, {102}, 1, 1, true},
    {"Boss", Kind::BossChoice, {0, 0, 0}, 1, 0, false},
    {"Show", Kind::Show, {102, 1302}, 2, 2, true},
    {"PickOne", Kind::Select, {102, 202, 203}, 1, 1, true},
    {"Prop", Kind::ActiveProp, {2001, 2002}, 0, 0, false},
};

class EachRewardWindow : public LootTest, public testing::WithParamInterface<RewardCase> {
protected:
    void Open(const Ids& offers = GetParam().offers) {
        const std::shared_ptr<RewardUIParam> param = RewardOf(GetParam().kind, offers);
        param->onClosed = [this] { ++closings; };
        ++openings;
        ownedBefore = OwnedInAll();
        tokensBefore = Shop().CurrentTokenValue();
        Queue().Show(param);
        app.RunWhileLoading();
        app.Run(0.5);
    }
    static int OwnedInAll() {
        int count = 0;
        for (const Enhancement& owned : HeroEnhancements()->EnhanceList()) count += owned->CurrentEnhanceLevel();
        return count;
    }
    static KeshRewardParam& Parts() { return FindRewardWindow(GetParam().kind)->NeedComponent<KeshRewardParam>(); }

    void ExpectEnded(int joined, int paid) {
        app.Run(1.5);
        EXPECT_EQ(TopWindow(), "");
        EXPECT_TRUE(VSBattleManager::IsRunning() && !Queue().IsBusy());
        EXPECT_EQ(closings, openings);
        EXPECT_EQ(OwnedInAll() - ownedBefore, joined);
        EXPECT_EQ(Shop().CurrentTokenValue() - tokensBefore, paid);
        EXPECT_TRUE(BooksBalance());
    }

    int openings = 0, closings = 0, ownedBefore = 0, tokensBefore = 0;
};

TEST_P(EachRewardWindow, AllowsOneDecisionPerOpening) {
    const RewardCase& window = GetParam();
    Open();
    EXPECT_FALSE(VSBattleManager::IsRunning());
    Play("pad A 0.3s\nrun 0.4s");
    EXPECT_NE(TopWindow(), "");
    Play("pad A 1.5s");
    ExpectEnded(window.joins, 0);

    Open();
    Play("click Reward1");
    for (const Ref<Button>& button : {Parts().btnAccept, Parts().btnAccept, Parts().btnRefuse}) button->clicked.Raise();
    ExpectEnded(window.joins, 0);

    Open();
    if (window.refund == 0) {
        Play("pad B 1s\nexpect \"Take one first.\"");
        Visitor::Window()->CloseAll();
        return ExpectEnded(0, 0);
    }
    Play("click Reward1");
    for (const Ref<Button>& button : {Parts().btnRefuse, Parts().btnRefuse, Parts().btnAccept}) button->clicked.Raise();
    ExpectEnded(0, window.refund);

    Open();
    Play("hold Escape 0.6s");
    ExpectEnded(0, window.refund);
}

TEST_P(EachRewardWindow, AlwaysLetsTheRunContinue) {
    const RewardCase& window = GetParam();
    Open();
    Visitor::Window()->CloseAll(false);
    ExpectEnded(0, 0);

    Open({});
    ExpectEnded(0, 0);
    if (window.refund == 0) return;

    Open();
    Shop().CanSell = [] { return false; };
    Play("click BtnRefuse\nrun 1.5s");
    EXPECT_NE(TopWindow(), "");
    Shop().CanSell = nullptr;
    Play("click BtnRefuse");
    Parts().animExit->Anim().Stop();
    ExpectEnded(0, window.refund);

    Open();
    Parts().animExit->clips.clear();
    Play("click BtnRefuse");
    ExpectEnded(0, window.refund);
}

TEST_P(EachRewardWindow, IgnoresButtonsHeldSinceBeforeTheOpening) {
    Play("pad A");
    The<ScriptPad>().Set(PadControl::Action1, true);
    app.Run(0.1);
    Open();
    app.Run(1);
    The<ScriptPad>().Set(PadControl::Action1, false);
    for (int taps = 0; taps < 8; ++taps) Play("pad A\nrun 0.15s");
    EXPECT_NE(TopWindow(), "");
    Play("pad A 0.6s");
    ExpectEnded(GetParam().joins, 0);
}

TEST_P(EachRewardWindow, ReplacesAModuleIfThereIsNoFreeSlot) {
    const RewardCase& window = GetParam();
    if (!window.swapsModules) return;
    Own(sixModules);
    Open();
    Play("click Reward1\nclick BtnGet\nexpect \"Your pockets are full\"\npress Escape\nrun 0.5s\nclick Slot2");
    EXPECT_EQ(FindVisible("BtnReplace") != nullptr, window.kind != Kind::Select);
    EXPECT_EQ(Parts().btnAccept->Interactable(), window.kind != Kind::Show);
    Play("press Escape\nrun 0.5s");
    if (window.kind != Kind::Select) Play("press Escape\nrun 0.5s");  // from the comparison to the choice, and out of it
    Play("click BtnGet\nclick Slot3\nclick BtnReplace");
    EXPECT_THAT(Modules(), testing::ElementsAre(101, 201, 102, 302, 401, 402));
    ExpectEnded(window.joins - 1, 1);
}

INSTANTIATE_TEST_SUITE_P(, EachRewardWindow, testing::ValuesIn(rewardCases), testing::PrintToStringParamName());

class Rewards : public LootTest {
protected:
    void Settle() {
        app.RunWhileLoading();
        app.Run(0.5);
    }
    static void GainLevels(int count) {
        for (int i = 0; i < count; ++i) Hero().status->AddExp(Hero().status->LevelUpNeedExp());
    }
};

TEST_F(Rewards, ABossRewardReplacesAPropButNoModule) {
    Own(sixModules);
    Own({2001, 2002});
    Queue().Show(BossRewardOf(1001, 1));
    Settle();
    Play("pad A 0.6s\nexpect \"Props 2/2\"\npad right\npad left\nrun 0.4s\npad A\nrun 0.4s\npad up\nrun 0.4s\npad A\nrun 0.5s");
    EXPECT_EQ(Owned(2001) + Owned(2002), 1);
    EXPECT_EQ(Owned(2003), 1);
    EXPECT_EQ(Hero().activePropManager->ActivePropList().size(), 2);

    Queue().Show(BossRewardOf(1002, 3));
    Settle();
    EXPECT_EQ(SelectFormsManager::CurrentSelect()->ObjectName(), "Reward2");
    Play("pad A 0.6s");
    EXPECT_EQ(Modules().size(), 7);

    // While Wild Card is owned, it reserves a draw of its own.
    Shop().RequestSoldEnhance(HeroEnhancements()->GetEnhance(2003)->shared_from_this());
    EXPECT_TRUE(BooksBalance());
}

TEST_F(Rewards, CountThePocketsOfWhatIsMarked) {
    Play("reward one 102 2001\nrun 1s\npad left\nexpect \"Modules 0/6\"\nrun 0.4s\npad right\nexpect \"Props 0/2\"");
    Play("click Reward1\nexpect \"Modules 0/6\"\nclick Reward2\nexpect \"Props 0/2\"");
}

TEST_F(Rewards, LeaveNothingOutOfReachOfKeysAndPad) {
    Own({101, 202, 301});
    const std::pair<Kind, Ids> rewards[] = {
        {Kind::LevelUp, {1301}},         {Kind::Show, {1301, 1302}},           {Kind::Show, {1301, 1302, 1303, 1304}},
        {Kind::Select, {102, 203}},      {Kind::Select, {102, 203, 303, 404}}, {Kind::BossChoice, {0, 0, 0}},
        {Kind::ActiveProp, {2001, 2002}}};
    for (const char* size : {"size 2400 1080", "size 1440 1080"}) {
        Play(size);
        for (const auto& [kind, offers] : rewards) {
            Queue().Show(RewardOf(kind, offers));
            Settle();
            EXPECT_THAT(Unreachable(*Visitor::Window()->TopWindow()), testing::IsEmpty())
                << TopWindow() << " " << offers.size() << " " << size;
            Visitor::Window()->CloseAll(false);
        }
    }
}

TEST_F(Rewards, HoldingConfirmTakesNoCardThatWasNotMarked) {
    Queue().Show(RewardOf(Kind::Select, {102, 202, 203}));
    Play("click 960 20");
    Settle();
    EXPECT_FALSE(SelectFormsManager::CurrentSelect()) << "because the player uses the mouse";
    Play("hold E 1s");
    EXPECT_EQ(SelectFormsManager::CurrentSelect()->ObjectName(), "Reward2");
    EXPECT_THAT(Modules(), testing::IsEmpty());
    Play("hold E 0.6s");
    EXPECT_THAT(Modules(), testing::ElementsAre(202));
}

TEST_F(Rewards, MakeOnlyTheMarkedCardStandOutAfterAnInterruptedHold) {
    Queue().Show(RewardOf(Kind::Select, {102, 202, 203}));
    Settle();
    Play("press D\nrun 0.4s\nhold E 0.2s\nrun 0.4s");
    for (const char* direction : {"press D", "press A"}) {
        Play(std::string(direction) + "\nrun 0.4s");
        for (const char* name : {"Reward1", "Reward2", "Reward3"}) {
            const bool isMarked = SelectFormsManager::CurrentSelect()->ObjectName() == name;
            EXPECT_EQ(FindVisible(name)->Need<Group>().Alpha() == 1, isMarked) << name << " after " << direction;
        }
    }
}

TEST_F(Rewards, ShowAHintIfThereIsExtraInformation) {
    for (const auto& [offers, hasSome] : {std::pair(Ids{201, 202}, true), std::pair(Ids{201, 401}, false)}) {
        Queue().Show(RewardOf(Kind::Select, offers));
        Settle();
        EXPECT_EQ(FindVisible("Hold: look closer") != nullptr, hasSome);
        Play("press D\nrun 0.3s\npress A\nrun 0.3s");
        EXPECT_FALSE(FindVisible("Hold: look closer")) << "the first card has none";
        Visitor::Window()->CloseAll(false);
    }
}

TEST_F(Rewards, ThreeLevelsInOneFrameGiveThreeDishes) {
    GainLevels(3);
    Settle();
    for (int left = 3; left > 0; --left) {
        EXPECT_EQ(Queue().PendingCount(), left);
        Play("pad A 1.2s");
    }
    EXPECT_FALSE(Queue().IsBusy());
    EXPECT_TRUE(BooksBalance());
}

TEST_F(Rewards, ALevelInAWavesLastFrameGivesDishAndShop) {
    for (const bool dishFirst : {true, false}) {
        const int wave = Report().wave;
        if (dishFirst) GainLevels(1);
        Session().Wave->EndWave();
        if (!dishFirst) GainLevels(1);
        for (int windows = 0; windows < 2; ++windows) {
            Settle();
            Play(TopWindow() == "UI_Win_Shop" ? "pad B" : "pad A 0.6s");
        }
        Settle();
        EXPECT_EQ(std::tuple(TopWindow(), Report().wave, VSBattleManager::IsRunning()), std::tuple("", wave + 1, true));
        EXPECT_TRUE(BooksBalance());
    }
}

TEST_F(Rewards, RequestsWaitAndDroppedOnesReturnTheirOffersToThePool) {
    Queue().SetCanShow(false);
    Queue().Show(RewardOf(Kind::LevelUp, {1302}));
    Queue().Show(RewardOf(Kind::Select, {101, 102}));
    VSBattleManager::instance()->SetPlayerDeathSettling(true);
    Queue().Show(RewardOf(Kind::Show, {201}));
    Settle();
    EXPECT_EQ(std::pair(TopWindow(), Queue().PendingCount()), std::pair(std::string(), 2));

    VSBattleManager::instance()->SetPlayerDeathSettling(false);
    Queue().SetCanShow(true);
    Queue().SetCanShow(true);
    Queue().ShowFront({FindRewardWindow(Kind::Show), RewardOf(Kind::Show, {301})});
    Settle();
    EXPECT_EQ(TopWindow(), "UI_Win_LevelUPReward");
    Play("pad A 0.6s");
    Settle();
    EXPECT_EQ(TopWindow(), "UI_Win_EnhanceRewardShow");

    Queue().HardReset([](KeshWindow& window) { window.CloseSelf(); });
    EXPECT_FALSE(Queue().IsBusy());
    EXPECT_TRUE(BooksBalance());
}

TEST_F(Rewards, DishesOfALevelThatTheHeroDiesOnComeAfterTheRevive) {
    const int ticket = 15;
    for (const bool isOpenBefore : {true, false}) {
        FodderManager::Instance()->Add(ticket, 1);
        Queue().SetCanShow(isOpenBefore);
        Hero().status->Lv = 3;  // the next two levels give a dish each
        GainLevels(2);
        Qa("/suicide");
        Play("expect \"Get up?\" 5s\nrun 1s\npress E");
        for (int left = 2; left > 0; --left) {
            ASSERT_TRUE(RunUntil([] { return TopWindow() == "UI_Win_LevelUPReward"; })) << isOpenBefore << left;
            EXPECT_EQ(Queue().PendingCount(), left);
            Play("run 0.5s\npad A 0.6s\nrun 0.5s");
        }
        EXPECT_EQ(std::tuple(TopWindow(), VSBattleManager::IsRunning(), Hero().IsDead()), std::tuple("", true, false));
        EXPECT_TRUE(BooksBalance());
        Begin();
        Pool().ApplyEligibility(std::nullopt);
        Stock({});
    }
}

TEST_F(Rewards, FlotsamOpensItsChoiceBeforeTheNextRoom) {
    Begin("neva 101 1");
    Qa("/tgm 1");
    Qa("/setwave 4");
    app.Run(3);
    const Ref<RoomCreateForm> firstRoom = VSBattleManager::currentRoom();
    Session().Wave->EndWave();
    Settle();
    Play("pad B\nexpect BtnRun 10s\npad Y 1.1s");
    ASSERT_TRUE(RunUntil([] { return TopWindow() == "UI_Win_BossRewardChoice"; }, 90));
    EXPECT_EQ(Owned(1402), 1);
    EXPECT_EQ(VSBattleManager::currentRoom(), firstRoom.Get());
    Settle();
    Play("pad A 0.6s\nrun 0.3s");
    EXPECT_EQ(Modules().size(), 1);
    EXPECT_TRUE(BooksBalance());
}

TEST_F(Rewards, APendingBossRewardIsReplacedAndReturnedToThePool) {
    Own({2001});
    Session().Data->bossRewardTemplate = HeroEnhancements()->EnhanceList().back();
    Queue().Show(BossRewardOf(1002, 3));
    Settle();
    Play("pad A 0.6s\nrun 0.3s");
    EXPECT_EQ(Owned(2001), 0);
    EXPECT_TRUE(BooksBalance());
}

TEST_F(Rewards, APendingBossRewardIsKeptAfterReplacingAProp) {
    Own({2001, 2002});
    Session().Data->bossRewardTemplate = HeroEnhancements()->GetEnhance(2001)->shared_from_this();
    Queue().Show(BossRewardOf(1001, 1));
    Settle();
    Play("click Reward1\nclick BtnGet\nrun 0.5s\nclick Slot2\nrun 0.5s\nclick BtnReplace\nrun 0.5s");
    EXPECT_EQ(std::tuple(Owned(2001), Owned(2002), Owned(2003)), std::tuple(1, 0, 1));

    Queue().Show(BossRewardOf(1002, 3));
    Settle();
    Play("pad A 0.6s\nrun 0.3s");
    EXPECT_EQ(Owned(2001), 1);
}

TEST_F(Rewards, ABossOffersDifferentModulesWhileThereAreEnough) {
    const auto open = [this] {
        Queue().Show(BossRewardOf(1002, 3));
        Settle();
        std::multiset<int> ids;
        for (const Enhancement& offer : dynamic_cast<RewardWindow&>(*Visitor::Window()->TopWindow()).Offers())
            ids.insert(offer->enhanceTemplateID);
        Visitor::Window()->CloseAll(false);
        Settle();
        return ids;
    };
    for (int gift = 0; gift < 12; ++gift) {
        const std::multiset<int> offers = open();
        EXPECT_EQ(std::set(offers.begin(), offers.end()).size(), 3) << testing::PrintToString(offers);
    }
    // One module of each quality is left.
    Pool().ApplyEligibility(std::set{103, 105});
    EXPECT_EQ(open().size(), 3);
}

TEST_F(Rewards, RewardsDroppedByBossesOpenTheirChoice) {
    for (const auto& [gift, cards] : {std::pair(1401, 3), std::pair(1402, 2)}) {
        Session().Reward->CreateRewardObjectAt(RewardInfoType::EnhanceModule, gift, 1, Hero().Position());
        ASSERT_TRUE(RunUntil([] { return Queue().IsBusy(); }));
        Settle();
        EXPECT_EQ(dynamic_cast<RewardWindow&>(*Visitor::Window()->TopWindow()).Offers().size(), cards);
        Play("pad A 0.6s\nrun 0.3s");
        EXPECT_TRUE(BooksBalance());
    }
}

}  // namespace
}  // namespace tallivar
