#pragma once

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

// The program as a whole. It posts what the system does to it (APPLICATION_PAUSE and its like, LOW_MEMORY) and can stop the engine's
// clock. A window that pauses the run doesn't come here: it covers time scales and leaves the interface alive.
class GameCenter : public EventDispatcher {
public:
    // Applies the framework's settings.
    GameCenter();

    // Each does nothing if it is so already. Resuming brings back the speed from before the pause
    void PauseGame();
    void ResumeGame();
    bool IsGamePause() const { return isGamePause_; }

    // The engine's time scale
    float GameSpeed() const;
    void SetGameSpeed(float speed);
    void ResetGameSpeed() { SetGameSpeed(1); }

    // The device
    bool RunInBackground() const;
    void SetRunInBackground(bool runs);
    bool NeverSleep() const { return neverSleep_; }
    void SetNeverSleep(bool neverSleep);
    void Quit();

    // Calls `OnBack` of the top window, or else of the current view.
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
