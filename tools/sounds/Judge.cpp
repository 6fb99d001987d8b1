/*
 * Checks a finished sound against fixed limits and its recipe's family, and returns a text for
 * each limit it exceeds, so an empty list means that it passed. Peak and loudness count for all
 * sounds. After that, a loop is judged by its seam, and any other sound by its start, end and
 * length.
 */
#include "tools/sounds/Judge.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace tallivar {
namespace {

constexpr double latestStart = 0.005;  // a late click makes the game feel slow
constexpr double audibleBelowPeak = 40;
constexpr double loudestEnd = -60;
constexpr double highestPeak = -1;
constexpr double loudnessTolerance = 1;
constexpr double aroundSeam = 0.05;

double StartOf(const Samples& sound) {
    // Relative to the sound's own peak, so that quiet sounds are treated alike: with a peak of -3
    // dB, the start is the first frame that reaches -43 dB.
    const double audible = sound.Peak() - audibleBelowPeak;
    std::size_t frame = 0;
    while (frame < sound.Frames() && sound.PeakBetween(frame, frame + 1) < audible) ++frame;
    return static_cast<double>(frame) / Samples::rate;
}

double EndLevelOf(const Samples& sound) {
    // The minimum keeps the unsigned subtraction from wrapping around when a sound is shorter than
    // 2 ms.
    return sound.PeakBetween(sound.Frames() - std::min(sound.Frames(), Samples::FramesIn(0.002)), sound.Frames());
}

// How far a loop's wave moves on the way into a frame.
double StepInto(const Samples& loop, std::size_t frame) {
    // Frame 0 follows the last frame, as in playback. The count is added before 1 is taken away
    // because the numbers are unsigned.
    const std::size_t before = (frame + loop.Frames() - 1) % loop.Frames();
    float step = 0;
    for (int channel = 0; channel < loop.channels; ++channel)
        step = std::max(step, std::abs(loop.values[frame * loop.channels + channel] - loop.values[before * loop.channels + channel]));
    return step;
}

double LargestStepBesideSeam(const Samples& loop) {
    double largest = 0;
    // Begins at 1, since 0 is the seam itself, which is measured against this result.
    for (std::size_t away = 1; away < std::min(loop.Frames(), Samples::FramesIn(aroundSeam)); ++away)
        largest = std::max({largest, StepInto(loop, away), StepInto(loop, loop.Frames() - away)});
    return largest;
}

}  // namespace

std::vector<std::string> FaultsOf(const Samples& sound, const Recipe& recipe) {
    // Must come first, because StepInto divides by the number of frames.
    if (sound.values.empty()) return {"is empty"};
    std::vector<std::string> faults;
    const auto atMost = [&](const char* what, double value, double limit, const char* unit) {
        if (value <= limit) return;
        std::ostringstream fault;
        fault.precision(3);
        fault << what << " is " << value << unit << ", at most " << limit << unit << " is allowed";
        faults.push_back(fault.str());
    };

    atMost("the peak", sound.Peak(), highestPeak, " dB");
    // Too quiet is as wrong as too loud: an "effect" at -29 may lie between -30 and -28.
    atMost("the distance from its family's loudness", std::abs(sound.Loudness() - recipe.family->loudness), loudnessTolerance, " LU");
    if (recipe.IsLoop()) {
        // A jump clicks only if it stands out from the wave around it, so the limit comes from the
        // loop itself.
        atMost("the step at the seam", StepInto(sound, 0), LargestStepBesideSeam(sound), "");
    } else {
        atMost("the silence at the start", StartOf(sound), latestStart, " s");
        atMost("the level at the end", EndLevelOf(sound), loudestEnd, " dB");
        atMost("the length", sound.Seconds(), recipe.family->longest, " s");
    }
    return faults;
}

}  // namespace tallivar
