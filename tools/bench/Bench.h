// The files of bench/ measure the duration of work that is done in each frame. Machines differ, so each piece of work is compared with
// another one in the same run. Here the event may take at most 2 times as long as the calls:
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

// Measures and prints durations, and counts the limits that were exceeded.
class Bench {
public:
    // The work of one frame. It is repeated many times, so prepare its data outside of it.
    using Work = std::function<void()>;

    // Measure the work and print a line. Compare repeats both kinds of work in turn, so that other load on the machine affects both.
    // "atMost" is how many times as long as the yardstick the work may take.
    void Time(std::string_view what, const Work& work);
    void Compare(std::string_view what, const Work& work, std::string_view yardstick, const Work& yardstickWork, double atMost);
    // Plays frames by calling the work, and prints the duration of each part of a frame (see engine/core/time/Frame.h) that takes at least
    // a hundredth of it.
    void TimePlaces(Engine& engine, const Work& work);
    // Prints an indented line with a duration that the caller has measured.
    void Detail(std::string_view what, double seconds);
    // Prints a number that was counted or can be measured only once, such as "draw calls" or "ms to the first picture", and its limit.
    void Figure(std::string_view what, double figure, double atMost);

    int Misses() const { return misses_; }

private:
    const char* Judge(double figure, double atMost);

    int misses_ = 0;
};

// Prevents the compiler from removing work whose result isn't used.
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
