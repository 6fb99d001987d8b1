#pragma once

#include "engine/core/fields/Fields.h"
#include "game/presentation/tweens/KeshTweener.h"

namespace tallivar {

// Whether a value follows a curve beyond its ends, like a position, or is limited to them, like an alpha.
enum class Overshoot { Follows, Stops };

// A tweener for a single value of its object. `Self` defines a getter and a setter, which must accept a missing target.
template <class Self, class V, Overshoot overshoot = Overshoot::Follows>
class TypedTweener : public KeshTweener {
public:
    V from, to;

    // Starts from the current value. Reuses the object's existing tweener, if there is one, after resetting it.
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

// The T on a tweener's object. Searched on each call until it is found.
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
