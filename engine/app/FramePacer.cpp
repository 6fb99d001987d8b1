#include "engine/app/FramePacer.h"

#include <algorithm>
#include <cmath>
#include <thread>
#include <utility>

namespace tallivar {

double FramePacer::NextFrame(int frameRate) {
    const double period = frameRate > 0 ? 1.0 / frameRate : 0;
    // After a late frame, the next ones aren't shortened to catch up.
    due_ = std::max(due_ + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(period)), Clock::now());
    std::this_thread::sleep_until(due_);

    const Clock::time_point now = Clock::now();
    const double measured = std::chrono::duration<double>(now - std::exchange(last_, now)).count();

    // Measured frame times vary slightly around the period, which would give no physics step in one frame and two in the next. So small
    // differences are accumulated until they amount to a whole frame.
    owed_ += measured;
    const double seconds = std::abs(owed_ - period) < period ? period : std::max(owed_, 0.0);
    owed_ -= seconds;
    return seconds;
}

}  // namespace tallivar
