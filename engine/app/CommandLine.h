#pragma once

#include <stdexcept>

#include <string>
#include <vector>

namespace tallivar {

// Throws if an unknown option is left. Call this after all known options have been taken. Words with a single dash are ignored, because
// they are options of the game.
inline void RefuseUnknownOptions(const std::vector<std::string>& arguments) {
    for (const std::string& word : arguments) {
        if (word.starts_with("--")) throw std::runtime_error("There is no option " + word + ".");
    }
}

}  // namespace tallivar
