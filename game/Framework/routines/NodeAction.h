#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/core/time/Routine.h"
#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

// A step: work that is started once, takes frames, and ends with "COMPLETE" or "FAIL". Both are posted after the step has been disposed.
// A step that is held by a shared_ptr stays alive by itself while it runs.
class NodeAction : public EventDispatcher, public std::enable_shared_from_this<NodeAction> {
public:
    static constexpr EventKey<> COMPLETE{"COMPLETE"};
    static constexpr EventKey<std::string> FAIL{"FAIL"};  // the reason
    static constexpr EventKey<float> PROGRESS{"PROGRESS"};

    // Does nothing to a step that runs or has run.
    void Start();
    // Ends it without an outcome.
    void Stop() { Dispose(); }
    virtual void Dispose();

    // How the work reports
    void Finish();
    void Fail(const std::string& reason);
    void ProgressCallBack(float progress);

    // How it stands. It can be awaited, and is done once it has ended in any way
    virtual bool IsComplete() const { return isFinished_; }
    bool IsFinished() const { return isFinished_; }
    bool IsFail() const { return isFail_; }
    const std::string& FailReason() const { return failReason_; }
    float Progress() const { return progress_; }
    bool Done() const { return isDisposed_; }

    // Calls after scaled seconds, unless the step has ended by then. Ids count from 1.
    int Delay(float seconds, std::function<void()> handler);
    void CancelDelay(int id);
    void StopAllDelay();
    // Drops the delays and lets the step be started afresh, without any hook or event.
    void Clean();

protected:
    virtual void OnReadyHandle() {}
    virtual void OnStartImplement() = 0;
    virtual void OnFinishHandle() {}
    virtual void OnFailHandle() {}
    virtual void OnDisposeHandle() {}

    // Runs the step's work on the frame driver until the step is disposed. An exception that leaves it is the step's failure.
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
