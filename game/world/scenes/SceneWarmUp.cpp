#include "game/world/scenes/SceneWarmUp.h"

#include "engine/assets/Assets.h"
#include "engine/assets/SceneFile.h"

namespace tallivar {

Task<> WarmUpScene(std::string name) {
    const AssetLoad load = The<Assets>().LoadLater<SceneFile>(name);
    co_await load;
    const AssetRef<SceneFile> scene = load.First<SceneFile>();
    if (!scene) co_return;
    const AssetLoad named = The<Assets>().LoadLater(scene->NamedFiles());
    co_await named;
}

}  // namespace tallivar
