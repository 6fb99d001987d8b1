#pragma once

#include "engine/core/fields/Fields.h"
#include "game/presentation/tweens/KeshTweener.h"

namespace tallivar {

// Whether a value follows a curve beyond its ends, as a position does, or stops there, as an alpha must.
enum class Overshoot { Follows, Stops };

// A tweener of one value of its object, from one end to the other. `Self` adds a getter and a setter, which bear a missing target.
template <class Self, class V, Overshoot overshoot = Overshoot::Follows>
class TypedTweener : public KeshTweener {
public:
    V from, to;

    // From where things stand now, with the tweener that the object has already, if it has one. It keeps nothing of its last run.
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

// The T beside a tweener, searched for until there is one.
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
