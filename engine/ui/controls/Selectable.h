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

// Where the focus goes from a control that doesn't leave it to the search. The toolkit only keeps these.
struct Neighbours {
    Ref<Selectable> up, down, left, right;

    static void Describe(Fields<Neighbours>& f);
};

// Something that can be pointed at, pressed and selected, and shows it. All controls are one.
//
// Their "Set" raises the change event once if the value changed, "SetQuietly" never. Kinds are told apart by exact class, so a widget
// adds a Button and never derives from it. A subclass that overrides a hook or a handler calls that of this class too.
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
    // All that are enabled, in the order they were enabled. The list changes when one comes or goes.
    static std::span<Selectable* const> All();

    // Its own flag, and whether the groups above it agree. A locked control still catches the pointer.
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    bool IsInteractable() const { return interactable_ && Group::AllInteractable(GetObject()); }
    bool IsUsable() const override { return IsActiveAndEnabled() && IsInteractable(); }

    void Select();
    std::optional<Neighbours> neighbours;

    // A look of the skin, or the empty name for none. It colours the target and chooses its drawing, colours the label, and moves what
    // is shifted. Without a target of its own it takes the graphic beside it.
    const std::string& LookName() const { return lookName_; }
    void SetLook(std::string_view name);
    Ref<Graphic> target, label;
    Ref<Rect> shifted;

    // The first of locked, pressed, hover, selected, normal that applies. For pictures of all states it can be held in one.
    ControlState State() const;
    std::optional<ControlState> Held() const { return held_; }
    void Hold(std::optional<ControlState> state);

    // The engine calls this once a frame.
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
    // Whether this is the left button, a finger or code, and the control may be used.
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

    // What is shown, and the way there.
    const StateLook* shown_ = nullptr;
    Vec2 shift_{0};
    Colour colourBefore_, textBefore_;
    float fadeLeft_ = 0;
};

}  // namespace tallivar
