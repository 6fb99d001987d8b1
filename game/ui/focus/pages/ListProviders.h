// Components that move the focus through lists that create all their entries at once.
#pragma once

#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {

class ScrollView;
class UIListComponent;

enum class UIListSelectableLayoutMode { Auto, Vertical, Horizontal, Grid };
ENUM_NAMES(UIListSelectableLayoutMode, Auto, Vertical, Horizontal, Grid);

// Base of the components that move the focus through a list that creates all its entries at once.
class BuiltListProvider : public UISelectableProvider {
public:
    static void Describe(Fields<BuiltListProvider>& f);

    UIListSelectableLayoutMode layoutMode = UIListSelectableLayoutMode::Auto;
    // Whether a step beyond either end of a row or column is blocked. Otherwise it leaves the list.
    bool blockOffAxisNavigation = true;

    virtual void EnsureVisible(const Selectable* element) = 0;

protected:
    // Moves from one of these elements by this number of places.
    ProvidedMove StepThrough(const std::vector<Selectable*>& line, const Selectable* current, int step);
};

// Moves the focus through the entries of a UIListComponent, in the order of their positions on the screen. In the mode Auto the layout is
// that of the layout group, or is determined from the positions. In a grid, `blockOffAxisNavigation` has no effect.
class UIListSelectableProvider : public BuiltListProvider {
public:
    static void Describe(Fields<UIListSelectableProvider>& f);

    Ref<UIListComponent> listComponent;

    void CollectSelectables(std::vector<Selectable*>& results) override;
    Selectable* GetEntrySelectable() override;
    bool OwnsSelectable(const Selectable* element) override;
    ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) override;
    void EnsureVisible(const Selectable* element) override;

private:
    // Collects the entries, sorts them according to the layout, and returns the layout.
    UIListSelectableLayoutMode CollectInOrder(std::vector<Selectable*>& elements);
    UIListSelectableLayoutMode LayoutOf(const std::vector<Selectable*>& elements) const;
    const SceneObject& ListParent() const;
};

// Moves the focus through the children of a scroll view's content, in their order. They form a column, or a row if the view scrolls only
// horizontally.
class UIScrollRectSelectableProvider : public BuiltListProvider {
public:
    static void Describe(Fields<UIScrollRectSelectableProvider>& f);

    Ref<ScrollView> scrollRect;
    Ref<SceneObject> contentRoot;

    void CollectSelectables(std::vector<Selectable*>& results) override;
    Selectable* GetEntrySelectable() override;
    // Whether an element belongs to the list. True for any element below the scroll view's content, even if it isn't an entry.
    bool OwnsSelectable(const Selectable* element) override;
    ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) override;
    void EnsureVisible(const Selectable* element) override;

private:
    bool IsRow() const;
};

}  // namespace tallivar
