#pragma once

#include <functional>
#include <string>

#include "game/presentation/tweens/InspectorTween.h"

namespace tallivar {

class Label;

// Counts a whole number up or down on a label.
class CountUpText : public InspectorTweenBase {
public:
    // Without one, that beside it.
    Ref<Label> tmp;
    // Without its own start it begins at `CurrentValue`. Each `Play` takes both ends as they are then.
    bool useStartValue = false;
    int startValue = 0, endValue = 0;

    // How the number is written: by a pattern with one place, else by the handler, else plainly
    bool useExtraStr = false;
    std::string extraStr;
    std::function<std::string(int)> SetHandler;

    // Where the next count starts. That is the owner's to say: counting doesn't change it
    int CurrentValue() const { return currentValue_; }
    void SetCurrentValue(int value) { currentValue_ = value; }

    // Shows a number.
    void SetValue(int value);
    Tween Play() override;

    static void Describe(Fields<CountUpText>& f);

private:
    Tween CreateTween() override;
    Tween Aimed(const Tween& tween) const { return tween.StartAt(useStartValue ? startValue : currentValue_).EndAt(endValue); }

    int currentValue_ = 0;
};

}  // namespace tallivar
