#pragma once

#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {

class UIVirtualList;

// Provides the entries of a UIVirtualList. A move scrolls to the next entry first, because only visible entries have an item.
class UIVirtualListSelectableProvider : public UISelectableProvider {
public:
    static void Describe(Fields<UIVirtualListSelectableProvider>& f);

    Ref<UIVirtualList> virtualList;
    // Whether a step along the list, beyond its first or last line, is blocked. Otherwise it leaves the list. A grid never blocks.
    bool blockOffAxisNavigation = true;
    AlignMode scrollAlign = AlignMode::Center;
    // The index of the entry that receives the focus first. If negative, the first visible one.
    int entryIndexOverride = -1;

    // Adds the elements of the visible entries.
    void CollectSelectables(std::vector<Selectable*>& results) override;
    Selectable* GetEntrySelectable() override;
    bool OwnsSelectable(const Selectable* element) override;
    ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) override;

private:
    // Updates the layout. Returns false if the list is missing or empty.
    bool Prepare() const;
    void ScrollTo(int index) const;
    Selectable* SelectableAt(int index) const;
    ProvidedMove MoveTo(int index) const;
};

}  // namespace tallivar
