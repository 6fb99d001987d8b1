#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// Where the pictures go. All but a window are simulated: seed 1, English, the focus, and always the same evening in the calendar.
enum class Display { None, Offscreen, Window };

// How an App starts. As they stand, these suit a test: no screen, no scene, an empty data folder of its own.
struct AppOptions {
    Display display = Display::None;
    std::optional<Vec2Int> size;
    std::optional<uint64_t> seed;
    std::filesystem::path dataFolder;
    std::string firstScene;
    // Whether the screens and templates that exist for tests alone are known.
    bool withTestScreens = false;
    std::vector<std::string> arguments;

    // The game as a script or a test plays it, from its first scene.
    static AppOptions ForGame(Display display);

    // Takes --data DIR, --size WxH and --seed N; what else there is goes into "arguments". Throws what is wrong.
    void ReadCommandLine(int count, char** words);
    // Takes an option and its value out of "arguments".
    std::optional<std::string> TakeOption(std::string_view name);
};

// Where the system keeps a player's own files.
std::filesystem::path SystemDataFolder();

}  // namespace tallivar
