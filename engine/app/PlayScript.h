#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/app/App.h"
#include "engine/app/Snapshot.h"

namespace tallivar {

struct ScriptResult {
    // Empty if the script passed; else its name, the line, what went wrong and what was visible.
    std::string failure;
    // What lines like "tree" have printed.
    std::string output;
    std::map<std::string, Snapshot> shots;
};

struct ScriptOptions {
    std::string name = "script";
    // Shots go into the files they name instead of into the result.
    bool writesShots = false;
    std::function<void(std::string_view)> onPrint;
};

// Plays on from where the app stands, so a test may look at the game between two scripts. Only "shot" needs a display.
//
//     App app(AppOptions::ForGame(Display::None));
//     EXPECT_EQ(PlayScript(app, "click \"Start\"\nexpect \"Harbour\"").failure, "");
ScriptResult PlayScript(App& app, std::string_view text, const ScriptOptions& options = {});

}  // namespace tallivar
