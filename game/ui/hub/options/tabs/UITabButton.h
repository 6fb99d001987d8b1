#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class Button;
class StateMachine;
class UITabGroup;
class UITabPage;

// One tab of a row: a button that brings up its page. Its state machine alone shows how it stands. The part "page_tab" is one.
class UITabButton final : public Component, public EnterHandler, public ExitHandler {
public:
    // Without them, the nearest group above it and the machine beside it
    Ref<UITabGroup> group;
    Ref<StateMachine> animator;

    Ref<UITabPage> targetPage;
    UITabPage* TargetPage() const { return targetPage.Get(); }
    Button* GetButton() const;

    // The states in which it rests, and the two ways between chosen and not. An empty name is left out
    std::string normalStateName = "Normal", hoverStateName = "Hover", selectedStateName = "Selected";
    std::string selectStateName = "Pressed", deselectStateName = "Deselect";

    // For its group. The look changes inside the call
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
