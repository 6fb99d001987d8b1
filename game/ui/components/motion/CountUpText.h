#pragma once

#include <functional>
#include <string>

#include "game/presentation/tweens/InspectorTween.h"

namespace tallivar {

class Label;

// Counts a whole number up or down on a label.
class CountUpText : public InspectorTweenBase {
public:
    // The label that shows the number, by default the one on the same object.
    Ref<Label> tmp;
    // Whether counting starts at the start value. If false, it starts at `CurrentValue`. Each `Play` uses the current start and end values.
    bool useStartValue = false;
    int startValue = 0, endValue = 0;

    // The number's format: `extraStr` with one placeholder if `useExtraStr` is set, otherwise the result of `SetHandler`, or without that
    // plain digits
    bool useExtraStr = false;
    std::string extraStr;
    std::function<std::string(int)> SetHandler;

    // The start of the next count. It is set by the owner and not changed by counting
    int CurrentValue() const { return currentValue_; }
    void SetCurrentValue(int value) { currentValue_ = value; }

    // Shows a number without counting.
    void SetValue(int value);
    Tween Play() override;

    static void Describe(Fields<CountUpText>& f);

private:
    Tween CreateTween() override;
    Tween Aimed(const Tween& tween) const { return tween.StartAt(useStartValue ? startValue : currentValue_).EndAt(endValue); }

    int currentValue_ = 0;
};

}  // namespace tallivar
