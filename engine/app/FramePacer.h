#pragma once

#include <chrono>

namespace tallivar {

// Keeps real frames to their rate and tells how long each one was.
class FramePacer {
public:
    // Sleeps until the next frame is due, and answers the seconds since the last. A rate up to 0 never sleeps.
    double NextFrame(int frameRate);

private:
    using Clock = std::chrono::steady_clock;

    Clock::time_point last_ = Clock::now(), due_ = last_;
    double owed_ = 0;
};

}  // namespace tallivar
