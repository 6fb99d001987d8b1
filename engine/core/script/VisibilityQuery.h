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
    // Returns the middle of the visible text or object on the screen, in pixels from the lower left.
    using Find = std::optional<Vec2> (*)(std::string_view textOrName);
    using Describe = std::string (*)();
    // Whether a press that begins now at this place counts.
    using TakesPress = bool (*)(Vec2 place, bool byFinger);

    VisibilityQuery(Find find, Describe describe, TakesPress takesPress);

    // Finds a visible text or object with all registered functions. Returns its middle in pixels from the lower left, or nothing.
    static std::optional<Vec2> WhereIs(std::string_view textOrName);
    static std::string WhatIsVisible();
    static bool TakesPressAt(Vec2 place, bool byFinger);
};

}  // namespace tallivar
