#pragma once

#include <gmock/gmock.h>

#include <optional>

#include "engine/app/PlayScript.h"
#include "engine/core/script/VisibilityQuery.h"
#include "engine/ui/controls/Selectable.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/hub/options/UI_Win_Option.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

// The game in its menu, controlled by a script. A test fails if an error was logged.
class OptionsTest : public testing::Test {
protected:
    OptionsTest() { StartProgram(); }
    ~OptionsTest() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    void StartProgram(std::filesystem::path dataFolder = {}) {
        app.reset();
        app.emplace(AppOptions{.dataFolder = std::move(dataFolder), .firstScene = "MainScene"});
        app->RunWhileLoading();
        app->Run(2);
    }
    void Open(UIParam param = OptionWindowOpenParam::CreateMenu()) {
        UI_Win_Option::Open(std::move(param));
        app->RunWhileLoading();
        app->Run(0.5);
    }

    void Play(std::string_view script) { EXPECT_EQ(PlayScript(*app, script).failure, ""); }
    // Waits after each line, as menus require between two presses.
    void Do(std::initializer_list<std::string_view> lines) {
        for (const std::string_view line : lines) {
            Play(line);
            app->Run(0.6);
        }
    }
    void LetTheTipPass() { app->Run(2); }

    static bool IsOpen() { return Visitor::Window()->IsOpened<UI_Win_Option>(); }
    static bool Shows(std::string_view textOrName) { return VisibilityQuery::WhereIs(textOrName).has_value(); }
    static std::string Focus() { return SelectFormsManager::CurrentSelect() ? SelectFormsManager::CurrentSelect()->ObjectName() : ""; }
    static KeshOptionParam& Parts() { return *UI_Win_Option::Instance()->WindowParam(); }

    LogTrace log;
    std::optional<App> app;
};

}  // namespace tallivar
