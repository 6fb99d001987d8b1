#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <imgui.h>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/core/scene/Scenes.h"
#include "game/devtools/overlay/KeshDebugger.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

TEST(Debugger, NeedsCheatMode) {
    App app{{.firstScene = "MainScene"}};
    app.RunWhileLoading();
    EXPECT_EQ(ImGui::GetCurrentContext(), nullptr);
}

TEST(Debugger, UnfoldsByAClickAndShowsEveryPage) {
    LogTrace log;
    App app{{.firstScene = "MainScene", .arguments = {"-CheatMode"}}};
    app.RunWhileLoading();
    EXPECT_EQ(PlayScript(app, "run 2.1s\nclick 50 70\nrun 0.1s").failure, "");
    KeshDebugger& debugger = *Scenes::Find<KeshDebugger>();
    EXPECT_NEAR(debugger.Fps(), 60, 1);
    EXPECT_TRUE(debugger.isExpanded);
    for (int page = 0; page < 6; ++page) {
        debugger.page = static_cast<KeshDebugger::DebugType>(page);
        app.Step();
        EXPECT_GT(ImGui::GetDrawData()->TotalVtxCount, 200) << page;
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
