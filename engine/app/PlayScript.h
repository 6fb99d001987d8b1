#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/app/App.h"
#include "engine/app/Snapshot.h"

namespace tallivar {

struct ScriptResult {
    // The error message if the script failed: its name, the line, the error and what was visible. Empty if it passed.
    std::string failure;
    // What the script's commands have printed, for example "tree".
    std::string output;
    std::map<std::string, Snapshot> shots;
};

struct ScriptOptions {
    std::string name = "script";
    // Writes screenshots into files instead of returning them.
    bool writesShots = false;
    std::function<void(std::string_view)> onPrint;
};

// Runs a script. It continues from the app's current state, so a test can inspect the game between two scripts. Only the command "shot"
// needs a display.
//
//     App app(AppOptions::ForGame(Display::None));
//     EXPECT_EQ(PlayScript(app, "click \"Start\"\nexpect \"Harbour\"").failure, "");
ScriptResult PlayScript(App& app, std::string_view text, const ScriptOptions& options = {});

}  // namespace tallivar
