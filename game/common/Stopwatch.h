#pragma once

#include <chrono>
#include <cstdint>

namespace tallivar {

// Real time since it was made, for statistics. Nothing that decides the course of the game may read it.
class Stopwatch {
public:
    std::int64_t ElapsedMs() const { return std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start_).count(); }

private:
    using Clock = std::chrono::steady_clock;

    Clock::time_point start_ = Clock::now();
};

}  // namespace tallivar
