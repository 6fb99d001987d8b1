#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/ui/Skin.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/pointers/Pointer.h"

namespace tallivar {

class Selectable;

// Explicit neighbours for moving the focus from a control. The engine only stores them.
struct Neighbours {
    Ref<Selectable> up, down, left, right;

    static void Describe(Fields<Neighbours>& f);
};

// Base of all controls: something that can be pointed at, pressed and selected, and that shows its state.
//
// "Set" functions raise the change event once if the value changes, "SetQuietly" never does. Code distinguishes controls by their exact
// class, so add a Button to a widget instead of deriving from it. A subclass that overrides a hook or a handler must call that of this
// class too.
class Selectable : public RectComponent,
                   public TreeListener,
                   public GroupListener,
                   public SelectedByPress,
                   public EnterHandler,
                   public ExitHandler,
                   public DownHandler,
                   public UpHandler,
                   public SelectHandler,
                   public DeselectHandler {
public:
    // All enabled controls in the order of enabling. The list changes when a control is enabled or disabled.
    static std::span<Selectable* const> All();
    // Returns the control that a click at this point of the screen would reach, or null.
    static Selectable* At(Vec2 screenPoint);

    // Interactable is the control's own switch. IsInteractable is only true if all groups above the control are interactable too. A locked
    // control still blocks the pointer.
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    bool IsInteractable() const { return interactable_ && Group::AllInteractable(GetObject()); }
    bool IsUsable() const override { return IsActiveAndEnabled() && IsInteractable(); }

    void Select();
    std::optional<Neighbours> neighbours;

    // The name of an appearance in the skin, or empty. It determines the colour and drawing of "target", the colour of "label", and the
    // distance by which "shifted" is moved. If "target" isn't set, the graphic on the same object is used.
    const std::string& LookName() const { return lookName_; }
    void SetLook(std::string_view name);
    Ref<Graphic> target, label;
    Ref<Rect> shifted;

    // The first state that applies, in the order locked, pressed, hover, selected, normal. Hold fixes a state, for pictures that show all
    // of them.
    ControlState State() const;
    std::optional<ControlState> Held() const { return held_; }
    void Hold(std::optional<ControlState> state);

    // Continues the transitions between states. Called by the engine once a frame.
    static void FadeAll(float seconds);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAncestryChanged() override { ShowState(); }
    void OnGroupsChanged() override { ShowState(); }
    void OnEnter(const PointerEvent& event) override;
    void OnExit(const PointerEvent& event) override;
    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;
    void OnSelect(const PointerEvent& event) override;
    void OnDeselect(const PointerEvent& event) override;
    static void Describe(Fields<Selectable>& f);

protected:
    // Whether the control reacts to this press or click: the control must be usable, and the press must come from the left button, a finger
    // or code.
    bool Accepts(const PointerEvent& event) const { return event.button == PointerButton::Left && IsUsable(); }

    virtual const Look* CurrentLook() const { return look_; }
    void ShowState();

private:
    void ShowLook(const StateLook& look);
    void ShowColours(float share);

    std::string lookName_;
    const Look* look_ = nullptr;
    std::optional<ControlState> held_;
    bool interactable_ = true, pressed_ = false, selected_ = false;
    int pointersOver_ = 0;

    // The current appearance, and the transition to it.
    const StateLook* shown_ = nullptr;
    Vec2 shift_{0};
    Colour colourBefore_, textBefore_;
    float fadeLeft_ = 0;
};

}  // namespace tallivar
