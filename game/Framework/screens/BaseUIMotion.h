#pragma once

#include <memory>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class KeshComponent;

// The animation with which a screen appears and disappears: played forwards for opening and backwards for closing. "COMPLETE" ends the
// opening or closing.
class BaseUIMotion : public EventDispatcher, public std::enable_shared_from_this<BaseUIMotion> {
public:
    static constexpr EventKey<> COMPLETE{"COMPLETE"};

    // The object that is animated
    void SetAsset(KeshComponent* component);
    KeshComponent* Content() const;
    void Clear() { component_ = {}; }

    // Does nothing while the motion is running.
    void Play(bool forward);
    // Stops without posting "COMPLETE".
    void Stop();
    // Subclasses call this at their end. To cut a motion short, remove the listeners first and then call this.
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
