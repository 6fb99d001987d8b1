#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Selectable;
class UISelectableProvider;

// One page of a window for the focus: its elements, the one that receives the focus first, and moves that stay on the page. The elements
// and lists are queried for each move, because windows change meanwhile. A window usually needs only one line to use it:
//
//     bool TryHandleNavigation(Vec2 direction) override { return page->MoveFocus(direction); }
class UIFocusPageScope : public Component {
public:
    static void Describe(Fields<UIFocusPageScope>& f);

    // The page's elements: the one that receives the focus first, further ones, and the providers of lists
    Ref<Selectable> entrySelectable;
    std::vector<Ref<Selectable>> staticSelectables;
    std::vector<Ref<UISelectableProvider>> providers;
    // Sets the element that receives the focus first, the page's other elements, and its lists. Null pointers and duplicates are ignored.
    void SetConfiguration(Selectable* entry, const std::vector<Selectable*>& selectables,
                          const std::vector<UISelectableProvider*>& lists = {});
    bool IsConfigured() const { return entrySelectable || !staticSelectables.empty() || !providers.empty(); }

    // All usable elements of the page: the one that receives the focus first, the further ones, and those of the lists
    void CollectSelectables(std::vector<Selectable*>& results) const;
    bool ContainsSelectable(const Selectable* element) const;
    // Returns the element that receives the focus first: the one that is set, or else the first of a list that has one, or else the first
    // of the page's other elements. Null if none is usable.
    Selectable* GetEntrySelectable() const;

    // Returns the element that a direction leads to, or null. If the current element isn't on the page, returns the one that receives the
    // focus first.
    Selectable* TryResolveNavigation(const Selectable* current, Vec2 direction) const;
    // Moves the focus and the engine's selection in a direction. Returns false only if the page isn't configured.
    bool MoveFocus(Vec2 direction) const;

private:
    UISelectableProvider* OwnerOf(const Selectable& element) const;
};

}  // namespace tallivar
