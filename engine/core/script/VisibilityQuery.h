#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace tallivar {

// Tells scripts what is visible where. As long as no folder does, the names of active objects count, all in the middle of the screen.
//
//     const VisibilityQuery query(FindVisibleMiddle, VisibleTreeAsText);
struct VisibilityQuery {
    using Find = std::optional<Vec2> (*)(std::string_view textOrName);  // Pixels from the lower left.
    using Describe = std::string (*)();

    VisibilityQuery(Find find, Describe describe);

    // Asking all of them.
    static std::optional<Vec2> WhereIs(std::string_view textOrName);
    static std::string WhatIsVisible();
};

}  // namespace tallivar
