/*
 * Moves an inner selection through the entries of a scroll view while the focus stays on the view
 * itself. The base class collects the entries anew for each move, so they may come and go in
 * between; it remembers just the current one, which `KeepOrTakeFirstItem` checks before a move
 * starts from it. The following variant also hands input to that entry and pulls the content
 * towards it frame by frame. The centring variant doesn't step between entries: confirm locks the
 * arrows and begins a drag, and directions then shift the content.
 */
#include "game/spare/ui/focus/pages/ScrollRectForms.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/places/LayoutGroups.h"
#include "engine/ui/pointers/Hits.h"
#include "game/common/SimplePool.h"
#include "game/spare/ui/components/lists/ScrollRectOnCenter.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/FocusMarks.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/UISelectorInteractionState.h"

namespace tallivar {

// ---- Moving through the entries

ScrollView& ScrollRectForm::Scroll() const { return Need<ScrollView>(); }

Selectable* ScrollRectForm::CurrentItem() const { return currentForm_ ? currentForm_->Select() : nullptr; }

// Leaves out entries that are disabled or have no selectable, so after `KeepOrTakeFirstItem` has
// returned true, `CurrentItem()` can be dereferenced.
void ScrollRectForm::CollectItems(std::vector<ScrollActionForm*>& items) const {
    if (Scroll().content) Scroll().content->GetObject().CollectInChildren(items);
    std::erase_if(items, [](const ScrollActionForm* item) { return !item->Enabled() || !item->Select(); });
}

bool ScrollRectForm::KeepOrTakeFirstItem() {
    Scratch<ScrollActionForm*> items;
    CollectItems(*items);
    if (std::ranges::find(*items, currentForm_.Get()) != items.end()) return true;
    currentForm_ = items->empty() ? nullptr : items->front();
    return false;
}

// Requires that `KeepOrTakeFirstItem` has just returned true. Candidates are limited by their
// place in the collected list: with `checkItemNum` 1 and the current entry at 4, only 3 and 5 are
// measured.
ScrollActionForm* ScrollRectForm::ItemTowards(Vec2 move) const {
    Scratch<ScrollActionForm*> items;
    CollectItems(*items);
    const ptrdiff_t here = std::ranges::find(*items, currentForm_.Get()) - items.begin();
    const Vec2 origin = SelectPosHelper::GetRectData(*CurrentItem()).centerPos;

    ScrollActionForm* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (ptrdiff_t i = 0; i < std::ssize(*items); ++i) {
        if (i == here || (checkItemNum >= 1 && std::abs(i - here) > checkItemNum)) continue;
        const Vec2 centre = SelectPosHelper::GetRectData(*(*items)[i]->Select()).centerPos;
        // A candidate without a distance for this direction gets `least` and so fails the next
        // check. At equal distances the earlier entry wins.
        const float distance = SelectDisCheck::AngleCheckDis(centre, origin, move).value_or(least);
        if (distance >= least) continue;
        least = distance;
        nearest = (*items)[i];
    }
    return nearest;
}

bool ScrollRectForm::InputMove(Vec2 move) {
    // If the current entry has gone, the move is spent on selecting the first one. Without
    // entries, it is passed on to `ButtonMove`.
    if (!KeepOrTakeFirstItem()) return currentForm_ || SelectInputManager::ButtonMove(move, *this);
    ScrollActionForm* next = ItemTowards(move);
    if (next) currentForm_ = next;
    return next || SelectInputManager::ButtonMove(move, *this);
}

const Rect* ScrollRectForm::FollowRect() const { return CurrentItem() ? &CurrentItem()->GetRect() : nullptr; }

RectData ScrollRectForm::GetRectData() const {
    const Rect& viewport = Scroll().Viewport();
    RectData data = SelectPosHelper::GetBaseRectData(FollowRect() ? *FollowRect() : viewport);
    // Centred on the viewport and not on the entry, so that the reported place doesn't shift as
    // the content scrolls.
    data.centerPos = viewport.ScreenBox().Centre();
    return data;
}

// Needs no hit test, because the current entry may be scrolled out of view.
bool ScrollRectForm::RayCheck(Vec2) const { return IsUsable() && Group::AllBlock(GetObject()); }

bool ScrollRectForm::CheckDepth(int floor) const {
    const Graphic* graphic = Scroll().Viewport().Get<Graphic>();
    return graphic && Depth(*graphic) < floor;
}

void ScrollRectForm::OnDisabled() {
    // Forgotten, so that the next `Enter` starts at the first entry.
    currentForm_ = nullptr;
    Selectable::OnDisabled();
}

void ScrollRectForm::Describe(Fields<ScrollRectForm>& f) {
    f.Base<Selectable>();
    f("checkItemNum", &ScrollRectForm::checkItemNum);
}
REGISTER(ScrollRectForm);

// ---- Scrolling to the current entry

void ScrollRectFollowForm::BeginFollowing() {
    follows_ = true;
    // Leftover velocity would end the following again in the next `OnFrame`.
    Scroll().StopMovement();
}

// The slider that is being adjusted. The focus is on the view and not on the slider, so this class must handle adjusting.
SlidingControl* ScrollRectFollowForm::AdjustedItem() const {
    return UISelectorInteractionState::IsAdjusting(this) ? dynamic_cast<SlidingControl*>(CurrentItem()) : nullptr;
}

bool ScrollRectFollowForm::InputMove(Vec2 move) {
    if (SlidingControl* slider = AdjustedItem()) {
        UISelectorInteractionState::Step(*slider, move);
        return false;
    }
    // While the arrows are locked, directions go to the current entry itself instead of choosing a
    // neighbour.
    if (SelectFormsManager::IsArrowLock() && KeepOrTakeFirstItem()) return SelectInputManager::BaseMove(move, *CurrentItem());
    const bool moved = ScrollRectForm::InputMove(move);
    if (moved) BeginFollowing();
    return moved;
}

void ScrollRectFollowForm::InputAction1() {
    if (AdjustedItem()) {
        UISelectorInteractionState::TryExitAdjust(this);
    } else if (KeepOrTakeFirstItem()) {
        SelectInputManager::BaseAction1(*CurrentItem());
    }
}

bool ScrollRectFollowForm::InputAction2() {
    if (AdjustedItem()) return UISelectorInteractionState::TryExitAdjust(this);
    // If the entry had gone, cancel is used up by selecting the first one.
    return KeepOrTakeFirstItem() ? SelectInputManager::BaseAction2(*CurrentItem()) : CurrentItem() != nullptr;
}

void ScrollRectFollowForm::Enter() {
    ScrollRectForm::Enter();
    BeginFollowing();
}

void ScrollRectFollowForm::Exit() {
    if (SelectFormsManager::IsArrowLock()) InputAction2();
}

void ScrollRectFollowForm::OnFrame() {
    if (SelectFormsManager::CurrentSelect() != this || !CurrentItem()) return;
    const ScrollView& view = Scroll();
    // Velocity counts as scrolling by the player, and following then rests until the next
    // successful move or `Enter`.
    if (!Equal(view.velocity, Vec2(0))) follows_ = false;
    if (!follows_) return;

    SceneObject& content = view.content->GetObject();
    const LayoutGroup* layout = view.content->beside.layout;
    const Vec4 padding = layout ? layout->Padding() : Vec4(0);
    Area seen = view.Viewport().ScreenBox();
    // Taken before the padding is removed, so unequal padding doesn't shift the target.
    const Vec2 middle = seen.Centre();
    seen.min += Vec2(padding.x, padding.w) * Vec2(content.Scale());
    seen.max -= Vec2(padding.z, padding.y) * Vec2(content.Scale());

    const Axis axis = view.horizontal ? Horizontal : Vertical;
    const Area item = CurrentItem()->GetRect().ScreenBox();
    constexpr float slack = 0.5f;  // the first and the last entry are exactly at the margin
    // Stops as soon as the entry is within the margins, not when it is centred. Without the slack,
    // an entry resting exactly at the margin would be pulled in every frame.
    if (item.min[axis] > seen.min[axis] - slack && item.max[axis] < seen.max[axis] + slack) return;
    Vec3 position = content.Position();
    // Covers a share of the remaining distance, so the movement slows down near the goal. At speed
    // 3 and 1/60 second the share is 0.05, or 10 of 200 units. The clamp keeps a long frame from
    // overshooting.
    position[axis] += (middle[axis] - item.Centre()[axis]) * Clamp01(Time::Delta() * speed);
    content.SetPosition(position);
}

void ScrollRectFollowForm::Describe(Fields<ScrollRectFollowForm>& f) {
    f.Base<ScrollRectForm>();
    f("speed", &ScrollRectFollowForm::speed);
}
REGISTER(ScrollRectFollowForm);

// ---- Moving the content of a snapping view

bool ScrollRectCenterForm::FollowsHeldDirection() const { return SelectFormsManager::IsArrowLock(); }

void ScrollRectCenterForm::InputAction1() {
    // A second confirm ends the scrolling that the first one began.
    if (InputAction2()) return;
    SelectFormsManager::SetArrowLock(true);
    Scroll().OnBeginDrag({});
}

bool ScrollRectCenterForm::InputAction2() {
    if (!SelectFormsManager::IsArrowLock()) return false;
    SelectFormsManager::SetArrowLock(false);
    Scroll().OnEndDrag({});
    return true;
}

bool ScrollRectCenterForm::InputMove(Vec2 move) {
    if (!SelectFormsManager::IsArrowLock()) return SelectInputManager::ButtonMove(move, *this);
    ScrollView& view = Scroll();
    // A full direction covers one viewport size per second: a width of 600 gives 10 in 1/60
    // second. An axis that the view doesn't scroll is multiplied by 0.
    const Vec2 way = move * Vec2(view.horizontal, view.vertical) * view.Viewport().ScreenBox().Size() * Time::Delta();
    view.content->GetObject().SetPosition(view.content->GetObject().Position() + Vec3(way, 0));
    if (auto* snapping = dynamic_cast<ScrollRectOnCenter*>(&view)) snapping->CheckContentPos();
    return false;
}

void ScrollRectCenterForm::Describe(Fields<ScrollRectCenterForm>& f) {
    f.Base<ScrollRectForm>();
    f("wireRect", &ScrollRectCenterForm::wireRect);
}
REGISTER(ScrollRectCenterForm);

}  // namespace tallivar
