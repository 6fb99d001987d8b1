#pragma once

// Buttons in the world. Those for windows are in game/ui/components.

#include <bitset>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

class BaseKeshButtonEffect;
class Cutout;
class Sprite;

// A button that is clicked through the collider on its object, and is disabled without one. It reacts to the left mouse button and to
// touch. On a hover or press, it first notifies the effects on its object, then shows its new state, and finally raises the event.
class BaseKeshUIButton : public KeshUIInput {
public:
    // The states of a button. Several may be set at once. Of these, the one that comes last in this list is shown.
    enum class State { Normal, Hover, Pressed, Disabled };

    Event<> onClick, onPressDown, onPressUp, onHoverIn, onHoverOut;
    // The button that is currently raising an event, or null. Meanwhile no button can be clicked.
    static BaseKeshUIButton* Current();

    // Whether the button is enabled. Setting this enables or disables the collider, and resets all buttons on the object.
    bool IsEnabled() const;
    void SetIsEnabled(bool enabled);

    // Simulates pointer input. A fake press only shows the pressed state for a quarter of a second.
    void OnHover(bool isOver, bool raiseEvent = true);
    void OnPress(bool isPressed, bool raiseEvent = true);
    void FakeDown();

    // Functions for the button's states. With "immediate", the appearance changes without an animation.
    bool HasState(State state) const { return raised_[static_cast<int>(state)]; }
    void AddState(State state, bool immediate) { SetRaised(state, true, immediate); }
    void RemoveState(State state, bool immediate) { SetRaised(state, false, immediate); }
    void ChangeState(State state, bool immediate);
    void CleanState(bool immediate);
    void OnUpdateState(bool immediate, bool force = false);

    void OnEnabled() override;
    void OnEnter(const PointerEvent& event) override;
    void OnExit(const PointerEvent& event) override;
    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;
    void OnClick(const PointerEvent& event) override;
    static void Describe(Fields<BaseKeshUIButton>& f);

protected:
    // Called when the shown state changes. The initial state Normal isn't reported.
    virtual void OnSetStateHandle(State state, bool immediate) {}
    void OnAwake() override;

private:
    void SetRaised(State state, bool raised, bool immediate);
    void EndFakeDown() { RemoveState(State::Pressed, true); }

    std::bitset<4> raised_;
    State shown_ = State::Normal;
    std::vector<Ref<BaseKeshButtonEffect>> effects_;
};

// Shows a drawing for each state, or the normal one if there is none.
class KeshUIButton : public BaseKeshUIButton {
public:
    Ref<Cutout> spRender;
    AssetRef<Sprite> normalSprite, hoverSprite, pressedSprite, disabledSprite;

    void SetSprite(const AssetRef<Sprite>& sprite);
    static void Describe(Fields<KeshUIButton>& f);

protected:
    void OnSetStateHandle(State state, bool immediate) override;
};

// Shows one of four objects. Without an object for Pressed nothing changes; for the other states the normal one is used.
class KeshUIAdvanceButton : public BaseKeshUIButton {
public:
    Ref<SceneObject> normalObject, hoverObject, pressObject, disableObject;

    void ShowObject(const Ref<SceneObject>& shown);
    static void Describe(Fields<KeshUIAdvanceButton>& f);

protected:
    void OnSetStateHandle(State state, bool immediate) override;
};

}  // namespace tallivar
