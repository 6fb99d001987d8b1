/*
 * Switches toggles on and off and makes the others in a group give way to the chosen one. Set,
 * SetQuietly and clicks all go through Switch, and the group calls it again for each toggle that
 * must go off. Disabled toggles leave toggles_ but keep on_, and lastChosen_ remembers which one
 * wins when they are enabled again.
 */
#include "engine/ui/controls/Toggle.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void Toggle::Switch(bool on, bool tells) {
    // Uses GetGroup because a disabled toggle has no joined_. It comes before the early return, so
    // choosing a toggle that is already on counts too.
    if (ToggleGroup* own = on ? GetGroup() : nullptr) own->lastChosen_ = this;
    if (on == on_) return;
    ToggleGroup* group = joined_ && joined_->IsActiveAndEnabled() ? joined_.Get() : nullptr;
    const auto isOtherOn = [this](const Toggle* toggle) { return toggle != this && toggle->on_; };
    if (!on && group && !group->mayAllBeOff && std::ranges::none_of(group->toggles_, isOtherOn)) return;

    // Must be set before the others are switched off: SwitchOffAllBut stops if the chosen toggle
    // is off, and the check above lets the others go off only because this one is on.
    on_ = on;
    if (on && group) group->SwitchOffAllBut(*this, tells);
    // Listeners may have chosen another one again.
    if (on_ != on) return;
    Show();
    if (tells) changed.Raise(on);
}

void Toggle::Show() {
    if (!IsCreated()) return;
    if (mark) mark->SetActive(on_);
    ShowState();
}

ToggleGroup* Toggle::GetGroup() const {
    const SceneObject* parent = GetObject().Parent();
    return group_ || !parent ? group_.Get() : parent->Get<ToggleGroup>();
}

void Toggle::SetGroup(const Ref<ToggleGroup>& group) {
    group_ = group;
    if (!IsActiveAndEnabled()) return;
    Join(GetGroup());
    if (on_ && joined_) joined_->SwitchOffAllBut(*this, true);
}

void Toggle::Join(ToggleGroup* group) {
    if (joined_ == group) return;
    if (joined_) std::erase(joined_->toggles_, this);
    joined_ = group;
    if (group) group->toggles_.push_back(this);
}

void Toggle::SetLookOn(std::string_view name) {
    lookOn_ = name.empty() ? nullptr : &Skin::Get().LookNamed(name);
    lookOnName_ = name;
    ShowState();
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    Join(GetGroup());
    const bool givesWay = on_ && joined_ && joined_->HasChosenOtherThan(*this);
    // Set directly, because Switch can refuse while the chosen toggle isn't enabled yet. If A was
    // on and B was chosen while both were disabled, A gives way here even if it is enabled first.
    if (givesWay) on_ = false;
    if (on_ && joined_) joined_->SwitchOffAllBut(*this, true);
    Show();
    if (givesWay) changed.Raise(false);
}

void Toggle::OnDisabled() {
    Join(nullptr);
    Selectable::OnDisabled();
}

void Toggle::OnAncestryChanged() {
    Selectable::OnAncestryChanged();
    if (IsActiveAndEnabled()) Join(GetGroup());
}

void Toggle::OnClick(const PointerEvent& event) {
    if (Accepts(event)) Set(!on_);
}

void Toggle::Describe(Fields<Toggle>& f) {
    const auto ownGroup = [](const Toggle& toggle) { return toggle.group_; };
    const auto lookOn = [](const Toggle& toggle) { return toggle.lookOnName_; };
    f.Base<Selectable>();
    f("on", &Toggle::IsOn, &Toggle::SetQuietly);
    f("group", ownGroup, &Toggle::SetGroup);
    f("mark", &Toggle::mark);
    f("lookOn", lookOn, &Toggle::SetLookOn);
    f("changed", &Toggle::changed);
    f.Operation("Set", &Toggle::Set);
}
REGISTER(Toggle);

Toggle* ToggleGroup::Chosen() const {
    const auto found = std::ranges::find_if(toggles_, &Toggle::IsOn);
    return found == toggles_.end() ? nullptr : *found;
}

bool ToggleGroup::HasChosenOtherThan(const Toggle& toggle) const {
    // The remembered toggle may have been switched off or moved to another group since, so both
    // are checked.
    return Enabled() && lastChosen_ && lastChosen_ != &toggle && lastChosen_->on_ && lastChosen_->GetGroup() == this;
}

// Listeners may remove toggles from the group, so the search starts again after each one.
void ToggleGroup::SwitchOffAllBut(const Toggle& chosen, bool tells) {
    const auto isOtherOn = [&](const Toggle* toggle) { return toggle != &chosen && toggle->on_; };
    // A listener may switch the chosen toggle off or take it out of the group, and then the rest
    // no longer give way to it.
    while (chosen.on_ && chosen.joined_ == this && IsActiveAndEnabled()) {
        const auto other = std::ranges::find_if(toggles_, isOtherOn);
        if (other == toggles_.end()) return;
        (*other)->Switch(false, tells);
    }
}

void ToggleGroup::Describe(Fields<ToggleGroup>& f) { f("mayAllBeOff", &ToggleGroup::mayAllBeOff); }
REGISTER(ToggleGroup);

}  // namespace tallivar
