/*
 * Connects a widget to its event adapter and to the frame updates. Enabling adds it to the
 * UpdateRunner, and it leaves the list when it is disabled or when its first update shows that
 * neither OnUpdate is overridden.
 */
#include "game/ui/components/press/UIComponent.h"

#include "engine/core/fields/Fields.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/ui/components/press/UIComponentEventAdapter.h"

namespace tallivar {

void UIComponent::Describe(Fields<UIComponent>& f) {
    f("onUIBeClick", &UIComponent::onUIBeClick);
    f("onUILongPressStart", &UIComponent::onUILongPressStart);
    f("onUILongPressRelease", &UIComponent::onUILongPressRelease);
}
REGISTER(UIComponent);

void UIComponent::OnStarted() {
    Init();
    OnStart();
}

void UIComponent::OnEnabled() {
    UIComponentEventAdapter::Ensure(this);
    if (!WantsTicks()) return;
    if (UpdateRunner* runner = UpdateRunner::instance()) runner->AddUpdateable(this);
}

void UIComponent::OnDisabled() { LeaveTickList(); }

void UIComponent::HandleUpdate(float deltaTime) {
    // The default versions clear their flags. A subclass that overrides one of the two keeps that
    // flag true and stays in the list.
    OnUpdate();
    if (!IsGone()) OnUpdate(deltaTime);
    if (!WantsTicks()) LeaveTickList();
}

void UIComponent::LeaveTickList() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

bool UIComponent::InvokeLongPress(UIEventClickContext& context) {
    // Determined before the event, as a listener may destroy the widget. A listener for the
    // release alone also counts as an answer.
    const bool isHeard = !onUILongPressStart.Empty() || !onUILongPressRelease.Empty();
    onUILongPressStart.Raise(context);
    return isHeard;
}

UIEventClickContext UIComponent::CreateEventContext(const PointerEvent* pointer) {
    UIEventClickContext context;
    context.Reset(pointer);
    context.PassTo(*this);
    return context;
}

}  // namespace tallivar
