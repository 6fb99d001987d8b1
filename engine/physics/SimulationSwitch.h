#pragma once

namespace tallivar {

// For developers: while The<SimulationSwitch>() is off, no body moves by itself. Step hooks and queries go on.
struct SimulationSwitch {
    bool isOn = true;
};

}  // namespace tallivar
