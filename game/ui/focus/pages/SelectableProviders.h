// A list on a page answers for its own entries: it knows their order, stops at its ends, and scrolls to where the focus is going.
#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Selectable;

// It is there, active and interactable, and has a graphic.
bool IsSelectableUsable(const Selectable* element);
// Unless it isn't usable, or is listed already.
void AppendSelectable(std::vector<Selectable*>& results, Selectable* element);
// What stands for an entry of a list: the control that its widget names, else the first usable one at or below it. Null if none is.
Selectable* SelectableOfItem(const SceneObject* item);

// Unhandled leaves the move to the search on the rest of the page; Blocked spends it.
enum class UISelectableNavigationResult { Unhandled, Blocked, Resolved };

// What a list says about a move.
struct ProvidedMove {
    static ProvidedMove To(Selectable* next) { return {UISelectableNavigationResult::Resolved, next}; }
    static ProvidedMove PastTheEnd(bool blocked) {
        return {blocked ? UISelectableNavigationResult::Blocked : UISelectableNavigationResult::Unhandled};
    }

    UISelectableNavigationResult result = UISelectableNavigationResult::Unhandled;
    Selectable* next = nullptr;
};

// Speaks for one list towards the UIFocusPageScope of its page.
class UISelectableProvider : public Component {
public:
    // What it adds to its page, and where the focus comes in
    virtual void CollectSelectables(std::vector<Selectable*>& results) = 0;
    virtual Selectable* GetEntrySelectable() = 0;

    // It is asked about the moves that start at an element of its own. What it names has been scrolled into view
    virtual bool OwnsSelectable(const Selectable* element) = 0;
    virtual ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) = 0;
};

// The step that a direction makes in a row or a column: +1 to the right or down, -1 back, 0 for one that mostly goes across.
int StepAlongRow(Vec2 direction);
int StepAlongColumn(Vec2 direction);

}  // namespace tallivar
