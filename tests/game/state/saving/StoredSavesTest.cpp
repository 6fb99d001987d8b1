// The saves with which scripts and pictures start, and the icons of their contents, in the real game with its own tables.
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/core/System.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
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
        for (const TalentData& talent : line) learned += talent.Lv > 0 && talent.ActiveAffixesID();
    }
    return learned;
}

int EnhancementsForSale() {
    const auto isForSale = [](const EnhanceTemplateVO* row) { return !EnhanceUnlockManager::Instance()->IsPurchaseEnhance(row->id); };
    return static_cast<int>(std::ranges::count_if(EnhanceTemplateCfg::Instance().ConfigList(), isForSale));
}

TEST(StoredSaves, LoadWithoutWarningsAndMatchTheTables) {
    const struct {
        const char* name;
        int hero, coins, talents;
        bool hasBoughtAll;
    } saves[] = {{"first-evening", 1, 250, 0, false}, {"regular", 2, 1840, 5, false}, {"hundredth-evening", 3, 48200, 9, true}};

    for (const auto& expected : saves) {
        SCOPED_TRACE(expected.name);
        const SaveCopy save(expected.name);
        const LogTrace log;
        Engine engine;
        The<System>().Begin({{}, save.Path()});
        GameManager::instance()->EnterSinglePlayerGame();
        engine.Step();

        const PlayerData& player = PlayerManager::Instance()->PlayerData();
        EXPECT_EQ(player.DefaultAgentID, expected.hero);
        EXPECT_EQ(player.SelectedHAtkSkillID, AgentCfg::Instance().GetData(expected.hero)->skillIDs.at(0));
        EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), expected.coins);
        EXPECT_EQ(LearnedTalents(), expected.talents);
        EXPECT_EQ(EnhancementsForSale() == 0, expected.hasBoughtAll);
        EXPECT_EQ(SaveDataService::Instance()->NewestNumber(), 0) << "something had to be written anew";
        EXPECT_TRUE(log.warnings.empty() && log.errors.empty()) << testing::PrintToString(log.lines);
    }
}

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
