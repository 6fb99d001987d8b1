/*
 * Turns a fighter's orders into parameters of its state machine and a velocity for its body. An
 * order sets a flag or a parameter; on each step OnStep clears spent orders and adds the pace of
 * walking or dodging to the slide left by a blow. A "hit" event from the machine enables the
 * weapon's collider for a moment, and if that begins to touch the foe, OnTouch calls TakeBlow on
 * the foe, which answers with its own machine and slide.
 */
#include "tests/engine/duel/Duellist.h"

#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/effects/Particles.h"

namespace tallivar {
namespace {

constexpr float secondsOfABlow = 0.1f;
constexpr float dodgeSpeed = 9.5f;
constexpr float pushOfABlow = 7;
constexpr float braking = 18;

}  // namespace

void Duellist::Approach() {
    FaceFoe();
    walking_ = true;
}

void Duellist::FaceFoe() { model_->SetLocalRotation(foe_->X() < X() ? facingLeft : facingRight); }

void Duellist::Dodge() {
    Machine().SetInt("Dodge", 1);
    GetObject().SetLayer(ownLayer_ + 1);
}

bool Duellist::IsIn(std::string_view state, float normalisedTime) const {
    return Machine().Main().IsNamed(state) && Machine().Main().normalisedTime >= normalisedTime;
}

float Duellist::X() const { return GetObject().Position().x; }

StateMachine& Duellist::Machine() const { return *model_->Get<StateMachine>(); }

float Duellist::Ahead() const { return FacingSign(model_->LocalRotation()); }

void Duellist::OnEnabled() {
    ownLayer_ = GetObject().Layer();
    Machine().onEvent.Add(this, &Duellist::Hear);
}

void Duellist::OnStep() {
    StateMachine& machine = Machine();
    // Orders are cleared only once the machine has left idle, so each is carried out once. Idle
    // with "Dodge" still at 1 means that the dodge hasn't begun, and the layer set by Dodge() has
    // to stay.
    if (!IsFree()) {
        for (const char* order : {"Action1", "Action2", "Dodge"}) machine.SetInt(order, 0);
    } else if (machine.GetInt("Dodge") == 0) {
        GetObject().SetLayer(ownLayer_);
    }
    machine.SetFloat("Move", walking_ ? 1 : 0);

    const float pace = IsIn("Dodge") ? dodgeSpeed : walking_ ? model_->Get<StateFigure>()->skeleton->WalkPace() : 0;
    slide_ = MoveTowards(slide_, 0, braking * Time::Delta());
    Body& body = *Get<Body>();
    // The vertical speed stays the body's own, so that a fall isn't cut short.
    body.SetVelocity({Ahead() * pace + slide_, body.Velocity().y, 0});
}

void Duellist::OnTouch(const ColliderTouch& touch) {
    if (touch.phase == TouchPhase::Ends || !touch.other.GetObject().IsWithin(foe_->GetObject())) return;
    if (!touch.own.IsVolume() && !touch.other.IsVolume()) walking_ = false;
    // Only the beginning of a touch counts, or one swing would strike again while the touch lasts.
    // Weapon against weapon is no blow.
    if (touch.phase == TouchPhase::Begins && weapon_ == &touch.own && foe_->weapon_ != &touch.other) {
        foe_->TakeBlow(touch.other.NearestPointOnBounds(weapon_->GetObject().Position()), Ahead());
    }
}

void Duellist::Hear(const KeyedEvent& event) {
    if (event.name != "hit") return;
    weapon_->SetEnabled(true);
    Call(&Duellist::Sheathe, secondsOfABlow);
}

void Duellist::Sheathe() { weapon_->SetEnabled(false); }

void Duellist::TakeBlow(Vec3 place, float direction) {
    SceneObject& sparks = *CopyTemplate("hit");
    sparks.SetPosition(place);
    sparks.Child("Splinters")->Get<Particles>()->startColour = splinters_;

    // With a mass of 1 the slide starts at 7, is braked to nothing after 7 / 18 = 0.39 seconds and
    // covers about 1.36.
    slide_ = direction * pushOfABlow / std::sqrt(Get<Body>()->Mass());
    Machine().SetTrigger("Hurt");
    Machine().SetBool("Died", --blowsToFall <= 0);
}

void Duellist::Describe(Fields<Duellist>& f) {
    f("foe", &Duellist::foe_);
    f("model", &Duellist::model_);
    f("weapon", &Duellist::weapon_);
    f("splinters", &Duellist::splinters_);
}
REGISTER(Duellist);

}  // namespace tallivar
