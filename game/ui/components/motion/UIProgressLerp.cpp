/*
 * Moves a progress value towards its target frame by frame in a routine and reports each step
 * through `onValueChanged`.
 */
#include "game/ui/components/motion/UIProgressLerp.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void UIProgressLerp::Describe(Fields<UIProgressLerp>& f) {
    f("lerpSpeed", &UIProgressLerp::lerpSpeed);
    f.Operation("SetProgressInstant", &UIProgressLerp::SetProgressInstant);
    f.Operation("SetProgressSmooth", &UIProgressLerp::SetProgressSmooth);
}
REGISTER(UIProgressLerp);

void UIProgressLerp::SetProgressInstant(float value) {
    // Setting both values lets a `Follow` that is still running find itself at the target and end.
    currentValue_ = targetValue_ = value;
    onValueChanged.Raise(value);
}

void UIProgressLerp::SetProgressSmooth(float newTarget) {
    targetValue_ = Clamp01(newTarget);
    lerpRoutine_.Stop();
    if (!GetObject().IsActive()) return SetProgressInstant(targetValue_);
    lerpRoutine_ = Start(Follow());
}

Routine UIProgressLerp::Follow() {
    while (!Approximately(currentValue_, targetValue_)) {
        // At speed 5 and 0.02 seconds a frame, a way from 0 to 0.25 goes 0.1, 0.2, 0.25.
        currentValue_ = MoveTowards(currentValue_, targetValue_, lerpSpeed * Time::Delta());
        onValueChanged.Raise(currentValue_);
        co_await NextFrame();
    }
    SetProgressInstant(targetValue_);
}

}  // namespace tallivar
