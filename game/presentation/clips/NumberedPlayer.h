#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

// Base of components that play animations by their number in a list, and report when one is over. Their speed follows the time scale of the
// component's `TimeScaleTag`.
class NumberedPlayer : public Component, public ITimeScaleObj {
public:
    float oriSpeed = 1;
    // Whether an animation plays by itself when the component starts, and each time that it is enabled later. Switch this off if code
    // chooses the animations.
    bool autoPlay = true;

    // Returns the number of the animation that was last requested, even after its end.
    int CurrentIndex() const { return currentIndex_; }

    // An additional speed factor, which lasts until the next animation, and the speed that results from all factors
    void SetCurrentSpeed(float speed);
    float GetStateSpeed();
    void SetTimeScale(std::optional<float> scale, int priority) override;

    // Functions that clips and templates call by name to raise the two events below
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
    // Called once when the next animation ends, whichever it is. Playing another animation without a callback doesn't remove it.
    std::function<void()> afterPlay_;

private:
    float setSpeed_ = 1;
    bool startOver_ = false;
};

}  // namespace tallivar
