#pragma once

#include <optional>

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class Button;
class UIComponent;

// Exists on every widget's object and turns pointer events into the widget's clicks and long presses. If the widget has a Button, clicks
// come only from the button, so that fingers, gamepads and scripts work alike. The adapter is only updated during a press.
class UIComponentEventAdapter final : public Component, public DownHandler, public UpHandler, public ExitHandler, public ClickHandler {
public:
    static constexpr float DefaultLongPressSeconds = 0.35f;

    // Returns the adapter on the target's object, which is added if it is missing, bound to the target. Null for a null target.
    static UIComponentEventAdapter* Ensure(UIComponent* target);
    void Bind(UIComponent* target);
    // Looks for the widget's Button again. Must be called if a Button is added to a widget that is already enabled.
    void RefreshButtonBinding();

    // A movement beyond this distance turns a press into a drag. After this time, in unscaled seconds, the press is a long one
    static float GetPixelDragThreshold();
    static float GetLongPressThreshold();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;
    void OnExit(const PointerEvent& event) override;
    void OnClick(const PointerEvent& event) override;

private:
    // The finger or left mouse button that is followed, from its press until after its release.
    struct Press {
        enum class State { None, Short, Long, Spent };  // Spent: was long, so its click is dropped

        State state = State::None;
        int pointer = PointerEvent::noPointer;
        bool byMouse = false;
        double since = 0;
        Vec2 origin;
    };

    std::optional<Vec2> PressPosition() const;
    bool IsCalledOffByMouse() const;
    void Follow(const Press& press);
    void EndPress(const PointerEvent* event = nullptr);
    void ForgetPress();

    void HandleButtonClicked() { DispatchClick(nullptr); }
    void DispatchClick(const PointerEvent* event);
    void UnregisterButtonForwarder();

    Ref<UIComponent> target_;
    Ref<Button> button_;
    Press press_;
};

}  // namespace tallivar
