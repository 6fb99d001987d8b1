#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

class BaseUIMotion;

// A manager's record of one screen. It takes the screen through opening and closing, with a motion if it has one, and posts each step
// after the screen has heard of it. A hook may close, reopen or destroy its screen: what was under way then ends there.
class View : public EventDispatcher, public std::enable_shared_from_this<View> {
public:
    static constexpr EventKey<View*> SHOW{"SHOW"};
    static constexpr EventKey<View*> SHOWED{"SHOWED"};
    static constexpr EventKey<View*> CLOSE{"CLOSE"};
    static constexpr EventKey<View*> CLOSED{"CLOSED"};
    static constexpr EventKey<View*> RESUME{"RESUME"};
    // The record ends with its screen, also when that is because its template couldn't be loaded.
    static constexpr EventKey<View*> DROPPED{"DROPPED"};

    explicit View(std::shared_ptr<KeshScreen> screen);

    // Before a show. Commands concern only a screen that takes them
    void SetContainer(Ref<SceneObject> container) { container_ = container; }
    void SetMotion(std::shared_ptr<BaseUIMotion> motion);
    void SetCommandsOn(bool on);

    // Shows the screen as soon as its template is there, which may be now, and then calls `afterShow`.
    void Show(UIParam param, std::function<void(KeshScreen&)> afterShow = {});
    // While the template is on its way, the screen will close right after it has begun to show. Does nothing to one that is closing.
    void Close(bool useEffect);
    // The screen is about to be shown again: until then, closing doesn't destroy it even if it isn't cached.
    void ExpectShow() { expectsShow_ = true; }
    void Resume();
    // Destroys the screen too.
    void Destroy();

    // None once the record is destroyed.
    const std::shared_ptr<KeshScreen>& UI() const { return ui_; }
    // From the start of the opening to the end of the closing.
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
