#pragma once

namespace tallivar {

// A component on a projectile's object that has something to undo when the run is reset.
class IBattleResetCleanup {
public:
    virtual void DisposeForBattleReset() = 0;

protected:
    ~IBattleResetCleanup() = default;
};

}  // namespace tallivar
