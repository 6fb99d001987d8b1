#include "engine/tween/ValueTweening.h"

#include "engine/tween/RunningTweens.h"

namespace tallivar {

void ValueTweening::ComeFrom(const TweenedValue& value) {
    end = access_.get();
    start = value;
    access_.set(value);
}

void ValueTweening::ReadStart() {
    if (!start) start = access_.get();
}

void ValueTweening::Show(float share) {
    if (sway) {
        access_.set(share == 1 ? *start : start->MovedBy(sway(share)));
    } else {
        access_.set(TweenedValue::Between(*start, end, share));
    }
}

Tween TweenTo(Object& target, TweenAccess access, const TweenedValue& end, float seconds) {
    auto& tween = The<RunningTweens>().Make<ValueTweening>(std::move(access), seconds);
    tween.SetTarget(target);
    tween.end = end;
    return Tween(tween);
}

Tween TweenAround(Object& target, TweenAccess access, std::function<Vec3(float)> sway, float seconds) {
    auto& tween = The<RunningTweens>().Make<ValueTweening>(std::move(access), seconds);
    tween.SetTarget(target);
    tween.sway = std::move(sway);
    tween.ease = Ease::Linear;
    return Tween(tween);
}

}  // namespace tallivar
