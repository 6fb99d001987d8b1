/*
 * Records which marks are enabled on which object and derives from them the floor for the focus,
 * the cancel button and the panel for directions. The forms enter themselves in FocusMarks when
 * enabled and leave when disabled, so its lists hold enabled forms in the order of enabling.
 * Depths are optional, and an empty one compares as lower than any number.
 */
#include "game/ui/focus/FocusMarks.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/pointers/Hits.h"

namespace tallivar {

// ---- Marks

Selectable* ActionBaseForm::Select() const { return Get<Selectable>(); }

void ActionBaseForm::OnEnabled() {
    if (Mark() != FocusMark::None) The<FocusMarks>().bits_[GetObject().Id()] |= FocusMarks::Bit(Mark());
}

// Keeps the entry, so that reopening a cached window allocates no memory.
void ActionBaseForm::OnDisabled() {
    if (Mark() != FocusMark::None) The<FocusMarks>().bits_[GetObject().Id()] &= ~FocusMarks::Bit(Mark());
}

void ActionBaseForm::OnDestroyed() {
    auto& bits = The<FocusMarks>().bits_;
    // Other forms on the same object share the entry, so it is only erased when no mark is left.
    if (const auto entry = bits.find(GetObject().Id()); entry != bits.end() && entry->second == 0) bits.erase(entry);
}

void ActionBaseForm::Describe(Fields<ActionBaseForm>& f) { f("isShow", &ActionBaseForm::isShow); }
REGISTER(ActionBaseForm);
REGISTER(IgnoreForm);
REGISTER(ScrollActionForm);

void FloorForm::OnEnabled() {
    ActionBaseForm::OnEnabled();
    Peers().push_back(this);
}

void FloorForm::OnDisabled() {
    std::erase(Peers(), this);
    ActionBaseForm::OnDisabled();
}

void FloorForm::Describe(Fields<FloorForm>& f) {
    f.Base<ActionBaseForm>();
    f("isDepth", &FloorForm::isDepth);
}

std::vector<FloorForm*>& Action2Form::Peers() const { return The<FocusMarks>().cancelForms_; }
REGISTER(Action2Form);

std::vector<FloorForm*>& DefaultActionsForm::Peers() const { return The<FocusMarks>().defaultForms_; }
REGISTER(DefaultActionsForm);

void MoveForm::Move(Vec2 move) {
    // Moves during the waiting time are dropped, not queued. The time is reset before the event,
    // so a listener that calls Move again is held back too.
    if (moveCDTime_ < moveCD) return;
    moveCDTime_ = 0;
    onMoveAction.Raise(move);
}

void MoveForm::OnEnabled() { The<FocusMarks>().moveForms_.push_back(this); }

void MoveForm::OnDisabled() { std::erase(The<FocusMarks>().moveForms_, this); }

void MoveForm::OnFrame() {
    if (moveCDTime_ < moveCD) moveCDTime_ += Time::Delta();
}

void MoveForm::Describe(Fields<MoveForm>& f) {
    f("moveCD", &MoveForm::moveCD);
    f("onMoveAction", &MoveForm::onMoveAction);
}
REGISTER(MoveForm);

// ---- Depths

std::uint8_t FocusMarks::BitsOf(const Selectable& element) const {
    const auto entry = bits_.find(element.GetObject().Id());
    return entry == bits_.end() ? 0 : entry->second;
}

std::optional<int> FocusMarks::DepthOf(const FloorForm& form) const {
    const Selectable* element = form.Select();
    // Forms without a usable element have no depth and thus can't win in the comparisons below.
    if (!element || !element->target || IsIgnored(*element)) return std::nullopt;
    return Depth(*element->target);
}

std::optional<int> FocusMarks::DefaultDepth() const {
    std::optional<int> highest;
    for (const FloorForm* form : defaultForms_) {
        if (form->isDepth) highest = std::max(highest, DepthOf(*form));
    }
    return highest;
}

FocusMarks::Floor FocusMarks::GetFloor() const {
    Floor floor;
    std::optional<int> targetDepth;
    for (const FloorForm* form : cancelForms_ | std::views::reverse) {
        const std::optional<int> depth = DepthOf(*form);
        // Two empty depths are equal, so this also skips unusable forms. The loop runs backwards,
        // so at equal depth the form enabled last wins.
        if (depth <= targetDepth) continue;
        targetDepth = depth;
        floor.cancelTarget = form->Select();
        if (form->isDepth) floor.depth = depth;
    }

    const std::optional<int> defaultDepth = DefaultDepth();
    if (defaultDepth <= floor.depth) return floor;
    // The default element is higher and becomes the floor. A cancel button drawn before it is
    // dropped: with the button at 12 and the default at 20, the result is 20 and no button. A
    // button at 25 without isDepth stays.
    return {defaultDepth, targetDepth < defaultDepth ? nullptr : floor.cancelTarget};
}

MoveForm* FocusMarks::CurrentMove() const {
    MoveForm* topmost = nullptr;
    std::optional<int> highest;
    for (MoveForm* form : moveForms_ | std::views::reverse) {
        const Graphic* graphic = form->Get<Graphic>();
        if (!graphic || Depth(*graphic) <= highest) continue;
        highest = Depth(*graphic);
        topmost = form;
    }
    // Only default forms with isDepth count here. At equal depth the panel keeps the directions.
    return DefaultDepth() > highest ? nullptr : topmost;
}

}  // namespace tallivar
