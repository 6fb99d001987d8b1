// What a player would see, for scripts and tests.
#pragma once

#include <string>
#include <string_view>

namespace tallivar {

class Rect;

// The label that shows this text, else the object of this name, else a label whose text holds it; of several the one on top.
// What is inactive, faded out, or has its middle scrolled or moved out of sight doesn't count. Null if there is none.
Rect* FindVisible(std::string_view textOrName);

// A line for each visible object: its name, its text, and its box in pixels from the upper left, as read off a picture.
std::string VisibleTree();

}  // namespace tallivar
