#pragma once

#include <functional>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// The base class of actions that fade a character in or out. A speed of 1 means that a complete fade takes a second.
class FadeAction : public ActionBase {
public:
    void UpdateAction(float dt) override;
    void ResetAction() override;

protected:
    // Fades the character to this alpha value. `speed` is the change per second; 0 changes it at once. With `isInvincible` the character is
    // invincible until it is fully visible again.
    void FadeTo(float alpha, float speed, bool isInvincible, std::function<void()> onEnd = {});

private:
    void SetInvincible(bool isInvincible);

    float goal_ = 1;
    float speed_ = 0;
    bool holdsInvincibility_ = false;
    std::function<void()> onEnd_;
};

// Fades a character out and in again.
class AlphaAction final : public FadeAction {
public:
    bool Appear(float speed, bool isInvincible);
    bool DisAppear(float speed, bool isInvincible);
};

// Fades a character out for good, and calls `onEnd` when it is invisible.
class DissolveAction final : public FadeAction {
public:
    void Dissolve(float speed, bool isInvincible, std::function<void()> onEnd = {}) { FadeTo(0, speed, isInvincible, std::move(onEnd)); }
};

}  // namespace tallivar
