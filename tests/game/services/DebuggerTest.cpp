/*
 * Drives the debug overlay of a running app and reads its public state after each mouse script.
 * One test starts the app without the cheat argument and expects no ImGui context, and the other
 * passes the argument and walks through the pages. The scripts click at fixed pixel positions, so
 * they depend on the 1920 by 1080 display and on the order of the steps.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <imgui.h>

#include <string>
#include <utility>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/app/Snapshot.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/text/Format.h"
#include "game/devtools/overlay/KeshDebugger.h"
#include "tests/support/KeptPictures.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

TEST(Debugger, NeedsCheatMode) {
    App app{{.firstScene = "MainScene"}};
    app.RunWhileLoading();
    EXPECT_EQ(ImGui::GetCurrentContext(), nullptr);
}

// The pictures are saved for people to check.
TEST(Debugger, AllPagesCanBeOpenedByMouse) {
    LogTrace log;
    App app{{.display = Display::Offscreen, .size = Vec2Int(1920, 1080), .firstScene = "MainScene", .arguments = {"-CheatMode"}}};
    app.RunWhileLoading();
    // An empty failure text means that the whole script was played, and the added 0.1 s gives the
    // overlay frames to react before its state is read.
    const auto play = [&](const std::string& script) { EXPECT_EQ(PlayScript(app, script + "\nrun 0.1s").failure, ""); };
    play("run 2.1s\nclick 50 70");
    KeshDebugger& debugger = *Scenes::Find<KeshDebugger>();
    EXPECT_NEAR(debugger.Fps(), 60, 1);
    EXPECT_TRUE(debugger.isExpanded);
    using enum KeshDebugger::DebugType;
    // The number is the x position of the page's button. Only the first entry names its type, from
    // which the type of the braced ones follows.
    for (const auto& [button, page] : {std::pair(190, System),
                                       {275, KeshDebugger::DebugType::Screen},
                                       {352, Quality},
                                       {540, Console},
                                       {435, Environment},
                                       {130, Memory}}) {
        play(Format("click {0} 75", button));
        EXPECT_EQ(debugger.page, page) << button;
        app.Shoot().Save(KeptPicture(Format("debugger_{0}", page)));
    }
    play("click 50 70");
    EXPECT_FALSE(debugger.isExpanded);
    // The drag moves the overlay by 400 and 300, so the button that was at 50 70 is now clicked at
    // 450 370.
    play("drag 150 15 550 315 0.2s\nrun 0.1s\nclick 450 370");
    EXPECT_TRUE(debugger.isExpanded);
    play("click 835 375\nrun 0.1s\nclick 475 630");  // closes it
    EXPECT_FALSE(debugger.GetObject().IsActive());
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
