#pragma once

#include <string>
#include <vector>

#include "tools/bake/Drawing.h"

namespace tallivar::bake {

// A picture file with many parts on it.
struct PackedPage {
    std::string name;
    std::string png;
};

// Puts the parts of the drawings on as few pages as will do, called NAME-0 and so on, and tells each part its place.
std::vector<PackedPage> Pack(const std::string& name, std::vector<Drawing>& drawings);
// What repeats is a page by itself, without a margin.
PackedPage PackAlone(const std::string& name, Part& part);

}  // namespace tallivar::bake
