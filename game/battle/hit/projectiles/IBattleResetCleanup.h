#pragma once

namespace tallivar {

// The interface of a component on a projectile's object that has to restore something when the run is reset.
class IBattleResetCleanup {
public:
    virtual void DisposeForBattleReset() = 0;

protected:
    ~IBattleResetCleanup() = default;
};

}  // namespace tallivar
