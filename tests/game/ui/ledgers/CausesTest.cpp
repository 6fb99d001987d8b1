// Checks which achievements (A) and quests (E) count each of the player's actions: exactly those in the expected text.
#include <deque>
#include <memory>

#include "game/config/enums/CharacterStatusType.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/records/VSBattlePassController.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {
namespace {

class Causes : public ShortRun {
protected:
    // The goals in the expected texts. What others count doesn't matter here.
    static constexpr int knownAchievements = 16, knownErrands = 10;

    // A run only counts one quest. So a controller is created for each of them.
    void TakeAllErrands() {
        errands_.clear();
        for (const auto& definition : BattlePassQuestDataManager::instance()->BattlePassQuestDatas) {
            VSBattlePassController& run = errands_.emplace_back();
            run.OnStartBattle();
            run.SetCurrentBattlePassQuest({definition.id, 1, &definition});
        }
        Visitor::Window()->CloseAll(false);
        app.Run(0.5);
    }

    // Unlocks the battle pass with three achievements that don't count anything in a run.
    void OpenThePass() { Play("achieve 9\nachieve 11\nachieve 22"); }

    std::map<std::string, int> Counts() const {
        std::map<std::string, int> counts;
        for (int id = 1; id <= knownAchievements; ++id) counts[Format("A{0}", id)] = AchievementManager::Instance()->GetProgressValue(id);
        for (const VSBattlePassController& run : errands_) {
            if (run.prog.id <= knownErrands) counts[Format("E{0}", run.prog.id)] = run.prog.Progress;
        }
        return counts;
    }

    std::string CountedFor(const std::function<void()>& deed) {
        const auto before = Counts();
        deed();
        std::string counted;
        for (const auto& [name, count] : Counts()) {
            if (count > before.at(name)) counted += (counted.empty() ? "" : " ") + name;
        }
        return counted;
    }

    // Lets the hero kill a creature with the next shot, so far away that the hero doesn't pick up its drops.
    void Kill(std::string_view creature) {
        app.Run(1);  // so that the shot is ready before the Empty Chair calls its guests
        const Loan<CharacterTotalController> enemy = Spawn(creature, 8, 0);
        enemy->status->SetHP(1);
        enemy->battleObjectManager->CloseAllBodyInvincible();  // creatures are invincible in a short run
        ASSERT_TRUE(RunUntil([&] { return !enemy || enemy->IsDead(); })) << creature;
        Session().Reward->Reset();  // or the hero may pick up its drops and reach a level, whose dish stops the run
    }

    void RaiseBy(int dish, CharacterStatusType kind, float goal) {
        while (Hero().status->FinalValue(kind) < goal) Qa(Format("/adde {0} 1", dish));
        app.Run(0.1);
    }

    static VSShopController& Shop() { return *Session().Shop; }

private:
    std::deque<VSBattlePassController> errands_;
};

TEST_F(Causes, KillsPickupsAndRoomsAreCounted) {
    OpenThePass();
    Begin();
    Qa("/tgm 1");
    TakeAllErrands();
    const std::pair<const char*, const char*> kills[] = {{"sigh", "A1 A16 E1"},
                                                         {"grin", "A1 A16 E1"},
                                                         {"grudge", "A1 A16 E1"},
                                                         {"qualm", "A1 A16 E1 E10"},
                                                         {"hearsay", "A1 A16 E1 E4"},
                                                         {"undertow", "A1 A15 A16 E1 E7"},
                                                         {"old_flame", "A1 A15 A16 E1 E7"},
                                                         {"last_ferry", "A1 A14 A16 E1 E6"},
                                                         {"unsent_letter", "A1 A16 A2 E1 E6"},
                                                         {"empty_chair", "A1 A16 A3 E1"}};  // E6 needs only two bosses
    for (const auto& [creature, counted] : kills) {
        EXPECT_EQ(CountedFor([&] { Kill(creature); }), counted) << creature;
    }
    const auto pickUp = [this] {
        Session().Reward->CreateRewardObjectAt(RewardInfoType::Experience, 0, 3, Hero().Position());
        app.Run(2);
    };
    EXPECT_EQ(CountedFor(pickUp), "E3");
    EXPECT_EQ(CountedFor([&] { Kill("stolen_joy"); }), "A1 A13 A16 E1 E9");
}

TEST_F(Causes, AttributesAndPurchasesAreCounted) {
    constexpr int saltPlum = 1302, gingerDrop = 1303;
    OpenThePass();
    Begin();
    TakeAllErrands();
    EXPECT_EQ(CountedFor([&] { RaiseBy(gingerDrop, CharacterStatusType::agility, 35); }), "");
    EXPECT_EQ(CountedFor([&] { RaiseBy(gingerDrop, CharacterStatusType::agility, 40); }), "E5");
    EXPECT_EQ(CountedFor([&] { RaiseBy(saltPlum, CharacterStatusType::strength, 65); }), "");
    EXPECT_EQ(CountedFor([&] { RaiseBy(saltPlum, CharacterStatusType::strength, 70); }), "A7");

    Shop().ReplaceCommoditiesAtSlots(std::vector{101});
    const VSShopController::Offer offer = Shop().CurrentShopCommodityList().front();
    Shop().SetCurrentTokenValue(offer->Price() - 1);
    EXPECT_EQ(CountedFor([&] { Shop().Purchase(offer); }), "");
    Shop().SetCurrentTokenValue(offer->Price());
    EXPECT_EQ(CountedFor([&] { Shop().Purchase(offer); }), "A8 E2");
    EXPECT_EQ(AchievementManager::Instance()->GetProgressValue(8), offer->Price());
}

TEST_F(Causes, EndsOfRunsAreCounted) {
    OpenThePass();
    const auto beginAnd = [&](std::string_view run, const std::function<void()>& end) {
        SetPlan({{boss}});
        Begin(run);
        Qa("/tgm 1");
        TakeAllErrands();
        return CountedFor([&] {
            end();
            GoOnToSquare();
        });
    };
    // The run ends without the boss being killed.
    EXPECT_EQ(beginAnd("neva 101 1", [] {}), "A4 E8");
    EXPECT_EQ(beginAnd("neva 101 2 night 1001", [] {}), "A5 E8");
    EXPECT_EQ(beginAnd("neva 101 1", [this] { Play("press Escape\nrun 0.5s\nclick Leave\nclick Button_giveUp\nrun 0.5s\npress E"); }), "");
    EXPECT_EQ(beginAnd("neva 101 1",
                       [this] {
                           Qa("/tgm 0");
                           Qa("/suicide");
                       }),
              "A12 A6");
}

TEST_F(Causes, DrinksAreCounted) {
    Play("skip-tutorial\nrun 8s");
    const auto order = [this] { Play("open UI_Win_Drink\nclick Drink1\nrun 0.6s\nclick BtnOrder\nrun 2s"); };
    EXPECT_EQ(CountedFor(order), "");
    Visitor::Window()->CloseAll();
    TokenManager::Instance()->SetToken(TokenType::Coin, 1000);
    EXPECT_EQ(CountedFor(order), "A9");
}

}  // namespace
}  // namespace tallivar
