#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class ReleasablePool;

// The pools whose unused objects are released together when the player leaves a run.
class PoolsManager {
public:
    // Registers a pool, which stays registered until it is destroyed.
    static void AddPool(Ref<ReleasablePool> pool);
    static int PoolCount();

    // Releases the unused objects of all pools, beginning with the newest pool.
    static void ClearPools();
};

}  // namespace tallivar
