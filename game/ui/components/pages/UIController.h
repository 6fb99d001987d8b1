#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class PageBinding;

// Named pages of which one is selected: a card's quality, a slot's being locked or owned. Code picks a page, and the bindings in the
// template do the rest before the call returns. Code picks by number, so the order of a template's pages is a contract.
//
// A change goes out twice: to the listeners, which reaches bindings that stand elsewhere; then to every binding below, which reaches
// those that have never been awake. The selection is also told when the controller is created and whenever it is enabled.
class UIController final : public Component {
public:
    // A page without a name is called "p" and its index. Of two with one name only the first is found.
    std::span<const std::string> Pages() const { return pages_; }
    void SetPages(const std::vector<std::string>& names);
    int PageCount() const { return static_cast<int>(pages_.size()); }
    std::optional<int> TryGetIndex(std::string_view pageName) const;

    // The name is empty while there are no pages
    int SelectedIndex() const { return selectedIndex_; }
    const std::string& SelectedPageName() const;
    bool Is(std::string_view pageName) const { return SelectedPageName() == pageName; }

    // An index is clamped; an unknown name, or the page that is selected, changes nothing. Silent ones wait for ForceSync
    void SetSelectedIndex(int index, bool silent = false);
    void SetSelectedPage(std::string_view pageName, bool silent = false);
    void Next() { SetSelectedIndex(selectedIndex_ + 1); }
    void Prev() { SetSelectedIndex(selectedIndex_ - 1); }

    // Tell the selection again: both rounds, or the second alone
    void ForceSync();
    void ForceSyncHierarchy();

    Event<int, std::string> onChanged;

    void OnCreated() override;
    void OnEnabled() override { ForceSync(); }
    static void Describe(Fields<UIController>& f);

private:
    void Select(int index) { SetSelectedIndex(index); }

    std::vector<std::string> pages_;
    int selectedIndex_ = 0;
    std::vector<PageBinding*> spareList_;
};

}  // namespace tallivar
