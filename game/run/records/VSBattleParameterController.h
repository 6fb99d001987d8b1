#pragma once

namespace tallivar {

// Switches for the whole run, which enhancements and rules set.
class VSBattleParameterController {
public:
    void Reset() { *this = {}; }

    bool GlobalDamageCritical = false;  // every hit may be critical
};

}  // namespace tallivar
