#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

class Label;
class Toggle;

// One of a few options, chosen from a list that opens below it, or above if there is no room. It closes on a press elsewhere.
class Dropdown final : public Selectable, public ClickHandler, public SubmitHandler, public CancelHandler {
public:
    // New options close the list; a value beyond them is brought back quietly.
    const std::vector<std::string>& Options() const { return options_; }
    void SetOptions(std::vector<std::string> options);

    int Value() const { return value_; }
    void Set(int value);
    void SetQuietly(int value);
    Event<int> changed;

    // The list is a child of the drop-down. It is closed from the call of Hide on, and the drop-down is selected again.
    void Show();
    void Hide();
    bool Expanded() const { return expanded_; }
    // Those of the open list, one for each option. Any change of one picks it, also switching it off: that was the current one.
    std::span<const Ref<Toggle>> Toggles() const { return std::span(toggles_).first(expanded_ ? options_.size() : 0); }

    // Its parts: the label of the chosen option; what is activated while it is open; in that the sheet, which is at most as high as
    // the template has it; and on the sheet the inactive pattern of an option.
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
    std::vector<Ref<Toggle>> toggles_;  // kept for the next time
    std::optional<float> tallestSheet_;
};

}  // namespace tallivar
