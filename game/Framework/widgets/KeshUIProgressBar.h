#pragma once

#include "engine/core/Event.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/render/Area.h"
#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

class FlatBox;

// A gauge in the world: a value from 0 to 1 puts a thumb on a track. The track is the flat box of the background, which only measures
// and is switched off. The thumb is the background's sibling, or its child if the background is the bar's own object.
class KeshUIProgressBar : public KeshUIInput {
public:
    enum class FillDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

    Ref<SceneObject> thumb, background;
    FillDirection fillDirection = FillDirection::LeftToRight;
    bool IsHorizontal() const { return fillDirection == FillDirection::LeftToRight || fillDirection == FillDirection::RightToLeft; }
    bool IsInverted() const { return fillDirection == FillDirection::RightToLeft || fillDirection == FillDirection::TopToBottom; }

    // The value as it is shown: on the nearest step, if there are steps.
    float Value() const;
    void SetValue(float value) { Set(value, true); }
    void Set(float value, bool notify);
    // A nudge by stick or keys. With steps it moves by one, and no more than once in 0.3 s.
    virtual void OnPan(Vec2 delta);

    // Raised once at the start. After that for each change of the shown value, but only if its template has written a listener.
    Event<> onChange;
    static KeshUIProgressBar* Current();

    // Below two there are no steps: then the step is -1, and a step's share 0.
    int numberOfSteps = 0;
    int CurrentStep() const { return GetStepByValue(numberOfSteps); }
    void SetCurrentStep(int step);
    float StepPercent() const { return GetStepPercent(numberOfSteps); }
    int GetStepByValue(int totalStep) const { return GetStepByValue(totalStep, Value()); }
    static int GetStepByValue(int totalStep, float value) { return totalStep < 2 ? -1 : RoundToInt(value * (totalStep - 1)); }
    float GetValueByStep(int step, int totalStep) const { return totalStep < 2 ? Value() : static_cast<float>(step) / (totalStep - 1); }
    static float GetStepPercent(int totalStep) { return totalStep < 2 ? 0 : 1.f / (totalStep - 1); }

    // The track, in the space in which the thumb moves. Places beyond its ends give values beyond 0 and 1.
    FlatBox* CurrentCollider();
    Area GetLocalBound();
    virtual float LocalToValue(Vec2 localPos);
    float ScreenToValue(Vec2 screenPos);
    // Puts the thumb where the value says.
    virtual void ForceUpdate();

    static void Describe(Fields<KeshUIProgressBar>& f);

protected:
    void OnStart() override;
    // Before the first showing.
    virtual void Upgrade() {}

private:
    int Along() const { return IsHorizontal() ? 0 : 1; }
    bool IsOwnBackground() const { return background == &GetObject(); }

    float currentValue_ = 1;
    double nextPanTime_ = 0;
};
ENUM_NAMES(KeshUIProgressBar::FillDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom);

// A gauge that the player can set: by pressing the collider on its own object, or by gripping the thumb if that has one.
class KeshUISlider : public KeshUIProgressBar {
public:
    // Off, only code changes the value.
    bool controlEnable = true;
    // Despite its name, `onDragStart` comes with every move of a drag. `onDragFinished` comes just before `onRelease`.
    Event<> onPress, onRelease, onDragStart, onDragEnd, onDragFinished;

    // For templates, which can call operations but not raise events.
    void ExcutePressEvent() { onPress.Raise(); }
    void ExcuteReleaseEvent() { onRelease.Raise(); }
    void ExcuteDragStartEvent() { onDragStart.Raise(); }
    void ExcuteDragEndEvent() { onDragEnd.Raise(); }

    bool IsColliderEnabled() const;
    void OnPan(Vec2 delta) override;
    static void Describe(Fields<KeshUISlider>& f);

protected:
    void OnStart() override;

private:
    void ListenTo(SceneObject& part);
    void Press(SceneObject& part, const PointerEvent& event);
    void Slide(SceneObject& part, const PointerEvent& event);
    void Release(SceneObject& part, const PointerEvent& event);
    void EndSlide();

    // How far from its middle the thumb was gripped, as a value.
    float grip_ = 0;
};

}  // namespace tallivar
