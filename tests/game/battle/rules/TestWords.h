// For tests that add words of their own to the rules' language. Include this instead of Define.h: gmock has an ACTION too.
#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#undef ACTION
#include "game/battle/rules/language/Access.h"

namespace tallivar {

// What the words of TestWords.cpp share with a test.
struct RuleProbe {
    std::vector<std::string> said;
    std::function<void(int)> hook;
};

}  // namespace tallivar
