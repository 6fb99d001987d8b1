#pragma once

// Components that give a template one of the engine's tweens, without code.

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

// Builds its tween at the first use, paused, and keeps it: settings that change later count only after `DropTween`.
class InspectorTweenBase : public Component {
public:
    // Plays whenever it is enabled.
    bool autoPlay = true;
    int loops = 0;  // -1: for ever
    TweenPass updateType = TweenPass::Frame;
    float duration = 1, delay = 0;
    // In templates by its name, "backOut". `Unset`, or the empty name, takes the curve.
    Ease ease = Ease::Linear;
    Curve animationCurve = Curve::EaseInOut();

    Event<> onStart, onPlay, onPause, onUpdate, onStepComplete, onComplete, onTweenCreated, onRewind, OnTweenerReset;

    // None if there is nothing that it could move; all of these then do nothing
    Tween GetTween();
    virtual Tween Play();
    Tween Pause();
    Tween Restart();
    Tween SetEase(Ease newEase) { return GetTween().Ease(newEase); }
    Tween SetEase(const Curve& curve) { return GetTween().Ease(curve); }

    // Ends the tween where it stands, without an event. The next use builds a new one, with the duration and the ends as they are then.
    void DropTween() { tween_.Kill(); }
    virtual void ResetTween() { OnTweenerReset.Raise(); }

    void OnEnabled() override;
    static void Describe(Fields<InspectorTweenBase>& f);

protected:
    virtual Tween CreateTween() = 0;

private:
    Tween tween_;
};

// One that runs to a value which is written as the thing it moves is: a number, a list of numbers, a colour or a text.
class InspectorValueTween : public InspectorTweenBase {
public:
    // Without its own start it begins where things stand.
    bool useStartValue = false;
    Json startValue, endValue;

    static void Describe(Fields<InspectorValueTween>& f);
};

// Moves a described field of a component.
class ComponentDo : public InspectorValueTween {
public:
    Ref<Component> component;
    std::string variableName;

    // Also writes the start value back.
    void ResetTween() override;

    static void Describe(Fields<ComponentDo>& f);

private:
    Tween CreateTween() override;
};

// Moves a value of one visual's own material.
class MaterialDo : public InspectorValueTween {
public:
    // Without one, the first at or below it.
    Ref<Visual> targetRenderer;
    std::string propertyName;

    static void Describe(Fields<MaterialDo>& f);

private:
    Tween CreateTween() override;
};

// Runs several side by side, and is complete with the longest.
class MultiInspectorTween : public InspectorTweenBase {
public:
    std::vector<Ref<InspectorTweenBase>> doTweens;

    static void Describe(Fields<MultiInspectorTween>& f);

private:
    Tween CreateTween() override;

    bool gathering_ = false;
};

}  // namespace tallivar
