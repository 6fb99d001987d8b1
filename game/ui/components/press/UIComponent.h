#pragma once

#include "engine/core/Event.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/assets/IAssetCache.h"
#include "game/ui/components/press/UIEventClickContext.h"

namespace tallivar {

// Base of all widgets. A widget can be clicked and pressed long, is updated every frame while it is enabled, and can be pooled.
//
// A long press raises `onUILongPressStart` once when the threshold is reached, and `onUILongPressRelease` at its end. The click after it is
// dropped. On a widget that doesn't answer long presses, a press is a click, however long it takes.
class UIComponent : public RectComponent, public IAssetCache, public IUpdateable {
public:
    using ComponentClickedEvent = Event<UIEventClickContext&>;

    ComponentClickedEvent onUIBeClick, onUILongPressStart, onUILongPressRelease;

    // Prepares the widget. May be called several times: by lists and pools for a new item, and again before the widget's first frame.
    virtual void Init() {}
    // Called when a pool or list takes the widget back.
    void Dispose() { OnDispose(); }

    // Raise the widget's event for a click or a long press. A listener may return the widget to its pool or destroy it, so an override must
    // check this before it continues
    virtual void InvokeClick(UIEventClickContext& context) { onUIBeClick.Raise(context); }
    // Returns whether anything has answered the long press.
    virtual bool InvokeLongPress(UIEventClickContext& context);
    virtual void InvokeLongPressRelease(UIEventClickContext& context) { onUILongPressRelease.Raise(context); }
    UIEventClickContext CreateEventContext(const PointerEvent* pointer = nullptr);
    static void StopPropagation(UIEventClickContext& context) { context.Stop(); }

    // A subclass that overrides one of these hooks must call the base version too.
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<UIComponent>& f);

    void HandleUpdate(float deltaTime) final;
    void HandleFixedUpdate(float deltaTime) final {}

protected:
    // Called after `Init` and before the first frame.
    virtual void OnStart() {}
    virtual void OnDispose() {}

private:
    // Override one or both to do something in every frame, in scaled time. The default versions only note that they were called. If neither
    // is overridden, the widget is no longer updated.
    virtual void OnUpdate() { hasPlainUpdate_ = false; }
    virtual void OnUpdate(float deltaTime) { hasTimedUpdate_ = false; }

    bool WantsTicks() const { return hasPlainUpdate_ || hasTimedUpdate_; }
    void LeaveTickList();

    bool hasPlainUpdate_ = true, hasTimedUpdate_ = true;
};

}  // namespace tallivar
