// Finds what a player would see, for scripts and tests.
#pragma once

#include <string>
#include <string_view>

namespace tallivar {

class Rect;

// Finds the label with this text, otherwise the object with this name, otherwise a label that contains the text. If there are several,
// returns the topmost. Ignores objects that are inactive, faded out, or whose middle is scrolled or moved out of view. Null if there is
// none.
Rect* FindVisible(std::string_view textOrName);

// A line for each visible object, with its name, its text, and its box in pixels from the upper left, as in a screenshot.
std::string VisibleTree();

}  // namespace tallivar
