#pragma once

#include <filesystem>
#include <iosfwd>
#include <span>
#include <string>

#include "tools/sounds/Recipe.h"

namespace tallivar {

// Where recipes become the files that the game plays. Like every program of ours, it finds its folders beside the running program.
struct SoundStudio {
    std::filesystem::path home = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::filesystem::path content = home / "content";
    std::filesystem::path baked = home / "baked/sounds";

    void Bake(const Recipe& recipe) const;
    // Judges every take of every recipe, and reports each fault with its file. True if there is none.
    bool Check(std::ostream& report) const;
    // Draws these sounds on one sheet; without ids, all.
    void Show(std::span<const std::string> ids, const std::filesystem::path& picture) const;
};

}  // namespace tallivar
