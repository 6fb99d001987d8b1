#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class Label;
class Picture;

// A cooldown over a button or a slot: a shade that is wiped away, and the time that is left. Either part may be missing.
class CooldownFace final : public Component {
public:
    // Up to here the time has decimals.
    static constexpr float QuickCDThreshold = 3;

    static void Describe(Fields<CooldownFace>& f);

    Ref<Picture> maskCooldown;
    Ref<Label> txtCooldown;
    int stepsPerSecond = 20;  // of the decimals, which are rounded up

    void Show(float remaining, float length);
    void Clear();

private:
    float shownSeconds_ = -1;
};

// Fills a picture, if there is one, to the nearest of so many steps.
void SetSteppedFill(const Ref<Picture>& picture, float fill, float steps = 100);

}  // namespace tallivar
