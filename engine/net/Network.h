#pragma once

namespace tallivar {

// Whether the machine is connected to a network: The<Network>().
struct Network {
    // True if an interface other than loopback is up. In a simulated system it returns what was set.
    bool IsReachable() const;

    bool simulatesReachable = true;
};

}  // namespace tallivar
