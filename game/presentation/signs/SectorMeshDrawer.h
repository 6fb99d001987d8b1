#pragma once

#include <functional>

#include "game/Framework/ticks/IUpdateable.h"
#include "game/presentation/signs/RangeSign.h"

namespace tallivar {

// The warning of a blow in a sector around its forward axis. It fills over its lifetime, then ends by itself. Its time passes only
// while the run is running. Keep it as a `Loan<SectorMeshDrawer>`.
class SectorMeshDrawer : public RangeSign, public IUpdateable {
public:
    float radius = 5;
    float angle = 90;  // the whole opening, in degrees

    // A copy of the game settings' `SectorForm`, started; null if there is no such template. It may be given another parent.
    static SectorMeshDrawer* CreateAtWorldPosition(Vec3 position, Vec3 dir, float radius, float angle, float duration,
                                                   std::function<void()> onComplete = {});
    // Ends all that were made so, without their callbacks.
    static void DisposeAll();

    // Starts over with the radius and the angle that it has.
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
