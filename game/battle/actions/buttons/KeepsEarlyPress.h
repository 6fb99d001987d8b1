#pragma once

#include "engine/core/time/Time.h"

namespace tallivar {

// The result of pressing an action's button. After `TooEarly`, the same press may work a moment later. `BusyWithOther` means the same, but
// the character is doing what another button has started.
enum class PressResult { Taken, Refused, TooEarly, BusyWithOther };

// Base of an action whose button may be pressed too early. If the character is still busy, the press is kept for a moment, or until he has
// done what another button has started, and takes effect as soon as he is free. The time is unscaled, so that the press is forgotten while
// a window is open.
//
//     class DodgeAction final : public KeepsEarlyPress<SkillAction> { ... };
template <class Action>
class KeepsEarlyPress : public Action {
public:
    static constexpr float keptFor = 0.15f;

    bool Up(float dt) override {
        isReleased_ = true;
        return Action::Up(dt);
    }

    void UpdateAction(float dt) override {
        this->needUpdate_ = this->CanAct() && Time::UnscaledNow() <= keptUntil_;
        if (this->needUpdate_ && Attempt(dt) && isReleased_) this->UpAction(dt);
    }

    void ResetAction() override {
        this->needUpdate_ = false;
        Action::ResetAction();
    }

protected:
    // Starts the action if the character can do it now.
    virtual PressResult TryDown(float dt) = 0;

    bool DownAction(float dt) final {
        isReleased_ = false;
        KeepForAMoment();
        return Attempt(dt);
    }

private:
    void KeepForAMoment() { keptUntil_ = Time::UnscaledNow() + keptFor; }
    bool Attempt(float dt) {
        const PressResult result = TryDown(dt);
        if (result == PressResult::BusyWithOther && dt > 0) KeepForAMoment();
        this->needUpdate_ = result == PressResult::TooEarly || result == PressResult::BusyWithOther;
        return result == PressResult::Taken;
    }

    double keptUntil_ = 0;
    bool isReleased_ = false;
};

}  // namespace tallivar
