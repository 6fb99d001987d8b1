#pragma once

#include <memory>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class KeshComponent;

// How a screen comes and goes: played forward to open it and backward to close it. The opening or closing ends with "COMPLETE".
class BaseUIMotion : public EventDispatcher, public std::enable_shared_from_this<BaseUIMotion> {
public:
    static constexpr EventKey<> COMPLETE{"COMPLETE"};

    // What is moved
    void SetAsset(KeshComponent* component);
    KeshComponent* Content() const;
    void Clear() { component_ = {}; }

    // Does nothing while it is running.
    void Play(bool forward);
    // Halts without "COMPLETE".
    void Stop();
    // How a motion reports its end. Code that cuts one short stops listening first, and then calls this too.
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
