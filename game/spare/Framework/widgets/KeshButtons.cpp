/*
 * Implements buttons as a set of raised states, of which the strongest is shown. Pointer events
 * pass the left button filter, then OnHover and OnPress update the effects, the state and the
 * listeners in that order. Every state change ends in OnUpdateState, which calls OnSetStateHandle
 * only when the shown state differs or the caller forces it. The two subclasses override just that
 * handler, to swap a sprite or to activate one of several objects.
 */
#include "game/spare/Framework/widgets/KeshButtons.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Cutout.h"
#include "game/Framework/colliders/Picking.h"
#include "game/spare/Framework/widgets/ButtonEffects.h"
#include "game/spare/Framework/widgets/Raising.h"

namespace tallivar {
namespace {

constexpr float fakePressSeconds = 0.25f;

// Returns a reference to one of its arguments, so both must outlive the use of the result.
template <class Look>
const Look& OrElse(const Look& look, const Look& normal) {
    return look ? look : normal;
}

}  // namespace

void BaseKeshUIButton::Describe(Fields<BaseKeshUIButton>& f) {
    f("onClick", &BaseKeshUIButton::onClick);
    f("onPressDown", &BaseKeshUIButton::onPressDown);
    f("onPressUp", &BaseKeshUIButton::onPressUp);
    f("onHoverIn", &BaseKeshUIButton::onHoverIn);
    f("onHoverOut", &BaseKeshUIButton::onHoverOut);
    f.Operation("SetIsEnabled", &BaseKeshUIButton::SetIsEnabled);
    f.Operation("FakeDown", &BaseKeshUIButton::FakeDown);
}
REGISTER(BaseKeshUIButton);

BaseKeshUIButton* BaseKeshUIButton::Current() { return Raising<BaseKeshUIButton>::Current(); }

// The effects are gathered once, so one that is added to the object later isn't notified.
void BaseKeshUIButton::OnAwake() { std::ranges::copy(GetObject().GetAll<BaseKeshButtonEffect>(), std::back_inserter(effects_)); }

void BaseKeshUIButton::OnEnabled() {
    // The collider may have been switched while the button was disabled, so the Disabled flag is
    // taken afresh. Other raised states are left as they are.
    SetRaised(State::Disabled, !IsEnabled(), true);
    OnUpdateState(true);
}

// Both the component and a collider must be enabled. Without a collider the result is false,
// whatever the component says.
bool BaseKeshUIButton::IsEnabled() const {
    const Component* collider = AnyColliderOf(GetObject());
    return Enabled() && collider && collider->Enabled();
}

void BaseKeshUIButton::SetIsEnabled(bool enabled) {
    if (enabled == IsEnabled()) return;
    Component* collider = AnyColliderOf(GetObject());
    // With no collider to switch, only the component itself can be enabled.
    if (!collider) return SetEnabled(enabled);
    collider->SetEnabled(enabled);
    // The collider is shared by all buttons on the object, so each of them must change its state.
    // ChangeState also drops a hover or press that was raised before, which would otherwise show
    // again after enabling.
    for (BaseKeshUIButton* button : GetObject().GetAll<BaseKeshUIButton>())
        button->ChangeState(enabled ? State::Normal : State::Disabled, false);
}

void BaseKeshUIButton::OnEnter(const PointerEvent& event) {
    if (IsLeftMouse(event)) OnHover(true);
}

void BaseKeshUIButton::OnExit(const PointerEvent& event) {
    if (IsLeftMouse(event)) OnHover(false);
}

void BaseKeshUIButton::OnDown(const PointerEvent& event) {
    if (IsLeftMouse(event)) OnPress(true);
}

void BaseKeshUIButton::OnUp(const PointerEvent& event) {
    if (IsLeftMouse(event)) OnPress(false);
}

void BaseKeshUIButton::OnClick(const PointerEvent& event) {
    // While a listener of any button event runs, Current is set, and a click that arrives then is
    // dropped rather than raised inside the other.
    if (IsLeftMouse(event) && IsEnabled() && !Current()) Raising<BaseKeshUIButton>::Raise(*this, onClick);
}

void BaseKeshUIButton::OnHover(bool isOver, bool raiseEvent) {
    if (!IsEnabled()) return;
    for (const Ref<BaseKeshButtonEffect>& effect : effects_) {
        if (effect) effect->OnHover(isOver);
    }
    // The state is set before the event is raised, so listeners already see the new one.
    SetRaised(State::Hover, isOver, false);
    if (raiseEvent) Raising<BaseKeshUIButton>::Raise(*this, isOver ? onHoverIn : onHoverOut);
}

void BaseKeshUIButton::OnPress(bool isPressed, bool raiseEvent) {
    if (!IsEnabled()) return;
    for (const Ref<BaseKeshButtonEffect>& effect : effects_) {
        // The hover state tells the effects where to go on release: back to the hovered pose if
        // the pointer is still over the button, otherwise to rest.
        if (effect) effect->OnPress(isPressed, HasState(State::Hover));
    }
    SetRaised(State::Pressed, isPressed, false);
    if (raiseEvent) Raising<BaseKeshUIButton>::Raise(*this, isPressed ? onPressDown : onPressUp);
}

// Only the component must be enabled here, not the collider. Neither the effects nor the listeners
// are told.
void BaseKeshUIButton::FakeDown() {
    if (!Enabled()) return;
    AddState(State::Pressed, true);
    // Restarts the time: fake presses at 0 and 0.1 seconds end together at 0.35, whereas the first
    // call would otherwise end the second press at 0.25.
    CancelCalls(&BaseKeshUIButton::EndFakeDown);
    Call(&BaseKeshUIButton::EndFakeDown, fakePressSeconds);
}

// The value of the state is its bit in raised_, so the bitset must have room for each value of
// State.
void BaseKeshUIButton::SetRaised(State state, bool raised, bool immediate) {
    raised_[static_cast<int>(state)] = raised;
    OnUpdateState(immediate);
}

void BaseKeshUIButton::ChangeState(State state, bool immediate) {
    // Cleared directly rather than through RemoveState, so that no state in between is shown.
    // Raising Normal afterwards sets a bit that OnUpdateState doesn't look at, which has the same
    // effect as no state at all.
    raised_.reset();
    AddState(state, immediate);
}

void BaseKeshUIButton::CleanState(bool immediate) {
    raised_.reset();
    OnUpdateState(immediate);
}

void BaseKeshUIButton::OnUpdateState(bool immediate, bool force) {
    State strongest = State::Normal;
    // Goes from weak to strong, so the last match wins: with Hover and Pressed raised, Pressed is
    // shown, and when Pressed is removed, Hover returns.
    for (const State state : {State::Hover, State::Pressed, State::Disabled}) {
        if (HasState(state)) strongest = state;
    }
    // shown_ is replaced before the handler is called, so a state change made inside the handler
    // is compared with the new state.
    if (std::exchange(shown_, strongest) != strongest || force) OnSetStateHandle(strongest, immediate);
}

void KeshUIButton::Describe(Fields<KeshUIButton>& f) {
    f.Base<BaseKeshUIButton>();
    f("spRender", &KeshUIButton::spRender);
    f("normalSprite", &KeshUIButton::normalSprite);
    f("hoverSprite", &KeshUIButton::hoverSprite);
    f("pressedSprite", &KeshUIButton::pressedSprite);
    f("disabledSprite", &KeshUIButton::disabledSprite);
}
REGISTER(KeshUIButton);

void KeshUIButton::SetSprite(const AssetRef<Sprite>& sprite) {
    if (spRender && spRender->Picture() != sprite) spRender->SetPicture(sprite);
}

void KeshUIButton::OnSetStateHandle(State state, bool) {
    switch (state) {
        case State::Normal: return SetSprite(normalSprite);
        case State::Hover: return SetSprite(OrElse(hoverSprite, normalSprite));
        case State::Pressed: return SetSprite(OrElse(pressedSprite, normalSprite));
        case State::Disabled: return SetSprite(OrElse(disabledSprite, normalSprite));
    }
}

void KeshUIAdvanceButton::Describe(Fields<KeshUIAdvanceButton>& f) {
    f.Base<BaseKeshUIButton>();
    f("normalObject", &KeshUIAdvanceButton::normalObject);
    f("hoverObject", &KeshUIAdvanceButton::hoverObject);
    f("pressObject", &KeshUIAdvanceButton::pressObject);
    f("disableObject", &KeshUIAdvanceButton::disableObject);
}
REGISTER(KeshUIAdvanceButton);

void KeshUIAdvanceButton::ShowObject(const Ref<SceneObject>& shown) {
    if (!shown) return;
    for (const Ref<SceneObject>& look : {normalObject, hoverObject, pressObject, disableObject}) {
        // Compares objects, not fields, so an object that serves two states stays active for both.
        if (look) look->SetActive(look == shown);
    }
}

void KeshUIAdvanceButton::OnSetStateHandle(State state, bool) {
    switch (state) {
        case State::Normal: return ShowObject(normalObject);
        case State::Hover: return ShowObject(OrElse(hoverObject, normalObject));
        // No fallback here: an empty pressObject leaves the current object visible, because
        // ShowObject returns early.
        case State::Pressed: return ShowObject(pressObject);
        case State::Disabled: return ShowObject(OrElse(disableObject, normalObject));
    }
}

}  // namespace tallivar
