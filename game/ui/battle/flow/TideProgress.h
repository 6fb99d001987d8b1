#pragma once

#include <span>

namespace tallivar {

struct SurviveTideVO;

// How far a tide has come, each from 0 to 1.
struct TideProgress {
    float total = 1;  // towards its last row
    float split = 1;  // towards its next step

    // After the last row a step comes every `interval`. Where nothing can be measured the bar is full.
    static TideProgress At(float time, std::span<const SurviveTideVO* const> rows, float interval);
};

}  // namespace tallivar
