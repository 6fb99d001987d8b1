#pragma once

#include <span>

namespace tallivar {

struct SurviveTideVO;

// The progress of a tide, the flood of creatures at the end of a room, as two values from 0 to 1.
struct TideProgress {
    float total = 1;  // the fraction that has passed of the time until the last row of the table SurviveTide
    float split = 1;  // the fraction that has passed of the time until the creatures next become stronger

    // Calculates the progress after `time` seconds of a tide. The creatures become stronger at the time of each row, and after the last row
    // every `interval` seconds. A value that can't be calculated is 1.
    static TideProgress At(float time, std::span<const SurviveTideVO* const> rows, float interval);
};

}  // namespace tallivar
