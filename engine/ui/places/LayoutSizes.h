#pragma once

namespace tallivar {

// Also used as an index into a Vec2.
enum Axis { Horizontal, Vertical };

// The size that an element needs along one axis. Space that is left after all have their preferred size is distributed by the flexible
// sizes.
struct LayoutSizes {
    float minimum = 0, preferred = 0, flexible = 0;
};

// A component that reports how much space its object needs. Heights are requested after the widths have been set.
class SizeSource {
public:
    virtual LayoutSizes WantedSizes(Axis axis) const = 0;

protected:
    ~SizeSource() = default;
};

}  // namespace tallivar
