#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class ScrollView;

// A long list or grid in a scroll view. Only visible entries have an item. Items that leave the view are reused:
//
//     list.BindRenderer(this, &Log::ShowEntry);  list.SetDataCount(1000);  list.RefreshAll();
//     list.ScrollToIndex(500, AlignMode::Center, true);
//     UIComponent* entry = list.TryGetActiveItem(500);  // already there
//
// An item is rendered when it is assigned to an entry, and not again while it stays there. After a change of the data, call RefreshAll or
// RefreshItem.
class UIVirtualList : public UIComponent, public ListLayout {
public:
    using Renderer = std::function<void(UIComponent& item, int index)>;
    using ItemEvent = Event<int, UIComponent&, UIEventClickContext&>;

    // The list's parts. The item is a UIComponent, usually an inactive child. The other parts are found automatically if they aren't set
    Ref<SceneObject> itemPrefab;
    Ref<ScrollView> scrollRect;
    Ref<Rect> viewport, content;

    // The position of content that is smaller than the viewport
    AlignMode mainAxisDefaultAlign = AlignMode::Start, crossAxisDefaultAlign = AlignMode::Start;

    int viewBuffer = 1;                       // additional lines that are created beyond each edge
    bool autoConfigureContentAnchors = true;  // sets the content's anchors and pivot to its upper left corner
    bool clearOnDisable = true;

    // The renderer, which is the function that fills an item with the data of its entry, and the number of entries. Changes take effect in
    // the next frame, or at a refresh
    void BindRenderer(Renderer renderer);
    template <class T>
    void BindRenderer(T* owner, void (T::*render)(UIComponent&, int)) {
        BindRenderer([owner = Ref(owner), render](UIComponent& item, int index) {
            if (owner) (owner.Get()->*render)(item, index);
        });
    }
    void SetDataCount(int count);
    int DataCount() const { return dataCount_; }

    // Refresh, lay out or scroll the list before they return. Layout and scrolling are postponed while the viewport has no size, or while
    // the function from `BindRenderer` fills an item
    void RefreshAll();
    void RefreshItem(int index);
    void ForceLayoutNow();
    void ScrollToIndex(int index, AlignMode align, bool stopScrollInertia = true);
    void ScrollToIndex(int index, bool alignToStart) { ScrollToIndex(index, alignToStart ? AlignMode::Start : AlignMode::End); }

    // Entries that have an item. A component inside an item has the index of the item's entry. Other components have -1
    IndexRange ActiveRange() const { return shown_; }
    UIComponent* TryGetActiveItem(int index) const;
    int TryGetActiveItemIndex(const Component* component) const;

    // Entries that are at least partly visible. -1 if there are none
    int GetFirstVisibleIndex() { return HasEntries() ? VisibleRange(0).first : -1; }
    int GetLastVisibleIndex() { return HasEntries() ? VisibleRange(0).last : -1; }

    // The size of an item and the number of entries per line, as calculated by the last layout
    Vec2 RuntimeItemSize() const { return cells_.size; }
    int RuntimeConstraintCount() const { return cells_.perLine; }

    // Events of the items, with the index of their entry. Listeners for long presses must be added before the list is first shown, because
    // items without any answer none
    ItemEvent onItemClick, onItemLongPressStart, onItemLongPressRelease;
    // Raised after the items have been updated for a new scroll position.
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

    // Layout and scrolling of the list's content. `ArrangeContent` returns false if the layout must wait, for instance because the viewport
    // has no size yet
    bool ArrangeContent();
    void LayOutIfDirty();
    float ScrollRange(Axis axis) const { return std::max(content->Size()[axis] - viewport->Size()[axis], 0.f); }
    float Offset(Axis axis) const;
    void SetOffset(Axis axis, float offset);
    void Align(Axis axis, bool pullBack);
    void GoTo(Destination destination);
    IndexRange VisibleRange(int extraLines) const;

    // Items for the visible entries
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

    std::shared_ptr<const Renderer> renderer_;  // shared, because a running renderer may bind another one
    int dataCount_ = 0;
    bool hasParts_ = false, isDirty_ = true, isShowing_ = false;
    ListCells cells_;
    Vec2 viewSize_;
    std::optional<Destination> destination_;  // the entry that the next layout scrolls to

    // The range of entries that have an item. An entry's item is in `ring_`, at the entry's index modulo the ring's size.
    IndexRange shown_;
    std::vector<Ref<UIComponent>> ring_, pool_;
};

}  // namespace tallivar
