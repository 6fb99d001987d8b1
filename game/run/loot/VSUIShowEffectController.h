#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <set>

#include "engine/core/Ref.h"
#include "game/run/loot/RewardUIParams.h"

namespace tallivar {

class KeshWindow;

// A request to open a window.
struct UIShowEffectData {
    std::shared_ptr<KeshWindow> window;
    UIParam uiParam;
    std::function<void()> onClose;
};

// Opens the run's reward windows one at a time, in the order of their requests. The offers of a dropped request return to the run's pool of
// enhancements.
class VSUIShowEffectController : public Object {
public:
    // Opens the window at once, or when its turn comes. From the hero's death until a revival or the end of the run, the request is
    // dropped.
    void Show(UIShowEffectData request);
    // Requests the reward window that belongs to this parameter.
    void Show(std::shared_ptr<RewardUIParam> param);
    // Like `Show`, but if a window is already open, this one opens next, before all others that wait.
    void ShowFront(UIShowEffectData request);
    // Opens the next window that waits, unless one is already open.
    void TryContinueShowQueue();

    // Whether a new request may open its window. While this is false, new requests wait
    bool CanShow() const { return canShow_ && !IsHeld() && holders_.empty(); }
    void SetCanShow(bool canShow);
    // Makes new requests for windows wait for this number of seconds of the run's time, even if `SetCanShow` is called meanwhile.
    void HoldFor(float seconds) { heldFor_ = seconds; }
    bool IsHeld() const { return heldFor_ > 0; }
    // Makes new requests for windows wait as long as this owner holds them, or ends that.
    void Hold(const RefBase& owner, bool hold);
    void HandleUpdate(float deltaTime);

    const std::optional<UIShowEffectData>& CurrentShow() const { return currentShow_; }
    int PendingCount() const { return static_cast<int>(showEffectQueue_.size()) + currentShow_.has_value(); }
    bool IsBusy() const { return PendingCount() > 0; }

    // Both drop the requests whose windows haven't opened yet, and end the waiting that `Hold` and `HoldFor` have caused. `HardReset` also
    // forgets the open window, after passing it to `closeAction`
    void ResetSoft();
    void HardReset(const std::function<void(KeshWindow&)>& closeAction = {});

private:
    void Open(UIShowEffectData request);
    void OnWindowClosed(KeshScreen& screen);
    void OnWindowDestroyed();
    void ForgetCurrent();

    bool canShow_ = true;
    float heldFor_ = 0;
    std::set<RefBase> holders_;
    std::deque<UIShowEffectData> showEffectQueue_;
    std::optional<UIShowEffectData> currentShow_;
};

}  // namespace tallivar
