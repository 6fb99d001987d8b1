#pragma once

#include "engine/core/Event.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/render/Area.h"
#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

class FlatBox;

// A progress bar in the world, which shows a value from 0 to 1 by the position of a thumb on a track. The track is the flat box of the
// background, which is only used for its size and then disabled. The thumb is the background's sibling, or its child if the background is
// the bar's own object.
class KeshUIProgressBar : public KeshUIInput {
public:
    enum class FillDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

    Ref<SceneObject> thumb, background;
    FillDirection fillDirection = FillDirection::LeftToRight;
    bool IsHorizontal() const { return fillDirection == FillDirection::LeftToRight || fillDirection == FillDirection::RightToLeft; }
    bool IsInverted() const { return fillDirection == FillDirection::RightToLeft || fillDirection == FillDirection::TopToBottom; }

    // The value as it is shown, rounded to a step if there are steps.
    float Value() const;
    void SetValue(float value) { Set(value, true); }
    void Set(float value, bool notify);
    // Changes the value by stick or keys. With steps it changes by one step, at most once in 0.3 s.
    virtual void OnPan(Vec2 delta);

    // Raised once at the start, and then for each change of the shown value. Unless the template contains a listener for this event,
    // listeners that code has added only hear of the start.
    Event<> onChange;
    static KeshUIProgressBar* Current();

    // The number of steps to which the value is rounded. Below two there are none. The current step is -1 then, and its fraction 0.
    int numberOfSteps = 0;
    int CurrentStep() const { return GetStepByValue(numberOfSteps); }
    void SetCurrentStep(int step);
    float StepPercent() const { return GetStepPercent(numberOfSteps); }
    int GetStepByValue(int totalStep) const { return GetStepByValue(totalStep, Value()); }
    static int GetStepByValue(int totalStep, float value) { return totalStep < 2 ? -1 : RoundToInt(value * (totalStep - 1)); }
    float GetValueByStep(int step, int totalStep) const { return totalStep < 2 ? Value() : static_cast<float>(step) / (totalStep - 1); }
    static float GetStepPercent(int totalStep) { return totalStep < 2 ? 0 : 1.f / (totalStep - 1); }

    // The track, in the space in which the thumb moves. Positions beyond its ends give values below 0 or above 1.
    FlatBox* CurrentCollider();
    Area GetLocalBound();
    virtual float LocalToValue(Vec2 localPos);
    float ScreenToValue(Vec2 screenPos);
    // Moves the thumb to the position for the value.
    virtual void ForceUpdate();

    static void Describe(Fields<KeshUIProgressBar>& f);

protected:
    void OnStart() override;
    // Called before the bar is first shown.
    virtual void Upgrade() {}

private:
    int Along() const { return IsHorizontal() ? 0 : 1; }
    bool IsOwnBackground() const { return background == &GetObject(); }

    float currentValue_ = 1;
    double nextPanTime_ = 0;
};
ENUM_NAMES(KeshUIProgressBar::FillDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom);

// A bar that the player can change, by pressing the collider on its object or by dragging the thumb if that has a collider.
class KeshUISlider : public KeshUIProgressBar {
public:
    // Whether the player can change the value.
    bool controlEnable = true;
    // Despite its name, `onDragStart` is raised for every movement of a drag. `onDragEnd` is raised when a drag ends, `onDragFinished` at
    // every release, just before `onRelease`.
    Event<> onPress, onRelease, onDragStart, onDragEnd, onDragFinished;

    // Raise the events, for templates, which can only call operations.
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

    // The distance from the thumb's centre at which it was grabbed, as a value.
    float grip_ = 0;
};

}  // namespace tallivar
