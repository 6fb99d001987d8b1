#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace tallivar {

// Registers functions that tell scripts what is visible and where. If none are registered, scripts look for active objects by name, and
// each counts as being in the middle of the screen.
//
//     const VisibilityQuery query(FindVisibleMiddle, VisibleTreeAsText);
struct VisibilityQuery {
    using Find = std::optional<Vec2> (*)(std::string_view textOrName);  // Returns pixels from the lower left.
    using Describe = std::string (*)();

    VisibilityQuery(Find find, Describe describe);

    // Finds something visible by its text or name, with all registered functions. Returns its position, or nothing.
    static std::optional<Vec2> WhereIs(std::string_view textOrName);
    static std::string WhatIsVisible();
};

}  // namespace tallivar
