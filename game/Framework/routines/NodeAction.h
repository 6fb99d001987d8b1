#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/core/time/Routine.h"
#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

// An action that is started once, takes several frames, and ends with "COMPLETE" or "FAIL". Both are posted after the action has been
// disposed. An action that is held by a shared_ptr keeps itself alive while it runs.
class NodeAction : public EventDispatcher, public std::enable_shared_from_this<NodeAction> {
public:
    static constexpr EventKey<> COMPLETE{"COMPLETE"};
    static constexpr EventKey<std::string> FAIL{"FAIL"};  // the reason
    static constexpr EventKey<float> PROGRESS{"PROGRESS"};

    // Starts the action. Does nothing if it is running or has already run.
    void Start();
    // Ends the action without posting a result.
    void Stop() { Dispose(); }
    virtual void Dispose();

    // For subclasses: report the result
    void Finish();
    void Fail(const std::string& reason);
    void ProgressCallBack(float progress);

    // The state. An action can be awaited, and counts as done however it has ended
    virtual bool IsComplete() const { return isFinished_; }
    bool IsFinished() const { return isFinished_; }
    bool IsFail() const { return isFail_; }
    const std::string& FailReason() const { return failReason_; }
    float Progress() const { return progress_; }
    bool Done() const { return isDisposed_; }

    // Calls the function after this many scaled seconds, unless this action has ended by then. Returns an id, counting from 1.
    int Delay(float seconds, std::function<void()> handler);
    void CancelDelay(int id);
    void StopAllDelay();
    // Cancels the delayed calls and allows the action to be started again, without calling hooks or posting events.
    void Clean();

protected:
    virtual void OnReadyHandle() {}
    virtual void OnStartImplement() = 0;
    virtual void OnFinishHandle() {}
    virtual void OnFailHandle() {}
    virtual void OnDisposeHandle() {}

    // Runs the action's routine each frame until the action is disposed. If an exception leaves the routine, the action fails.
    void Run(Routine work);

private:
    Routine FailOnError(Routine work);
    Routine CallAfter(int id, float seconds, std::function<void()> handler);

    bool isBusy_ = false, isDisposed_ = false, isFinished_ = false, isFail_ = false;
    float progress_ = 0;
    std::string failReason_;
    RoutineHandle work_;
    int lastDelayId_ = 0;
    std::map<int, RoutineHandle> delays_;
};

}  // namespace tallivar
