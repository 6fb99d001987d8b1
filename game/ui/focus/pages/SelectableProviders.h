// Providers let a list handle moves between its own entries: it knows their order, stops at its ends, and scrolls to the next entry.
#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Selectable;

// Whether an element exists, is active and interactable, and has a graphic.
bool IsSelectableUsable(const Selectable* element);
// Adds the element if it is usable and not yet in the results.
void AppendSelectable(std::vector<Selectable*>& results, Selectable* element);
// The element that receives the focus for a list's item: its widget's primary control, or the first usable control at or below the item.
// Null if there is none.
Selectable* SelectableOfItem(const SceneObject* item);

// Unhandled continues the search on the rest of the page. Blocked means that the focus stays.
enum class UISelectableNavigationResult { Unhandled, Blocked, Resolved };

// The result of a move within a list.
struct ProvidedMove {
    static ProvidedMove To(Selectable* next) { return {UISelectableNavigationResult::Resolved, next}; }
    static ProvidedMove PastTheEnd(bool blocked) {
        return {blocked ? UISelectableNavigationResult::Blocked : UISelectableNavigationResult::Unhandled};
    }

    UISelectableNavigationResult result = UISelectableNavigationResult::Unhandled;
    Selectable* next = nullptr;
};

// Adds the entries of a list to its window's UIFocusPageScope, and moves the focus between them.
class UISelectableProvider : public Component {
public:
    // The elements that the list adds to its page, and the one that receives the focus first
    virtual void CollectSelectables(std::vector<Selectable*>& results) = 0;
    virtual Selectable* GetEntrySelectable() = 0;

    // `TryResolveNavigation` is called for moves that start at one of the list's own elements. It scrolls its result into view
    virtual bool OwnsSelectable(const Selectable* element) = 0;
    virtual ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) = 0;
};

// The step in a row or column for a direction: +1 to the right or down, -1 to the left or up, 0 if the direction is mostly across.
int StepAlongRow(Vec2 direction);
int StepAlongColumn(Vec2 direction);

}  // namespace tallivar
