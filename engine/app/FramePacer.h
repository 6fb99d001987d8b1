#pragma once

#include <chrono>

namespace tallivar {

// Keeps the frame rate and measures the duration of each frame.
class FramePacer {
public:
    // Sleeps until the next frame is due. Returns the seconds since the last one. With a rate of 0 or less it doesn't sleep.
    double NextFrame(int frameRate);

private:
    using Clock = std::chrono::steady_clock;

    Clock::time_point last_ = Clock::now(), due_ = last_;
    double owed_ = 0;
};

}  // namespace tallivar
