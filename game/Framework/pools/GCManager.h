#pragma once

namespace tallivar {

// Gives memory back after something large has gone: a room, or the hidden screens.
class GCManager {
public:
    // Releases the assets that have no holder. That happens in the next frame, when what was destroyed in this one is gone.
    static void MemFree();
};

}  // namespace tallivar
