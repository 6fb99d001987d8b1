#pragma once

#include <stdexcept>

#include <string>
#include <vector>

namespace tallivar {

// For a program that has taken all the options it knows: throws if another one is left. Words with a single dash are the game's own.
inline void RefuseUnknownOptions(const std::vector<std::string>& arguments) {
    for (const std::string& word : arguments) {
        if (word.starts_with("--")) throw std::runtime_error("There is no option " + word + ".");
    }
}

}  // namespace tallivar
