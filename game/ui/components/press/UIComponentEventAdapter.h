#pragma once

#include <optional>

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class Button;
class UIComponent;

// Stands beside every widget and turns what pointers do into its clicks and long presses. A widget that has a Button hears clicks from that
// alone, so finger, gamepad and script are treated alike. It costs frame time only while something presses it.
class UIComponentEventAdapter final : public Component, public DownHandler, public UpHandler, public ExitHandler, public ClickHandler {
public:
    static constexpr float DefaultLongPressSeconds = 0.35f;

    // The adapter of the target's object, added if need be and bound to it; none for none.
    static UIComponentEventAdapter* Ensure(UIComponent* target);
    void Bind(UIComponent* target);
    // Call this after giving the widget a Button once it was switched on.
    void RefreshButtonBinding();

    // Further than this a press becomes a drag; longer than this, in real seconds, a long press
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
    // The finger or the left mouse button that is followed, from its Down until it has lifted.
    struct Press {
        enum class State { None, Short, Long, Spent };  // Spent: it was a long one, and no click may come of it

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
