#pragma once

#include <optional>
#include <span>

#include "engine/core/Event.h"
#include "engine/physics/Sensors.h"

namespace tallivar {

class CharacterTotalController;
class GravityMotor;
class RayController3DBase;

// One sense of a character: it decides in each pass whether to pulse the sensor on its object, and aims it first.
class RayDetection3D : public Component {
public:
    Ref<RayController3DBase> controller;  // none for some that skills own
    Event<RayDetection3D&> onRayOver;     // after each cast

    void Init(RayController3DBase* owner);
    virtual void Init() {}

    // One pass: reset, check, cast. Checks that need a motor refuse without one.
    void StartDetection(GravityMotor* motor);
    // Whether it was cast in this pass.
    bool Enable() const { return enable_; }

    virtual void DetectionReset() { enable_ = false; }
    virtual bool CheckToRay(GravityMotor* motor) = 0;
    virtual bool RayActionCheck() { return true; }
    virtual void RayToGetHit() = 0;
    void RayOverAction() { onRayOver.Raise(*this); }

    virtual Sensor* GetSensor() = 0;
    // Empty without a sensor.
    std::span<const SensorSignal> SignalList();

protected:
    // A fitted cast is so much smaller than the body, and so starts clear of what that touches.
    static constexpr float bodyMargin = 0.1f;

    CharacterTotalController* Character() const;
    // Where the character is heading, in the world; while it stands, the side that it faces.
    Vec3 Heading(const GravityMotor& motor) const;
    void PlaceAbove(const GravityMotor& motor, float height);
    // Makes a sensor ignore the controller's own colliders.
    void ShareIgnoreList(Sensor* sensor) const;

    bool enable_ = false;
};

// A detection with a `RaySensor`.
class RayDetectionRaySensor : public RayDetection3D {
public:
    RaySensor* GetSensor() override;
    // What the last cast hit.
    std::optional<RayHit> SensorHit();
    void RayToGetHit() override;

private:
    Ref<RaySensor> raySensor_;
};

// A detection with a `RangeSensor`.
class RayDetectionRangeSensor : public RayDetection3D {
public:
    RangeSensor* GetSensor() override;
    // The nearest object that the last cast found, or null.
    SceneObject* SensorHit();
    void RayToGetHit() override;

private:
    Ref<RangeSensor> rangeSensor_;
};

// A detection with a `SightSensor`, and the range sensor that feeds it.
class RayDetectionLosSensor : public RayDetection3D {
public:
    SightSensor* GetSensor() override;
    RangeSensor* GetRangeSensor();
    std::span<const SightSensor::Sight> LosResults();
    // The nearest object in range, seen or not.
    SceneObject* Hit();
    // Null if it is out of sight or no character.
    static CharacterTotalController* CharacterSeenIn(const SightSensor::Sight& sight);
    void RayToGetHit() override;

protected:
    // Sets how far both sensors reach. False if one is missing.
    bool SetReach(float metres);

private:
    Ref<SightSensor> losSensor_;
};

}  // namespace tallivar
