#pragma once

// Components with which templates can use the engine's tweens without code.

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"

namespace tallivar {

class Visual;

ENUM_NAMES(TweenPass, Frame, Late, Step, ByHand);

// Base of components that play a tween with settings from a template. The tween is created on first use and kept, so later changes of the
// settings only take effect after `DropTween`.
class InspectorTweenBase : public Component {
public:
    // Whether the tween plays each time that the component is enabled.
    bool autoPlay = true;
    int loops = 0;  // how many times the tween plays; 0 also means once, and -1 for ever
    TweenPass updateType = TweenPass::Frame;
    float duration = 1, delay = 0;
    // The easing. Templates contain its name, such as "backOut". With `Unset` or an empty name, `animationCurve` is used.
    Ease ease = Ease::Linear;
    Curve animationCurve = Curve::EaseInOut();

    Event<> onStart, onPlay, onPause, onUpdate, onStepComplete, onComplete, onTweenCreated, onRewind, OnTweenerReset;

    // Create the tween if necessary, and control it. If there is nothing to change, they do nothing and return an empty tween
    Tween GetTween();
    virtual Tween Play();
    Tween Pause();
    Tween Restart();
    Tween SetEase(Ease newEase) { return GetTween().Ease(newEase); }
    Tween SetEase(const Curve& curve) { return GetTween().Ease(curve); }

    // Stops the tween at its current value, without an event. The next use creates a new one with the current settings.
    void DropTween() { tween_.Kill(); }
    virtual void ResetTween() { OnTweenerReset.Raise(); }

    void OnEnabled() override;
    static void Describe(Fields<InspectorTweenBase>& f);

protected:
    virtual Tween CreateTween() = 0;

private:
    Tween tween_;
};

// Base of tweens that change a value to `endValue`. This is written like the changed property: as a number, a list of numbers, a colour or
// a text.
class InspectorValueTween : public InspectorTweenBase {
public:
    // Whether the tween begins at `startValue`. If not, it begins at the property's current value.
    bool useStartValue = false;
    Json startValue, endValue;

    static void Describe(Fields<InspectorValueTween>& f);
};

// Changes a described field of a component, which is given by its name.
class ComponentDo : public InspectorValueTween {
public:
    Ref<Component> component;
    std::string variableName;

    // Sets the field back to `startValue`, if there is one.
    void ResetTween() override;

    static void Describe(Fields<ComponentDo>& f);

private:
    Tween CreateTween() override;
};

// Changes a value of the material of a visual. Other visuals with the same material don't change.
class MaterialDo : public InspectorValueTween {
public:
    // The visual to change. If none is set, the first one at or below this object is used.
    Ref<Visual> targetRenderer;
    std::string propertyName;

    static void Describe(Fields<MaterialDo>& f);

private:
    Tween CreateTween() override;
};

// Runs several tweens at the same time, and is complete when the longest one is.
class MultiInspectorTween : public InspectorTweenBase {
public:
    std::vector<Ref<InspectorTweenBase>> doTweens;

    static void Describe(Fields<MultiInspectorTween>& f);

private:
    Tween CreateTween() override;

    bool gathering_ = false;
};

}  // namespace tallivar
