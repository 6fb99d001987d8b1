// The shop's smaller widgets.
#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;
class Label;
class Picture;
class UIProgressLerp;

// A padlock that is open or shut.
class BtnLock final : public Component {
public:
    static void Describe(Fields<BtnLock>& f);

    Ref<SceneObject> lockImage, unlockImage;

    bool CurrentState() const { return isLocked_; }
    void SetState(bool isLocked);

private:
    bool isLocked_ = false;
};

// The tokens in hand, as a bar and as a number beside what the wave gives.
class ComTokenBar final : public Component {
public:
    static constexpr int maxTokenValue = 10;  // fills the bar
    static void Describe(Fields<ComTokenBar>& f);

    Ref<Label> txtValue;
    Ref<UIProgressLerp> uiProgressLerp;
    Ref<Picture> fillAmountImage;

    // Fills the bar at once.
    void Initialize();
    void Refresh(int current, int maximum);
};

// The hero's portrait, level, health and experience.
class ComCharacterHPAndExpState final : public Component {
public:
    static void Describe(Fields<ComCharacterHPAndExpState>& f);

    Ref<Label> txtHPValue, txtLv;
    Ref<Picture> hpBarImage, expBarImage, portrait;

    void SetFillAmount(float hpRate, float expRate, int level);
    void Show(const CharacterTotalController& hero);
};

}  // namespace tallivar
