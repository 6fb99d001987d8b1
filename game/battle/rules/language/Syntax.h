#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar::rules {

// One line of rule text, taken apart. Nothing is known yet of what its words mean.
struct Syntax {
    enum class Kind { Number, Text, Word, Call, Operator };

    // Throws JsonError for a line that doesn't follow the grammar.
    static Syntax Parse(std::string_view line);

    Kind kind;
    std::string spelling;       // the number, the text without its quotes, the word, the name that is called, or the operator
    std::vector<Syntax> parts;  // a call's arguments, or an operator's sides; "not" has one
};

}  // namespace tallivar::rules
