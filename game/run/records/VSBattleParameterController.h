#pragma once

namespace tallivar {

// Flags for the whole run, set by enhancements and rules.
class VSBattleParameterController {
public:
    void Reset() { *this = {}; }

    bool GlobalDamageCritical = false;  // every hit can be critical, also the creatures' hits and those without `isCritable`
};

}  // namespace tallivar
