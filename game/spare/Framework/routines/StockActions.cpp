/*
 * Implements the framework's steps, which report their end through `Finish` or `Fail`. Composite
 * steps listen to these events of their parts, and then start the next part or count down.
 */
#include "game/spare/Framework/routines/StockActions.h"

#include "engine/net/WebRequest.h"

namespace tallivar {

void DelayAction::OnStartImplement() {
    Delay(delayTime_, [this] { Finish(); });
}

void LogAction::OnStartImplement() {
    Log::Write(level_, line_);
    Finish();
}

Routine LoadTextAction::Download() {
    const WebRequest request(url_);
    while (!request.Done()) co_await NextFrame();
    // Stored before `Finish`, so listeners to the end can already read it.
    text_ = request.Text();
    if (!request.Failed()) co_return Finish();
    Fail(request.Error());
    Log::Info("加载错误:{0}", request.Error());  // the download failed
}

void CompositeAction::StartPart(NodeAction& step) {
    // Listen before the start, because a step such as `LogAction` finishes while it is being
    // started.
    step.AddListener(COMPLETE, this, &CompositeAction::OnPartComplete);
    step.AddListener(FAIL, this, &NodeAction::Fail);
    step.Start();
}

void CompositeAction::OnDisposeHandle() {
    for (const std::shared_ptr<NodeAction>& step : std::exchange(waiting_, {})) step->Dispose();
}

void SequenceAction::OnPartComplete() {
    // Also reached from the start, so an empty sequence finishes at once.
    if (waiting_.empty()) return Finish();
    // The queue gives up its ownership below, so this pointer keeps the step alive while it
    // starts.
    const std::shared_ptr<NodeAction> next = std::move(waiting_.front());
    waiting_.pop_front();
    StartPart(*next);
}

void ParallelAction::OnStartImplement() {
    // Counted before any step starts. Otherwise a first step that finishes at once would end the
    // whole too early.
    unfinished_ = waiting_.size();
    if (unfinished_ == 0) return Finish();
    for (const std::shared_ptr<NodeAction>& step : std::exchange(waiting_, {})) StartPart(*step);
}

void ParallelAction::OnPartComplete() {
    if (--unfinished_ == 0) Finish();
}

}  // namespace tallivar
