#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

class ToggleGroup;

// A control that is on or off: a checkbox, a tab, an entry in a list.
class Toggle final : public Selectable, public ClickHandler, public SubmitHandler {
public:
    // Whether the toggle is on. If it is in a group, switching it on first switches the others off, and the one that is on can't be
    // switched off unless the group allows it.
    bool IsOn() const { return on_; }
    void Set(bool on) { Switch(on, true); }
    void SetQuietly(bool on) { Switch(on, false); }
    Event<bool> changed;

    // The toggle's group, or null. If none is set, it joins the group that its parent has.
    ToggleGroup* GetGroup() const;
    void SetGroup(const Ref<ToggleGroup>& group);

    // An object that is only active while the toggle is on, such as a tick. SetLookOn sets a second appearance for that time.
    Ref<SceneObject> mark;
    void SetLookOn(std::string_view name);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAncestryChanged() override;
    void OnClick(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent& event) override { OnClick(event); }
    static void Describe(Fields<Toggle>& f);

private:
    friend class ToggleGroup;

    const Look* CurrentLook() const override { return on_ && lookOn_ ? lookOn_ : Selectable::CurrentLook(); }
    void Switch(bool on, bool tells);
    void Show();
    void Join(ToggleGroup* group);

    bool on_ = false;
    Ref<ToggleGroup> group_, joined_;
    std::string lookOnName_;
    const Look* lookOn_ = nullptr;
};

// A group of toggles of which at most one is on. If one is switched on while their window is closed, it is on when the window opens.
class ToggleGroup final : public Component {
public:
    bool mayAllBeOff = false;

    // The enabled toggles in the order of joining, and the one that is on, or null.
    std::span<Toggle* const> Toggles() const { return toggles_; }
    Toggle* Chosen() const;

    static void Describe(Fields<ToggleGroup>& f);

private:
    friend class Toggle;

    void SwitchOffAllBut(const Toggle& chosen, bool tells);
    bool HasChosenOtherThan(const Toggle& toggle) const;

    std::vector<Toggle*> toggles_;
    Ref<Toggle> lastChosen_;  // the toggle that was switched on last, even if it is disabled now
};

}  // namespace tallivar
