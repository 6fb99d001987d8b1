#include "game/world/roads/SceneWarmUp.h"

#include "engine/assets/Assets.h"
#include "engine/assets/SceneFile.h"

namespace tallivar {

Task<> WarmUpScene(std::string name) {
    const AssetLoad load = The<Assets>().LoadLater<SceneFile>(name);
    co_await load;
    // The objects go again at once; what they named stays loaded.
    if (const AssetRef<SceneFile> scene = load.First<SceneFile>()) scene->MakeObjects();
}

}  // namespace tallivar
