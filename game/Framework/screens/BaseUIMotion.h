#pragma once

#include <memory>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class KeshComponent;

// The animation with which a screen appears and disappears: played forwards for opening and backwards for closing. The motion posts
// "COMPLETE" when it has ended, and only then does the screen count as opened or closed.
class BaseUIMotion : public EventDispatcher, public std::enable_shared_from_this<BaseUIMotion> {
public:
    static constexpr EventKey<> COMPLETE{"COMPLETE"};

    // The screen's object that this motion animates
    void SetAsset(KeshComponent* component);
    KeshComponent* Content() const;
    void Clear() { component_ = {}; }

    // Starts the motion, forwards for opening or backwards for closing. Does nothing while it is running.
    void Play(bool forward);
    // Stops the motion without posting "COMPLETE".
    void Stop();
    // Ends the motion and posts "COMPLETE". Subclasses call this when their animation has ended. Other code can call it to cut the motion
    // short, after removing the listeners.
    void Finish();
    bool IsRunning() const { return running_; }

protected:
    virtual void OnPlayHandle(bool forward) {}
    virtual void OnStopHandle() {}

private:
    Ref<KeshComponent> component_;
    bool running_ = false;
};

}  // namespace tallivar
