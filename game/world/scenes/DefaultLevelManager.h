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

// The parameter for loading a level. Without it, only the scene is loaded: there is no loading bar, and the scene's map initialiser isn't
// called.
struct LevelParam {
    // Called when the scene has been loaded, to build the level. Must be `OnLoadComplete`, `OnLoadBaseComplete` or
    // `OnLoadTutorialsComplete` of DefaultLevelManager.
    std::function<void()> onLoadComplete;
};

// Changes between menu, square, tutorial and run. It loads the scene, lets the scene's map initialiser build the level, moves the loading
// bar meanwhile, and then raises `onLoadSuccess`. A new load replaces one that is still running. After a failed load the game returns to
// the menu.
class DefaultLevelManager : public BaseLevelManager {
public:
    // The positions of the loading bar when the scene starts to load, when it has loaded, and when the run takes over.
    static constexpr float PlayerInitProcess = 0.1f;
    static constexpr float SceneCompleteProcess = 0.4f;
    static constexpr float BattlePrepareStartProcess = 0.7f;

    // The instance behind `Visitor::Level()`. Null before the start-up.
    static DefaultLevelManager* Instance();

    // Loads a hub. The task ends with the next successful load, and fails with the next failure or return to the menu.
    Task<> LoadBaseSceneAsync(std::string sceneName);

    // Build the level of a run, the hub or the tutorial once its scene has been loaded. One of them is passed as `onLoadComplete` of a
    // LevelParam
    void OnLoadComplete();
    void OnLoadBaseComplete();
    void OnLoadTutorialsComplete();

    // The map initialiser of the last initialised level, as long as its scene exists.
    ISceneMapInitter* CurrentSceneMapInitter() const override { return currentSceneMapInitter_.Get(); }

private:
    void OnLoadHandle(const std::string& sceneName, const std::any& levelParam) override;
    void OnBackToMenu() override;

    void CancelLoad();
    Task<> LoadLevel(std::string sceneName, LevelParam param);
    void StartLoader(const std::string& sceneName);
    Task<> InitialiseLevel(std::vector<float> targetsBefore, float targetAfter);
    void OnLoadFail(const std::string& reason);

    int loadNumber_ = 0;  // incremented by each load, so that a load notices when it was cancelled
    std::shared_ptr<BaseLoader> loader_;
    Ref<ISceneMapInitter> currentSceneMapInitter_;
    Event<std::string> onFailure_;
};

// Returns to the menu with a notice, after a load has failed.
Task<> RetreatToMenu();

}  // namespace tallivar
