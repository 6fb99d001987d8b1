#pragma once

namespace tallivar {

// The way from one thing to its neighbour: in a grid, or among things that can be hovered.
enum class KeshDirection { none, left, right, up, down };

}  // namespace tallivar
