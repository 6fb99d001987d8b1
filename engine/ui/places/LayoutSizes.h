#pragma once

namespace tallivar {

// The two directions of a layout. The values are also used as indices into a Vec2.
enum Axis { Horizontal, Vertical };

// The size that an element needs along one axis. If there is space left after all elements have their preferred size, it is shared out in
// proportion to their flexible sizes.
struct LayoutSizes {
    float minimum = 0, preferred = 0, flexible = 0;
};

// An interface for components that report how much space their object needs. Heights are requested after the widths have been set.
class SizeSource {
public:
    virtual LayoutSizes WantedSizes(Axis axis) const = 0;

protected:
    ~SizeSource() = default;
};

}  // namespace tallivar
