#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

// Plays animations by their number in a list, at the speed of its time-scale tag, and says when one is over.
class NumberedPlayer : public Component, public ITimeScaleObj {
public:
    float oriSpeed = 1;
    // Plays by itself when it starts, and whenever it is enabled after that. Switch it off where code chooses the clips.
    bool autoPlay = true;

    // The last one asked for, also after its end.
    int CurrentIndex() const { return currentIndex_; }

    // A factor of the owner's, until the next play; and what the speed comes to
    void SetCurrentSpeed(float speed);
    float GetStateSpeed();
    void SetTimeScale(std::optional<float> scale, int priority) override;

    // Animations and templates call these by name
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
    // Runs once, at the next end of any animation: a later play without one leaves it.
    std::function<void()> afterPlay_;

private:
    float setSpeed_ = 1;
    bool startOver_ = false;
};

}  // namespace tallivar
