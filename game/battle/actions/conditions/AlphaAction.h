#pragma once

#include <functional>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// What the two fades share: the alpha of the figure's tint goes to a goal, at `speed` whole fades a second.
class FadeAction : public ActionBase {
public:
    void UpdateAction(float dt) override;
    void ResetAction() override;

protected:
    // An invincible character stays so until it has fully appeared again.
    void FadeTo(float alpha, float speed, bool isInvincible, std::function<void()> onEnd = {});

private:
    void SetInvincible(bool isInvincible);

    float goal_ = 1;
    float speed_ = 0;
    bool holdsInvincibility_ = false;
    std::function<void()> onEnd_;
};

// Lets a character vanish and come back.
class AlphaAction final : public FadeAction {
public:
    bool Appear(float speed, bool isInvincible);
    bool DisAppear(float speed, bool isInvincible);
};

// Lets a character fade away for good, and tells when it is gone.
class DissolveAction final : public FadeAction {
public:
    void Dissolve(float speed, bool isInvincible, std::function<void()> onEnd = {}) { FadeTo(0, speed, isInvincible, std::move(onEnd)); }
};

}  // namespace tallivar
