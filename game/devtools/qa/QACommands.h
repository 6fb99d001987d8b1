#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// The output of a command, with colour tags.
struct QAAnswer {
    std::vector<std::string> lines;
    bool succeeded = true;
};

// Runs a command, such as "/adde 101 2". Its name may be shortened to the first letters. This works without the console's window and
// without the launch option.
QAAnswer ExecuteQACommand(std::string_view input);

}  // namespace tallivar
