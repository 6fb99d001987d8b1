#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <string_view>

#include "engine/app/PlayScript.h"
#include "engine/core/text/Format.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "tests/screens/run/RunReport.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

// The whole game, for tests of the fight. An error in the log fails the test: clear `log.errors` of those that it expects.
//
//     TEST_F(Sighs, FallToTwoShots) {
//         Begin();
//         const Loan<CharacterTotalController> sigh = Spawn("sigh", 4, 0);
//         app.Run(3);
//         EXPECT_EQ(Report().kills, 1);
//     }
class RunTest : public testing::Test {
protected:
    // Only `shot` and `app.Shoot()` need a display.
    explicit RunTest(Display display = Display::None) : RunTest(AppOptions::ForGame(display)) {}
    explicit RunTest(const AppOptions& options) : app(options) {}
    ~RunTest() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    // Plays lines of a script, and answers what they printed. A failure ends the test.
    std::string Play(std::string_view script) {
        const ScriptResult result = PlayScript(app, script);
        if (!result.failure.empty()) throw std::runtime_error(result.failure + testing::PrintToString(log.errors));
        return result.output;
    }

    // The lines of the same names
    void Begin(std::string_view arguments = "neva 101 1 calm") { Play(Format("begin {0}", arguments)); }
    void Qa(std::string_view line) { Play(Format("qa \"{0}\"", line)); }
    CharacterTotalController& Spawn(std::string_view creature, float x, float z) {
        Play(Format("spawn {0} 1 {1} {2}", creature, x, z));
        return *Session().Total->totalList.back();
    }
    static RunReport Report() { return RunReport::Current().value(); }

    // Plays frames until it holds. False if the patience is over first.
    bool RunUntil(const auto& holds, float patience = 10) {
        for (int frames = RoundToInt(patience * 60); frames > 0 && !holds(); --frames) app.Step();
        return static_cast<bool>(holds());
    }

    // Both throw where there is none
    static BattleSession& Session() { return *Ref(VSBattleManager::CurrentSession()); }
    static CharacterTotalController& Hero() { return *Ref(RoleAssetManager::Hero()); }

    LogTrace log;
    App app;
};

}  // namespace tallivar
