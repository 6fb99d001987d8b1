#pragma once

#include <cstdint>

#include "engine/core/The.h"

namespace tallivar {

// The clocks behind Time. Only the engine winds them.
struct Clocks {
    struct Clock {
        double now = 0;
        float delta = 0;
    };

    void BeginFrame(double seconds);
    // Begins the next physics step if it is due.
    bool BeginStep();

    Clock scaled, unscaled, step, unscaledStep;
    std::int64_t frame = 0, steps = 0;
    float scale = 1, scaleOfFrame = 1;
    bool inStep = false;
};

// What time it is. Inside a physics step the four clocks answer for that step, elsewhere for the frame.
class Time {
public:
    static constexpr float step = 1.f / 60;
    static constexpr float longestDelta = 0.1f;
    // A moment has come when less than this is missing: sums of frames never hit it exactly.
    static constexpr double tolerance = 1e-6;

    // Game time: the real delta, at most 0.1 s, times the scale.
    static float Delta() { return Scaled().delta; }
    static double Now() { return Scaled().now; }
    // Goes on at any scale, and is not clamped.
    static float UnscaledDelta() { return Unscaled().delta; }
    static double UnscaledNow() { return Unscaled().now; }

    // The number of the frame, from 1; it changes before the frame's steps.
    static std::int64_t Frame() { return The<Clocks>().frame; }
    static bool InStep() { return The<Clocks>().inStep; }

    // A new scale counts from the next frame. At 0 frames go on and steps don't come.
    static float Scale() { return The<Clocks>().scale; }
    static void SetScale(float scale) { The<Clocks>().scale = scale > 0 ? scale : 0; }

private:
    static const Clocks::Clock& Scaled() { return InStep() ? The<Clocks>().step : The<Clocks>().scaled; }
    static const Clocks::Clock& Unscaled() { return InStep() ? The<Clocks>().unscaledStep : The<Clocks>().unscaled; }
};

}  // namespace tallivar
