#pragma once

namespace tallivar {

// Whether the system has reported a touch screen: The<TouchScreen>(). The fingers on it are in Devices.h.
struct TouchScreen {
    bool isPresent = false;
};

}  // namespace tallivar
