#include "game/ui/focus/UISelectorInteractionState.h"

#include "engine/core/time/Time.h"
#include "engine/ui/controls/Slider.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/focus/FocusRoles.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"

namespace tallivar {
namespace {

constexpr float stepShare = 0.08f, leastSliderStep = 0.05f;
constexpr float restAfterAdjusting = 0.15f;

struct AdjustingRest {
    double until = 0;
};

float StepSizeOf(const SlidingControl& control) {
    const auto* slider = dynamic_cast<const Slider*>(&control);
    if (!slider) return stepShare;
    return slider->WholeNumbers() ? 1 : std::max((slider->Max() - slider->Min()) * stepShare, leastSliderStep);
}

}  // namespace

UISelectorInteractionMode UISelectorInteractionState::CurrentMode() {
    return SelectFormsManager::IsArrowLock() ? UISelectorInteractionMode::Adjust : UISelectorInteractionMode::Navigate;
}

// False if the slider is disabled. Otherwise it would keep the directions after the mouse has closed its window.
bool UISelectorInteractionState::IsAdjustingCurrentSelection() {
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    return SelectFormsManager::IsArrowLock() && focused && focused->IsActiveAndEnabled();
}

bool UISelectorInteractionState::IsAdjusting(const Selectable* element) {
    return IsAdjustingCurrentSelection() && element == SelectFormsManager::CurrentSelect();
}

bool UISelectorInteractionState::CanAdjust(const Selectable* element) { return dynamic_cast<const SlidingControl*>(element) != nullptr; }

bool UISelectorInteractionState::TryToggleAdjust(const Selectable* element) {
    if (!CanAdjust(element) || !element->IsInteractable()) return false;
    if (IsAdjusting(element)) return TryExitAdjust(element);
    SelectFormsManager::SetArrowLock(true);
    PlaySound("UIClick");
    return true;
}

bool UISelectorInteractionState::TryExitAdjust(const Selectable* element) {
    if (!SelectFormsManager::IsArrowLock() || (element && element != SelectFormsManager::CurrentSelect())) return false;
    SelectFormsManager::SetArrowLock(false);
    The<AdjustingRest>().until = Time::UnscaledNow() + restAfterAdjusting;
    PlaySound("UIClick");
    return true;
}

bool UISelectorInteractionState::IsNavigationSuppressedAfterAdjust() { return IsStillAhead(The<AdjustingRest>().until); }

void UISelectorInteractionState::Step(SlidingControl& control, Vec2 move) {
    const float along = Normalised(move)[control.GetAxis()], before = control.Value();
    const bool growsThatWay = control.Direction() == SlideDirection::Right || control.Direction() == SlideDirection::Up;
    if (std::abs(along) >= 0.5f) control.Set(before + ((along > 0) == growsThatWay ? 1 : -1) * StepSizeOf(control));
    if (control.Value() == before) PlaySound("UIRefuse");
}

UISelectorVisualState UISelectorInteractionState::GetVisualState(const Selectable* element) {
    if (!element || !element->IsInteractable()) return UISelectorVisualState::Disabled;
    return IsAdjusting(element) ? UISelectorVisualState::Adjust : UISelectorVisualState::Focus;
}

Rect* UISelectorInteractionState::ResolveTargetRect(const Selectable* element) {
    if (!element) return nullptr;
    auto* provider = element->Get<IUISelectorTargetProvider>();
    Rect* named = provider ? provider->GetUISelectorTarget() : nullptr;
    return named ? named : &element->GetRect();
}

ShownFocus FindShownFocus() {
    if (!SelectFormsManager::CheckSelectShow()) return {};
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    return {UISelectorInteractionState::ResolveTargetRect(focused), UISelectorInteractionState::GetVisualState(focused)};
}

}  // namespace tallivar
