/*
 * Keeps at most one reward window open and lets further requests wait in a queue. `Show` opens,
 * queues or drops a request, and the closing or destruction of the current window moves the queue
 * on. `currentShow_` is the lock: it is set in `Open` and cleared in `ForgetCurrent`, together
 * with the listeners that belong to it.
 */
#include "game/run/loot/VSUIShowEffectController.h"

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/run/VSBattleManager.h"
#include "game/ui/components/motion/AnimationMotion.h"

namespace tallivar {
namespace {

bool RunAllowsRewardWindows() {
    // Outside a run nothing forbids the windows.
    const VSBattleManager* run = VSBattleManager::CurrentInstance();
    return !run || run->CanQueueBattleRewardWindow();
}

void DropRequest(const UIShowEffectData& request) {
    // Requests with another kind of parameter carry no offers, so there is nothing to give back.
    const auto reward = ParamAs<RewardUIParam>(request.uiParam);
    if (!reward) return;
    for (const std::shared_ptr<BaseEnhanceTemplate>& offer : reward->TakeOffers()) ReturnOfferToPool(*offer);
}

}  // namespace

void VSUIShowEffectController::Show(UIShowEffectData request) {
    if (!request.window) Log::Warning("UIShowEffectController.Show 收到空的窗口数据，已忽略。");  // a request without a window is ignored
    if (!request.window || !RunAllowsRewardWindows()) return DropRequest(request);
    if (currentShow_ || !CanShow()) return showEffectQueue_.push_back(std::move(request));
    Open(std::move(request));
}

void VSUIShowEffectController::Show(std::shared_ptr<RewardUIParam> param) {
    // Looked up before `param` is moved into the request, which leaves it null.
    std::shared_ptr<KeshWindow> window = FindRewardWindow(param->Kind());
    Show({.window = std::move(window), .uiParam = std::move(param)});
}

void VSUIShowEffectController::ShowFront(UIShowEffectData request) {
    if (!currentShow_) return Show(std::move(request));
    // Neither the window nor the run's permission is checked here. `TryContinueShowQueue` does
    // that when the request's turn comes.
    showEffectQueue_.push_front(std::move(request));
}

void VSUIShowEffectController::SetCanShow(bool canShow) {
    canShow_ = canShow;
    if (CanShow()) TryContinueShowQueue();
}

void VSUIShowEffectController::Hold(const RefBase& owner, bool hold) {
    hold ? void(holders_.insert(owner)) : void(holders_.erase(owner));
    if (CanShow()) TryContinueShowQueue();
}

void VSUIShowEffectController::HandleUpdate(float deltaTime) {
    if (!IsHeld()) return;
    // With 0.5 seconds left, two updates of 0.3 lead to 0.2 and then -0.1. The second ends the
    // hold and starts the queue, and later updates return early.
    heldFor_ -= deltaTime;
    if (CanShow()) TryContinueShowQueue();
}

void VSUIShowEffectController::TryContinueShowQueue() {
    // A dropped request leaves `currentShow_` empty, so the loop goes on until a window opens or
    // nothing waits. `CanShow` isn't checked here, so after a window closes the next one follows
    // even during a hold.
    while (!currentShow_ && !showEffectQueue_.empty()) {
        UIShowEffectData request = std::move(showEffectQueue_.front());
        showEffectQueue_.pop_front();
        if (!request.window) Log::Warning("UIShowEffectController 队列中存在空窗口数据，已跳过。");  // a queued one is skipped
        if (request.window && RunAllowsRewardWindows())
            Open(std::move(request));
        else
            DropRequest(request);
    }
}

void VSUIShowEffectController::Open(UIShowEffectData request) {
    if (request.window->IsDistroyed()) return DropRequest(request);
    // Set before the window opens, so a `Show` called during the opening queues its request
    // instead of opening a second window.
    currentShow_ = request;
    Visitor::Window()->onCloseUI.Add(this, &VSUIShowEffectController::OnWindowClosed);
    request.window->AddListener(KeshLogic::UI_DESTROY, this, &VSUIShowEffectController::OnWindowDestroyed);
    Visitor::Window()->Open(request.window, std::make_shared<AnimationMotion>(), request.uiParam);
}

void VSUIShowEffectController::OnWindowClosed(KeshScreen& screen) {
    if (!currentShow_ || &screen != currentShow_->window.get()) return;
    // Moved out first, because `ForgetCurrent` destroys the request that holds it. The callback
    // runs with no current window, so it can open one itself, and the queue then waits for that
    // one.
    const std::function<void()> onClose = std::move(currentShow_->onClose);
    ForgetCurrent();

    // The callback may destroy this controller, so the reference is checked before the queue is
    // touched again.
    const Ref<VSUIShowEffectController> self = this;
    if (onClose) Guarded("a queued window's onClose", onClose);
    if (self) TryContinueShowQueue();
}

// The window's template can't be read.
void VSUIShowEffectController::OnWindowDestroyed() {
    // The offers go back to the pool, and `onClose` isn't called in this case.
    DropRequest(*currentShow_);
    ForgetCurrent();
    TryContinueShowQueue();
}

void VSUIShowEffectController::ForgetCurrent() {
    // Has to come before the reset, which gives up the pointer to the window.
    currentShow_->window->RemoveListener(KeshLogic::UI_DESTROY, this, &VSUIShowEffectController::OnWindowDestroyed);
    currentShow_.reset();
    Visitor::Window()->onCloseUI.Remove(this, &VSUIShowEffectController::OnWindowClosed);
}

void VSUIShowEffectController::ResetSoft() {
    heldFor_ = 0;
    holders_.clear();
    for (const UIShowEffectData& request : std::exchange(showEffectQueue_, {})) DropRequest(request);
}

void VSUIShowEffectController::HardReset(const std::function<void(KeshWindow&)>& closeAction) {
    ResetSoft();
    if (!currentShow_) return;
    const std::shared_ptr<KeshWindow> window = currentShow_->window;
    // Forgotten before `closeAction` runs, so closing the window doesn't reach `OnWindowClosed`
    // and its `onClose` is not called. The local pointer keeps the window alive until then.
    ForgetCurrent();
    if (closeAction) Guarded("closing a queued window", [&] { closeAction(*window); });
}

}  // namespace tallivar
