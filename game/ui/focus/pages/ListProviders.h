// The providers of lists whose entries all exist at once.
#pragma once

#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {

class ScrollView;
class UIListComponent;

enum class UIListSelectableLayoutMode { Auto, Vertical, Horizontal, Grid };
ENUM_NAMES(UIListSelectableLayoutMode, Auto, Vertical, Horizontal, Grid);

// What the two below share.
class BuiltListProvider : public UISelectableProvider {
public:
    static void Describe(Fields<BuiltListProvider>& f);

    UIListSelectableLayoutMode layoutMode = UIListSelectableLayoutMode::Auto;
    // A step past either end of a row or column is spent, and doesn't leave the list.
    bool blockOffAxisNavigation = true;

    virtual void EnsureVisible(const Selectable* element) = 0;

protected:
    // From one of these elements to the one so many places on.
    ProvidedMove StepThrough(const std::vector<Selectable*>& line, const Selectable* current, int step);
};

// The entries of a UIListComponent, in the order in which they lie on the screen. Without a layout mode it goes by the layout group, or
// else by their places. A grid never blocks.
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
    // Answers the layout, by which they are sorted.
    UIListSelectableLayoutMode CollectInOrder(std::vector<Selectable*>& elements);
    UIListSelectableLayoutMode LayoutOf(const std::vector<Selectable*>& elements) const;
    const SceneObject& ListParent() const;
};

// The children of a scroll view's content, in their order: a column, or a row if the view scrolls only sideways.
class UIScrollRectSelectableProvider : public BuiltListProvider {
public:
    static void Describe(Fields<UIScrollRectSelectableProvider>& f);

    Ref<ScrollView> scrollRect;
    Ref<SceneObject> contentRoot;

    void CollectSelectables(std::vector<Selectable*>& results) override;
    Selectable* GetEntrySelectable() override;
    // Anything below the content, entry or not.
    bool OwnsSelectable(const Selectable* element) override;
    ProvidedMove TryResolveNavigation(const Selectable* current, Vec2 direction) override;
    void EnsureVisible(const Selectable* element) override;

private:
    bool IsRow() const;
};

}  // namespace tallivar
