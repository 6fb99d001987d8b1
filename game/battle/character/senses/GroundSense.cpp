/*
 * Finds out in each update whether a character is on the ground, near it or in the air, and passes
 * the result to the motor, the animator and the event listeners. The detection places and aims the
 * sensor; the handle sorts the hit by distance and keeps it, with the surface component of its
 * collider, for the motor and the effect and sound queries. TriggerDispose reads the sensor
 * unchecked, so it may only run after CheckRay has returned true, unless defaultToGround is set.
 */
#include "game/battle/character/senses/GroundSense.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/motion/GroundSmoothComponent.h"
#include "game/config/settings/BattleSettings.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

void Detection3DToGround::Describe(Fields<Detection3DToGround>& f) {
    f("updatePos", &Detection3DToGround::updatePos);
    f("autoFitter", &Detection3DToGround::autoFitter);
    f("radius", &Detection3DToGround::radius);
    f("height", &Detection3DToGround::height);
    f("outDis", &Detection3DToGround::outDis);
    f("farDis", &Detection3DToGround::farDis);
}
REGISTER(Detection3DToGround);

void Detection3DToGround::Init() {
    const CharacterTotalController* total = Character();
    // With autoFitter off, the sensor keeps its own direction, size, length and place.
    if (!autoFitter || !total) return;
    radius = total->Radius() - bodyMargin;
    height = total->Height() - bodyMargin;
    if (RaySensor* sensor = GetSensor()) {
        sensor->direction = SensorDirection::Up;
        sensor->radius = radius;
        sensor->length = farDis + 1.25f * height;
    }
    if (total->Motor()) PlaceSensor(*total->Motor());
}

void Detection3DToGround::PlaceSensor(const GravityMotor& motor) {
    PlaceAbove(motor, 1.25f * radius);
    // The half turn about z points the sensor's up axis downwards in the motor's gravity frame,
    // which is why Init sets the direction to Up.
    GetObject().SetRotation(motor.GravityRotate() * AngleAxis(180, {0, 0, 1}));
}

// Refuses the cast only if the sensor has to be moved and there is no motor to place it by.
bool Detection3DToGround::CheckToRay(GravityMotor* motor) {
    if (updatePos && motor) PlaceSensor(*motor);
    return motor || !updatePos;
}

void RayHandle3DToGround::Init() { detection_ = controller->GetRayDetection<Detection3DToGround>(); }

bool RayHandle3DToGround::CheckRay() { return defaultToGround || (detection_ && detection_->Enable() && detection_->SensorHit()); }

void RayHandle3DToGround::TriggerDispose(GravityMotor*) {
    if (defaultToGround) {
        SetGroundBool(true, true);
        // No hit is read in this mode. A hit kept from before the mode was switched on is still
        // passed to the motor.
        if (groundHit_) TellMotor();
        return;
    }
    const RayHit hit = *detection_->SensorHit();
    // A hit in the last farDis - outDis metres of the cast counts as near the ground, but not on
    // it. With the defaults 0.5 and 0.02, that is the last 0.48 m.
    const bool isGround = hit.distance <= detection_->GetSensor()->length - detection_->farDis + detection_->outDis;
    if (isGround) {
        // The component is looked up only when the collider changes. After ClearGroundSmooth the
        // hit is empty, so the next landing looks it up again.
        if (!groundHit_ || groundHit_->collider != hit.collider) {
            groundComponent_ = hit.collider ? hit.collider->Get<GroundSmoothComponent>() : nullptr;
        }
        groundHit_ = hit;
    } else {
        ClearGroundSmooth();
    }
    // The motor gets the new surface before the ground events are raised.
    TellMotor();
    SetGroundBool(isGround, true);
}

void RayHandle3DToGround::TriggerDisposeFalse(GravityMotor*) {
    ClearGroundSmooth();
    TellMotor();
    SetGroundBool(false, false);
}

void RayHandle3DToGround::ClearGroundSmooth() {
    groundHit_.reset();
    groundComponent_ = nullptr;
}

void RayHandle3DToGround::TellMotor() const {
    CharacterMotor* motor = Character() ? Character()->motor.Get() : nullptr;
    if (motor) groundHit_ ? motor->GetGroundSmooth(*groundHit_, groundComponent_) : motor->ClearGroundSmooth();
}

void RayHandle3DToGround::SetGroundBool(bool isGround, bool isFarGround) {
    // The ground flag goes first, so listeners of onEnterGround and onEnterAir still read the
    // previous value of IsFarGround.
    SetIsGround(isGround);
    SetIsFarGround(isFarGround);
}

void RayHandle3DToGround::SetIsGround(bool isGround) {
    if (isGround != isGround_) (isGround ? onEnterGround : onEnterAir).Raise();
    isGround_ = isGround;
    onSetGround.Raise(isGround);
    TellAnimator(BaseParameters::GroundID, isGround_);
}

void RayHandle3DToGround::SetIsFarGround(bool isFarGround) {
    if (isFarGround != isFarGround_) onFarGroundChange.Raise(isFarGround_, isFarGround);
    isFarGround_ = isFarGround;
    TellAnimator(BaseParameters::FarGroundID, isFarGround_);
}

void RayHandle3DToGround::TellAnimator(std::uint32_t value, bool flag) const {
    const CharacterTotalController* total = Character();
    // A frozen animator misses the value, but the setters send it at each call and not just on a
    // change, so the next update after the freeze makes up for it.
    if (total && total->Animator() && !(total->extra && total->extra->IsAnimFrozen())) total->Animator()->SetBool(value, flag);
}

// Searches for the surface on demand if the character always counts as grounded, because its ground sense is off then.
GroundSmoothComponent* RayHandle3DToGround::GroundComponent() const {
    if (!defaultToGround || !Character()) return groundComponent_.Get();
    constexpr float reach = 0.5f;
    // The ray starts 0.5 m above the character's position and is 1 m long, so it finds surfaces
    // from 0.5 m above to 0.5 m below that position.
    const Vec3 above = Character()->Position() + Vec3(0, reach, 0);
    const std::optional<RayHit> hit = Physics::Cast({above, {0, -1, 0}}, 2 * reach, LayerMask::Named({"Ground"}));
    return hit ? hit->collider->Get<GroundSmoothComponent>() : nullptr;
}

std::string_view RayHandle3DToGround::GetFXID(std::string_view mainPairID) const {
    const GroundSmoothComponent* ground = GroundComponent();
    const auto* pair = FXPairConfigSetting::instance()->GetPairInfo(mainPairID, ground ? ground->fxPairID : defaultFxPairID, true);
    return pair ? pair->obj : std::string_view();
}

std::string_view RayHandle3DToGround::GetAudioID(std::string_view audioMaterialID) const {
    if (!Visitor::Audio()) return {};
    const GroundSmoothComponent* ground = GroundComponent();
    // A surface without a sound material of its own counts as the default material, just like no
    // surface at all.
    const std::string_view surface = ground && !ground->audioMaterialID.empty() ? ground->audioMaterialID : defaultAudioMaterialID;
    return Visitor::Audio()->RawGetter().GetAudioIdByMaterials({audioMaterialID, surface});
}

}  // namespace tallivar
