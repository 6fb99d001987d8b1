#pragma once

#include <deque>
#include <functional>
#include <limits>
#include <optional>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/time/Routine.h"
#include "game/story/tutorial/TutorialData.h"
#include "game/story/tutorial/TutorialTarget.h"

namespace tallivar {

// Shows the tutorial's steps, one request after another.
class TutorialDataPlayManager : public Object {
public:
    // Real seconds: between two presses that advance, and until a step whose target can't be pressed becomes an ordinary one
    static constexpr float minAdvanceInterval = 0.5f, patienceWithTarget = 2;

    // A request that is made inside `onComplete` joins the end of the queue.
    void PlayData(TutorialType type, std::vector<TutorialStep> steps, std::function<void()> onComplete = {});
    // Drops all requests without their callbacks, and closes the windows.
    void Stop();

    std::optional<TutorialType> CurrentType() const;
    bool IsPlayingOrQueued(TutorialType type) const;
    // The step that shows ends only when its target is used.
    bool WaitsForTarget() const { return waitsForTarget_; }

    // Advancing. The first is the player's press, the others are the game's
    void OnMaskClicked();
    void ManualAdvanceCurrentStep();
    Routine AutoNextCoroutine(float seconds);
    // Jumps within the current request. An index that it doesn't have is ignored.
    void PlayStep(int index);

    // Once a frame.
    void Tick();
    // Keeps a gamepad's focus on the target. False if there is nothing to keep.
    bool HoldFocus();

private:
    struct Request {
        TutorialType type;
        std::vector<TutorialStep> steps;
        std::function<void()> onComplete;
    };

    void ShowOrFinish();
    void ShowMask();
    void FinishCurrentDataAndTryNext();
    void OnConfirm();
    bool CanPressTarget();

    std::deque<Request> requests_;  // the first is playing
    int stepIndex_ = 0;
    TutorialTarget target_;
    bool waitsForTarget_ = false;
    double lastAdvanceTime_ = -std::numeric_limits<double>::infinity(), targetSeenTime_ = 0;
};

}  // namespace tallivar
