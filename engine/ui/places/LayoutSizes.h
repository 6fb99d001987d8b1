#pragma once

namespace tallivar {

// Serves as an index into a Vec2.
enum Axis { Horizontal, Vertical };

// The room that something wants along one axis. What is left over when all have their preferred size is shared by flexible size.
struct LayoutSizes {
    float minimum = 0, preferred = 0, flexible = 0;
};

// A component that tells layout how much room its object needs. Heights are asked for when the widths have been given.
class SizeSource {
public:
    virtual LayoutSizes WantedSizes(Axis axis) const = 0;

protected:
    ~SizeSource() = default;
};

}  // namespace tallivar
