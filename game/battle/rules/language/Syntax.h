#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar::rules {

// A line of rule text, split into a tree of calls, operators and words. The meaning of the words isn't resolved yet.
struct Syntax {
    enum class Kind { Number, Text, Word, Call, Operator };

    // Splits a line of rule text. Throws JsonError if the line doesn't follow the grammar.
    static Syntax Parse(std::string_view line);

    Kind kind;
    std::string spelling;       // the number, the text without quotes, the word, the function's name or the operator
    std::vector<Syntax> parts;  // the arguments of a call, or the operands of an operator; "not" has one
};

}  // namespace tallivar::rules
