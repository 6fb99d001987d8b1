#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class Button;
class StateMachine;
class UITabGroup;
class UITabPage;

// A tab, which is a button that shows a page. Its appearance is controlled by a state machine. See the template part "page_tab".
class UITabButton final : public Component, public EnterHandler, public ExitHandler {
public:
    // The tab's group and its state machine. By default the nearest group above this object, and the state machine on the same object
    Ref<UITabGroup> group;
    Ref<StateMachine> animator;

    Ref<UITabPage> targetPage;
    UITabPage* TargetPage() const { return targetPage.Get(); }
    Button* GetButton() const;

    // States of the state machine: three permanent ones, and two transitions for selecting and deselecting. Empty names are ignored
    std::string normalStateName = "Normal", hoverStateName = "Hover", selectedStateName = "Selected";
    std::string selectStateName = "Pressed", deselectStateName = "Deselect";

    // Whether the tab is selected. Its group sets this, and the tab's appearance changes within the call
    bool IsSelected() const { return isSelected_; }
    void SetSelectedState(bool selected, bool instant);
    void RefreshVisualState();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEnter(const PointerEvent& event) override;
    void OnExit(const PointerEvent& event) override;
    static void Describe(Fields<UITabButton>& f);

private:
    void OnClicked();
    void PlayState(const std::string& name, float normalisedTime);

    bool isSelected_ = false, isPointerInside_ = false;
};

}  // namespace tallivar
