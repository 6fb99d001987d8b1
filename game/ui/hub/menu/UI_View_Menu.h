#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/time/Task.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

class AnimationController;
class Button;
class Selectable;
class StartGameProcess;

class KeshMenuParam : public KeshViewParam {
public:
    static void Describe(Fields<KeshMenuParam>& f);

    // The sounds of the menu's music and of the water, both optional. The sound of the water continues after the menu
    std::string bgmAudioId, waterAudioId;

    Ref<AnimationController> entrance;  // its first clip removes the ink that covers the title picture
    Ref<Button> button_Battle, settingButton, gameExitButton, childPrivacyProtectionButton;

    // Used while the menu itself loads: a bar, and objects that are shown or hidden then
    Ref<StartGameProcess> startGameProcess;
    std::vector<Ref<SceneObject>> showGameObjects, hideGameObjects;
};

// The main menu with the title picture and the buttons for starting, options and quitting.
class UI_View_Menu : public KeshExtendView<KeshMenuParam>, public IUIInputControl, public IUpdateable {
public:
    static std::shared_ptr<UI_View_Menu> Instance();

    // Starts the game in the square, or the tutorial if the player hasn't completed it. Only possible once each time the menu is shown.
    Task<> PlayerInitAndGotoLevel();
    void OpenCustomRole();
    // Logs the player out and opens the login.
    void Restart();

    // Set the target of the menu's own loading bar, from 0 to 1, and its speed as a share of the whole bar per second. Both have no effect
    // unless this is the current view, and `AddTargetProcess` then returns 0
    static void SetTargetProcess(float targetProcess, float speed);
    static float AddTargetProcess(float addProcess, float speed);

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosed() override { StopTicking(); }
    void OnDestroy() override { StopTicking(); }
    void StopTicking();
    void OnStartButton();
    void SayIfEntering(bool& loading) const;
    static StartGameProcess* CurrentBar();

    bool isStartingBattle_ = false;
};

}  // namespace tallivar
