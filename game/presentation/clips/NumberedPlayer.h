#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

// Base of components that play animations by their number in a list, with the speed of their time-scale tag, and report when one is over.
class NumberedPlayer : public Component, public ITimeScaleObj {
public:
    float oriSpeed = 1;
    // Plays by itself when it starts, and each time that it is enabled later. Switch this off if code chooses the animations.
    bool autoPlay = true;

    // The last requested one, even after its end.
    int CurrentIndex() const { return currentIndex_; }

    // An additional speed factor until the next animation, and the resulting speed
    void SetCurrentSpeed(float speed);
    float GetStateSpeed();
    void SetTimeScale(std::optional<float> scale, int priority) override;

    // For animations and templates, which call these by name
    void PlayEvent() { onPlayEvent.Raise(); }
    void PlayOver();
    Event<> onPlayEvent;
    Event<> onPlayOver;

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override { TimeScaleRemove(); }
    static void Describe(Fields<NumberedPlayer>& f);

protected:
    virtual void PlayAutomatically() = 0;
    virtual void ApplySpeed() = 0;

    int currentIndex_ = 0;
    // Called once, at the next end of any animation. A later play without a callback keeps it.
    std::function<void()> afterPlay_;

private:
    float setSpeed_ = 1;
    bool startOver_ = false;
};

}  // namespace tallivar
