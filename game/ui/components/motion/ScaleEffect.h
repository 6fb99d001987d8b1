#pragma once

#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

// Marks a component that handles presses, but still lets a `ScaleEffect` on the same object pass them to the parent.
class IScaleEffectPointerPassthrough {
protected:
    ~IScaleEffectPointerPassthrough() = default;
};

// Enlarges an object under the pointer, more while it is pressed, and most while it is dragged. An idle object may also pulse. All this
// uses unscaled time. Presses and clicks are passed to the parent, so that the effect can be used on a picture inside a button.
class ScaleEffect : public Component,
                    public EnterHandler,
                    public ExitHandler,
                    public DownHandler,
                    public UpHandler,
                    public ClickHandler,
                    public BeginDragHandler,
                    public EndDragHandler {
public:
    // The sizes, as factors of the target's original scale, and the durations in seconds
    float enterScale = 1.1f, clickScale = 1.2f, dragScale = 1.3f, fade_Time = 0.1f;
    float breathScale = 1.05f, breathDuration = 1.2f;
    bool forwardPointerEventsToParent = true;

    // Which of the effects are enabled
    bool EnableEnter() const { return enableEnter_; }
    bool EnableClick() const { return enableClick_; }
    bool EnableDrag() const { return enableDrag_; }
    bool EnableBreath() const { return enableBreath_; }
    void SetEnableEnter(bool on) { Change(enableEnter_, on); }
    void SetEnableClick(bool on) { Change(enableClick_, on); }
    void SetEnableDrag(bool on) { Change(enableDrag_, on); }
    void SetEnableBreath(bool on) { Change(enableBreath_, on); }

    // The scaled object, by default this one. `SetTarTrans` takes the object's scale at that moment as the original one
    SceneObject& TarTrans() const { return tarTrans_ ? *tarTrans_ : GetObject(); }
    void SetTarTrans(SceneObject* target);

    bool IsIdle() const { return !isPointerInside_ && !isPointerDown_ && !isDragging_; }
    void RefreshVisual();
    // Resets the pointer state and returns to the original scale at once.
    void ResetState();
    void PlayScale(float rate);
    void InstantSetScale(float rate);

    void OnCreated() override { SetTarTrans(tarTrans_.Get()); }
    void OnEnabled() override { ResetState(); }
    void OnDisabled() override { InstantSetScale(1); }
    void OnEnter(const PointerEvent&) override { Change(isPointerInside_, true); }
    void OnExit(const PointerEvent&) override { Change(isPointerInside_, false); }
    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;
    void OnClick(const PointerEvent& event) override { Forward(Signal::Click, event); }
    void OnBeginDrag(const PointerEvent&) override { Change(isDragging_, true); }
    void OnEndDrag(const PointerEvent&) override { Change(isDragging_, false); }
    static void Describe(Fields<ScaleEffect>& f);

private:
    void Change(bool& flag, bool on);
    float WantedRate() const;
    void StartBreath();
    bool ShouldForwardPointerEvents() const;
    void Forward(Signal signal, const PointerEvent& event) const;

    Ref<SceneObject> tarTrans_;
    Vec3 baseScale_{1};
    Tween tween_;
    bool enableEnter_ = true, enableClick_ = true, enableDrag_ = true, enableBreath_ = false;
    bool isPointerInside_ = false, isPointerDown_ = false, isDragging_ = false;
};

}  // namespace tallivar
