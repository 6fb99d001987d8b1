/*
 * Holds the pay table drawn in the slot machine's window, and the share of coins its text
 * promises, against the reward rows. Each row is sorted by how many of its symbols agree, which
 * decides the line that must show its prize.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/hub/slots/SlotMachineFigure.h"

namespace tallivar {
namespace {

TEST(SlotMachine, PaysWhatItsWindowShows) {
    Engine engine;
    const AssetRef<Template> file = The<Assets>().Load<Template>("UI_Win_LaoHuJi");
    const SlotMachineFigure& machine = *file->Root().InChildren<SlotMachineFigure>();
    const SceneObject& window = *machine.GetObject().Parent();
    // ASSERT_TRUE leaves only this lambda, so a missing line fails without keeping the other rows
    // from being checked.
    const auto expectLine = [&](const std::string& path, const LaohujiRewardVO& row) {
        const SceneObject* line = window.Child(path);
        ASSERT_TRUE(line) << path;
        EXPECT_EQ(line->Child("Amount")->Get<Label>()->Text(), Format("{0}", row.stuffNumList[0])) << path;
        EXPECT_EQ(line->Child("Coin")->Get<Picture>()->GetSprite()->Name(), Format("token_{0}", row.stuffIDList[0])) << path;
    };

    int coins = 0;
    for (const LaohujiRewardVO* row : LaohujiRewardCfg::Instance().ConfigList()) {
        std::array reels{row->Number1, row->Number2, row->Number3};
        // Sorting brings equal symbols together: 3, 1, 3 becomes 1, 3, 3 with 3 in the middle and
        // a count of 2.
        std::ranges::sort(reels);
        const int symbol = reels[1];  // if any symbol is there twice, it is this one
        const auto count = std::ranges::count(reels, symbol);

        const std::string lines = "Pages/Sheet/Description/Pay";
        if (count == 3) {
            expectLine(lines + std::to_string(symbol), *row);
            // Symbols count from 1 and the array from 0.
            EXPECT_EQ(window.Child(lines + std::to_string(symbol) + "/A")->Get<Picture>()->GetSprite(), machine.symbols[symbol - 1]);
            if (symbol <= 3) expectLine(Format("Counter/Best{0}", symbol), *row);
        } else {
            expectLine(lines + (count == 1 ? "7" : symbol == 1 ? "5" : "6"), *row);
        }
        if (row->stuffIDList[0] == static_cast<int>(TokenType::Coin)) coins += row->stuffNumList[0];
    }

    const auto draws = static_cast<int>(LaohujiRewardCfg::Instance().ConfigList().size());
    // Takes each row as one paid draw and rounds down: 955 coins from 10 draws at a cost of 100
    // would give 95. Prizes in other tokens don't count.
    const int percent = 100 * coins / (draws * GamblingManager::GetSinglePaidGamblingCost());
    LocalizationManager::Instance()->Init(LanguageId::English);
    EXPECT_THAT(ToLocalizeStr("124_23"), testing::HasSubstr(Format("gives back {0},", percent)));
}

}  // namespace
}  // namespace tallivar
