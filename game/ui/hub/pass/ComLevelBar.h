#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"

namespace tallivar {

class Label;
class Picture;

// Shows the experience within the current level of a pass, and the number of the next level.
class ComLevelBar final : public Component {
public:
    static constexpr float AddExpAnimDuration = 0.45f;
    static void Describe(Fields<ComLevelBar>& f);

    Ref<Picture> icon, comExpBar;
    Ref<Label> txtExp, txtNextLevel;

    void SetProgress(float current, float max);
    void SetNextLevel(int level);
    void SetMaxState();

    void PlayAddExp(float from, float to, float max);
    void PlayLevelUpPunch();
    void StopAddExpTween();

    // Return experience as text. Values within 0.01 of an integer are shown as that integer. For others, the first function rounds to an
    // integer, and the second shows up to two decimals
    static std::string FormatBarExpValue(float value, bool roundDown);
    static std::string FormatExpValue(float value);

private:
    Tween filling_, punch_;
};

}  // namespace tallivar
