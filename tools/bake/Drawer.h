#pragma once

#include <optional>

#include "tools/bake/Drawing.h"

namespace tallivar::bake {

// Where finished drawings lie between builds, so that one changed drawing doesn't cost its whole sheet.
class Drawer {
public:
    explicit Drawer(Path folder) : folder_(std::move(folder)) {}

    // None if the source was never drawn as it is now.
    std::optional<Drawing> Find(const Source& source) const;
    void Keep(const Source& source, Drawing drawing) const;

private:
    Path FileOf(const Source& source) const { return folder_ / (source.address + ".drawn"); }

    Path folder_;
};

}  // namespace tallivar::bake
