// Small widgets of the shop.
#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;
class Label;
class Picture;
class UIProgressLerp;

// The lock of an offer. A locked offer stays in the shop when the others are replaced.
class BtnLock final : public Component {
public:
    static void Describe(Fields<BtnLock>& f);

    Ref<SceneObject> lockImage, unlockImage;

    bool CurrentState() const { return isLocked_; }
    void SetState(bool isLocked);

private:
    bool isLocked_ = false;
};

// Shows how many tokens the player has for the shop: as a bar, and as a number.
class ComTokenBar final : public Component {
public:
    static constexpr int maxTokenValue = 10;  // the token bar is full if the player has this many tokens, the shop's currency
    static void Describe(Fields<ComTokenBar>& f);

    Ref<Label> txtValue;
    Ref<UIProgressLerp> uiProgressLerp;
    Ref<Picture> fillAmountImage;

    // Shows a full bar of tokens, without an animation.
    void Initialize();
    void Refresh(int current, int maximum);
};

// Shows the hero's portrait, level, health and experience.
class ComCharacterHPAndExpState final : public Component {
public:
    static void Describe(Fields<ComCharacterHPAndExpState>& f);

    Ref<Label> txtHPValue, txtLv;
    Ref<Picture> hpBarImage, expBarImage, portrait;

    void SetFillAmount(float hpRate, float expRate, int level);
    void Show(const CharacterTotalController& hero);
};

}  // namespace tallivar
