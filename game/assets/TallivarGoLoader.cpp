/*
 * Requests a screen's template for the owner, reports progress once per frame while it loads, and
 * then delivers it.
 */
#include "game/assets/TallivarGoLoader.h"

#include "engine/assets/Template.h"
#include "game/assets/UILoadManager.h"

namespace tallivar {

Routine TallivarGoLoader::Load() {
    const DemandAssetData* entry = UILoadManager::instance()->Demand(Path(), owner_.Get());
    // The loop uses this copy, not the entry, which may be released during the wait.
    const AssetLoad load = entry ? entry->AsyncHandle() : AssetLoad();
    while (!load.Done()) {
        ProgressCallBack(load.Progress());
        co_await NextFrame();
    }
    Deliver(load.First<Template>());
}

}  // namespace tallivar
