#pragma once

#include <string>

namespace tallivar {

// What the driver tells of the card. Empty without a display.
struct GraphicsCard {
    static GraphicsCard Current();

    std::string name, vendor, interface;
};

}  // namespace tallivar
