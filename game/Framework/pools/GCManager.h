#pragma once

namespace tallivar {

class GCManager {
public:
    // Lets go of the assets that nobody holds. That happens in the next frame, when what was destroyed in this one is gone.
    static void MemFree();
};

}  // namespace tallivar
