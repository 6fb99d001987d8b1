#pragma once

// Buttons that stand in the world. Those of windows are in game/ui/components.

#include <bitset>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

class BaseKeshButtonEffect;
class Cutout;
class Sprite;

// A button that is reached through the collider on its object, and is disabled without one. It hears the left button and fingers.
// On a hover or press it tells the effects beside it, then shows its new state, then raises the event.
class BaseKeshUIButton : public KeshUIInput {
public:
    // Several may be raised at once; the last of these is shown.
    enum class State { Normal, Hover, Pressed, Disabled };

    Event<> onClick, onPressDown, onPressUp, onHoverIn, onHoverOut;
    // The button that is raising one of them, or null. Meanwhile no button can be clicked.
    static BaseKeshUIButton* Current();

    // This switches the collider, and all buttons on the object start afresh.
    bool IsEnabled() const;
    void SetIsEnabled(bool enabled);

    // What pointers do, for code. A fake press only looks like one, for a quarter of a second.
    void OnHover(bool isOver, bool raiseEvent = true);
    void OnPress(bool isPressed, bool raiseEvent = true);
    void FakeDown();

    // "Immediate" asks the look not to animate.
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
    // When the shown state changes. It starts as Normal without being told.
    virtual void OnSetStateHandle(State state, bool immediate) {}
    void OnAwake() override;

private:
    void SetRaised(State state, bool raised, bool immediate);
    void EndFakeDown() { RemoveState(State::Pressed, true); }

    std::bitset<4> raised_;
    State shown_ = State::Normal;
    std::vector<Ref<BaseKeshButtonEffect>> effects_;
};

// Shows a drawing for each state, or the normal one where it has none.
class KeshUIButton : public BaseKeshUIButton {
public:
    Ref<Cutout> spRender;
    AssetRef<Sprite> normalSprite, hoverSprite, pressedSprite, disabledSprite;

    void SetSprite(const AssetRef<Sprite>& sprite);
    static void Describe(Fields<KeshUIButton>& f);

protected:
    void OnSetStateHandle(State state, bool immediate) override;
};

// Shows one of four objects. Without one for being pressed it stays as it was; for the other states the normal one stands in.
class KeshUIAdvanceButton : public BaseKeshUIButton {
public:
    Ref<SceneObject> normalObject, hoverObject, pressObject, disableObject;

    void ShowObject(const Ref<SceneObject>& shown);
    static void Describe(Fields<KeshUIAdvanceButton>& f);

protected:
    void OnSetStateHandle(State state, bool immediate) override;
};

}  // namespace tallivar
