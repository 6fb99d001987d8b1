#pragma once

#include <optional>

#include "tools/bake/Drawing.h"

namespace tallivar::bake {

// Stores finished drawings between builds, so that after a change to one drawing the others of its sheet aren't drawn again.
class Drawer {
public:
    explicit Drawer(Path folder) : folder_(std::move(folder)) {}

    // Returns the stored drawing. Empty if the source is new or has changed.
    std::optional<Drawing> Find(const Source& source) const;
    void Keep(const Source& source, Drawing drawing) const;

private:
    Path FileOf(const Source& source) const { return folder_ / (source.address + ".drawn"); }

    Path folder_;
};

}  // namespace tallivar::bake
