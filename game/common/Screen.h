#pragma once

// The screen and the world behind it:
//   IsFullDisplay

#include <algorithm>

#include "engine/core/Screen.h"
#include "engine/core/The.h"

namespace tallivar {

inline constexpr float fullDisplayAspectRatio = 1.86f;

// A long phone's screen, whichever way it is held: 2:1 is one, 16:9 is not.
inline bool IsFullDisplay() {
    const Vec2 size = The<Screen>().Size();
    return std::max(size.x, size.y) / std::min(size.x, size.y) > fullDisplayAspectRatio;
}

}  // namespace tallivar
