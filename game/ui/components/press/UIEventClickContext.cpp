/*
 * Carries one event to its current target and records which widgets it has passed through. PassTo
 * must set a target first, since without one the handlers do nothing and a long press counts as
 * unanswered.
 */
#include "game/ui/components/press/UIEventClickContext.h"

#include <algorithm>

#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

void UIEventClickContext::Reset(const PointerEvent* pointer) {
    currentTarget = nullptr;
    dispatchPath.clear();
    pointerEventData = pointer && pointer->HasPointer() ? std::optional(*pointer) : std::nullopt;
    stopped = false;
}

void UIEventClickContext::PassTo(UIComponent& target) {
    currentTarget = target;
    // A widget that gets the event again keeps its first place in the path.
    if (std::ranges::find(dispatchPath, currentTarget) == dispatchPath.end()) dispatchPath.push_back(currentTarget);
}

void UIEventClickContext::HandleClick() {
    if (currentTarget) currentTarget->InvokeClick(*this);
}

bool UIEventClickContext::HandleLongPressClick() { return currentTarget && currentTarget->InvokeLongPress(*this); }

void UIEventClickContext::HandleLongPressRelease() {
    if (currentTarget) currentTarget->InvokeLongPressRelease(*this);
}

}  // namespace tallivar
