#pragma once

#include <functional>

#include "game/presentation/tweens/KeshTweener.h"
#include "game/spare/presentation/tweens/values/TweenClassType.h"
#include "game/spare/presentation/tweens/values/TweenPlugins.h"

namespace tallivar {

// A tweener for any value, which is passed to a setter. `KeshTweenPro` creates them. A finished tweener stays on its object and is reused
// with its options.
template <class Value, class End = Value>
class TweenerCore final : public KeshTweener {
public:
    using Setter = std::function<void(const Value&)>;

    Value startValue{};
    End endValue{};
    PlugOptions plugOptions;
    Setter setter;
    TweenClassType tweenClassType = TweenClassType::none;

    // Returns the object's tweener of this kind, unless it belongs to a sequence, or a new one. It is reset and running.
    static TweenerCore* Begin(SceneObject& object, float duration, TweenClassType classType) {
        const auto isOfKind = [&](const TweenerCore& tweener) { return tweener.IsRecycleable() && tweener.tweenClassType == classType; };
        TweenerCore* tweener = Recycled<TweenerCore>(object, duration, isOfKind);
        tweener->tweenClassType = classType;
        return tweener;
    }

private:
    void OnUpdate(float factor, bool) override {
        if (setter) setter(ValueAt(startValue, endValue, plugOptions, factor));
    }
    void OnBeKilledHandle() override { tweenClassType = TweenClassType::none; }
};

}  // namespace tallivar
