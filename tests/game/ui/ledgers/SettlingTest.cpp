// Kills the program in each frame at the end of a run, and checks that the next start restores the player's possessions.
#include <tuple>
#include <vector>

#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/run/BattleSession.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/state/saving/SaveDataService.h"
#include "game/state/settings/UserData.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {
namespace {

struct Settling : ShortRun {
    // Coin, the pass's level and experience, and the free drinks
    using Wealth = std::tuple<int, int, float, int>;
    struct Moment {
        std::string save;
        Wealth wealth;
    };

    static Wealth WealthNow() {
        const BattlePassData& pass = BattlePassManager::Instance()->Passes().front();
        return {Coin(), pass.CurrentLevel, pass.CurrentExp, DrinkManager::Instance()->RandomDrinkChances()};
    }

    // Records each change between the boss's death and the square.
    std::vector<Moment> PlayToTheSquare() {
        std::vector<Moment> moments;
        GoOnUntil([&] {
            Moment now{Visitor::UserData()->GetGameManagerSave(), WealthNow()};
            if (moments.empty() || moments.back().save != now.save || moments.back().wealth != now.wealth)
                moments.push_back(std::move(now));
            return IsOnSquare();
        });
        return moments;
    }
};

TEST_F(Settling, TheResultIsSavedInTheFrameThatPaysIt) {
    Play("achieve 9\nachieve 11\nachieve 22");
    for (const bool isWon : {true, false}) {
        BeginOn({{boss}});
        KillBoss();
        Session().Data->markStatistics.takeTokenNum = {{TokenType::Coin, 50}};
        app.Step();
        const Wealth before = WealthNow();
        if (!isWon) Qa("/tgm 0");
        if (!isWon) Qa("/suicide");
        const std::vector<Moment> moments = PlayToTheSquare();
        const Wealth after = WealthNow();
        EXPECT_GE(std::get<0>(after), std::get<0>(before) + 50);
        const auto stamps = [](const Wealth& wealth) { return std::pair(std::get<1>(wealth), std::get<2>(wealth)); };
        EXPECT_GT(stamps(after), stamps(before));
        EXPECT_EQ(std::get<3>(after), std::get<3>(before) + isWon);

        for (const Moment& moment : moments) {
            const bool isPaid = std::get<0>(moment.wealth) > std::get<0>(before);
            EXPECT_EQ(moment.wealth, isPaid ? after : before) << "all comes with the Coin";
            SaveDataService::Instance()->SaveGameBlob(moment.save);
            GameManager::instance()->LoadAllModules();
            EXPECT_EQ(WealthNow(), moment.wealth);
        }
    }
}

// Kills are too frequent to save each of them.
TEST_F(Settling, KillingTheProgramLosesTheCountsOfOneWave) {
    BeginOn({{plain, plain}});
    app.Step();
    const auto countedBySave = [] {
        const int counted = AchievementManager::Instance()->GetProgressValue(1);
        GameManager::instance()->LoadAllModules();
        return std::exchange(AchievementManager::Instance()->GetOrCreateProgress(1).Progress, counted);
    };
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS, {.amount = 30, .inBattle = true});
    app.Step();
    EXPECT_EQ(countedBySave(), 0);
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS, {.amount = 1, .inBattle = true});
    GoOnUntil([] { return Session().Wave->CurrentWave == 1; });
    app.Step();
    EXPECT_EQ(countedBySave(), 31);
}

}  // namespace
}  // namespace tallivar
