#pragma once

#include <chrono>
#include <cstdint>

namespace tallivar {

// Measures the real time since its creation, for statistics. Game logic must not depend on it.
class Stopwatch {
public:
    std::int64_t ElapsedMs() const { return std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start_).count(); }

private:
    using Clock = std::chrono::steady_clock;

    Clock::time_point start_ = Clock::now();
};

}  // namespace tallivar
