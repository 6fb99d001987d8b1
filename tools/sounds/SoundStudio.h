#pragma once

#include <filesystem>
#include <iosfwd>
#include <span>
#include <string>

#include "tools/sounds/Recipe.h"

namespace tallivar {

// Makes the game's sound files from recipes. The folders are found beside the running program.
struct SoundStudio {
    std::filesystem::path home = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::filesystem::path content = home / "content";
    std::filesystem::path baked = home / "baked/sounds";

    void Bake(const Recipe& recipe) const;
    // Checks every take of every recipe, and prints each fault with its file. Returns true if there is none.
    bool Check(std::ostream& report) const;
    // Draws the waveforms and spectra of these sounds into one picture, or those of all sounds if there are no ids.
    void Show(std::span<const std::string> ids, const std::filesystem::path& picture) const;
};

}  // namespace tallivar
