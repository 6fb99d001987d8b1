#pragma once

namespace tallivar {

// Whether seconds that are counted down step by step have run out. Sums of steps never hit a time exactly, and 0.5 s must be 30 of
// them.
constexpr bool HasRunOut(float secondsLeft) { return secondsLeft < 1e-3f; }

}  // namespace tallivar
