/*
 * Runs the main menu, from its entrance animation to the change into the first scene. Showing it
 * resets the start button, the animation and the sounds, and once shown it receives updates that
 * watch for the options shortcut. The start button leads through `PlayerInitAndGotoLevel`, which
 * switches to the loading view and then waits for the account and the scene. `isStartingBattle_`
 * blocks a second start until the menu is shown again. The static progress functions act on the
 * menu's own bar, which is separate from that of the loading view.
 */
#include "game/ui/hub/menu/UI_View_Menu.h"

#include <exception>

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/common/Marks.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/presentation/sound/HarbourWater.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/saving/GameManager.h"
#include "game/story/talks/DialogueSystem.h"
#include "game/ui/account/LoginAndAnti.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/hub/dialogs/UI_Win_AgeTip.h"
#include "game/ui/hub/menu/LoadingBars.h"
#include "game/ui/hub/menu/UI_View_Loading.h"
#include "game/ui/hub/options/OptionWindowShortcutGuard.h"
#include "game/ui/hub/options/UI_Win_Option.h"
#include "game/ui/hub/wardrobe/UI_Win_CustomRole.h"
#include "game/world/scenes/DefaultLevelManager.h"
#include "game/world/scenes/SceneWarmUp.h"

namespace tallivar {
namespace {

// Empty references in the list are skipped.
void SetAllActive(const std::vector<Ref<SceneObject>>& objects, bool active) {
    for (const Ref<SceneObject>& object : objects) {
        if (object) object->SetActive(active);
    }
}

bool HasAccountUser() { return Visitor::Account()->user.CurrentUserInfo.has_value(); }

Task<> EnterFirstPlace() {
    // The caller has just changed to the loading view. Continuing in the next frame keeps the work
    // of entering a scene out of the frame of that change.
    co_await NextFrame();
    // This wait has no time limit: without the offline mode, the loading view stays until the
    // account has user information.
    if (!GameManager::UseStandaloneOfflineMode()) co_await Until(&HasAccountUser);

    // The same flag chooses the scene to preload in `OnInitialize`. Change both together, or the
    // menu warms up a scene that isn't entered next.
    if (PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel) {
        co_await GameManager::instance()->EnterBaseSceneAsync();
    } else {
        Log::Info("进入教程关卡");  // entering the tutorial level
        co_await GameManager::instance()->EnterTutorialAsync();
    }
}

}  // namespace

void KeshMenuParam::Describe(Fields<KeshMenuParam>& f) {
    f.Base<KeshViewParam>();
    f("bgmAudioId", &KeshMenuParam::bgmAudioId).Mark(AudioId);
    f("waterAudioId", &KeshMenuParam::waterAudioId).Mark(AudioId);
    f("entrance", &KeshMenuParam::entrance);
    f("button_Battle", &KeshMenuParam::button_Battle);
    f("startGameProcess", &KeshMenuParam::startGameProcess);
    f("showGameObjects", &KeshMenuParam::showGameObjects);
    f("hideGameObjects", &KeshMenuParam::hideGameObjects);
    f("settingButton", &KeshMenuParam::settingButton);
    f("gameExitButton", &KeshMenuParam::gameExitButton);
    f("childPrivacyProtectionButton", &KeshMenuParam::childPrivacyProtectionButton);
}
REGISTER(KeshMenuParam);

std::shared_ptr<UI_View_Menu> UI_View_Menu::Instance() { return Visitor::Logic()->Singleton<UI_View_Menu>("MenuView"); }
REGISTER_SCREEN(UI_View_Menu);

// ---- Opening and closing

void UI_View_Menu::OnInitialize() {
    const KeshMenuParam& parts = *ViewParam();
    parts.button_Battle->clicked.Add(this, &UI_View_Menu::OnStartButton);
    parts.settingButton->clicked.Add(this, [] { UI_Win_Option::Open(OptionWindowOpenParam::CreateMenu()); });
    parts.gameExitButton->clicked.Add(this, [] { The<System>().Quit(); });
    parts.childPrivacyProtectionButton->clicked.Add(&UI_Win_AgeTip::Show);
    // Preloads the next scene. Usually this was already done during the splash screen. Otherwise it begins after the entrance animation,
    // because reading files would make that stutter.
    parts.entrance->onPlayOver.Add(
        this, [] { WarmUpScene(PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel ? "Base" : "Level0"); });
    The<System>().onAskedIfLoading.Add(this, &UI_View_Menu::SayIfEntering);
}

// Delays loading pictures and scripts until the entrance animation has ended.
void UI_View_Menu::SayIfEntering(bool& loading) const { loading |= ViewParam() && ViewParam()->entrance->Anim().IsPlaying(); }

void UI_View_Menu::OnShowing(const UIParam&) {
    const KeshMenuParam& parts = *ViewParam();
    // Undoes both locks that `PlayerInitAndGotoLevel` sets, the flag and the disabled button. If
    // only one were reset, the game couldn't be started after a return to the menu.
    isStartingBattle_ = false;
    parts.button_Battle->SetInteractable(true);
    SetAllActive(parts.hideGameObjects, true);
    SetAllActive(parts.showGameObjects, false);
    parts.entrance->Play(0);
    // Applies the first pose of the clip at once, so that the title picture isn't visible without
    // its ink before the animation's first update.
    parts.entrance->Anim().Sample();
    BackgroundMusicManager::Instance()->PlayInPlace(parts.bgmAudioId);
    if (!parts.waterAudioId.empty()) HarbourWater::KeepSounding(parts.waterAudioId);
}

void UI_View_Menu::OnShowed() {
    // Paired with `StopTicking`, which runs both on closing and on destruction.
    UpdateRunner::instance()->AddUpdateable(this);
    // Loads the template in advance, so that the loading view can appear in the same frame as the button press.
    UI_View_Loading::Instance();

    // In other screens the first press only sets the focus. Here it should start the game on every device.
    SelectFormsManager::SetCurrentSelect(ViewParam()->button_Battle.Get());
}

void UI_View_Menu::StopTicking() {
    // On destruction the runner may already be gone, so this asks for the current one and accepts
    // null.
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void UI_View_Menu::HandleUpdate(float) {
    // The shortcut counts only while nothing covers the menu. An open window, including the
    // options themselves, blocks it, so holding or repeating it can't stack windows.
    if (!Visitor::View()->IsCurrentView(this) || Visitor::Window()->HasOpened() || IsDialogueRunning()) return;
    if (OptionWindowShortcutGuard::ShouldOpenFromShortcut(0)) UI_Win_Option::Open(OptionWindowOpenParam::CreateMenu(nullptr, true));
}

// ---- Starting the game

void UI_View_Menu::OnStartButton() {
    // Without a login the press has no effect. The task isn't awaited here, so a failed start has
    // to be handled inside it.
    if (PlayerManager::Instance()->IsLogin()) PlayerInitAndGotoLevel();
}

Task<> UI_View_Menu::PlayerInitAndGotoLevel() {
    // Sets the flag and reads its old value in one step: the first call gets false and continues,
    // and later calls get true and end here.
    if (std::exchange(isStartingBattle_, true)) co_return;
    ViewParam()->button_Battle->SetInteractable(false);
    Visitor::View()->ChangeView(UI_View_Loading::Instance());
    // This has to follow `ChangeView`. Progress only reaches the current view, and the loading
    // view sets its progress to 0 when it is shown, which would erase an earlier value.
    UI_View_Loading::SetTargetProcess(0.03f);

    try {
        co_await EnterFirstPlace();
    } catch (const std::exception& error) {
        // The menu has already been replaced at this point. Without the retreat, a failed start
        // would leave the player on the loading view.
        Log::Error("The game can't be started: {0}", error.what());
        RetreatToMenu();
    }
}

// ---- Functions for future buttons

void UI_View_Menu::OpenCustomRole() { OpenCustomRoleWindow(); }

void UI_View_Menu::Restart() {
    Visitor::Account()->user.Logout();
    LoginAndAnti::OpenLoginWindow();
}

// Null if another view is current or the menu has no template yet, so both callers must check it.
// The view manager itself has to exist.
StartGameProcess* UI_View_Menu::CurrentBar() {
    const UI_View_Menu* menu = Visitor::View()->CurrentViewAs<UI_View_Menu>();
    return menu && menu->ViewParam() ? menu->ViewParam()->startGameProcess.Get() : nullptr;
}

void UI_View_Menu::SetTargetProcess(float targetProcess, float speed) {
    if (StartGameProcess* bar = CurrentBar()) bar->SetTargetProcess(targetProcess, speed);
}

float UI_View_Menu::AddTargetProcess(float addProcess, float speed) {
    StartGameProcess* bar = CurrentBar();
    return bar ? bar->AddTargetProcess(addProcess, speed) : 0;
}

}  // namespace tallivar
