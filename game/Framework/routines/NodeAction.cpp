/*
 * Leads an action from its start to its disposal. `Start` puts it on the shared busy list, which
 * owns it while it runs, and subclasses then end it through `Finish` or `Fail`. Both set the
 * result, call their hook, dispose the action and post the event last. The work and the delayed
 * calls run as routines on the driver, and disposal stops them.
 */
#include "game/Framework/routines/NodeAction.h"

#include "game/Framework/ticks/DriverManager.h"

namespace tallivar {
namespace {

struct BusySteps : std::vector<std::shared_ptr<NodeAction>> {};

RoutineHandle StartOnDriver(Routine routine) {
    DriverManager* driver = DriverManager::instance();
    return driver ? driver->StartOneCoroutine(std::move(routine)) : RoutineHandle();
}

}  // namespace

void NodeAction::Start() {
    if (isBusy_ || isDisposed_) return;
    // Null if no shared_ptr holds the action. It isn't listed then, and its owner must keep it
    // alive.
    const auto self = weak_from_this().lock();
    if (self) The<BusySteps>().push_back(self);
    isBusy_ = true;
    progress_ = 0;
    OnReadyHandle();
    OnStartImplement();
}

void NodeAction::Dispose() {
    if (std::exchange(isDisposed_, true)) return;
    // `Clean` removes the busy list's reference, which may be the last one.
    const auto keepAlive = weak_from_this().lock();
    work_.Stop();
    Clean();
    OnDisposeHandle();
}

void NodeAction::Finish() {
    const auto keepAlive = weak_from_this().lock();
    isFinished_ = true;
    progress_ = 1;
    OnFinishHandle();
    Dispose();
    DispatchEvent(COMPLETE);
}

void NodeAction::Fail(const std::string& reason) {
    const auto keepAlive = weak_from_this().lock();
    isFail_ = true;
    failReason_ = reason;
    OnFailHandle();
    Dispose();
    DispatchEvent(FAIL, std::string(failReason_));
}

void NodeAction::ProgressCallBack(float progress) {
    // The exchange yields the old value, so reporting 0.5 twice posts one event.
    if (std::exchange(progress_, progress) != progress) DispatchEvent(PROGRESS, progress);
}

int NodeAction::Delay(float seconds, std::function<void()> handler) {
    const int id = ++lastDelayId_;
    delays_[id] = StartOnDriver(CallAfter(id, seconds, std::move(handler)));
    return id;
}

void NodeAction::CancelDelay(int id) {
    // Taken out of the map before the stop, whose destructors may change the map. An unknown id
    // does nothing.
    if (const auto delay = delays_.extract(id)) delay.mapped().Stop();
}

void NodeAction::StopAllDelay() {
    for (const auto& [id, delay] : std::exchange(delays_, {})) delay.Stop();
}

void NodeAction::Clean() {
    const auto self = weak_from_this().lock();
    isBusy_ = false;
    StopAllDelay();
    if (BusySteps* busy = TheIfAny<BusySteps>(); busy && !Engine::Quitting()) std::erase(*busy, self);
}

void NodeAction::Run(Routine work) {
    work_ = StartOnDriver(FailOnError(std::move(work)));
    // The work may dispose the action during its first step, before `work_` holds the handle that
    // `Dispose` would stop.
    if (isDisposed_) work_.Stop();
}

Routine NodeAction::FailOnError(Routine work) {
    const Ref<NodeAction> self = this;
    try {
        co_await std::move(work);
    } catch (const std::exception& error) {
        // After the step has ended, the exception comes from a listener.
        if (!self || isDisposed_) throw;
        Fail(error.what());
    }
}

Routine NodeAction::CallAfter(int id, float seconds, std::function<void()> handler) {
    co_await Seconds(seconds);
    const auto keepAlive = weak_from_this().lock();
    // Removed first, so that a handler that disposes the action doesn't stop the routine it is
    // running in.
    delays_.erase(id);
    if (handler) handler();
}

}  // namespace tallivar
