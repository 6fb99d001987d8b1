/*
 * Glides a group to its chosen child, and switches graphics on and off as they scroll in and out
 * of view. A choice turns tracking off and, after a short wait, MoveStart sets the target that
 * Glide approaches frame by frame; tracking resumes shortly after arrival. While tracking is on,
 * each change of the scroll view picks the nearest child, and lifting the finger turns that pick
 * into a choice. The flags isTracking_, isChange_ and isMove_ keep the component's own scrolling
 * apart from the user's. The visibility helper works independently and reacts to the same scroll
 * event.
 */
#include "game/spare/ui/components/lists/GroupScroll.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/LayoutGroups.h"
#include "game/spare/ui/components/lists/ScrollRectOnCenter.h"

namespace tallivar {
namespace {

// Seconds between choosing, scrolling and listening again, so that the layout and the scroll view are updated in between.
constexpr float settlingTime = 0.02f;
constexpr float arrivalDistance = 5;

bool FirstFingerLifted() {
    const std::span<const Touch> touches = The<Devices>().Touches();
    return !touches.empty() && touches.front().phase == Touch::Phase::Ended;
}

// Toggles and input fields enable and disable these graphics themselves.
bool IsMarkOfOffToggle(const Graphic& graphic) {
    const Toggle* toggle = graphic.GetObject().InParents<Toggle>();
    return toggle && !toggle->IsOn() && toggle->mark == &graphic.GetObject();
}

bool IsPlaceholderOfFilledField(const Graphic& graphic) {
    const InputField* field = graphic.GetObject().InParents<InputField>();
    return field && !field->Text().empty() && field->placeholder == &graphic;
}

}  // namespace

// ---- Choosing

void GroupScrollOnCenter::Describe(Fields<GroupScrollOnCenter>& f) {
    f("group", &GroupScrollOnCenter::group_);
    f("scroll", &GroupScrollOnCenter::scroll_);
    f("speed", &GroupScrollOnCenter::speed);
    f("fontSize", &GroupScrollOnCenter::fontSize);
}
REGISTER(GroupScrollOnCenter);

void GroupScrollOnCenter::Init() {
    if (!group_) group_ = GetObject().InChildren<LineGroup>();
    if (!scroll_) scroll_ = GetObject().InParents<ScrollView>();
    // Init runs on creation and again from ScrollInit, so this check keeps the listener from being
    // added twice.
    if (scroll_ && !scroll_->changed.Has(this, &GroupScrollOnCenter::ScrollMoveEnd)) {
        scroll_->changed.Add(this, &GroupScrollOnCenter::ScrollMoveEnd);
    }
}

void GroupScrollOnCenter::ScrollInit(const std::function<void()>& extraClickAction) {
    Init();
    for (SceneObject* child : Children()) {
        Button* button = child->Get<Button>();
        if (!button) continue;
        // Clearing first means that a repeated ScrollInit doesn't stack listeners. Only the
        // present children get one, so call ScrollInit again after adding children with buttons.
        // The child is chosen before the extra action runs.
        button->clicked.RemoveAll();
        button->clicked.Add(this, [this, child] { ButtonChooseSelf(*child); });
        if (extraClickAction) button->clicked.Add(this, extraClickAction);
    }
    ButtonChooseSelf(0);
}

void GroupScrollOnCenter::ButtonChooseSelf(int index) {
    currentChildIndex_ = Children().empty() ? -1 : index;
    if (Children().empty()) return;
    // With tracking off, the scroll events of the coming glide can't replace the choice. A pending
    // AddMove from an earlier glide has to be cancelled too, as it would turn tracking on again
    // halfway.
    isTracking_ = isChange_ = false;
    CancelCalls(&GroupScrollOnCenter::AddMove);
    Call(&GroupScrollOnCenter::MoveStart, settlingTime);
    // Called after the index is set, so the action can read CurrentChildIndex, but before the
    // group has begun to move towards the child.
    if (changeAction) changeAction();
}

void GroupScrollOnCenter::ButtonChooseSelf(const SceneObject& child) {
    if (group_ && child.Parent() == &group_->GetObject()) ButtonChooseSelf(child.SiblingIndex());
}

void GroupScrollOnCenter::ButtonChooseSelf(std::string_view key, const ChildChooseHandler& handler) {
    for (const SceneObject* child : Children()) {
        if (handler ? handler(*child, key) : child->Name() == key) return ButtonChooseSelf(*child);
    }
    ButtonChooseSelf(0);
}

// Despite its name, this runs at every change of the scroll view and not just at the end of a
// movement. It gives back the inertia that Glide took away, and it only notes the nearest child:
// the group is aligned once OnFrame sees the finger lifted.
void GroupScrollOnCenter::ScrollMoveEnd() {
    if (!isTracking_ || Children().empty()) return;
    isChange_ = true;
    scroll_->inertia = true;
    scroll_->deceleration = 0.01f;
    const auto distance = [this](const SceneObject* child) { return std::abs(WayToStart(*child)); };
    currentChildIndex_ = (*std::ranges::min_element(Children(), {}, distance))->SiblingIndex();
    ChooseEnd();
}

// ---- Scrolling to the chosen child

std::span<SceneObject* const> GroupScrollOnCenter::Children() const {
    return group_ ? group_->GetObject().Children() : std::span<SceneObject* const>();
}

Axis GroupScrollOnCenter::Along() const { return group_.As<Column>() ? Vertical : Horizontal; }

float GroupScrollOnCenter::WayToStart(const SceneObject& child) const {
    const Axis along = Along();
    const Rect* rect = Rect::Of(&child);
    // The way the group still has to go, with its sign. In a row with a padding of 10, a group at
    // 0 and a child at 210, it is -200; once the group is at -200, it is 0.
    return group_->Padding()[along] - group_->GetRect().AnchoredPosition()[along] - (rect ? rect->AnchoredPosition()[along] : 0);
}

void GroupScrollOnCenter::MoveStart() {
    // The index isn't checked when it is chosen, and children may have gone during the wait.
    // Without a target, tracking has to resume here because no glide will end and do it.
    if (currentChildIndex_ < 0 || currentChildIndex_ >= std::ssize(Children())) return AddMove();
    targetPos_ = group_->GetRect().AnchoredPosition();
    targetPos_[Along()] += WayToStart(*Children()[currentChildIndex_]);
    isMove_ = true;
}

void GroupScrollOnCenter::OnFrame() {
    if (isChange_ && FirstFingerLifted()) ButtonChooseSelf(currentChildIndex_);
    if (isMove_ && group_) Glide();
}

void GroupScrollOnCenter::Glide() {
    if (scroll_) scroll_->inertia = false;
    Rect& rect = group_->GetRect();
    const Vec2 next = Lerp(rect.AnchoredPosition(), targetPos_, Time::Delta() * speed);
    // At a speed of 20 and frames of 0.02 seconds, each step covers 0.4 of the way: from 100 units
    // the rest is 60, 36, 21.6, 13, 7.8 and then 4.7, which is below arrivalDistance, so the sixth
    // step jumps to the target.
    isMove_ = glm::distance(next, targetPos_) >= arrivalDistance;
    rect.SetAnchoredPosition(isMove_ ? next : targetPos_);
    if (!isMove_) Call(&GroupScrollOnCenter::AddMove, settlingTime);
    ChooseEnd();
}

void GroupScrollOnCenter::DefalutMoveChange() {
    for (const SceneObject* child : Children()) {
        const Rect* rect = Rect::Of(child);
        Label* label = child->InChildren<Label>();
        if (!rect || !label) continue;
        const float place = (group_->GetRect().AnchoredPosition() + rect->AnchoredPosition())[Along()];
        label->SetSize(fontSize);
        // The distance is given in child sizes, so 80 units at a size of 40 become 2. The lower
        // limit of 1 prevents a division by zero for a child without size.
        ShowOnDrum(*label, std::abs(place) / std::max(rect->Size()[Along()], 1.f));
    }
}

// ---- Hiding graphics out of view

void GroupScrollShowHelper::Describe(Fields<GroupScrollShowHelper>& f) {
    f("type", &GroupScrollShowHelper::type);
    f("dependCanvasCenter", &GroupScrollShowHelper::dependCanvasCenter);
}
REGISTER(GroupScrollShowHelper);

void GroupScrollShowHelper::OnStarted() {
    scroll_ = GetObject().InParents<ScrollView>();
    if (scroll_) scroll_->changed.Add(this, &GroupScrollShowHelper::ScrollChangeToShow);
}

void GroupScrollShowHelper::ScrollChangeToShow() {
    if (!scroll_ || GetObject().ChildCount() == 0) return;
    const Axis along = type == ShowType::Horizontal || (type == ShowType::None && Get<Row>()) ? Horizontal : Vertical;
    const Canvas* canvas = dependCanvasCenter ? Canvas::Nearest(GetObject()) : nullptr;
    const Area sight = (canvas ? canvas->GetRect() : scroll_->GetRect()).ScreenBox();

    graphics_.clear();
    GetObject().CollectInChildren(graphics_);
    for (Graphic* graphic : graphics_) {
        const Area box = graphic->GetRect().ScreenBox();
        // Only the scrolling direction counts, and touching the border isn't enough. With a view
        // from 0 to 500, a box from 480 to 560 is seen, and one from 500 to 560 isn't.
        const bool seen = box.max[along] > sight.min[along] && box.min[along] < sight.max[along];
        if (seen ? !IsPlaceholderOfFilledField(*graphic) : !IsMarkOfOffToggle(*graphic)) graphic->SetEnabled(seen);
        // The handlers are called for each graphic at every scroll event, not just when it appears
        // or disappears, so they should be cheap and bear repetition.
        if (const auto& handler = seen ? showHandler : unShowHandler) handler(graphic->GetRect());
    }
}

}  // namespace tallivar
