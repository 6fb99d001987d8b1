#pragma once

#include <array>

#include "engine/core/The.h"
#include "engine/core/time/Frame.h"

namespace tallivar {

// One run of the engine, from an empty scene at time 0 to the destruction of everything. There is one at a time; it needs no window.
class Engine {
public:
    Engine();
    ~Engine();
    Engine(const Engine&) = delete;

    // Plays one frame exactly.
    void Step(double seconds = 1.0 / 60);
    // Plays frames of 1/60 s.
    void Run(double seconds);

    // Frames that aren't drawn leave out the places World and Interface.
    bool draws = true;
    // While this is set, each place adds the real seconds it took.
    std::array<double, framePlaceCount>* placeTimes = nullptr;

    // True while the engine's end destroys everything: nothing should be created any more.
    static bool Quitting();

private:
    void Play(Place place);
    void Play(Place first, Place last);
};

}  // namespace tallivar
