#pragma once

#include "engine/core/Event.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/assets/IAssetCache.h"
#include "game/ui/components/press/UIEventClickContext.h"

namespace tallivar {

// The base of every widget: it can be clicked and held, ticks while it is on, and can be lent out of a pool.
//
// A finger that stays is told as: long press begins, once, at the threshold; long press ends; and the click behind it is swallowed.
class UIComponent : public RectComponent, public IAssetCache, public IUpdateable {
public:
    using ComponentClickedEvent = Event<UIEventClickContext&>;

    ComponentClickedEvent onUIBeClick, onUILongPressStart, onUILongPressRelease;

    // Runs more than once: lists and pools call it on a fresh item, and its start does again.
    virtual void Init() {}
    // Called by the pool or list that takes the widget back.
    void Dispose() { OnDispose(); }

    // Each raises its event. A listener may return the widget to its pool or destroy it: an override looks before it goes on
    virtual void InvokeClick(UIEventClickContext& context) { onUIBeClick.Raise(context); }
    virtual void InvokeLongPress(UIEventClickContext& context) { onUILongPressStart.Raise(context); }
    virtual void InvokeLongPressRelease(UIEventClickContext& context) { onUILongPressRelease.Raise(context); }
    UIEventClickContext CreateEventContext(const PointerEvent* pointer = nullptr);
    static void StopPropagation(UIEventClickContext& context) { context.Stop(); }

    // A subclass that overrides one of these calls it too.
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<UIComponent>& f);

    void HandleUpdate(float deltaTime) final;
    void HandleFixedUpdate(float deltaTime) final {}

protected:
    // After `Init`, before its first frame.
    virtual void OnStart() {}
    virtual void OnDispose() {}

private:
    // Override either or both for work in every frame; the time is scaled. These defaults only note that they were reached: a widget
    // that reaches both has nothing to do, and leaves the tick list for good.
    virtual void OnUpdate() { hasPlainUpdate_ = false; }
    virtual void OnUpdate(float deltaTime) { hasTimedUpdate_ = false; }

    bool WantsTicks() const { return hasPlainUpdate_ || hasTimedUpdate_; }
    void LeaveTickList();

    bool hasPlainUpdate_ = true, hasTimedUpdate_ = true;
};

}  // namespace tallivar
