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
    SetPosition(Clamp(Position(), PagesFromCurrent(-pagesADrag), PagesFromCurrent(pagesADrag)));
    if (!Approximately(Position(), PagesFromCurrent(0))) BeginChange();
}

void CustomScroll::OnEndDrag(const PointerEvent&) {
    const int turned = Position() > PagesFromCurrent(0.5f) ? 1 : Position() < PagesFromCurrent(-0.5f) ? -1 : 0;
    JumpPage(Clamp(CurrentIndex() + turned, 0, pageNum - 1));
}

void CustomScroll::JumpPage(int index) {
    if (index < 0 || index >= pageNum) return;
    jump_.Kill();
    const float start = Position(), end = IndexToNormalPos(static_cast<float>(index));
    if (Approximately(start, end)) {
        // A drag may end right on a page, and its change must end too.
        if (isBegin_) EndChange(index);
        return;
    }
    BeginChange();
    const float duration = std::min(std::abs(end - start) * static_cast<float>(pageNum - 1) / moveSpeed, minTime);
    jump_ = TweenTo(*this, &CustomScroll::Position, &CustomScroll::SetPosition, end, duration).Then([this, index] { EndChange(index); });
}

void CustomScroll::BeginChange() {
    if (!std::exchange(isBegin_, true)) onBeginDrag.Raise(CurrentIndex());
}

void CustomScroll::EndChange(int index) {
    isBegin_ = false;
    if (index != CurrentIndex()) onCurrentIndexChange.Raise(CurrentIndex(), index);
    currentIndex_ = index;
    onEndDrag.Raise(CurrentIndex());
}

REGISTER(CustomScrollRect);

bool CustomScrollRect::HandOn(Signal signal, const PointerEvent& event) const {
    if (takenBy_) Send(&takenBy_->GetObject(), signal, event);
    return static_cast<bool>(takenBy_);
}

void CustomScrollRect::OnBeginDrag(const PointerEvent& event) {
    const bool sideways = std::abs(event.movement.x) > std::abs(event.movement.y);
    const SceneObject* parent = GetObject().Parent();
    takenBy_ = parent && sideways != horizontal ? parent->InParents<CustomScrollRect>() : nullptr;
    if (!HandOn(Signal::BeginDrag, event)) ScrollView::OnBeginDrag(event);
}

void CustomScrollRect::OnDrag(const PointerEvent& event) {
    if (!HandOn(Signal::Drag, event)) ScrollView::OnDrag(event);
}

void CustomScrollRect::OnEndDrag(const PointerEvent& event) {
    if (!HandOn(Signal::EndDrag, event)) ScrollView::OnEndDrag(event);
}

void CustomScrollRect::OnWheel(const PointerEvent& event) {
    if (!HandOn(Signal::Wheel, event)) ScrollView::OnWheel(event);
}

}  // namespace tallivar
