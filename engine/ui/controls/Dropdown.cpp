/*
 * Keeps a chosen index into a list of texts and shows the chosen text on the caption. Show copies
 * the template toggle until there is one for each option, activates the list and then places it
 * beside the control. A toggle's change event closes the list and leads back to Set, which raises
 * changed if the index is a different one. The toggles are kept while the list is closed.
 */
#include "engine/ui/controls/Dropdown.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/text/Format.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/Layout.h"

namespace tallivar {

// ---- The value

void Dropdown::SetOptions(std::vector<std::string> options) {
    Hide();
    options_ = std::move(options);
    ShowValue();
}

void Dropdown::Set(int value) {
    const int before = value_;
    // The value is limited before the comparison. With three options and the last one chosen,
    // Set(7) becomes 2 again and raises nothing.
    SetQuietly(Allowed(value));
    if (value_ != before) changed.Raise(value_);
}

void Dropdown::SetQuietly(int value) {
    value_ = value;
    ShowValue();
}

// Only once the object is active, because a template may set the value before the options.
void Dropdown::ShowValue() {
    if (!IsCreated()) return;
    value_ = Allowed(value_);
    // Quietly, because a raised change would run the listener added in FillList, which closes the
    // list.
    for (int i = 0; i < std::ssize(Toggles()); ++i) toggles_[i]->SetQuietly(i == value_);
    if (caption) caption->SetText(options_.empty() ? "" : options_[value_]);
}

// ---- The list

void Dropdown::Show() {
    if (expanded_ || !IsUsable() || options_.empty() || !list || !sheet || !option) return;
    const Canvas* around = Canvas::Nearest(GetObject());
    if (Canvas* own = list->Get<Canvas>(); own && around) own->SetOrder(around->Order() + Canvas::dropdownLift);

    FillList();
    // Must be set before ShowValue, because Toggles() is empty until then and no toggle would be
    // marked.
    expanded_ = true;
    ShowValue();
    list->SetActive(true);
    PlaceSheet();
    toggles_[value_]->Select();
}

void Dropdown::FillList() {
    while (toggles_.size() < options_.size()) {
        const int index = static_cast<int>(toggles_.size());
        Toggle& toggle = Copy(*option, option->GetObject().Parent());
        toggle.GetObject().SetName(Format("Option {0}", index));
        // The list closes before listeners to changed hear of the choice. The index stays right,
        // because toggles are reused in place and never reordered.
        toggle.changed.Add(this, [this, index] {
            Hide();
            Set(index);
        });
        toggles_.emplace_back(toggle);
    }
    for (size_t i = 0; i < toggles_.size(); ++i) {
        SceneObject& entry = toggles_[i]->GetObject();
        const bool used = i < options_.size();
        if (Label* text = used ? entry.InChildren<Label>(Inactive::Too) : nullptr) text->SetText(options_[i]);
        entry.SetActive(used);
    }
}

void Dropdown::PlaceSheet() {
    // Remembered once, because the next lines shrink the sheet for short lists and its current
    // height is then no longer the maximum.
    if (!tallestSheet_) tallestSheet_ = sheet->Height();
    Layout::UpdateNow();
    const Rect& entries = *option->GetRect().ParentRect();
    sheet->SetSize(Vertical, std::min(*tallestSheet_, entries.Height()));

    const float gap = std::abs(sheet->AnchoredPosition().y);
    const Area own = GetRect().ScreenBox();
    const float needed = sheet->ScreenBox().Size().y + gap * GetObject().Scale().y;
    const float roomBelow = own.min.y, roomAbove = static_cast<float>(The<Screen>().Size().y) - own.max.y;
    // Opens upwards only if the space below is both too small and less than that above. If 300 is
    // needed with 200 below, 250 above turns it upwards and 150 doesn't.
    const bool upwards = roomBelow < std::min(needed, roomAbove);
    const float edge = upwards ? 1 : 0;
    sheet->SetAnchors({0, edge}, {1, edge});
    sheet->SetPivot({0.5f, 1 - edge});
    sheet->SetAnchoredPosition({0, upwards ? gap : -gap});

    if (ScrollView* view = sheet->Get<ScrollView>()) {
        view->SetPosition(Vertical, 1 - InverseLerp(0, static_cast<float>(options_.size() - 1), static_cast<float>(value_)));
    }
}

void Dropdown::Hide() {
    if (!expanded_) return;
    Close();
    Select();
}

void Dropdown::Close() {
    if (std::exchange(expanded_, false) && list) list->SetActive(false);
}

// ---- Hooks and input

void Dropdown::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

void Dropdown::OnDisabled() {
    // Not Hide, which would also select the control while it is being disabled.
    Close();
    Selectable::OnDisabled();
}

// The open list covers the screen, so every press outside its options arrives here.
void Dropdown::OnDown(const PointerEvent& event) {
    // Remembered for OnClick, because the click that follows this press would open the list again
    // at once.
    pressClosedIt_ = expanded_ && !(event.entered && event.entered->IsWithin(sheet->GetObject()));
    if (pressClosedIt_) return Hide();
    if (!expanded_) Selectable::OnDown(event);
}

void Dropdown::OnClick(const PointerEvent& event) {
    const bool swallowed = std::exchange(pressClosedIt_, false) && event.HasPointer();
    if (!swallowed && Accepts(event)) Show();
}

void Dropdown::OnSubmit(const PointerEvent&) { Show(); }

void Dropdown::Describe(Fields<Dropdown>& f) {
    f.Base<Selectable>();
    f("options", &Dropdown::Options, &Dropdown::SetOptions);
    f("value", &Dropdown::Value, &Dropdown::SetQuietly);
    f("caption", &Dropdown::caption);
    f("list", &Dropdown::list);
    f("sheet", &Dropdown::sheet);
    f("option", &Dropdown::option);
    f("changed", &Dropdown::changed);
}
REGISTER(Dropdown);

}  // namespace tallivar
