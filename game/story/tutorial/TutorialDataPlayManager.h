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

// Shows steps of the tutorial. Each call of `PlayData` is a request to show some of them, and one request is shown after another.
class TutorialDataPlayManager : public Object {
public:
    // In real seconds: the minimum between two presses that advance, and the time after which a step whose target can't be pressed is ended
    // by any press
    static constexpr float minAdvanceInterval = 0.5f, patienceWithTarget = 2;

    // Queues a request to show these steps. A request from inside `onComplete` is added to the end of the queue.
    void PlayData(TutorialType type, std::vector<TutorialStep> steps, std::function<void()> onComplete = {});
    // Removes all requests to show steps, without calling their callbacks, and closes the tutorial's windows: the message and the mask that
    // darkens the screen.
    void Stop();

    std::optional<TutorialType> CurrentType() const;
    bool IsPlayingOrQueued(TutorialType type) const;
    // Whether the current step only ends when the player uses what it points at.
    bool WaitsForTarget() const { return waitsForTarget_; }

    // Advancing to the next step. The first function is for the player's press, the others are for the game
    void OnMaskClicked();
    void ManualAdvanceCurrentStep();
    Routine AutoNextCoroutine(float seconds);
    // Jumps to another step of the list that was passed to `PlayData` and is being shown. An invalid index is ignored.
    void PlayStep(int index);

    // Called once per frame.
    void Tick();
    // Keeps the gamepad's focus on what the current step points at. False if there is nothing to focus.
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
