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
    // In real seconds: the minimum between two presses that advance, and the time after which a step whose target can't be pressed becomes
    // an ordinary one
    static constexpr float minAdvanceInterval = 0.5f, patienceWithTarget = 2;

    // Queues a request to show these steps. A request from inside `onComplete` is added to the end of the queue.
    void PlayData(TutorialType type, std::vector<TutorialStep> steps, std::function<void()> onComplete = {});
    // Removes all requests without calling their callbacks, and closes the windows.
    void Stop();

    std::optional<TutorialType> CurrentType() const;
    bool IsPlayingOrQueued(TutorialType type) const;
    // Whether the current step ends only when its target is used.
    bool WaitsForTarget() const { return waitsForTarget_; }

    // Advancing to the next step. The first function is for the player's press, the others are for the game
    void OnMaskClicked();
    void ManualAdvanceCurrentStep();
    Routine AutoNextCoroutine(float seconds);
    // Jumps to a step of the current request. An invalid index is ignored.
    void PlayStep(int index);

    // Called once per frame.
    void Tick();
    // Keeps the gamepad's focus on the target. False if there is no target to focus.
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
