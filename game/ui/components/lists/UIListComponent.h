#pragma once

#include <span>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class ScrollView;

// A short list: one living copy of its item for each entry. A layout group on the parent places them.
class UIListComponent : public UIComponent {
public:
    Ref<SceneObject> listItemPrefab;  // as a rule an inactive child
    Ref<SceneObject> listParent;      // its own object, if none is named

    // Makes or removes copies until there are so many, and hands each to the binder, in order and inside the call. What it removes
    // is switched off at once. A binder that rebuilds the list ends the rebuild that called it.
    void Rebuild(int count, FunctionRef<void(int index, SceneObject& item)> binder);
    void Rebuild(int count);
    void Clear() { Rebuild(0); }
    std::span<const Ref<SceneObject>> Items() const { return items_; }
    SceneObject* GetItemGO(int index) const;

    // In the scroll view at or above the parent. False if there is none, or if the rectangle isn't part of the list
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
