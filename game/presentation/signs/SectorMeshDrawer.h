#pragma once

#include <functional>

#include "game/Framework/ticks/IUpdateable.h"
#include "game/presentation/signs/RangeSign.h"

namespace tallivar {

// Warns on the ground of an attack in a sector, which opens around the object's forward axis. The sign fills up over its duration and then
// ends by itself. Time only passes while the run is running. Store it as a `Loan<SectorMeshDrawer>`.
class SectorMeshDrawer : public RangeSign, public IUpdateable {
public:
    float radius = 5;
    float angle = 90;  // from one side of the sector to the other, in degrees

    // Creates and starts a warning from the template `SectorForm` in the game's settings. Returns null if there is no such template. The
    // caller may change the parent of the result.
    static SectorMeshDrawer* CreateAtWorldPosition(Vec3 position, Vec3 dir, float radius, float angle, float duration,
                                                   std::function<void()> onComplete = {});
    // Ends all warnings of this kind without calling their callbacks.
    static void DisposeAll();

    // Restarts the warning with the current radius and angle.
    void Init(float duration, std::function<void()> onEndCallback = {});
    // Ends the warning and returns it to its pool. With `callback`, this calls the function that was given to `Init`. If the warning has
    // already ended, nothing happens.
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
