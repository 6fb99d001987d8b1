/*
 * Carries a detection from its checks to its hits. `StartDetection` clears the result of the
 * previous update, lets the derived class decide and aim in `CheckToRay`, and then casts. The
 * derived classes look up their sensor on first use and give it the colliders to ignore at that
 * moment, so `Init(owner)` has to come before the first call of `GetSensor`.
 */
#include "game/battle/character/senses/RayDetection3D.h"

#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/senses/RayController.h"

namespace tallivar {

void RayDetection3D::Init(RayController3DBase* owner) {
    controller = owner;
    // The owner is already stored here, so an override of `Init` can reach the character through
    // `controller`.
    Init();
}

void RayDetection3D::StartDetection(GravityMotor* motor) {
    DetectionReset();
    if (!CheckToRay(motor)) return;
    RayToGetHit();
    // Also runs if `RayToGetHit` found no sensor. Listeners can tell from `Enable`, which is then
    // false.
    RayOverAction();
}

std::span<const SensorSignal> RayDetection3D::SignalList() {
    const Sensor* sensor = GetSensor();
    return sensor ? sensor->Signals() : std::span<const SensorSignal>();
}

CharacterTotalController* RayDetection3D::Character() const { return controller ? controller->total.Get() : nullptr; }

Vec3 RayDetection3D::Heading(const GravityMotor& motor) const {
    const Vec3 direction = motor.CurrentDir();
    // A motor at rest has a zero direction, which can't aim a sensor. The fallback is the motor's
    // own x axis, with the sign from `Facing`, or +1 without a character.
    return motor.TransToWorldDir(Equal(direction, {}) ? Vec3(Character() ? Character()->Facing() : 1, 0, 0) : direction);
}

void RayDetection3D::PlaceAbove(const GravityMotor& motor, float height) {
    // The up vector is normalised, so `height` keeps its length: 1.2 with an up vector of (0, 2,
    // 0) moves the object up by 1.2, not 2.4.
    GetObject().SetPosition(motor.GetObject().Position() + Normalised(motor.MotorUp()) * height);
}

void RayDetection3D::ShareIgnoreList(Sensor* sensor) const {
    if (!sensor || !controller) return;
    sensor->ignored.clear();
    for (const Ref<Collider>& collider : controller->ignoreColliderList) {
        if (collider) sensor->ignored.emplace_back(collider->GetObject());
    }
}

RaySensor* RayDetectionRaySensor::GetSensor() {
    // If the sensor is missing, the reference stays null and the next call searches again.
    if (!raySensor_) ShareIgnoreList((raySensor_ = Get<RaySensor>()).Get());
    return raySensor_.Get();
}

std::optional<RayHit> RayDetectionRaySensor::SensorHit() { return GetSensor() ? raySensor_->Hit() : std::nullopt; }

void RayDetectionRaySensor::RayToGetHit() {
    if (!GetSensor()) return;
    enable_ = true;
    raySensor_->Pulse();
}

RangeSensor* RayDetectionRangeSensor::GetSensor() {
    if (!rangeSensor_) ShareIgnoreList((rangeSensor_ = Get<RangeSensor>()).Get());
    return rangeSensor_.Get();
}

SceneObject* RayDetectionRangeSensor::SensorHit() {
    const SensorSignal* nearest = GetSensor() ? rangeSensor_->Nearest() : nullptr;
    return nearest ? nearest->object.Get() : nullptr;
}

void RayDetectionRangeSensor::RayToGetHit() {
    if (!GetSensor()) return;
    enable_ = true;
    rangeSensor_->Pulse();
}

SightSensor* RayDetectionLosSensor::GetSensor() {
    // The sight sensor works on what its range sensor finds, so the ignore list goes to the range
    // sensor.
    if (!losSensor_ && (losSensor_ = Get<SightSensor>())) ShareIgnoreList(losSensor_->range.Get());
    return losSensor_.Get();
}

RangeSensor* RayDetectionLosSensor::GetRangeSensor() { return GetSensor() ? losSensor_->range.Get() : nullptr; }

std::span<const SightSensor::Sight> RayDetectionLosSensor::LosResults() {
    return GetSensor() ? losSensor_->Sights() : std::span<const SightSensor::Sight>();
}

SceneObject* RayDetectionLosSensor::Hit() {
    const SensorSignal* nearest = GetRangeSensor() ? GetRangeSensor()->Nearest() : nullptr;
    return nearest ? nearest->object.Get() : nullptr;
}

void RayDetectionLosSensor::RayToGetHit() {
    // A range sensor is only returned through the sight sensor, so this one test covers both.
    if (!GetRangeSensor()) return;
    enable_ = true;
    losSensor_->PulseAll();
}

bool RayDetectionLosSensor::SetReach(float metres) {
    RangeSensor* range = GetRangeSensor();
    if (range) losSensor_->distance = range->shape.radius = metres;
    return range != nullptr;
}

CharacterTotalController* RayDetectionLosSensor::CharacterSeenIn(const SightSensor::Sight& sight) {
    return sight.visible && sight.signal.object ? sight.signal.object->Get<CharacterTotalController>() : nullptr;
}

}  // namespace tallivar
