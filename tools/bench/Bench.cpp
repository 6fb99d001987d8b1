/*
 * Measures work by running it in batches long enough for the clock, and prints the results. A
 * Trial finds its batch size when it is created, then gathers the fastest time and the allocations
 * round by round. Time and Compare drive such trials, while TimePlaces lets the engine collect the
 * durations. Limits go through Judge, whose count of misses decides the exit code of the program.
 */
#include "tools/bench/Bench.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <iostream>
#include <numeric>

#include "engine/core/Engine.h"
#include "engine/core/text/Format.h"
#include "tools/bench/Allocations.h"

namespace tallivar {
namespace {

constexpr int warmUpFrames = 30, rounds = 25;
constexpr double secondsARound = 0.004;

// Runs one piece of work in rounds. The fastest round counts: noise only ever adds time.
class Trial {
public:
    // Warms up, then doubles the batch until it lasts 4 ms: work of 1 us ends at 4096 frames.
    // Neither phase counts towards the results.
    explicit Trial(const Bench::Work& work) : work_(work) {
        Run(warmUpFrames);
        while (Run(framesARound_) < secondsARound) framesARound_ *= 2;
    }

    // The time is the minimum over the rounds, but allocations are summed, so that a rare one
    // still shows in the average. Only those of the calling thread are counted.
    void RunRound() {
        const int64_t before = AllocationsSoFar();
        seconds_ = std::min(seconds_, Run(framesARound_) / framesARound_);
        allocations_ += AllocationsSoFar() - before;
        frames_ += framesARound_;
    }

    double Seconds() const { return seconds_; }
    double AllocationsAFrame() const { return static_cast<double>(allocations_) / frames_; }

private:
    double Run(int frames) const {
        const auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < frames; ++i) work_();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }

    // Only a reference, so the work must outlive the trial.
    const Bench::Work& work_;
    int framesARound_ = 1;
    // Infinity lets the first round replace it.
    double seconds_ = INFINITY;
    int64_t allocations_ = 0, frames_ = 0;
};

std::string AsTime(double seconds) {
    if (seconds >= 1e-3) return Format("{0:0.00} ms", seconds * 1e3);
    return seconds >= 1e-6 ? Format("{0:0.00} us", seconds * 1e6) : Format("{0:0.0} ns", seconds * 1e9);
}

std::string Line(std::string_view what, const Trial& trial) {
    return Format("  {0,-52} {1,10} {2,7:0.##} allocations", what, AsTime(trial.Seconds()), trial.AllocationsAFrame());
}

}  // namespace

void Bench::Time(std::string_view what, const Work& work) {
    Trial trial(work);
    for (int round = 0; round < rounds; ++round) trial.RunRound();
    std::cout << Line(what, trial) << std::endl;
}

void Bench::Compare(std::string_view what, const Work& work, std::string_view yardstick, const Work& yardstickWork, double atMost) {
    // Each trial finds its own batch size, so rounds of fast and slow work last about equally
    // long.
    Trial ours(work), plain(yardstickWork);
    for (int round = 0; round < rounds; ++round) {
        ours.RunRound();
        plain.RunRound();
    }
    // Both times are for one frame, so the batch sizes don't matter: 30 ns against 20 ns gives
    // 1.5.
    const double ratio = ours.Seconds() / plain.Seconds();
    std::cout << Line(what, ours)
              << Format("   {0:0.00} x {1} ({2}), at most {3}{4}", ratio, yardstick, AsTime(plain.Seconds()), atMost, Judge(ratio, atMost))
              << std::endl;
}

void Bench::TimePlaces(Engine& engine, const Work& work) {
    constexpr int frames = 200;
    std::array<double, framePlaceCount> seconds{};
    // The array is local, so the pointer must be cleared before this method returns.
    engine.placeTimes = &seconds;
    for (int frame = 0; frame < frames; ++frame) work();
    engine.placeTimes = nullptr;

    const double total = std::accumulate(seconds.begin(), seconds.end(), 0.0);
    for (int place = 0; place < framePlaceCount; ++place) {
        // The sums cover all 200 frames: of 1 s in total, a place with 0.1 s is printed as 500 us,
        // and one with less than 0.01 s is left out.
        if (seconds[place] >= total / 100) Detail(NameOf(static_cast<Place>(place)), seconds[place] / frames);
    }
}

void Bench::Detail(std::string_view what, double seconds) { std::cout << Format("    {0,-50} {1,10}", what, AsTime(seconds)) << std::endl; }

void Bench::Figure(std::string_view what, double figure, double atMost) {
    std::cout << Format("  {0,-52} {1,10:0.##}, at most {2}{3}", what, figure, atMost, Judge(figure, atMost)) << std::endl;
}

// A figure equal to the limit passes. Each call above it adds a miss, so call this once for each
// printed result.
const char* Bench::Judge(double figure, double atMost) {
    if (figure <= atMost) return "";
    ++misses_;
    return "   MISSED";
}

}  // namespace tallivar
