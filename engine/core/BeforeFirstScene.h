#pragma once

namespace tallivar {

// Runs a function at each start of the program, when the system is known but no scene is loaded and the window is still hidden:
//
//     const BeforeFirstScene sizingTheWindow(ApplySavedResolution);
//
// The order of these functions is undefined, so none may depend on another.
class BeforeFirstScene {
public:
    explicit BeforeFirstScene(void (*step)());

    // Runs all registered functions. Called by the application.
    static void RunAll();
};

}  // namespace tallivar
