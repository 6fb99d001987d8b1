#pragma once

#include <optional>

#include "engine/tween/Tweening.h"

namespace tallivar {

// A tween of one value, from a start to an end, or around its start value.
class ValueTweening final : public Tweening {
public:
    ValueTweening(TweenAccess access, float seconds) : access_(std::move(access)), seconds_(std::max(seconds, 0.f)) {}

    std::optional<TweenedValue> start;
    TweenedValue end;
    std::function<Vec3(float)> sway;

    void ComeFrom(const TweenedValue& value);

private:
    double RoundLength() const override { return seconds_; }
    void ReadStart() override;
    void Show(float share) override;
    void ShowStart() override { access_.set(*start); }

    TweenAccess access_;
    float seconds_;
};

}  // namespace tallivar
