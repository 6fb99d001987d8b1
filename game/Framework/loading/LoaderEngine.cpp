/*
 * Creates loaders that run as routines and end in either `Finish` or `Fail`. Each engine passes
 * its arguments to `Started`, which starts the loader before the caller gets it, and starting runs
 * the virtual `Load`. The custom loaders replace that step: one awaits a function that supplies
 * the template, the other awaits a preparation and then runs the plain scene load.
 */
#include "game/Framework/loading/LoaderEngine.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"

namespace tallivar {
namespace {

class CustomUILoader : public UILoader {
public:
    CustomUILoader(std::string path, CustomLoaderEngine::FetchTemplate fetch) : UILoader(std::move(path)), fetch_(std::move(fetch)) {}

private:
    Routine Load() override {
        // A task that is already complete lets the loader finish before `LoadUI` returns.
        const Task<AssetRef<Template>> fetching = fetch_(Path());
        co_await fetching;
        Deliver(fetching.Result());
    }

    CustomLoaderEngine::FetchTemplate fetch_;
};

class CustomSceneLoader : public SceneLoader {
public:
    CustomSceneLoader(std::string sceneName, SceneMode loadMode, CustomLoaderEngine::PrepareScene prepare)
        : SceneLoader(std::move(sceneName), loadMode), prepare_(std::move(prepare)) {}

private:
    Routine Load() override {
        const Task<> preparing = prepare_(SceneName());
        if (preparing.Failed()) co_await NextFrame();  // the caller hasn't subscribed yet
        co_await preparing;
        co_await SceneLoader::Load();
    }

    CustomLoaderEngine::PrepareScene prepare_;
};

}  // namespace

Routine UILoader::Load() {
    const AssetLoad load = The<Assets>().LoadLater<Template>(path_);
    // The body runs before the first check, so even a template that is loaded at once takes a
    // frame, and callers can subscribe first.
    do {
        if (!load.Done()) ProgressCallBack(load.Progress());
        co_await NextFrame();
    } while (!load.Done());
    Deliver(load.First<Template>());
}

// The template is stored before `Finish`, so that whoever hears of the completion can already read
// it through `Asset`.
void UILoader::Deliver(AssetRef<Template> asset) {
    asset_ = std::move(asset);
    asset_ ? Finish() : Fail("it is missing or unreadable");
}

Routine SceneLoader::Load() {
    const SceneLoad load = Scenes::Load(sceneName_, loadMode_);
    while (!load.Done()) {
        ProgressCallBack(load.Progress());
        co_await NextFrame();
    }
    load.Failed() ? Fail(load.Error()) : Finish();
}

std::shared_ptr<GameObjectLoader> LoaderEngine::LoadUI(const std::string& path) { return Started<UILoader>(path); }

std::shared_ptr<BaseLoader> LoaderEngine::LoadScene(const std::string& sceneName, SceneMode loadMode) {
    return Started<SceneLoader>(sceneName, loadMode);
}

std::shared_ptr<GameObjectLoader> CustomLoaderEngine::LoadUI(const std::string& path) { return Started<CustomUILoader>(path, fetch_); }

std::shared_ptr<BaseLoader> CustomLoaderEngine::LoadScene(const std::string& sceneName, SceneMode loadMode) {
    return Started<CustomSceneLoader>(sceneName, loadMode, prepare_);
}

}  // namespace tallivar
