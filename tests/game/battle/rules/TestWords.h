// For tests that define their own nodes and actions. Include this instead of Define.h, because gmock also has a macro ACTION.
#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#undef ACTION
#include "game/battle/rules/language/Access.h"

namespace tallivar {

// Data that the nodes and actions of TestWords.cpp share with a test.
struct RuleProbe {
    std::vector<std::string> said;
    std::function<void(int)> hook;
};

}  // namespace tallivar
