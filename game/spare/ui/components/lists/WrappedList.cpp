/*
 * Dragging moves the view's object and sets the clip offset to the opposite, so the window stays
 * in place while the items pass behind it. A changed offset raises `onClipMove`, upon which the
 * content moves items that are too far away by the length of the whole list. The content looks for
 * its view among its parents and subscribes at the start, while the drag area has its own
 * reference to the view.
 */
#include "game/spare/ui/components/lists/WrappedList.h"

#include "engine/core/fields/Fields.h"
#include "game/common/SceneObjects.h"
#include "game/spare/ui/components/lists/KeshGrid.h"

namespace tallivar {

void KeshWrapView::Describe(Fields<KeshWrapView>& f) {
    f("clipOffset", &KeshWrapView::clipOffset_);
    f("clipCenter", &KeshWrapView::clipCenter);
    f("clipSize", &KeshWrapView::clipSize);
}
REGISTER(KeshWrapView);

void KeshWrapView::SetClipOffset(Vec2 offset) {
    // Compares with the stored offset, which ignored changes leave as it is, so slow movements add
    // up until they exceed the threshold.
    if (glm::all(glm::lessThanEqual(Abs(offset - clipOffset_), Vec2(0.001f)))) return;
    clipOffset_ = offset;
    onClipMove.Raise(*this);
}

Vec3 KeshWrapView::LocalPosition() const { return GetObject().LocalPosition(); }

void KeshWrapView::SetLocalPosition(Vec3 position) {
    if (Equal(position, LocalPosition())) return;
    GetObject().SetLocalPosition(position);
    // Must follow the move, because handlers of `onClipMove` calculate the window's corners from
    // the object's current position.
    SetClipOffset(-position);
}

std::array<Vec3, 4> KeshWrapView::WorldCorners() const {
    const auto corner = [this](float x, float y) {
        return GetObject().ToWorld({clipOffset_ + clipCenter + clipSize * Vec2(x, y) / 2.f, 0});
    };
    return {corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1)};
}

void KeshWrapContent::Describe(Fields<KeshWrapContent>& f) {
    f("itemSize", &KeshWrapContent::itemSize);
    f("cullContent", &KeshWrapContent::cullContent);
    f("hideInactive", &KeshWrapContent::hideInactive);
    f("isHorizontal", &KeshWrapContent::isHorizontal);
}
REGISTER(KeshWrapContent);

void KeshWrapContent::OnStart() {
    SortBasedOnWrapViewMovement();
    // Needs the view and the items that the sorting has collected. As `isFirstTime_` is still
    // true, it reports every item, including those that don't jump.
    WrapContent();
    if (view_) view_->onClipMove.Add(this, &KeshWrapContent::OnMove);
    isFirstTime_ = false;
}

void KeshWrapContent::SortBasedOnWrapViewMovement() { CollectItems(isHorizontal ? KeshGrid::SortHorizontal : KeshGrid::SortVertical); }

void KeshWrapContent::SortAlphabetically() { CollectItems(KeshGrid::SortByName); }

void KeshWrapContent::CollectItems(bool (*comesFirst)(const SceneObject*, const SceneObject*)) {
    view_ = FindInParents<KeshWrapView>(&GetObject());
    if (!view_) return;
    items_ = *GetAllChilds(GetObject());
    if (hideInactive) std::erase_if(items_, std::not_fn(&SceneObject::IsActive));
    std::ranges::stable_sort(items_, comesFirst, &Ref<SceneObject>::Get);
    ResetChildPositions();
}

void KeshWrapContent::ResetChildPositions() {
    const Vec3 step = isHorizontal ? Vec3(itemSize, 0, 0) : Vec3(0, -itemSize, 0);
    for (int index = 0; index < std::ssize(items_); ++index) {
        SceneObject* item = items_[index].Get();
        // An empty reference still counts, so the other items keep their indices and places.
        if (!item) continue;
        item->SetLocalPosition(step * static_cast<float>(index));
        UpdateItem(*item, index);
    }
}

void KeshWrapContent::UpdateItem(SceneObject& item, int index) {
    // With an item size of 100, a vertical position of -200 gives -2. Rounding absorbs small
    // errors in the position.
    onInitializeItem.Raise(item, index, RoundToInt(item.LocalPosition()[Along()] / itemSize));
}

void KeshWrapContent::WrapContent() {
    if (!view_) return;
    const std::array<Vec3, 4> corners = view_->WorldCorners();
    // Opposite corners give both ends of the window on either axis. They are converted to the
    // content's space, in which the items' positions are measured.
    const float low = GetObject().ToLocal(corners[0])[Along()], high = GetObject().ToLocal(corners[2])[Along()];
    const float middle = (low + high) / 2, round = itemSize * static_cast<float>(items_.size());

    for (int index = 0; index < std::ssize(items_); ++index) {
        SceneObject* item = items_[index].Get();
        if (!item) continue;
        Vec3 place = item->LocalPosition();
        float& along = place[Along()];
        // Five items of size 100 make a round of 500. With the middle at -200, an item at 100 is
        // 300 away, more than 250, and jumps to -400. Whole rounds keep the spacing between items
        // intact.
        const bool jumps = std::abs(along - middle) > round / 2;
        if (jumps) {
            along += std::copysign(round, middle - along);
            item->SetLocalPosition(place);
        }
        if (jumps || isFirstTime_) UpdateItem(*item, index);
        // Uses the position after a jump, as `along` refers into `place`. The margin of one item
        // keeps those active that are only partly inside the window.
        if (cullContent) item->SetActive(along > low - itemSize && along < high + itemSize);
    }
}

void KeshWrapDragArea::Describe(Fields<KeshWrapDragArea>& f) {
    f.Base<KeshDragInput>();
    f("movement", &KeshWrapDragArea::movement);
    f("wrapView", &KeshWrapDragArea::wrapView);
}
REGISTER(KeshWrapDragArea);

void KeshWrapDragArea::OnDragBeginHandle(Vec2 fingerPos, Vec2) {
    fingerAtGrip_ = GetWorldPos(fingerPos);
    if (wrapView) viewAtGrip_ = wrapView->LocalPosition();
    WrapDragBegin();
}

void KeshWrapDragArea::OnDragMoveHandle(Vec2 fingerPos, Vec2) {
    // Measured from the grip instead of summed up per event, so errors don't accumulate and the
    // view returns to its start if the finger does.
    const Vec3 way = (GetWorldPos(fingerPos) - fingerAtGrip_) * Vec3(movement == Movement::Horizontal, movement == Movement::Vertical, 1);
    if (wrapView) wrapView->SetLocalPosition(viewAtGrip_ + way);
    WrapDragMove(way);
}

}  // namespace tallivar
