#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// The text that a tester's command returns, with colour tags.
struct QAAnswer {
    std::vector<std::string> lines;
    bool succeeded = true;
};

// Runs a tester's command, such as "/adde 101 2". The command's name may be shortened to its first letters. This works without the
// console's window, and without starting the game in cheat mode.
QAAnswer ExecuteQACommand(std::string_view input);

}  // namespace tallivar
