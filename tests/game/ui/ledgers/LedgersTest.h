#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/state/progress/TokenManager.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

struct BattlePassData;

// The complete game with a new save, in its menu.
class LedgersTest : public RunTest {
protected:
    LedgersTest() { Play("open UI_View_Menu\nrun 0.5s"); }

    static AchievementManager& Achievements() { return *AchievementManager::Instance(); }
    static BattlePassManager& Passes() { return *BattlePassManager::Instance(); }
    static BattlePassData& Pass() { return Passes().Passes().front(); }
    // An achievement's row, for tests that change it. They must change it back, because all tests share the tables.
    static AchievementVO& RowOf(int id) { return const_cast<AchievementVO&>(*AchievementCfg::Instance().GetData(id)); }
    static int Coin() { return TokenManager::Instance()->GetToken(TokenType::Coin); }
    static int Gem() { return TokenManager::Instance()->GetToken(TokenType::Gem); }
    static void Give(TokenType type, int amount) { TokenManager::Instance()->Add(type, amount); }
    static void Happen(const AchievementContext& event) { Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS, event); }
    static bool Shows(std::string_view textOrName) { return FindVisible(textOrName) != nullptr; }

    void OpenThePass() { Play("achieve 1\nachieve 6\nachieve 8"); }
    // Runs each line of a script and waits for windows to open or close.
    void Do(const std::vector<std::string>& lines) {
        for (const std::string& line : lines) Play(line + "\nrun 0.7s");
    }
};

}  // namespace tallivar
