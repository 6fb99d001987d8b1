#include "game/assets/TallivarGoLoader.h"

#include "engine/assets/Template.h"
#include "game/assets/UILoadManager.h"

namespace tallivar {

Routine TallivarGoLoader::Load() {
    UILoadManager* manager = UILoadManager::instance();
    const DemandAssetData* entry = manager ? manager->Demand(Path(), owner_.Get()) : nullptr;
    const AssetLoad load = entry ? entry->AsyncHandle() : AssetLoad();
    while (!load.Done()) {
        ProgressCallBack(load.Progress());
        co_await NextFrame();
    }
    Deliver(load.First<Template>());
}

}  // namespace tallivar
