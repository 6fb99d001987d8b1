#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

class Label;
class Toggle;

// Lets the player choose one of a few options from a list. It opens below the control, or above if there is no space, and closes on a press
// elsewhere.
class Dropdown final : public Selectable, public ClickHandler, public SubmitHandler, public CancelHandler {
public:
    // The texts of the options. Setting new ones closes the list. If the chosen option no longer exists, the last one is chosen without an
    // event.
    const std::vector<std::string>& Options() const { return options_; }
    void SetOptions(std::vector<std::string> options);

    int Value() const { return value_; }
    void Set(int value);
    void SetQuietly(int value);
    Event<int> changed;

    // Open and close the list, which is a child of this control. Hide closes it at once and selects this control again.
    void Show();
    void Hide();
    bool Expanded() const { return expanded_; }
    // The toggles of the open list, one for each option. Changing any of them chooses it, even switching it off, because that was the
    // current one.
    std::span<const Ref<Toggle>> Toggles() const { return std::span(toggles_).first(expanded_ ? options_.size() : 0); }

    // The control's parts: the label of the chosen option, the object that is active while the list is open, the list's background, whose
    // height in the template is its maximum, and an inactive toggle on it that is copied for each option.
    Ref<Label> caption;
    Ref<SceneObject> list;
    Ref<Rect> sheet;
    Ref<Toggle> option;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDown(const PointerEvent& event) override;
    void OnClick(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent& event) override;
    void OnCancel(const PointerEvent& event) override { Hide(); }
    static void Describe(Fields<Dropdown>& f);

private:
    int Allowed(int value) const { return std::max(0, std::min(value, static_cast<int>(options_.size()) - 1)); }
    void ShowValue();
    void FillList();
    void PlaceSheet();
    void Close();

    std::vector<std::string> options_;
    int value_ = 0;
    bool expanded_ = false, pressClosedIt_ = false;
    std::vector<Ref<Toggle>> toggles_;  // one for each option; reused when the list opens again
    std::optional<float> tallestSheet_;
};

}  // namespace tallivar
