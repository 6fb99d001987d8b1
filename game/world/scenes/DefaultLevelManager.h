#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/time/Task.h"
#include "game/Framework/loading/BaseLevelManager.h"

namespace tallivar {

class BaseLoader;

// What comes with a level's scene. A scene that is asked for without one loads, and that is all.
struct LevelParam {
    // One of the level manager's three ways to finish.
    std::function<void()> onLoadComplete;
};

// Changes between menu, square, tutorial and run. It loads the scene, lets its map initialiser build the place, moves the loading bar
// meanwhile, and then raises `onLoadSuccess`. A new load replaces one that still runs; one that fails ends in the menu.
class DefaultLevelManager : public BaseLevelManager {
public:
    // Where the loading bar stands as the scene begins to load, when it has loaded, and when a run takes over.
    static constexpr float PlayerInitProcess = 0.1f;
    static constexpr float SceneCompleteProcess = 0.4f;
    static constexpr float BattlePrepareStartProcess = 0.7f;

    // That of `Visitor::Level()`; none before the start-up.
    static DefaultLevelManager* Instance();

    // Loads a hub. The task ends with the next success, and fails with the next failure or way back to the menu.
    Task<> LoadBaseSceneAsync(std::string sceneName);

    // The ways to finish: a run, the hub, the tutorial
    void OnLoadComplete();
    void OnLoadBaseComplete();
    void OnLoadTutorialsComplete();

    // That of the level that was initialised last, for as long as its scene stands.
    ISceneMapInitter* CurrentSceneMapInitter() const override { return currentSceneMapInitter_.Get(); }

private:
    void OnLoadHandle(const std::string& sceneName, const std::any& levelParam) override;
    void OnBackToMenu() override;

    void CancelLoad();
    Task<> LoadLevel(std::string sceneName, LevelParam param);
    void StartLoader(const std::string& sceneName);
    Task<> InitialiseLevel(std::vector<float> targetsBefore, float targetAfter);
    void OnLoadFail(const std::string& reason);

    int loadNumber_ = 0;  // counts the loads, so that one can tell that it was cancelled
    std::shared_ptr<BaseLoader> loader_;
    Ref<ISceneMapInitter> currentSceneMapInitter_;
    Event<std::string> onFailure_;
};

// After a load that has failed: back to the menu, with a notice.
Task<> RetreatToMenu();

}  // namespace tallivar
