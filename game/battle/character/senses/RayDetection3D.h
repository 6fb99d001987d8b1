#pragma once

#include <optional>
#include <span>

#include "engine/core/Event.h"
#include "engine/physics/Sensors.h"

namespace tallivar {

class CharacterTotalController;
class GravityMotor;
class RayController3DBase;

// The base class of a character's detections. In each update it decides whether to use the sensor on its object, and aims the sensor.
class RayDetection3D : public Component {
public:
    Ref<RayController3DBase> controller;  // the character's senses; null for some detections of skills
    Event<RayDetection3D&> onRayOver;     // raised after each cast of the sensor

    void Init(RayController3DBase* owner);
    virtual void Init() {}

    // Resets the detection, and casts if its checks allow it. Checks that need a motor return false without one.
    void StartDetection(GravityMotor* motor);
    // Whether the detection has cast in the current update.
    bool Enable() const { return enable_; }

    virtual void DetectionReset() { enable_ = false; }
    virtual bool CheckToRay(GravityMotor* motor) = 0;
    virtual bool RayActionCheck() { return true; }
    virtual void RayToGetHit() = 0;
    void RayOverAction() { onRayOver.Raise(*this); }

    virtual Sensor* GetSensor() = 0;
    // The objects that the sensor has detected. Empty if there is no sensor.
    std::span<const SensorSignal> SignalList();

protected:
    // Metres by which a cast is smaller than the body, so that it doesn't start inside something that the body touches.
    static constexpr float bodyMargin = 0.1f;

    CharacterTotalController* Character() const;
    // Returns the motor's current direction in the world. If there is none, returns the side that the character faces.
    Vec3 Heading(const GravityMotor& motor) const;
    void PlaceAbove(const GravityMotor& motor, float height);
    // Makes the sensor ignore the colliders that the character's senses list in `ignoreColliderList`, such as the character's own.
    void ShareIgnoreList(Sensor* sensor) const;

    bool enable_ = false;
};

class RayDetectionRaySensor : public RayDetection3D {
public:
    RaySensor* GetSensor() override;
    // What the sensor's latest cast has hit. Empty if it has hit nothing.
    std::optional<RayHit> SensorHit();
    void RayToGetHit() override;

private:
    Ref<RaySensor> raySensor_;
};

class RayDetectionRangeSensor : public RayDetection3D {
public:
    RangeSensor* GetSensor() override;
    // The nearest object that the sensor's latest cast has found, or null.
    SceneObject* SensorHit();
    void RayToGetHit() override;

private:
    Ref<RangeSensor> rangeSensor_;
};

// A detection with a `SightSensor`, which uses the results of a range sensor.
class RayDetectionLosSensor : public RayDetection3D {
public:
    SightSensor* GetSensor() override;
    RangeSensor* GetRangeSensor();
    std::span<const SightSensor::Sight> LosResults();
    // The nearest object in the sensor's range, even if something hides it.
    SceneObject* Hit();
    // Returns the character that the sensor sees. Null if something hides the object, or if it isn't a character.
    static CharacterTotalController* CharacterSeenIn(const SightSensor::Sight& sight);
    void RayToGetHit() override;

protected:
    // Sets the range in metres of the sight sensor and of the range sensor that it uses. Returns false if one of them is missing.
    bool SetReach(float metres);

private:
    Ref<SightSensor> losSensor_;
};

}  // namespace tallivar
