// The files of bench/ measure what a frame costs. Machines differ, so each time stands beside a yardstick from the same run:
//
//     BENCH(Events) {
//         Engine engine;
//         ...
//         bench.Compare("an event with ten listeners", [&] { event.Raise(); }, "ten virtual calls", [&] { ... }, 2);
//     }
#pragma once

#include <functional>
#include <string_view>

namespace tallivar {

class Engine;

// A stopwatch, and the record of the marks that were missed.
class Bench {
public:
    // One frame's worth of work. It is warmed up, then done some thousand times; setting up belongs outside of it.
    using Work = std::function<void()>;

    // Each prints a line. The two sides of a comparison take turns, so that both meet the same noise. "atMost" is the ratio allowed.
    void Time(std::string_view what, const Work& work);
    void Compare(std::string_view what, const Work& work, std::string_view yardstick, const Work& yardstickWork, double atMost);
    // Where the time of a frame goes: a line for each place that takes a hundredth of it or more. The work plays one frame.
    void TimePlaces(Engine& engine, const Work& work);
    // An indented line for a part of some whole that was timed by hand.
    void Detail(std::string_view what, double seconds);
    // For what has to be counted or can be done only once: "draw calls", "ms to the first picture".
    void Figure(std::string_view what, double figure, double atMost);

    int Misses() const { return misses_; }

private:
    const char* Judge(double figure, double atMost);

    int misses_ = 0;
};

// Keeps the compiler from dropping work whose result nobody reads.
template <class T>
void KeepResult(const T& result) {
    asm volatile("" : : "g"(&result) : "memory");
}

struct BenchRegistration {
    BenchRegistration(std::string_view name, void (*run)(Bench&));
};

}  // namespace tallivar

#define BENCH(Name)                                                                         \
    static void Bench##Name(::tallivar::Bench& bench);                                      \
    static const ::tallivar::BenchRegistration benchRegistration##Name(#Name, Bench##Name); \
    static void Bench##Name(::tallivar::Bench& bench)
