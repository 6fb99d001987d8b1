#include "game/battle/actions/conditions/AlphaAction.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"

namespace tallivar {

void FadeAction::FadeTo(float alpha, float speed, bool isInvincible, std::function<void()> onEnd) {
    if (!Total()) return;
    goal_ = alpha;
    speed_ = speed;
    onEnd_ = std::move(onEnd);
    needUpdate_ = true;
    if (isInvincible) SetInvincible(true);
}

void FadeAction::UpdateAction(float dt) {
    float& alpha = Total()->skeletonAnimator->tint.a;
    alpha = speed_ > 0 ? MoveTowards(alpha, goal_, speed_ * dt) : goal_;
    if (alpha != goal_) return;

    needUpdate_ = false;
    if (alpha == 1) SetInvincible(false);
    if (const std::function<void()> onEnd = std::exchange(onEnd_, nullptr)) onEnd();
}

void FadeAction::ResetAction() {
    if (needUpdate_ || goal_ != 1) Total()->skeletonAnimator->tint.a = 1;
    goal_ = 1;
    onEnd_ = nullptr;
    needUpdate_ = false;
    SetInvincible(false);
}

void FadeAction::SetInvincible(bool isInvincible) {
    BattleObjectManager* hub = Total()->battleObjectManager.Get();
    if (!hub || std::exchange(holdsInvincibility_, isInvincible) == isInvincible) return;
    isInvincible ? hub->OpenAllBodyInvincible() : hub->CloseAllBodyInvincible();
}

bool AlphaAction::Appear(float speed, bool isInvincible) {
    FadeTo(1, speed, isInvincible);
    return true;
}

bool AlphaAction::DisAppear(float speed, bool isInvincible) {
    FadeTo(0, speed, isInvincible);
    return true;
}

REGISTER(AlphaAction);
REGISTER(DissolveAction);

}  // namespace tallivar
