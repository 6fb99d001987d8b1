#pragma once

namespace tallivar {

// The direction from one item to its neighbour, in a grid or among items that can be hovered.
enum class KeshDirection { none, left, right, up, down };

}  // namespace tallivar
