#pragma once

#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {

class UIVirtualList;

// The entries of a UIVirtualList. It moves by their indices: it scrolls first, so that the entry gets an item, and answers then.
class UIVirtualListSelectableProvider : public UISelectableProvider {
public:
    static void Describe(Fields<UIVirtualListSelectableProvider>& f);

    Ref<UIVirtualList> virtualList;
    // A step past the first or last line is spent, and doesn't leave the list. A grid never blocks.
    bool blockOffAxisNavigation = true;
    AlignMode scrollAlign = AlignMode::Center;
    // The entry at which the focus comes in; below 0, the first one in view.
    int entryIndexOverride = -1;

    // Those in view.
    void CollectSelectables(std::vector<Selectable*>& results) override;
    Selectable* GetEntrySelectable() override;
    bool OwnsSelectable(const Selectable* element) override;
    ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) override;

private:
    // Lays the list out. False if there is none, or if it is empty.
    bool Prepare() const;
    void ScrollTo(int index) const;
    Selectable* SelectableAt(int index) const;
    ProvidedMove MoveTo(int index) const;
};

}  // namespace tallivar
