// Elements with special behaviour that are only used by templates.
#include "engine/core/Event.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/pointers/Hits.h"
#include "game/common/SimplePool.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/FocusMarks.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"

namespace tallivar {
namespace {

// Reports confirm and cancel to its listeners. Without a listener for cancel, cancel is handled as usual.
class AuthoredEventForm : public Selectable, public IInputAction1, public IInputAction2 {
public:
    static void Describe(Fields<AuthoredEventForm>& f) {
        f.Base<Selectable>();
        f("onAction1", &AuthoredEventForm::onAction1);
        f("onAction2", &AuthoredEventForm::onAction2);
    }

    void InputAction1() override { onAction1.Raise(); }
    bool InputAction2() override {
        const bool heard = !onAction2.Empty();
        onAction2.Raise();
        return heard;
    }

    Event<> onAction1, onAction2;
};
REGISTER(AuthoredEventForm);

// An arrow that can be moved freely within its frame, crossing it in a second. It can be reached from any direction and passes the focus to
// the next element under it.
class ArrowMoveForm : public Selectable,
                      public IInputMove,
                      public IInputAction1,
                      public ISelectMove,
                      public IGetDis,
                      public ICheckDepth,
                      public IRayCheck {
public:
    static void Describe(Fields<ArrowMoveForm>& f) {
        f.Base<Selectable>();
        f("wire", &ArrowMoveForm::wire);
        f("onLimitAction", &ArrowMoveForm::onLimitAction);
    }

    void SelectMove(Vec2 move) override {
        if (const Selectable* from = SelectFormsManager::CurrentSelect()) {
            GetObject().SetPosition({SelectPosHelper::EdgePoint(SelectPosHelper::GetRectData(*from), move), 0});
        }
        SelectFormsManager::SetCurrentSelect(this);
    }

    bool InputMove(Vec2 move) override {
        const Area room = wire->ScreenBox();
        const Vec2 step = move * Time::Delta();
        const Vec2 wanted = Vec2(GetObject().Position()) + step * room.Size(), reached = glm::clamp(wanted, room.min, room.max);
        GetObject().SetPosition({reached, 0});
        if (reached != wanted) onLimitAction.Raise(step * Vec2(glm::notEqual(reached, wanted)));

        const Hit hit = TopHitAt(reached);
        Selectable* below = hit.object ? hit.object->Get<Selectable>() : nullptr;
        if (!below || below == this || !below->Interactable() || !The<FocusMarks>().MayTakeFocus(*below)) return false;
        SelectFormsManager::CurrentSelectMoveChange(*below, move);
        return true;
    }

    bool FollowsHeldDirection() const override { return true; }
    void InputAction1() override {}
    std::optional<float> GetDis(Vec2 itemPos, Vec2 selectPos, Vec2) const override { return glm::distance(itemPos, selectPos); }
    bool CheckDepth(int) const override { return false; }
    bool RayCheck(Vec2) const override { return GetObject().IsActive(); }

    Ref<Rect> wire;
    // Raised while the arrow is pushed against the frame, with the blocked part of the direction times the frame's duration.
    Event<Vec2> onLimitAction;
};
REGISTER(ArrowMoveForm);

// Drags an element by keys: confirm picks it up, directions move it, confirm or cancel drops it. The object's drag handlers do the actual
// moving.
template <class Base>
class Carried : public Base, public IInputAction1, public IInputAction2, public IInputMove, public IExitCurrent {
public:
    void InputAction1() override {
        if (InputAction2()) return;
        Send(&this->GetObject(), Signal::BeginDrag, {.position = Place()});
        SelectFormsManager::SetArrowLock(true);
    }

    bool InputAction2() override {
        if (!IsCarried()) return false;
        PointerEvent event{.position = Place(), .entered = TopHitAt(Place()).object};
        Scratch<Ref<SceneObject>> hovered;
        for (SceneObject* object = event.entered.Get(); object; object = object->Parent()) hovered->emplace_back(object);
        event.hovered = *hovered;
        Send(&this->GetObject(), Signal::EndDrag, event);
        SelectFormsManager::SetArrowLock(false);
        return true;
    }

    bool InputMove(Vec2 move) override {
        if (!IsCarried()) return SelectInputManager::ButtonMove(move, *this->template Get<Selectable>());
        const Canvas& canvas = *Canvas::RootOf(this->GetObject());
        const Area screen = canvas.GetRect().ScreenBox();
        const Vec2 goal = Place() + move * speed * canvas.Scale() * Time::Delta();
        Send(&this->GetObject(), Signal::Drag, {.position = glm::clamp(goal, screen.min, screen.max)});
        return false;
    }

    bool FollowsHeldDirection() const override { return IsCarried(); }
    void Exit() override { InputAction2(); }

    float speed = 300;  // units per second

protected:
    bool IsCarried() const { return SelectFormsManager::IsArrowLock(); }
    virtual Vec2 Place() const { return this->GetObject().Position(); }
};

// A selectable that can be dragged, or that drags another rectangle.
class DragItemForm : public Carried<Selectable>, public IGetRect, public IRayCheck {
public:
    static void Describe(Fields<DragItemForm>& f) {
        f.Base<Selectable>();
        f("speed", &DragItemForm::speed);
        f("targetRect", &DragItemForm::targetRect);
    }

    RectData GetRectData() const override { return SelectPosHelper::GetBaseRectData(Item()); }
    bool RayCheck(Vec2 point) const override {
        if (IsCarried() && SelectFormsManager::CurrentSelect() == this) return GetObject().IsActive();
        return Selectable::At(point) == this;
    }

    Ref<Rect> targetRect;

private:
    const Rect& Item() const { return targetRect ? *targetRect : GetRect(); }
    Vec2 Place() const override { return Item().GetObject().Position(); }
};
REGISTER(DragItemForm);

// A mark that makes another selectable on the same object draggable.
class DragItemNoSelectableForm : public Carried<ActionBaseForm> {
public:
    static void Describe(Fields<DragItemNoSelectableForm>& f) {
        f.Base<ActionBaseForm>();
        f("speed", &DragItemNoSelectableForm::speed);
    }
};
REGISTER(DragItemNoSelectableForm);

}  // namespace
}  // namespace tallivar
