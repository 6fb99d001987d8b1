#pragma once

namespace tallivar {

// Work for each start of the program, when the system is known but no scene is loaded and the window is still hidden:
//
//     const BeforeFirstScene sizingTheWindow(ApplySavedResolution);
//
// The order of these steps is not defined, so none may count on another.
class BeforeFirstScene {
public:
    explicit BeforeFirstScene(void (*step)());

    // For the application.
    static void RunAll();
};

}  // namespace tallivar
