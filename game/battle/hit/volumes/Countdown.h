#pragma once

namespace tallivar {

// Whether a time that is counted down in steps has ended. The tolerance is for rounding errors: 0.5 s has to be exactly 30 steps.
constexpr bool HasRunOut(float secondsLeft) { return secondsLeft < 1e-3f; }

}  // namespace tallivar
