#pragma once

#include <functional>

#include "game/Framework/ticks/IUpdateable.h"
#include "game/presentation/signs/RangeSign.h"

namespace tallivar {

// The warning of an attack in a sector around its forward axis. It fills over its duration and then ends by itself. Time only passes while
// the run is running. Store it as a `Loan<SectorMeshDrawer>`.
class SectorMeshDrawer : public RangeSign, public IUpdateable {
public:
    float radius = 5;
    float angle = 90;  // the whole opening, in degrees

    // Creates and starts a copy of `SectorForm` from the game's settings. Null if there is no such template. The caller may change its
    // parent.
    static SectorMeshDrawer* CreateAtWorldPosition(Vec3 position, Vec3 dir, float radius, float angle, float duration,
                                                   std::function<void()> onComplete = {});
    // Ends all of them without calling their callbacks.
    static void DisposeAll();

    // Restarts with the current radius and angle.
    void Init(float duration, std::function<void()> onEndCallback = {});
    // Ends it and returns it to its pool. Further calls do nothing.
    void Dispose(bool callback);

    bool StopIfNotRunning() const override { return true; }
    void HandleUpdate(float deltaTime) override;

    void OnDisabled() override;
    static void Describe(Fields<SectorMeshDrawer>& f);

private:
    void DisposeQuietly() { Dispose(false); }

    std::function<void()> onComplete_;
    bool disposed_ = true;
};

}  // namespace tallivar
