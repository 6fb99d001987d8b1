#pragma once

#include <span>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class ScrollView;

// A short list with one copy of its item for each entry. A layout group on the copies' parent arranges them.
class UIListComponent : public UIComponent {
public:
    Ref<SceneObject> listItemPrefab;  // usually an inactive child
    Ref<SceneObject> listParent;      // by default this object

    // Creates or removes copies until there are `count`, and then calls the binder for each in order. Removed copies are deactivated at
    // once. If a binder rebuilds the list, the outer rebuild ends.
    void Rebuild(int count, FunctionRef<void(int index, SceneObject& item)> binder);
    void Rebuild(int count);
    void Clear() { Rebuild(0); }
    std::span<const Ref<SceneObject>> Items() const { return items_; }
    SceneObject* GetItemGO(int index) const;

    // Scrolling in the scroll view at or above `listParent`. Returns false without a scroll view, or if the rectangle isn't part of the
    // list
    ScrollView* ResolveScrollRect();
    void ScrollToTop();
    bool EnsureItemVisible(int index) { return EnsureRectVisible(Rect::Of(GetItemGO(index))); }
    bool EnsureRectVisible(const Rect* target);
    static void ClampScrollPosition(ScrollView& view);

    void Init() override { Parent(); }
    static void Describe(Fields<UIListComponent>& f);

private:
    SceneObject& Parent();
    ScrollView* SettledView();

    std::vector<Ref<SceneObject>> items_;
    int rebuilds_ = 0;
};

}  // namespace tallivar
