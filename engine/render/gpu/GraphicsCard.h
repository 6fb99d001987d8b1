#pragma once

#include <string>

namespace tallivar {

// Information from the graphics driver. Empty without a display.
struct GraphicsCard {
    static GraphicsCard Current();

    std::string name, vendor, interface;
};

}  // namespace tallivar
