#pragma once

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// A progress value that moves to its target at a constant speed in scaled time, for bars that shouldn't jump.
class UIProgressLerp : public Component {
public:
    // The speed of the progress, in full bars per second.
    float lerpSpeed = 5;
    // Raised each time the progress moves towards its target, and once more when it arrives.
    Event<float> onValueChanged;

    float CurrentValue() const { return currentValue_; }

    void SetProgressInstant(float value);
    // Moves the progress to a new target, which is clamped to 0..1. The first step happens within the call. On an inactive object the value
    // is set at once.
    void SetProgressSmooth(float newTarget);

    static void Describe(Fields<UIProgressLerp>& f);

private:
    Routine Follow();

    float currentValue_ = 0, targetValue_ = 0;
    RoutineHandle lerpRoutine_;
};

}  // namespace tallivar
