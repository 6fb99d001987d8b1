/*
 * Keeps the page names and the selected index, and tells listeners and bindings which page is
 * selected. Selecting by index, by name or by a step ends in SetSelectedIndex, which clamps and
 * stores the index and then calls ForceSync. ForceSync raises the event first and updates the
 * bindings below the object second. SetPages neither adjusts the selection nor reports it.
 */
#include "game/ui/components/pages/UIController.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/ui/components/pages/PageBinding.h"

namespace tallivar {

void UIController::Describe(Fields<UIController>& f) {
    const auto pagesOf = [](const UIController& controller) { return controller.pages_; };
    f("pages", pagesOf, &UIController::SetPages);
    f("selectedIndex", &UIController::selectedIndex_);
    f("onChanged", &UIController::onChanged);
    f.Operation("SetSelectedIndex", &UIController::Select);
    f.Operation("Next", &UIController::Next);
    f.Operation("Prev", &UIController::Prev);
}
REGISTER(UIController);

void UIController::OnCreated() {
    // Without pages the upper bound would be -1, so it is raised to 0. With three pages, a stored
    // 7 becomes 2.
    selectedIndex_ = Clamp(selectedIndex_, 0, std::max(PageCount() - 1, 0));
    ForceSync();
}

// ---- Pages

void UIController::SetPages(const std::vector<std::string>& names) {
    pages_ = names;
    for (int index = 0; index < PageCount(); ++index) {
        if (pages_[index].empty()) pages_[index] = Format("p{0}", index);
    }
}

std::optional<int> UIController::TryGetIndex(std::string_view pageName) const {
    const auto found = std::ranges::find(pages_, pageName);
    return found == pages_.end() ? std::nullopt : std::optional<int>(found - pages_.begin());
}

const std::string& UIController::SelectedPageName() const {
    static const std::string none;
    // The index can be outside the list: it is -1 after a selection without pages, and SetPages
    // may shorten the list.
    return selectedIndex_ >= 0 && selectedIndex_ < PageCount() ? pages_[selectedIndex_] : none;
}

// ---- Selecting

void UIController::SetSelectedIndex(int index, bool silent) {
    index = pages_.empty() ? -1 : Clamp(index, 0, PageCount() - 1);
    // The index is stored even if the change is silent. With three pages and index 2 selected,
    // Next asks for 3, which is clamped to 2 and so reports nothing.
    if (std::exchange(selectedIndex_, index) != index && index >= 0 && !silent) ForceSync();
}

void UIController::SetSelectedPage(std::string_view pageName, bool silent) {
    if (const std::optional<int> index = TryGetIndex(pageName)) SetSelectedIndex(*index, silent);
}

void UIController::ForceSync() {
    onChanged.Raise(selectedIndex_, SelectedPageName());
    // A listener may have destroyed this controller.
    if (!IsGone()) ForceSyncHierarchy();
}

void UIController::ForceSyncHierarchy() {
    // Takes the spare list during the update, so that a nested update uses a list of its own.
    std::vector<PageBinding*> bindings = std::move(spareList_);
    bindings.clear();
    GetObject().CollectInChildren(bindings, Inactive::Too);
    for (PageBinding* binding : bindings) {
        // An earlier binding's update may have destroyed this one.
        if (!binding->IsGone()) Guarded("a page binding", [&] { binding->ControllerSync(); });
    }
    spareList_ = std::move(bindings);
}

}  // namespace tallivar
