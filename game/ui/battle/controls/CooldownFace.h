#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class Label;
class Picture;

// Shows a cooldown on a button or slot as a shrinking mask and the remaining seconds, rounded up. Either part may be missing.
class CooldownFace final : public Component {
public:
    static void Describe(Fields<CooldownFace>& f);

    Ref<Picture> maskCooldown;
    Ref<Label> txtCooldown;

    void Show(float remaining, float length);
    void Clear();

private:
    float shownSeconds_ = -1;
};

// Sets a picture's fill amount, rounded to a number of steps. Null is ignored.
void SetSteppedFill(const Ref<Picture>& picture, float fill, float steps = 100);

}  // namespace tallivar
