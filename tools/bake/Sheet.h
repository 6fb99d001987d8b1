#pragma once

#include <string>
#include <vector>

#include "tools/bake/Drawing.h"

namespace tallivar::bake {

// A picture file that contains the pixels of many parts.
struct PackedPage {
    std::string name;
    std::string png;
};

// Distributes the parts of the drawings to as few picture files as possible, called NAME-0 and so on, and stores in each part where it is.
std::vector<PackedPage> Pack(const std::string& name, std::vector<Drawing>& drawings);
// Makes a picture file that contains only this part and has no margin, for a drawing that repeats.
PackedPage PackAlone(const std::string& name, Part& part);

}  // namespace tallivar::bake
