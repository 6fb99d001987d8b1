#pragma once

#include <array>

#include "engine/core/The.h"
#include "engine/core/time/Frame.h"

namespace tallivar {

// A running engine, from an empty scene at time 0 to the destruction of all objects. Only one can exist at a time. It needs no window.
class Engine {
public:
    Engine();
    ~Engine();
    Engine(const Engine&) = delete;

    // Plays exactly one frame, in which this much time has passed.
    void Step(double seconds = 1.0 / 60);
    // Plays frames of 1/60 s until this much time has passed.
    void Run(double seconds);

    // If false, frames skip the drawing of the world and of the user interface.
    bool draws = true;
    // For measurements. If set, each place of the frame (see time/Frame.h) adds the real seconds that it took.
    std::array<double, framePlaceCount>* placeTimes = nullptr;

    // True while the engine destroys everything at its end. Nothing should be created then.
    static bool Quitting();

private:
    void Play(Place place);
    void Play(Place first, Place last);
};

}  // namespace tallivar
