#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

// Makes the horizontal scroll view beside it come to rest on whole pages. One drag turns one page at most.
class CustomScroll : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    int pageNum = 1;
    // Pages a second; but no jump takes longer than the time.
    float moveSpeed = 0.2f;
    float minTime = 1;

    // A change of page begins with the first movement and ends at rest. The index changes just before that: old, new
    Event<int> onBeginDrag, onEndDrag;
    Event<int, int> onCurrentIndexChange;

    int CurrentIndex() const { return std::max(std::min(currentIndex_, pageNum - 1), 0); }
    float IndexToNormalPos(float index) const { return pageNum > 1 ? Clamp01(index / static_cast<float>(pageNum - 1)) : 0; }

    // A page that doesn't exist is ignored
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
