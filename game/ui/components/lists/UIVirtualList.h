#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class ScrollView;

// A long list or grid in a scroll view. Only the entries in view have an item, and those that leave it are used again:
//
//     list.BindRenderer(this, &Log::ShowEntry);  list.SetDataCount(1000);  list.RefreshAll();
//     list.ScrollToIndex(500, AlignMode::Center, true);
//     UIComponent* entry = list.TryGetActiveItem(500);  // already there
//
// An item is rendered when it gets an entry, and not again while it stays: data that has changed needs RefreshAll or RefreshItem.
class UIVirtualList : public UIComponent, public ListLayout {
public:
    using Renderer = std::function<void(UIComponent& item, int index)>;
    using ItemEvent = Event<int, UIComponent&, UIEventClickContext&>;

    // Its parts. The item is a UIComponent, as a rule an inactive child; the others are found, if none is named
    Ref<SceneObject> itemPrefab;
    Ref<ScrollView> scrollRect;
    Ref<Rect> viewport, content;

    // Where content lies that is smaller than the viewport
    AlignMode mainAxisDefaultAlign = AlignMode::Start, crossAxisDefaultAlign = AlignMode::Start;

    int viewBuffer = 1;                       // lines that are built beyond each edge
    bool autoConfigureContentAnchors = true;  // hangs the content on its upper left corner
    bool clearOnDisable = true;

    // What it shows. Both count from its next frame, or from a refresh
    void BindRenderer(Renderer renderer);
    template <class T>
    void BindRenderer(T* owner, void (T::*render)(UIComponent&, int)) {
        BindRenderer([owner = Ref(owner), render](UIComponent& item, int index) {
            if (owner) (owner.Get()->*render)(item, index);
        });
    }
    void SetDataCount(int count);
    int DataCount() const { return dataCount_; }

    // All of these are done when they return. Layout and scrolling wait while the viewport has no size, or a renderer is at work
    void RefreshAll();
    void RefreshItem(int index);
    void ForceLayoutNow();
    void ScrollToIndex(int index, AlignMode align, bool stopScrollInertia = true);
    void ScrollToIndex(int index, bool alignToStart) { ScrollToIndex(index, alignToStart ? AlignMode::Start : AlignMode::End); }

    // The entries that have an item. The index of anything that stands in an item is that of its entry; otherwise -1
    IndexRange ActiveRange() const { return shown_; }
    UIComponent* TryGetActiveItem(int index) const;
    int TryGetActiveItemIndex(const Component* component) const;

    // The entries that can be seen, if only in part; -1 without any
    int GetFirstVisibleIndex() { return HasEntries() ? VisibleRange(0).first : -1; }
    int GetLastVisibleIndex() { return HasEntries() ? VisibleRange(0).last : -1; }

    // As last laid out
    Vec2 RuntimeItemSize() const { return cells_.size; }
    int RuntimeConstraintCount() const { return cells_.perLine; }

    // What its items hear, with their entry's index
    ItemEvent onItemClick, onItemLongPressStart, onItemLongPressRelease;
    // After the items have followed the scroll view.
    Event<> onScrollUpdate;

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<UIVirtualList>& f);

protected:
    void OnStart() override;
    void OnDispose() override;

private:
    struct Destination {
        int index = 0;
        AlignMode align = AlignMode::Start;
    };

    void OnUpdate() override;
    void OnScrollValueChanged();
    bool FindParts();
    bool HasEntries() { return dataCount_ > 0 && FindParts(); }

    // The content
    bool ArrangeContent();
    void LayOutIfDirty();
    float ScrollRange(Axis axis) const { return std::max(content->Size()[axis] - viewport->Size()[axis], 0.f); }
    float Offset(Axis axis) const;
    void SetOffset(Axis axis, float offset);
    void Align(Axis axis, bool pullBack);
    void GoTo(Destination destination);
    IndexRange VisibleRange(int extraLines) const;

    // The items
    void UpdateVisibleItems();
    void Show(IndexRange range);
    void MakeRoom(int count);
    Ref<UIComponent>& Slot(int index) { return ring_[index % ring_.size()]; }
    void Recycle(int index);
    void Assign(int index);
    UIComponent& NewItem();
    void Forward(UIComponent& item, ComponentClickedEvent& heard, ItemEvent& told);
    void Place(UIComponent& item, int index) const;
    void Render(int index);

    std::shared_ptr<const Renderer> renderer_;  // a call holds it too, for it may bind another
    int dataCount_ = 0;
    bool hasParts_ = false, isDirty_ = true, isShowing_ = false;
    ListCells cells_;
    Vec2 viewSize_;
    std::optional<Destination> destination_;  // where the next layout scrolls to

    // The shown entries are one unbroken run, so the item of each is found at its index, modulo the length of the ring.
    IndexRange shown_;
    std::vector<Ref<UIComponent>> ring_, pool_;
};

}  // namespace tallivar
