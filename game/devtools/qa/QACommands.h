#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// What a line of the console has to say, with colour markup.
struct QAAnswer {
    std::vector<std::string> lines;
    bool succeeded = true;
};

// Runs one line, such as "/adde 101 2". The beginning of a word will do. It needs neither the window nor the launch option.
QAAnswer ExecuteQACommand(std::string_view input);

}  // namespace tallivar
