#pragma once

#include <memory>
#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/routines/NodeAction.h"

namespace tallivar {

class Template;

// A step that loads something. It posts "PROGRESS" on the way, and every load that fails ends in "FAIL".
class BaseLoader : public NodeAction {};

// A step that loads a template.
class GameObjectLoader : public BaseLoader {
public:
    // None until it is complete.
    virtual AssetRef<Template> Asset() const = 0;
};

// Where screens and scenes come from: `Visitor::Loader()`. It hands out loaders that have been started.
class BaseLoaderEngine {
public:
    virtual ~BaseLoaderEngine() = default;

    // May end inside the call, and a screen then opens in the call that asks for it.
    virtual std::shared_ptr<GameObjectLoader> LoadUI(const std::string& path) = 0;
    // Never ends before the next frame, because callers subscribe after the call.
    virtual std::shared_ptr<BaseLoader> LoadScene(const std::string& sceneName, SceneMode loadMode = SceneMode::Single) = 0;

protected:
    template <class Loader, class... Args>
    static std::shared_ptr<Loader> Started(Args&&... args) {
        auto loader = std::make_shared<Loader>(std::forward<Args>(args)...);
        loader->Start();
        return loader;
    }
};

}  // namespace tallivar
