#pragma once

#include <memory>
#include <optional>

#include "engine/app/AppOptions.h"
#include "engine/app/Snapshot.h"
#include "engine/core/Engine.h"
#include "engine/input/SdlSubsystem.h"

union SDL_Event;

namespace tallivar {

class FrameBuffer;
class SystemWindow;

// The running program: an engine, with a window or without, and all that the system tells it. There is one at a time.
//
//     App app({.display = Display::Offscreen});
//     app.Run(0.5);
//     const Snapshot picture = app.Shoot();
class App {
public:
    // Throws if the display can't be had.
    explicit App(const AppOptions& options = {});
    ~App();

    // Playing by hand. These frames hear what has happened since the last one, and draw nothing.
    void Step(double seconds = 1.0 / 60);
    void Run(double seconds);
    // Plays on while a scene, an asset or the game itself still loads. False if that hasn't ended within a minute of the game's time.
    bool RunWhileLoading();
    bool StillLoads() const;

    // Plays one frame and draws it; "Shoot" also reads the picture back. Both throw without a display.
    void StepDrawn(double seconds = 1.0 / 60);
    Snapshot Shoot();

    // Playing in the window, in real time, until the game or the player wants to quit.
    void Play();

    Engine& GetEngine() { return *engine_; }

private:
    void OpenDisplay(const AppOptions& options);
    void HearSystem();
    void Hear(const SDL_Event& event);
    void PlayFrame(double seconds, bool drawn);

    // In the order in which they need each other: the engine's textures go before the context does.
    std::optional<SdlSubsystem> events_;
    std::unique_ptr<SystemWindow> window_;
    std::unique_ptr<FrameBuffer> frameBuffer_;
    std::optional<Engine> engine_;
    bool simulated_;
};

}  // namespace tallivar
