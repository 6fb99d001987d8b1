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

// The running program: an engine with or without a window, connected to the system's events. Only one can exist at a time.
//
//     App app({.display = Display::Offscreen});
//     app.Run(0.5);
//     const Snapshot picture = app.Shoot();
class App {
public:
    // Opens the display and starts the engine. Throws if the display can't be opened.
    explicit App(const AppOptions& options = {});
    ~App();

    // Play one frame, or all frames of a duration. They receive the input since the last frame, and draw nothing.
    void Step(double seconds = 1.0 / 60);
    void Run(double seconds);
    // Plays frames while a scene, an asset or the game itself is still loading. Returns false if that takes more than a minute of game
    // time.
    bool RunWhileLoading();
    bool StillLoads() const;

    // Plays one frame and draws it. Shoot also reads the picture back. Both throw without a display.
    void StepDrawn(double seconds = 1.0 / 60);
    Snapshot Shoot();

    // Plays in the window in real time, until the game or the player quits. Throws if the graphics card is lost.
    void Play();

    Engine& GetEngine() { return *engine_; }

private:
    void OpenDisplay(const AppOptions& options);
    void HearSystem();
    void Hear(const SDL_Event& event);
    void PlayFrame(double seconds, bool drawn);

    // The members are in the order of their dependencies: the engine's textures must be destroyed before the window with its OpenGL
    // context.
    std::optional<SdlSubsystem> events_;
    std::unique_ptr<SystemWindow> window_;
    std::unique_ptr<FrameBuffer> frameBuffer_;
    std::optional<Engine> engine_;
    bool simulated_;
};

}  // namespace tallivar
