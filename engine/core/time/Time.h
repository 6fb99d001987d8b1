#pragma once

#include <cstdint>

#include "engine/core/The.h"

namespace tallivar {

// The clocks behind Time. Only the engine advances them.
struct Clocks {
    struct Clock {
        double now = 0;
        float delta = 0;
    };

    void BeginFrame(double seconds);
    // Begins the next physics step and returns true, if one is due in this frame.
    bool BeginStep();

    Clock scaled, unscaled, step, unscaledStep;
    std::int64_t frame = 0, steps = 0;
    float scale = 1, scaleOfFrame = 1;
    bool inStep = false;
};

// The current time. Inside a physics step, the functions for scaled and real time return the time of that step, elsewhere that of the
// frame.
class Time {
public:
    static constexpr float step = 1.f / 60;
    static constexpr float longestDelta = 0.1f;
    // A moment counts as reached when less than this many seconds are missing, because sums of frame times never hit it exactly.
    static constexpr double tolerance = 1e-6;

    // Scaled time: the real time since the last frame, at most 0.1 s, multiplied by the scale.
    static float Delta() { return Scaled().delta; }
    static double Now() { return Scaled().now; }
    // Real time. The scale doesn't affect it, and it isn't clamped.
    static float UnscaledDelta() { return Unscaled().delta; }
    static double UnscaledNow() { return Unscaled().now; }

    // The frame's number, counting from 1. It changes before the frame's physics steps.
    static std::int64_t Frame() { return The<Clocks>().frame; }
    static bool InStep() { return The<Clocks>().inStep; }

    // The speed of scaled time. A new scale applies from the next frame. At 0, frames continue, but physics steps don't.
    static float Scale() { return The<Clocks>().scale; }
    static void SetScale(float scale) { The<Clocks>().scale = scale > 0 ? scale : 0; }

private:
    static const Clocks::Clock& Scaled() { return InStep() ? The<Clocks>().step : The<Clocks>().scaled; }
    static const Clocks::Clock& Unscaled() { return InStep() ? The<Clocks>().unscaledStep : The<Clocks>().unscaled; }
};

}  // namespace tallivar
