#pragma once

#include <algorithm>
#include <string_view>

#include "engine/core/System.h"
#include "engine/core/The.h"
#include "game/common/text/Text.h"

namespace tallivar {

// The arguments of the command line that the engine doesn't use itself.
class LaunchOptionUtility {
public:
    static constexpr std::string_view CheatModeArgument = "-CheatMode";

    // Compares whole arguments, ignoring case.
    static bool HasArgument(std::string_view argument) {
        const auto isIt = [&](std::string_view given) { return EqualsIgnoringCase(given, argument); };
        return !Trimmed(argument).empty() && std::ranges::any_of(The<System>().Arguments(), isIt);
    }

    static bool IsCheatModeEnabled() { return HasArgument(CheatModeArgument); }
};

}  // namespace tallivar
