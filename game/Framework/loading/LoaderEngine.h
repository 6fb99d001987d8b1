#pragma once

// Loaders for templates and scenes, and the two classes that create and start them: `LoaderEngine` and `CustomLoaderEngine`.

#include <functional>
#include <string>

#include "engine/core/time/Task.h"
#include "game/Framework/loading/BaseLoaderEngine.h"

namespace tallivar {

// Loads a template from the catalogue. This takes at least one frame.
class UILoader : public GameObjectLoader {
public:
    explicit UILoader(std::string path) : path_(std::move(path)) {}

    const std::string& Path() const { return path_; }
    AssetRef<Template> Asset() const override { return asset_; }

protected:
    virtual Routine Load();
    void Deliver(AssetRef<Template> asset);

private:
    void OnStartImplement() override { Run(Load()); }

    std::string path_;
    AssetRef<Template> asset_;
};

class SceneLoader : public BaseLoader {
public:
    SceneLoader(std::string sceneName, SceneMode loadMode) : sceneName_(std::move(sceneName)), loadMode_(loadMode) {}

    const std::string& SceneName() const { return sceneName_; }

protected:
    virtual Routine Load();

private:
    void OnStartImplement() override { Run(Load()); }

    std::string sceneName_;
    SceneMode loadMode_;
};

// Loads screens and scenes directly from the asset catalogue.
class LoaderEngine : public BaseLoaderEngine {
public:
    std::shared_ptr<GameObjectLoader> LoadUI(const std::string& path) override;
    std::shared_ptr<BaseLoader> LoadScene(const std::string& sceneName, SceneMode loadMode = SceneMode::Single) override;
};

// Uses one function to load templates, and another to prepare each scene before it is loaded.
class CustomLoaderEngine : public BaseLoaderEngine {
public:
    using FetchTemplate = std::function<Task<AssetRef<Template>>(std::string path)>;
    using PrepareScene = std::function<Task<>(std::string sceneName)>;

    CustomLoaderEngine(FetchTemplate fetch, PrepareScene prepare) : fetch_(std::move(fetch)), prepare_(std::move(prepare)) {}

    std::shared_ptr<GameObjectLoader> LoadUI(const std::string& path) override;
    std::shared_ptr<BaseLoader> LoadScene(const std::string& sceneName, SceneMode loadMode = SceneMode::Single) override;

private:
    FetchTemplate fetch_;
    PrepareScene prepare_;
};

}  // namespace tallivar
