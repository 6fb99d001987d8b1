#include "game/ui/components/lists/UIListComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/text/Format.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/places/Layout.h"

namespace tallivar {
namespace {

// How far a box extends beyond a window. If it does so on both sides, the top or right side counts.
float Overhang(const Area& box, const Area& window, Axis axis) {
    if (box.max[axis] > window.max[axis]) return box.max[axis] - window.max[axis];
    return std::min(box.min[axis] - window.min[axis], 0.f);
}

}  // namespace

void UIListComponent::Describe(Fields<UIListComponent>& f) {
    f.Base<UIComponent>();
    f("listItemPrefab", &UIListComponent::listItemPrefab);
    f("listParent", &UIListComponent::listParent);
}
REGISTER(UIListComponent);

SceneObject& UIListComponent::Parent() {
    if (!listParent) listParent = GetObject();
    return *listParent;
}

// ---- Items

void UIListComponent::Rebuild(int count) {
    Rebuild(count, [](int, SceneObject&) {});
}

void UIListComponent::Rebuild(int count, FunctionRef<void(int index, SceneObject& item)> binder) {
    if (!listItemPrefab) return;
    const int thisRebuild = ++rebuilds_;
    const auto goesOn = [&] { return rebuilds_ == thisRebuild && !IsGone(); };

    while (goesOn() && std::ssize(items_) > std::max(count, 0)) {
        const Ref<SceneObject> surplus = items_.back();
        items_.pop_back();
        if (surplus) surplus->SetActive(false);
        Destroy(surplus);
    }
    while (goesOn() && std::ssize(items_) < count) {
        SceneObject& item = Copy(*listItemPrefab, &Parent());
        item.SetName(Format("{0}_{1}", listItemPrefab->Name(), items_.size()));
        items_.emplace_back(item);
    }
    for (int index = 0; goesOn() && index < count; ++index) {
        const Ref<SceneObject> item = items_[index];
        if (item) item->SetActive(true);
        if (item) binder(index, *item);
    }
}

SceneObject* UIListComponent::GetItemGO(int index) const {
    return index >= 0 && index < std::ssize(items_) ? items_[index].Get() : nullptr;
}

// ---- Scrolling

ScrollView* UIListComponent::ResolveScrollRect() { return Parent().InParents<ScrollView>(Inactive::Too); }

// Stops the scroll view and updates the layout. Null if there is no scroll view.
ScrollView* UIListComponent::SettledView() {
    Rect* content = Rect::Of(&Parent());
    ScrollView* view = content ? ResolveScrollRect() : nullptr;
    if (!view) return nullptr;
    Layout::UpdateNow();
    Layout::Rebuild(*content);
    view->StopMovement();
    return view;
}

void UIListComponent::ScrollToTop() {
    ScrollView* view = SettledView();
    if (view && view->vertical) view->SetPosition(Vertical, 1);
    if (view && view->horizontal) view->SetPosition(Horizontal, 0);
}

bool UIListComponent::EnsureRectVisible(const Rect* target) {
    ScrollView* view = target && target->GetObject().IsWithin(Parent()) ? SettledView() : nullptr;
    if (!view) return false;

    const Area box = target->BoxIn(view->Viewport()), window = view->Viewport().Box();
    const Vec2 range = view->Range();
    for (const Axis axis : {Horizontal, Vertical}) {
        const bool scrolls = (axis == Horizontal ? view->horizontal : view->vertical) && range[axis] > 0;
        if (scrolls) view->SetPosition(axis, Clamp01(view->Position(axis) + Overhang(box, window, axis) / range[axis]));
    }
    return true;
}

void UIListComponent::ClampScrollPosition(ScrollView& view) {
    if (view.vertical) view.SetPosition(Vertical, Clamp01(view.Position(Vertical)));
    if (view.horizontal) view.SetPosition(Horizontal, Clamp01(view.Position(Horizontal)));
}

}  // namespace tallivar
