#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class ReleasablePool;

// The pools that give up their reserves together when the player leaves a run.
class PoolsManager {
public:
    // A pool stays registered until it dies.
    static void AddPool(Ref<ReleasablePool> pool);
    static int PoolCount();

    // Releases each, the latest first.
    static void ClearPools();
};

}  // namespace tallivar
