// The saves with which scripts and pictures start, and the icons of their contents, in the real game with its own tables.
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/core/System.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/state/saving/GameManager.h"
#include "game/state/saving/SaveDataService.h"
#include "tests/support/LogTrace.h"
#include "tests/support/SaveCopy.h"

namespace tallivar {
namespace {

int LearnedTalents() {
    int learned = 0;
    for (const auto& [index, line] : TalentManager::Instance()->Talents()) {
        // Adds one for a talent that has been raised and also has an active affix. A level alone
        // doesn't count.
        for (const TalentData& talent : line) learned += talent.Lv > 0 && talent.ActiveAffixesID();
    }
    return learned;
}

// Whether the handbook has nothing left to sell, and every goal is reached.
bool HasEverything() {
    const auto isBought = [](const EnhanceTemplateVO* row) { return EnhanceUnlockManager::Instance()->IsPurchaseEnhance(row->id); };
    const auto isOwned = [](const AgentSkillVO* row) { return AgentManager::Instance()->IsSkillOwned(row->id); };
    const auto isReached = [](const AchievementVO* row) { return AchievementManager::Instance()->IsCompleted(ToInt32(row->id)); };
    // all_of is also true for an empty list, so the answer means something only with the game's
    // own tables loaded.
    return std::ranges::all_of(EnhanceTemplateCfg::Instance().ConfigList(), isBought) &&
           std::ranges::all_of(AgentSkillCfg::Instance().ConfigList(), isOwned) &&
           std::ranges::all_of(AchievementCfg::Instance().ConfigList(), isReached);
}

// Starts the game on a copy of each stored save and compares what the managers then say with the
// row. The last save has reached every goal and claimed every reward, so hasEverything is true
// there while canClaim is false.
TEST(StoredSaves, LoadWithoutWarningsAndMatchTheTables) {
    const struct {
        const char* name;
        int hero, coins, talents;
        bool canClaim, hasEverything;
    } saves[] = {
        {"first-evening", 1, 250, 0, false, false}, {"regular", 2, 1840, 5, true, false}, {"hundredth-evening", 3, 48200, 9, false, true}};

    for (const auto& expected : saves) {
        SCOPED_TRACE(expected.name);
        const SaveCopy save(expected.name);
        // Made before the engine, so that it also hears the warnings of the start and of loading.
        const LogTrace log;
        Engine engine;
        The<System>().Begin({{}, save.Path()});
        GameManager::instance()->EnterSinglePlayerGame();
        // One frame is enough for a save to be written if loading has changed anything. The check
        // of NewestNumber below relies on it: the number stays 0 only if the stored text was taken
        // as it is.
        engine.Step();

        const PlayerData& player = PlayerManager::Instance()->PlayerData();
        EXPECT_EQ(player.DefaultAgentID, expected.hero);
        // Ties the save to the tables: the chosen skill must be the first one in the row of the
        // hero. If the table puts another skill first, the stored save has to follow.
        EXPECT_EQ(player.SelectedHAtkSkillID, AgentCfg::Instance().GetData(expected.hero)->skillIDs.at(0));
        EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), expected.coins);
        EXPECT_EQ(LearnedTalents(), expected.talents);
        EXPECT_EQ(AchievementManager::Instance()->HasUnReward(), expected.canClaim);
        EXPECT_EQ(HasEverything(), expected.hasEverything);
        EXPECT_EQ(SaveDataService::Instance()->NewestNumber(), 0) << "something had to be written anew";
        EXPECT_TRUE(log.warnings.empty() && log.errors.empty()) << testing::PrintToString(log.lines);
    }
}

// An icon is found by the kind and row of a good, or directly by its name. A row or name that
// doesn't exist gives an empty result, not a substitute picture. The icons are asked for only
// after RunWhileLoading has returned.
TEST(GoodsIcons, AreFoundByTheRowOfTheGood) {
    App app({.firstScene = "MainScene"});
    app.RunWhileLoading();
    SpriteManager& icons = *SpriteManager::Instance();
    EXPECT_EQ(icons.GetSprite(StuffType::Token, 1)->Address(), "icon/token_1.png");
    EXPECT_FALSE(icons.GetSprite(StuffType::Token, 999));
    EXPECT_FALSE(icons.GetSprite("no_such_icon"));
}

}  // namespace
}  // namespace tallivar
