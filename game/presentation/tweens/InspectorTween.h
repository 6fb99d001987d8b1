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

// Creates its tween paused on first use and keeps it. Later changes of the settings only take effect after `DropTween`.
class InspectorTweenBase : public Component {
public:
    // Plays whenever the component is enabled.
    bool autoPlay = true;
    int loops = 0;  // -1: for ever
    TweenPass updateType = TweenPass::Frame;
    float duration = 1, delay = 0;
    // In templates by name, such as "backOut". `Unset` or an empty name uses the curve.
    Ease ease = Ease::Linear;
    Curve animationCurve = Curve::EaseInOut();

    Event<> onStart, onPlay, onPause, onUpdate, onStepComplete, onComplete, onTweenCreated, onRewind, OnTweenerReset;

    // Empty if there is nothing to change. All of these do nothing then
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

// Base of tweens to a value that is written in the type of the changed property: a number, a list of numbers, a colour or a text.
class InspectorValueTween : public InspectorTweenBase {
public:
    // If false, it starts at the current value.
    bool useStartValue = false;
    Json startValue, endValue;

    static void Describe(Fields<InspectorValueTween>& f);
};

// Changes a described field of a component.
class ComponentDo : public InspectorValueTween {
public:
    Ref<Component> component;
    std::string variableName;

    // Also restores the start value.
    void ResetTween() override;

    static void Describe(Fields<ComponentDo>& f);

private:
    Tween CreateTween() override;
};

// Changes a value of a visual's own material.
class MaterialDo : public InspectorValueTween {
public:
    // The default is the first one at or below this object.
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
