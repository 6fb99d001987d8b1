/*
 * Loads a scene, prepares its map and moves the loading bar along, or returns to the menu if that
 * fails. OnLoadHandle cancels the previous load and starts a new one; one of the three completion
 * methods then calls InitialiseLevel, which awaits the map's AsyncInit and raises onLoadSuccess.
 * loadNumber_ ties these steps together: each task remembers the number it began with and gives up
 * after a wait if it has changed.
 */
#include "game/world/scenes/DefaultLevelManager.h"

#include <optional>
#include <stdexcept>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLoaderEngine.h"
#include "game/battle/Needs.h"
#include "game/state/saving/GameManager.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {
namespace {

// Seconds in which the components of the new scene can start before they are used.
constexpr float settlingTime = 0.01f;

void ShowSceneProgress(float progress) {
    // Fits the scene's own progress into its part of the bar: 0 is PlayerInitProcess, 1 is
    // SceneCompleteProcess.
    SetLoadingBar(Lerp(DefaultLevelManager::PlayerInitProcess, DefaultLevelManager::SceneCompleteProcess, progress));
}

}  // namespace

Task<> RetreatToMenu() {
    // The message is shown once the menu is back.
    co_await GameManager::instance()->BackToMenuAsync();
    ShowRoadFailure();
}

// Null if the current level is managed by another class.
DefaultLevelManager* DefaultLevelManager::Instance() { return dynamic_cast<DefaultLevelManager*>(Visitor::Level()); }

Task<> DefaultLevelManager::LoadBaseSceneAsync(std::string sceneName) {
    bool hasArrived = false;
    std::optional<std::string> failure;
    // Both subscriptions are made before the load starts, so that an early result isn't missed.
    // They last as long as this task, whose variables they write to.
    const Subscription onSuccess = onLoadSuccess.Add([&] { hasArrived = true; });
    const Subscription onFailure = onFailure_.Add([&](const std::string& reason) { failure = reason; });

    LoadScene(sceneName, LevelParam{[] { DefaultLevelManager::Instance()->OnLoadBaseComplete(); }});
    co_await Until([&] { return hasArrived || failure; });
    if (failure) throw std::runtime_error(*failure);
}

// ---- Loading

void DefaultLevelManager::OnLoadHandle(const std::string& sceneName, const std::any& levelParam) {
    // Comes first, so that the old loader can't report into the new load.
    CancelLoad();
    if (const auto* param = std::any_cast<LevelParam>(&levelParam)) {
        LoadLevel(sceneName, *param);
    } else {
        // Without a LevelParam, just failure is listened for here: no progress and no completion
        // callback.
        StartLoader(sceneName);
    }
}

// The engine continues to load the scene, but this is no longer reported.
void DefaultLevelManager::CancelLoad() {
    // Makes tasks that are waiting in LoadLevel or InitialiseLevel stop when they resume.
    ++loadNumber_;
    if (const std::shared_ptr<BaseLoader> loader = std::exchange(loader_, nullptr)) {
        loader->Stop();
        loader->RemoveAllEvent();
    }
}

Task<> DefaultLevelManager::LoadLevel(std::string sceneName, LevelParam param) {
    const int thisLoad = loadNumber_;
    ResetLoadingBar();
    for (const float target : {PlayerInitProcess / 2, PlayerInitProcess}) {
        SetLoadingBar(target);
        co_await NextFrame();
        // A cancelled load must stop before StartLoader, which would replace the loader of the
        // newer one.
        if (thisLoad != loadNumber_) co_return;
    }

    StartLoader(sceneName);
    loader_->AddListener(NodeAction::PROGRESS, &ShowSceneProgress);
    if (param.onLoadComplete) loader_->AddListener(NodeAction::COMPLETE, this, std::move(param.onLoadComplete));
}

void DefaultLevelManager::StartLoader(const std::string& sceneName) {
    loader_ = Visitor::Loader()->LoadScene(sceneName, SceneMode::Single);
    loader_->AddListener(NodeAction::FAIL, this, &DefaultLevelManager::OnLoadFail);
}

// ---- Finishing a load

void DefaultLevelManager::OnLoadComplete() { InitialiseLevel({SceneCompleteProcess}, BattlePrepareStartProcess); }

// Nothing follows on the bar, so it ends at 1, whereas OnLoadComplete leaves room for the
// preparation of the battle.
void DefaultLevelManager::OnLoadBaseComplete() { InitialiseLevel({SceneCompleteProcess}, 1); }

void DefaultLevelManager::OnLoadTutorialsComplete() { InitialiseLevel({0.2f, SceneCompleteProcess}, 1); }

Task<> DefaultLevelManager::InitialiseLevel(std::vector<float> targetsBefore, float targetAfter) {
    const int thisLoad = loadNumber_;
    co_await RealSeconds(settlingTime);
    if (thisLoad != loadNumber_) co_return;
    for (const float target : targetsBefore) SetLoadingBar(target);

    try {
        currentSceneMapInitter_ = Scenes::Find<ISceneMapInitter>();
        // Thrown inside the try block, so a scene without a map takes the same way to the menu as
        // a failed AsyncInit. The bool that AsyncInit returns isn't looked at.
        if (!currentSceneMapInitter_) throw std::runtime_error(Format("the scene \"{0}\" has no map initialiser", Scenes::MainName()));
        co_await currentSceneMapInitter_->AsyncInit();
    } catch (const std::exception& error) {
        // A later load destroys the scene of this one, which isn't a failure.
        if (thisLoad == loadNumber_) OnLoadFail(error.what());
        co_return;
    }

    // The listeners are waiting for the later load, and would start in a scene that is about to be destroyed.
    if (thisLoad != loadNumber_) co_return;
    SetLoadingBar(targetAfter);
    onLoadSuccess.Raise();
}

// ---- Returning to the menu

void DefaultLevelManager::OnLoadFail(const std::string& reason) {
    Log::Error("关卡加载错误：{0}", reason);  // the level failed to load
    // Ends the wait in LoadBaseSceneAsync, which throws this reason to its caller.
    onFailure_.Raise(reason);
    RetreatToMenu();
}

void DefaultLevelManager::OnBackToMenu() {
    CancelLoad();
    // The cancelled load will report nothing more, so without this LoadBaseSceneAsync would wait
    // forever. OnLoadFail isn't used, as it would also show the failure message.
    onFailure_.Raise("the load was left for the menu");
    GameManager::instance()->BackToMenu();
}

}  // namespace tallivar
