#pragma once

#include <memory>
#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/routines/NodeAction.h"

namespace tallivar {

class Template;

// An action that loads something. It posts "PROGRESS" while loading, and "FAIL" if loading fails.
class BaseLoader : public NodeAction {};

// An action that loads a template.
class GameObjectLoader : public BaseLoader {
public:
    // Returns the loaded template, or null until loading is complete.
    virtual AssetRef<Template> Asset() const = 0;
};

// Loads screens and scenes: `Visitor::Loader()`. The returned loaders have already been started.
class BaseLoaderEngine {
public:
    virtual ~BaseLoaderEngine() = default;

    // Loads the template of a screen. The loader may already be finished when this returns, so that a screen can open in the call that
    // requests it.
    virtual std::shared_ptr<GameObjectLoader> LoadUI(const std::string& path) = 0;
    // Loads a scene. The loader finishes in the next frame at the earliest, because callers subscribe to its events after this call.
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
