/*
 * Moves a scroll view between whole pages, by dragging or by call. A drag is limited to the
 * surroundings of the current page, and its end picks a page for `JumpPage`, which tweens there
 * and finishes in `EndChange`. `isBegin_` spans drag and tween, so both count as one change.
 */
#include "game/ui/components/motion/CustomScroll.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {
namespace {

constexpr float pagesADrag = 0.7f;

}  // namespace

void CustomScroll::Describe(Fields<CustomScroll>& f) {
    f("moveSpeed", &CustomScroll::moveSpeed);
    f("minTime", &CustomScroll::minTime);
    f("pageNum", &CustomScroll::pageNum);
    f.Operation("JumpPage", &CustomScroll::JumpPage);
    f.Operation("NextPage", &CustomScroll::NextPage);
    f.Operation("LastPage", &CustomScroll::LastPage);
}
REGISTER(CustomScroll);

float CustomScroll::Position() const {
    const ScrollView* view = Get<ScrollView>();
    return view ? view->Position(Horizontal) : 0;
}

void CustomScroll::SetPosition(float position) {
    if (ScrollView* view = Get<ScrollView>()) view->SetPosition(Horizontal, position);
}

void CustomScroll::OnBeginDrag(const PointerEvent&) { jump_.Kill(); }

void CustomScroll::OnDrag(const PointerEvent&) {
    // With 5 pages and page 2 current, the position stays within 0.325 and 0.675, and beyond 0.625
    // the release goes to page 3.
    SetPosition(Clamp(Position(), PagesFromCurrent(-pagesADrag), PagesFromCurrent(pagesADrag)));
    if (!Approximately(Position(), PagesFromCurrent(0))) BeginChange();
}

void CustomScroll::OnEndDrag(const PointerEvent&) {
    int page = CurrentIndex();
    if (Position() > PagesFromCurrent(0.5f)) ++page;
    if (Position() < PagesFromCurrent(-0.5f)) --page;
    JumpPage(Clamp(page, 0, pageNum - 1));
}

void CustomScroll::JumpPage(int index) {
    if (index < 0 || index >= pageNum) return;
    jump_.Kill();
    const float start = Position(), end = IndexToNormalPos(static_cast<float>(index));
    if (Approximately(start, end)) {
        // A drag may end exactly on a page, and then the change ends here.
        if (isBegin_) EndChange(index);
        return;
    }
    BeginChange();
    // From 0.25 to 0.5 with 5 pages is one page, which takes 5 seconds at speed 0.2, so a
    // `minTime` of 1 cuts it to 1 second.
    const float duration = std::min(std::abs(end - start) * static_cast<float>(pageNum - 1) / moveSpeed, minTime);
    jump_ = TweenTo(*this, &CustomScroll::Position, &CustomScroll::SetPosition, end, duration).Then([this, index] { EndChange(index); });
}

void CustomScroll::BeginChange() {
    if (!std::exchange(isBegin_, true)) onBeginDrag.Raise(CurrentIndex());
}

void CustomScroll::EndChange(int index) {
    isBegin_ = false;
    // Listeners run before the new index is stored, so `CurrentIndex` still gives them the old
    // page.
    if (index != CurrentIndex()) onCurrentIndexChange.Raise(CurrentIndex(), index);
    currentIndex_ = index;
    onEndDrag.Raise(CurrentIndex());
}

}  // namespace tallivar
