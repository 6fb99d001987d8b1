#pragma once

#include "engine/core/fields/Fields.h"
#include "game/presentation/tweens/KeshTweener.h"

namespace tallivar {

// What happens if an easing goes beyond 0 or 1: the value follows, like a position, or stops at its end, like an alpha.
enum class Overshoot { Follows, Stops };

// A tweener for a single value of its object. `Self` defines a getter and a setter, which must accept a missing target.
template <class Self, class V, Overshoot overshoot = Overshoot::Follows>
class TypedTweener : public KeshTweener {
public:
    V from, to;

    // Animates the value from its current state to `end`. If the object already has such a tweener, that is reset and used.
    static Self* Begin(SceneObject& object, float duration, const V& end) {
        Self* tweener = Recycled<Self>(object, duration);
        return tweener->Running(tweener->Value(), end);
    }

    void SetStartToCurrentValue() override { from = Typed().Value(); }
    void SetEndToCurrentValue() override { to = Typed().Value(); }
    void SetCurrentValueToStart() { Typed().SetValue(from); }
    void SetCurrentValueToEnd() { Typed().SetValue(to); }

    static void Describe(Fields<TypedTweener>& f) {
        f.template Base<KeshTweener>();
        f("from", &TypedTweener::from);
        f("to", &TypedTweener::to);
    }

protected:
    explicit TypedTweener(const V& usual) : from(usual), to(usual) {}

    void OnUpdate(float factor, bool) override {
        Typed().SetValue(KeshTweenMath::GetValueFromFactor(from, to, overshoot == Overshoot::Stops ? Clamp01(factor) : factor));
    }

    Self* Running(const V& start, const V& end) {
        from = start;
        to = end;
        EndIfInstant();
        return &Typed();
    }

private:
    Self& Typed() { return static_cast<Self&>(*this); }
};

// Finds the T on the same object as a tweener, and remembers it.
template <class T>
class Neighbour {
public:
    T* Beside(const Component& tweener) const {
        if (!found_) found_ = tweener.Get<T>();
        return found_.Get();
    }

private:
    mutable Ref<T> found_;
};

}  // namespace tallivar
