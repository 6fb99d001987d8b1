#pragma once

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

// The program as a whole. It posts system events (APPLICATION_PAUSE and others, LOW_MEMORY) and can stop the engine's clock. Windows that
// pause the run don't use this, but override time scales, so that the interface keeps moving.
class GameCenter : public EventDispatcher {
public:
    // Applies the program's settings from `Visitor::Settings()`, such as whether the device may sleep.
    GameCenter();

    // Pause and resume the engine's clock. Pausing twice does nothing. Resuming restores the speed from before the pause
    void PauseGame();
    void ResumeGame();
    bool IsGamePause() const { return isGamePause_; }

    // The engine's time scale
    float GameSpeed() const;
    void SetGameSpeed(float speed);
    void ResetGameSpeed() { SetGameSpeed(1); }

    // How the program behaves on its device: in the background, and when nobody touches the screen
    bool RunInBackground() const;
    void SetRunInBackground(bool runs);
    bool NeverSleep() const { return neverSleep_; }
    void SetNeverSleep(bool neverSleep);
    void Quit();

    // Calls `OnBack` of the top window, or of the current view if there is no window.
    void UIBack();

private:
    void OnApplicationPause(bool paused);
    void OnApplicationFocus(bool hasFocus);
    void OnApplicationQuit();
    void OnLowMemory();

    bool isGamePause_ = false;
    bool neverSleep_ = false;
    float speedBeforePause_ = 1;
};

}  // namespace tallivar
