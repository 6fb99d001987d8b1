#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

class BaseUIMotion;

// The manager's entry for a screen. It opens and closes the screen, with a motion if there is one, and posts each step after the screen's
// own hook. A hook may close, reopen or destroy its screen, which ends the current operation.
class View : public EventDispatcher, public std::enable_shared_from_this<View> {
public:
    static constexpr EventKey<View*> SHOW{"SHOW"};
    static constexpr EventKey<View*> SHOWED{"SHOWED"};
    static constexpr EventKey<View*> CLOSE{"CLOSE"};
    static constexpr EventKey<View*> CLOSED{"CLOSED"};
    static constexpr EventKey<View*> RESUME{"RESUME"};
    // Posted when this entry and its screen are destroyed, for instance because the screen's template couldn't be loaded.
    static constexpr EventKey<View*> DROPPED{"DROPPED"};

    explicit View(std::shared_ptr<KeshScreen> screen);

    // Settings that must be made before the screen is shown. The container is the parent of the screen's scene object. `SetCommandsOn`
    // decides whether the screen receives the commands of `WindowManager::SendCmd`, if it accepts any
    void SetContainer(Ref<SceneObject> container) { container_ = container; }
    void SetMotion(std::shared_ptr<BaseUIMotion> motion);
    void SetCommandsOn(bool on);

    // Shows the screen as soon as its template is loaded, possibly at once, and then calls `afterShow`.
    void Show(UIParam param, std::function<void(KeshScreen&)> afterShow = {});
    // Closes the screen, or does nothing if it is already closing. The closing motion is only played if `useEffect` is set. If the template
    // is still loading, the screen closes right after it has begun to show.
    void Close(bool useEffect);
    // Announces that the screen will be shown again soon. Until then, closing doesn't destroy it even if it isn't cached.
    void ExpectShow() { expectsShow_ = true; }
    void Resume();
    // Destroys this entry and its screen.
    void Destroy();

    // Returns the screen, or null once this entry is destroyed.
    const std::shared_ptr<KeshScreen>& UI() const { return ui_; }
    // Returns true from the beginning of opening to the end of closing.
    bool IsOpen() const { return state_ != State::Hidden; }
    bool IsShowed() const { return state_ == State::Showed; }
    bool IsClosing() const { return state_ == State::Closing; }
    bool IsWaitingForTemplate() const { return waiting_.has_value(); }

private:
    enum class State { Hidden, Showing, Showed, Closing };

    struct WaitingShow {
        UIParam param;
        std::function<void(KeshScreen&)> afterShow;
        std::optional<bool> closeWithEffect;
    };

    class Passage;

    void ShowWaiting();
    void BeginShow(const UIParam& param);
    void EndShow();
    void EndClose();
    void PlayMotion(bool forward);
    void OnMotionComplete();
    void CleanMotion();

    std::shared_ptr<KeshScreen> ui_;
    Ref<SceneObject> container_;
    std::shared_ptr<BaseUIMotion> motion_;
    std::optional<WaitingShow> waiting_;
    State state_ = State::Hidden;
    int passageCount_ = 0;
    bool commandsOn_ = false;
    bool expectsShow_ = false;
};

}  // namespace tallivar
