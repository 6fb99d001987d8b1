/*
 * Plays each frame as a fixed row of places, repeating those from Step to StepMachines as long as
 * the clocks begin another step, which may be zero times. Each place's work runs through Guarded,
 * so an exception ends only that work and the frame goes on. Two flags shared by the program tell
 * whether an engine exists and whether it is being torn down.
 */
#include "engine/core/Engine.h"

#include <chrono>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/scene/Lifecycle.h"
#include "engine/core/time/Scheduler.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

bool running = false;
bool quitting = false;

}  // namespace

Engine::Engine() {
    if (running) throw std::logic_error("There is one engine at a time");
    detail::EndAllOfEngine();
    running = true;
}

Engine::~Engine() {
    // Set before anything is destroyed, so that code run by the destruction can see it.
    quitting = true;
    The<Scheduler>().StopAll();
    The<Lifecycle>().DestroyEverything();
    detail::EndAllOfEngine();
    running = quitting = false;
}

bool Engine::Quitting() { return quitting; }

void Engine::Step(double seconds) {
    Clocks& clocks = The<Clocks>();
    clocks.BeginFrame(seconds);
    Play(Place::Devices, Place::FileAnswers);
    while (clocks.BeginStep()) Play(Place::Step, Place::StepMachines);
    Play(Place::Started, Place::Cameras);
    if (draws) Play(Place::World, Place::Interface);
    Play(Place::Sound, Place::End);
}

void Engine::Run(double seconds) {
    // Rounded to whole frames: 0.99 s gives 59, and 0.005 s none.
    for (long frames = std::lround(seconds * 60); frames > 0; --frames) Step();
}

void Engine::Play(Place first, Place last) {
    for (int place = static_cast<int>(first); place <= static_cast<int>(last); ++place) Play(static_cast<Place>(place));
}

void Engine::Play(Place place) {
    const PlaceWork work = WorkAt(place);
    if (!work) return;
    using Clock = std::chrono::steady_clock;
    const Clock::time_point start = placeTimes ? Clock::now() : Clock::time_point();
    Guarded(NameOf(place), work);
    if (placeTimes) (*placeTimes)[static_cast<int>(place)] += std::chrono::duration<double>(Clock::now() - start).count();
}

}  // namespace tallivar
