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

// Stores named pages, one of which is selected, such as the quality of a card or whether a slot is locked or owned. Code selects a page,
// and the bindings in the template are updated within the call. Code selects pages by index, so their order in the template must not
// change.
//
// A change is reported twice: first to the listeners, which includes bindings on other objects, and then to every binding below this
// object, which includes those that were never active. The selection is also reported when the controller is created and whenever it is
// enabled.
class UIController final : public Component {
public:
    // A page without a name is called "p" followed by its index. If two pages have the same name, only the first is found.
    std::span<const std::string> Pages() const { return pages_; }
    void SetPages(const std::vector<std::string>& names);
    int PageCount() const { return static_cast<int>(pages_.size()); }
    std::optional<int> TryGetIndex(std::string_view pageName) const;

    // The selected page. Its name is empty if there are no pages
    int SelectedIndex() const { return selectedIndex_; }
    const std::string& SelectedPageName() const;
    bool Is(std::string_view pageName) const { return SelectedPageName() == pageName; }

    // Select a page. An index is clamped. An unknown name, or the page that is already selected, changes nothing. A silent change isn't
    // reported until ForceSync is called
    void SetSelectedIndex(int index, bool silent = false);
    void SetSelectedPage(std::string_view pageName, bool silent = false);
    void Next() { SetSelectedIndex(selectedIndex_ + 1); }
    void Prev() { SetSelectedIndex(selectedIndex_ - 1); }

    // Report the selected page again: to listeners and bindings, or only to the bindings below this object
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
