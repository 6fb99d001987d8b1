#pragma once

namespace tallivar {

// Releases memory after something large was destroyed, such as a room or hidden screens.
class GCManager {
public:
    // Unloads the assets that nobody holds. This happens in the next frame, after everything that was destroyed in this one is gone.
    static void MemFree();
};

}  // namespace tallivar
