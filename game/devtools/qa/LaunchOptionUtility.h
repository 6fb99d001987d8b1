#pragma once

#include <algorithm>
#include <string_view>

#include "engine/core/System.h"
#include "engine/core/The.h"
#include "game/common/text/Text.h"

namespace tallivar {

// Tells with which arguments the game was started. Those that the engine uses itself aren't included.
class LaunchOptionUtility {
public:
    static constexpr std::string_view CheatModeArgument = "-CheatMode";

    // Returns whether the game was started with this argument. Upper and lower case make no difference.
    static bool HasArgument(std::string_view argument) {
        const auto isIt = [&](std::string_view given) { return EqualsIgnoringCase(given, argument); };
        return !Trimmed(argument).empty() && std::ranges::any_of(The<System>().Arguments(), isIt);
    }

    static bool IsCheatModeEnabled() { return HasArgument(CheatModeArgument); }
};

}  // namespace tallivar
