#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

class ToggleGroup;

// On or off: a box to tick, a tab, the chosen entry of a list.
class Toggle final : public Selectable, public ClickHandler, public SubmitHandler {
public:
    // In a group, switching one on switches the others off first; the last one that is on stays so unless the group allows otherwise.
    bool IsOn() const { return on_; }
    void Set(bool on) { Switch(on, true); }
    void SetQuietly(bool on) { Switch(on, false); }
    Event<bool> changed;

    // Without a group of its own it joins that of its parent, if there is one.
    ToggleGroup* GetGroup() const;
    void SetGroup(const Ref<ToggleGroup>& group);

    // The mark is active while it is on. A second look may take the place of the first for that time.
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

// Toggles of which at most one is on. One that is switched on while their window is closed is the one that is on when it opens.
class ToggleGroup final : public Component {
public:
    bool mayAllBeOff = false;

    // The enabled ones, in the order of joining, and the one that is on or null.
    std::span<Toggle* const> Toggles() const { return toggles_; }
    Toggle* Chosen() const;

    static void Describe(Fields<ToggleGroup>& f);

private:
    friend class Toggle;

    void SwitchOffAllBut(const Toggle& chosen, bool tells);
    bool HasChosenOtherThan(const Toggle& toggle) const;

    std::vector<Toggle*> toggles_;
    Ref<Toggle> lastChosen_;  // enabled or not
};

}  // namespace tallivar
