#pragma once

namespace tallivar {

// For developers: while The<SimulationSwitch>() is off, bodies don't move by themselves. Step hooks and queries still work.
struct SimulationSwitch {
    bool isOn = true;
};

}  // namespace tallivar
