#pragma once

namespace tallivar {

// Whether anything outside can be reached: The<Network>().
struct Network {
    // An interface other than loopback is up. A simulated system asks no machine, and answers as told.
    bool IsReachable() const;

    bool simulatesReachable = true;
};

}  // namespace tallivar
