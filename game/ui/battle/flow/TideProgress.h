#pragma once

#include <span>

namespace tallivar {

struct SurviveTideVO;

// The progress of a tide, the flood of creatures at the end of a stage, as two values from 0 to 1.
struct TideProgress {
    float total = 1;  // the progress until the tide's last row
    float split = 1;  // the progress until the next step of the creatures' strength

    // Calculates the progress at this time. After the last row there is another step after every `interval`. If the progress can't be
    // calculated, it is 1.
    static TideProgress At(float time, std::span<const SurviveTideVO* const> rows, float interval);
};

}  // namespace tallivar
