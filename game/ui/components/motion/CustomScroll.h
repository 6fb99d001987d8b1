#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

// Makes the horizontal scroll view on the same object stop only at whole pages. One drag changes the page by one at most.
class CustomScroll : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    int pageNum = 1;
    // The speed of a page change, in pages per second. However, no page change takes longer than `minTime` seconds.
    float moveSpeed = 0.2f;
    float minTime = 1;

    // `onBeginDrag` is raised at the first movement of a page change, and `onEndDrag` when the view has stopped. They pass the index of the
    // current page. Just before `onEndDrag`, `onCurrentIndexChange` passes the old and the new index if they differ
    Event<int> onBeginDrag, onEndDrag;
    Event<int, int> onCurrentIndexChange;

    int CurrentIndex() const { return std::max(std::min(currentIndex_, pageNum - 1), 0); }
    float IndexToNormalPos(float index) const { return pageNum > 1 ? Clamp01(index / static_cast<float>(pageNum - 1)) : 0; }

    // Scroll to another page. A page that doesn't exist is ignored
    void JumpPage(int index);
    void NextPage() { JumpPage(CurrentIndex() + 1); }
    void LastPage() { JumpPage(CurrentIndex() - 1); }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    static void Describe(Fields<CustomScroll>& f);

private:
    float Position() const;
    void SetPosition(float position);
    float PagesFromCurrent(float pages) const { return IndexToNormalPos(static_cast<float>(CurrentIndex()) + pages); }
    void BeginChange();
    void EndChange(int index);

    int currentIndex_ = 0;
    bool isBegin_ = false;
    Tween jump_;
};

}  // namespace tallivar
