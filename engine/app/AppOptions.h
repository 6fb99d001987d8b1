#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// Where pictures are shown. Except with Window, the system is simulated: seed 1, English, with the focus, and always the same date.
enum class Display { None, Offscreen, Window };

// How an App starts. The defaults suit a test: no display, no scene, and an empty data folder.
struct AppOptions {
    Display display = Display::None;
    std::optional<Vec2Int> size;
    std::optional<uint64_t> seed;
    std::filesystem::path dataFolder;
    std::string firstScene;
    // Whether to load the screens and templates that only tests use.
    bool withTestScreens = false;
    std::vector<std::string> arguments;

    // The options for scripts and tests that play the game from its first scene.
    static AppOptions ForGame(Display display);

    // Reads the options --data DIR, --size WxH and --seed N, and puts the rest into "arguments". Throws an exception with a message if a
    // value is invalid.
    void ReadCommandLine(int count, char** words);
    // Removes an option and its value from "arguments", and returns the value.
    std::optional<std::string> TakeOption(std::string_view name);
};

// The system's folder for a player's files.
std::filesystem::path SystemDataFolder();

}  // namespace tallivar
