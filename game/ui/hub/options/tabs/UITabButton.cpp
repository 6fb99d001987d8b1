#include "game/ui/hub/options/tabs/UITabButton.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/hub/options/tabs/UITabGroup.h"
#include "game/ui/hub/options/tabs/UITabPage.h"

namespace tallivar {

void UITabButton::Describe(Fields<UITabButton>& f) {
    f("group", &UITabButton::group);
    f("targetPage", &UITabButton::targetPage);
    f("animator", &UITabButton::animator);
    f("normalStateName", &UITabButton::normalStateName);
    f("hoverStateName", &UITabButton::hoverStateName);
    f("selectStateName", &UITabButton::selectStateName);
    f("selectedStateName", &UITabButton::selectedStateName);
    f("deselectStateName", &UITabButton::deselectStateName);
}
REGISTER(UITabButton);

Button* UITabButton::GetButton() const { return Get<Button>(); }

void UITabButton::OnCreated() {
    GetObject().GetOrAdd<Button>().SetLook("");
    if (!group) group = GetObject().InParents<UITabGroup>();
    if (!animator) animator = Get<StateMachine>();
}

void UITabButton::OnEnabled() {
    if (Button* button = GetButton()) button->clicked.Add(this, &UITabButton::OnClicked);
    if (group) group->Register(this);
}

void UITabButton::OnDisabled() {
    // No exit event is raised if the window closes under the pointer.
    isPointerInside_ = false;
    if (Button* button = GetButton()) button->clicked.Remove(this, &UITabButton::OnClicked);
    if (group) group->Unregister(this);
}

void UITabButton::OnEnter(const PointerEvent&) {
    isPointerInside_ = true;
    if (!isSelected_) PlayState(hoverStateName, 0);
}

void UITabButton::OnExit(const PointerEvent&) {
    isPointerInside_ = false;
    if (!isSelected_) RefreshVisualState();
}

void UITabButton::OnClicked() {
    if (isSelected_) return RefreshVisualState();
    if (group) group->Select(this);
}

void UITabButton::SetSelectedState(bool selected, bool instant) {
    isSelected_ = selected;
    if (instant) return RefreshVisualState();
    PlayState(selected ? selectStateName : deselectStateName, 0);
}

void UITabButton::RefreshVisualState() {
    if (isSelected_) return PlayState(selectedStateName, 1);
    PlayState(isPointerInside_ && !hoverStateName.empty() ? hoverStateName : normalStateName, 1);
}

void UITabButton::PlayState(const std::string& name, float normalisedTime) {
    if (!animator || name.empty()) return;
    animator->Play(name, 0, normalisedTime);
    animator->Update(0);
}

}  // namespace tallivar
