/*
 * Moves a drum of items smoothly towards a goal and derives the index from that goal. SetIndex,
 * AddYSize and OnEnd change the goal; OnFrame lets the drum glide after it, carries items that are
 * too far away to the other end, and compares the goal with the index to raise Next or Last.
 * OnCreated must place the items first, since the wrapping relies on their even spacing.
 */
#include "game/spare/Framework/widgets/RollObject.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/common/Numbers.h"
#include "game/common/Transforms.h"

namespace tallivar {
namespace {

constexpr float itemX = -0.08f, backgroundZ = 0.05f, glideRate = 10;
// The index that is shown when the drum is at position zero.
constexpr int indexAtZero = 2;

}  // namespace

void RollObject::Describe(Fields<RollObject>& f) {
    f("index", &RollObject::index_);
    f("spacing", &RollObject::spacing);
    f("bg", &RollObject::bg);
    f("bgReSetSize", &RollObject::bgReSetSize);
    f("digiParent", &RollObject::digiParent);
    f("rollObjectEvent", &RollObject::rollObjectEvent);
    f.Operation("SetIndex", &RollObject::SetIndex);
    f.Operation("Last", &RollObject::Last);
    f.Operation("Next", &RollObject::Next);
    f.Operation("AddYSize", &RollObject::AddYSize);
    f.Operation("OnEnd", &RollObject::OnEnd);
}
REGISTER(RollObject);

void RollObject::OnCreated() {
    for (SceneObject* item : digiParent->Children()) {
        // The signed size lets the first item start one spacing below zero; at spacing 1, the
        // items stand at -1, 0, 1 and so on.
        item->SetLocalPosition({itemX, spacing * static_cast<float>(std::ssize(items_) - 1), 0});
        items_.push_back(item);
    }
    SetIndex(index_);
}

void RollObject::SetIndex(int index) {
    index_ = index;
    // The chosen item then stands one spacing above zero: at spacing 1 and index 3, the drum is at
    // -1 and the item at 2 within it.
    goal_ = {0, spacing * static_cast<float>(indexAtZero - index), 0};
    digiParent->SetLocalPosition(goal_);
    CarryItemsRound();
    FollowGoalWithIndex();
}

void RollObject::OnFrame() {
    // Covers a share of the remaining distance, a fifth at 0.02 s per frame, so the drum slows
    // down near the goal.
    digiParent->SetLocalPosition(Lerp(digiParent->LocalPosition(), goal_, Time::Delta() * glideRate));
    if (bg && bgReSetSize != 0) bg->SetLocalPosition({0, std::fmod(GetLocalY(*digiParent), static_cast<float>(bgReSetSize)), backgroundZ});
    CarryItemsRound();
    FollowGoalWithIndex();
}

void RollObject::OnEnd() {
    // Halfway between two items it moves to the upper one.
    if (spacing != 0) goal_.y = std::floor(goal_.y / spacing + 0.5f) * spacing;
    CarryItemsRound();
    FollowGoalWithIndex();
    Tell(RollObjectEventType::End);
}

void RollObject::CarryItemsRound() {
    const float round = spacing * static_cast<float>(items_.size());
    for (const Ref<SceneObject>& item : items_) {
        if (!item) continue;
        const float height = GetLocalY(*item) + GetLocalY(*digiParent);
        // With 5 items at spacing 1, one at height 3 goes to -2.
        if (std::abs(height) > round / 2) SetLocalY(*item, GetLocalY(*item) - std::copysign(round, height));
    }
}

void RollObject::FollowGoalWithIndex() {
    // A listener that ends the movement would otherwise be notified of the same change again, endlessly.
    if (isChanging_ || spacing == 0) return;
    // Rounding errors may put a sum of spacings slightly below a whole item.
    const float reached = indexAtZero - goal_.y / spacing;
    const int count = static_cast<int>(items_.size()), top = count - 1;
    const int index = LoopIndex(static_cast<int>(reached + std::copysign(1e-3f, reached)), count);
    if (index == index_) return;

    const bool wraps = (index == top && index_ == 0) || (index == 0 && index_ == top);
    isChanging_ = true;
    // With 10 items, 9 to 0 is a step forwards although the number falls, and 0 to 9 is one
    // backwards.
    Tell((index > index_) != wraps ? RollObjectEventType::Next : RollObjectEventType::Last);
    isChanging_ = false;
    state_ = index == top ? RollObjectState::Max : index == 0 ? RollObjectState::Min : RollObjectState::Normal;
    index_ = index;
}

void RollObject::Tell(RollObjectEventType what) {
    OnRollObjectEvent.Raise(what);
    if (IsActiveAndEnabled()) rollObjectEvent.Raise(what);
}

}  // namespace tallivar
