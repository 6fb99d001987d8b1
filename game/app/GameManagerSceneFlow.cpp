// The functions of the game manager that change scenes.
#include <memory>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/loading/BaseLoaderEngine.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/UIComponentShowManager.h"
#include "game/common/AtExit.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/VSBattleManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/saving/GameManager.h"
#include "game/story/tutorial/TutorialManager.h"
#include "game/ui/focus/screens/UIInputControlManager.h"
#include "game/ui/hub/menu/UI_View_Loading.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/world/loaders/GameplayRewardPrefabLoadManager.h"
#include "game/world/loaders/SkillEntityLoadManager.h"
#include "game/world/pickups/InteractObjectLoadManager.h"
#include "game/world/scenes/DefaultLevelManager.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {
namespace {

// Moves the bar a little before work begins that delays a frame.
void BeginLoadingBar() { UI_View_Loading::SetTargetProcess(0.05f, 1); }

void ClearTrackedInputState() {
    if (auto* input = UIInputControlManager::CurrentInstance()) input->ForceClearTrackedUIState();
}

// Releases the skill entities, pickups and props of a run.
void ReleaseBattleAssets() {
    // Entities are recycled before the assets of the same manager are cleared. The list is typed
    // by the base class so that one loop can serve three different managers.
    for (LoadManager* manager : std::initializer_list<LoadManager*>{
             SkillEntityLoadManager::instance(), InteractObjectLoadManager::instance(), GameplayRewardPrefabLoadManager::instance()}) {
        manager->RecycleEntity(true);
        manager->ClearAsset();
    }
}

}  // namespace

Task<> GameManager::EnterBaseSceneAsync() {
    BeginLoadingBar();
    // Gives the loading bar a frame to move before the scene load begins. Without a level manager,
    // the task ends after this and loads nothing.
    co_await NextFrame();
    if (BaseLevelManager* level = Visitor::Level())
        level->LoadScene("Base", LevelParam{[] { DefaultLevelManager::Instance()->OnLoadBaseComplete(); }});
}

Task<> GameManager::EnterTutorialAsync() {
    BeginLoadingBar();
    co_await NextFrame();
    TutorialManager::instance()->StartTutorial();
}

// The restart has to finish first: it leaves the battle and clears what belongs to it while the
// old scene is still there. Only then does the empty scene replace it.
Task<> GameManager::BackToMenuAsync() {
    co_await RestartAsync();
    EnsureOfflineUserContext();
    PlayerManager::Instance()->SetIsLogin(true);

    if (BaseLoaderEngine* loader = Visitor::Loader()) loader->LoadScene("Empty", SceneMode::Single);
    // Asks for the menu only if there is a view manager to show it.
    if (std::shared_ptr<KeshView> menu = Visitor::View() ? UI_View_Menu::Instance() : nullptr) Visitor::View()->ChangeView(std::move(menu));
    // Comes after the change of view, because the restart has cleared the tracked state and it is
    // now rebuilt from the screens that are active.
    if (auto* input = UIInputControlManager::CurrentInstance()) input->RefreshCurrentUIStateFromActiveScreens();
}

Task<bool> GameManager::RestartAsync() {
    // Uses the interface's coroutine manager. Players quit from a window that pauses the run, and with it the other manager.
    const ManagedCoroutine restart = UICoroutineManager::instance()->StartManagedCoroutine(RestartRoutine());
    co_await restart;
    co_return true;
}

Routine GameManager::RestartRoutine(std::function<void()> onComplete) {
    // Declared before the check, so `onComplete` also runs for a caller that only waits. With two
    // overlapping calls, the battle is left once and both callbacks run. It is also declared
    // before `ending`, and so destroyed after it: the flag is already down when the callback of
    // the working call runs.
    const AtExit completing(std::move(onComplete));
    if (isRestarting_) {
        while (isRestarting_) co_await NextFrame();
        co_return;
    }

    isRestarting_ = true;
    // The routine may be released after the game manager has been destroyed.
    const AtExit ending([self = Ref(this)] {
        if (self) self->isRestarting_ = false;
    });
    ClearTrackedInputState();
    // Waits until the battle has ended, because the next step releases the assets that it uses.
    if (VSBattleManager* battle = VSBattleManager::CurrentInstance()) co_await battle->ExitBattleRoutine();
    ClearRuntimeAfterBattleExit();
}

void GameManager::ClearRuntimeAfterBattleExit() {
    // Repeated after the battle's exit, which may take several frames in which input state can be
    // tracked anew.
    ClearTrackedInputState();
    if (Visitor::Audio()) Visitor::Audio()->AutoGC();
    if (ISceneMapInitter* map = Visitor::Level() ? Visitor::Level()->CurrentSceneMapInitter() : nullptr) map->Clear();
    TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    if (effects) effects->Restart();
    // Follows the clearing of the map and the restart of the effects, so both are done before the
    // entities and assets go.
    ReleaseBattleAssets();
    if (effects && effects->uiComponentShow) effects->uiComponentShow->ClearUI();
    RandomPoolManager::Instance()->Reset();
}

}  // namespace tallivar
