#include "game/ui/hub/options/tabs/UITabGroup.h"

#include <algorithm>
#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/hub/options/tabs/UITabButton.h"
#include "game/ui/hub/options/tabs/UITabPage.h"

namespace tallivar {

void UITabGroup::Describe(Fields<UITabGroup>& f) { f("defaultTab", &UITabGroup::defaultTab); }
REGISTER(UITabGroup);

void UITabGroup::OnStarted() {
    if (!hasInitialized_) ResetToDefault();
}

void UITabGroup::Register(UITabButton* tab) {
    if (tab && std::ranges::find(tabs_, Ref(tab)) == tabs_.end()) tabs_.emplace_back(tab);
}

void UITabGroup::Unregister(UITabButton* tab) {
    std::erase(tabs_, Ref(tab));
    if (CurrentTab() == tab) currentTab_ = nullptr;
}

// ---- Selecting

UITabButton* UITabGroup::CurrentTab() const { return currentTab_.Get(); }

Selectable* UITabGroup::CurrentTabButton() const { return currentTab_ ? currentTab_->GetButton() : nullptr; }

void UITabGroup::Select(UITabButton* tab) {
    if (!tab) return;
    Register(tab);
    if (tab != CurrentTab()) ApplySelection(tab, false);
}

void UITabGroup::SelectByPage(const UITabPage* page) {
    if (!page) return;
    const auto found = std::ranges::find_if(tabs_, [&](const Ref<UITabButton>& tab) { return tab && tab->TargetPage() == page; });
    if (found != tabs_.end()) Select(found->Get());
}

void UITabGroup::ResetToDefault() { ApplySelection(InitialTab(), true); }

UITabButton* UITabGroup::InitialTab() const {
    if (defaultTab && defaultTab->IsActiveAndEnabled()) return defaultTab.Get();
    return tabs_.empty() ? nullptr : tabs_.front().Get();
}

void UITabGroup::ApplySelection(UITabButton* next, bool instant) {
    const UITabButton* previous = CurrentTab();
    currentTab_ = next;
    hasInitialized_ = true;

    // Iterates over a copy, because showing or hiding a page may add tabs.
    for (const Ref<UITabButton>& tab : std::vector(tabs_)) {
        if (!tab) continue;
        const bool visible = tab.Get() == next;
        const bool changes = visible || tab.Get() == previous;
        tab->SetSelectedState(visible, instant || !changes);
        if (UITabPage* page = tab->TargetPage()) page->SetVisible(visible);
    }
}

// ---- Moving to the next tab

UITabButton* UITabGroup::GetRelativeTab(int offset) const {
    if (offset == 0) return nullptr;
    const int count = std::ssize(tabs_), step = offset > 0 ? 1 : -1;
    const auto current = std::ranges::find(tabs_, currentTab_);
    int index = current == tabs_.end() ? 0 : current - tabs_.begin();
    for (int steps = 0; steps < count; ++steps) {
        index = (index + step + count) % count;
        if (IsUsable(tabs_[index].Get())) return tabs_[index].Get();
    }
    return nullptr;
}

bool UITabGroup::TryClickRelative(int offset) {
    const UITabButton* tab = GetRelativeTab(offset);
    if (tab) tab->GetButton()->clicked.Raise();
    return tab != nullptr;
}

bool UITabGroup::IsUsable(const UITabButton* tab) {
    const Button* button = tab && tab->IsActiveAndEnabled() ? tab->GetButton() : nullptr;
    return button && button->Interactable();
}

std::vector<Selectable*> UITabGroup::UsableTabButtons() const {
    std::vector<Selectable*> buttons;
    for (const Ref<UITabButton>& tab : tabs_) {
        if (IsUsable(tab.Get())) buttons.push_back(tab->GetButton());
    }
    return buttons;
}

}  // namespace tallivar
