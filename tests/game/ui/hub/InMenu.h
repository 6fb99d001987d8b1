/*
 * Gives menu and dialog tests a running game, script playback that fails the test with the
 * script's own message, and a check that no errors were logged.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {

// Starts the game in its menu, without the splash screen.
class InMenu : public testing::Test {
protected:
    InMenu() { EXPECT_TRUE(app.RunWhileLoading()); }
    ~InMenu() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    void Play(const std::string& script) { EXPECT_EQ(PlayScript(app, script).failure, ""); }
    static bool Shows(std::string_view textOrName) { return FindVisible(textOrName) != nullptr; }

    // Declared before the app, so it exists while the app starts and is destroyed after it.
    LogTrace log;
    Trace trace;
    App app{{.firstScene = "MainScene"}};
};

}  // namespace tallivar
