#pragma once

#include <functional>

#include "game/presentation/tweens/KeshTweener.h"
#include "game/presentation/tweens/values/TweenClassType.h"
#include "game/presentation/tweens/values/TweenPlugins.h"

namespace tallivar {

// A tweener of any value, which it hands to a setter. `KeshTweenPro` starts them. Finished, it waits on its object to be used again, and
// keeps its options.
template <class Value, class End = Value>
class TweenerCore final : public KeshTweener {
public:
    using Setter = std::function<void(const Value&)>;

    Value startValue{};
    End endValue{};
    PlugOptions plugOptions;
    Setter setter;
    TweenClassType tweenClassType = TweenClassType::none;

    // The object's tweener of that kind, unless a sequence has it, or a new one: reset, and running.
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
