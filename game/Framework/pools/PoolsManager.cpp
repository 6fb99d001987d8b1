/*
 * Keeps a list of references to pools, drops the destroyed ones at each access, and releases the
 * rest in reverse order of registration.
 */
#include "game/Framework/pools/PoolsManager.h"

#include "game/Framework/pools/TemplatePool.h"
#include "game/common/Lists.h"

namespace tallivar {
namespace {

struct RegisteredPools : std::vector<Ref<ReleasablePool>> {};

std::vector<Ref<ReleasablePool>>& LivingPools() {
    std::erase_if(The<RegisteredPools>(), [](const RefBase& pool) { return !pool; });
    return The<RegisteredPools>();
}

}  // namespace

void PoolsManager::AddPool(Ref<ReleasablePool> pool) { AddCE(LivingPools(), pool); }

int PoolsManager::PoolCount() { return static_cast<int>(LivingPools().size()); }

void PoolsManager::ClearPools() {
    for (const Ref<ReleasablePool>& pool : ToRecyclableList(LivingPools() | std::views::reverse)) {
        // Releasing one pool may destroy another that is still in the list.
        if (pool) pool->Release();
    }
}

}  // namespace tallivar
