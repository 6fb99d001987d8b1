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

    // Empty for none. The water goes on when the menu is left
    std::string bgmAudioId, waterAudioId;

    Ref<AnimationController> entrance;  // its first clip lifts the ink
    Ref<Button> button_Battle, settingButton, gameExitButton, childPrivacyProtectionButton;

    // The menu's own look while it loads: a bar, what is shown then, and what is hidden
    Ref<StartGameProcess> startGameProcess;
    std::vector<Ref<SceneObject>> showGameObjects, hideGameObjects;
};

// The main menu: the title picture, and the buttons that lead to the harbour, to the options and out.
class UI_View_Menu : public KeshExtendView<KeshMenuParam>, public IUIInputControl, public IUpdateable {
public:
    static std::shared_ptr<UI_View_Menu> Instance();

    // Starts the game, once a showing: on the square, or with the tutorial if that is still to be played.
    Task<> PlayerInitAndGotoLevel();
    void OpenCustomRole();
    // Logs the player out, and in again.
    void Restart();

    // The menu's own bar. Both count only while this is the current view; otherwise adding answers 0
    static void SetTargetProcess(float targetProcess, float speed);
    static float AddTargetProcess(float addProcess, float speed);

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnResume() override;
    void OnClosed() override { StopTicking(); }
    void OnDestroy() override { StopTicking(); }
    void StopTicking();
    void OnStartButton();
    void SayIfEntering(bool& loading) const;
    static StartGameProcess* CurrentBar();

    bool isStartingBattle_ = false;
    Ref<Selectable> focusBeforeWindow_;
};

}  // namespace tallivar
