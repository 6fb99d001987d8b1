#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace tallivar {

// Lets a folder tell scripts what is visible where. Without any, the names of active objects are searched, all in the middle of the screen.
//
//     const VisibilityQuery query(FindVisibleMiddle, VisibleTreeAsText);
struct VisibilityQuery {
    using Find = std::optional<Vec2> (*)(std::string_view textOrName);  // Returns pixels from the lower left.
    using Describe = std::string (*)();

    VisibilityQuery(Find find, Describe describe);

    // Asks all registered queries.
    static std::optional<Vec2> WhereIs(std::string_view textOrName);
    static std::string WhatIsVisible();
};

}  // namespace tallivar
