#pragma once

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// A share that follows its target at an even pace, on scaled time: for a bar that should fill rather than jump.
class UIProgressLerp : public Component {
public:
    // Whole bars a second.
    float lerpSpeed = 5;
    // With each step on the way, and once more at the target.
    Event<float> onValueChanged;

    float CurrentValue() const { return currentValue_; }

    void SetProgressInstant(float value);
    // Within 0 to 1. The first step is taken inside the call; on an inactive object that is the whole way.
    void SetProgressSmooth(float newTarget);

    static void Describe(Fields<UIProgressLerp>& f);

private:
    Routine Follow();

    float currentValue_ = 0, targetValue_ = 0;
    RoutineHandle lerpRoutine_;
};

}  // namespace tallivar
