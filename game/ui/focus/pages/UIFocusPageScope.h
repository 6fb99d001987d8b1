#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Selectable;
class UISelectableProvider;

// One page of a window as the focus sees it: what belongs to it, where it is entered, and where a direction leads without leaving it.
// It asks its elements and providers anew each time, because windows change under it. A window's policy mostly needs one line:
//
//     bool TryHandleNavigation(Vec2 direction) override { return page->MoveFocus(direction); }
class UIFocusPageScope : public Component {
public:
    static void Describe(Fields<UIFocusPageScope>& f);

    // What it consists of
    Ref<Selectable> entrySelectable;
    std::vector<Ref<Selectable>> staticSelectables;
    std::vector<Ref<UISelectableProvider>> providers;
    // Nulls and repeats are left out.
    void SetConfiguration(Selectable* entry, const std::vector<Selectable*>& selectables,
                          const std::vector<UISelectableProvider*>& lists = {});
    bool IsConfigured() const { return entrySelectable || !staticSelectables.empty() || !providers.empty(); }

    // Its usable elements: the entry, the fixed ones, those of the providers
    void CollectSelectables(std::vector<Selectable*>& results) const;
    bool ContainsSelectable(const Selectable* element) const;
    // The named entry, else that of the first provider that has one, else the first fixed element; null if none is usable.
    Selectable* GetEntrySelectable() const;

    // Where a direction leads, or null. From outside the page it leads to the entry.
    Selectable* TryResolveNavigation(const Selectable* current, Vec2 direction) const;
    // Takes the focus there, and the toolkit's selection with it. False only while it isn't configured.
    bool MoveFocus(Vec2 direction) const;

private:
    UISelectableProvider* OwnerOf(const Selectable& element) const;
};

}  // namespace tallivar
