// Seeing a target, and seeing an attack coming.
#pragma once

#include <optional>

#include "game/battle/character/senses/RayController.h"

namespace tallivar {

// Looks from chest height the way the character is heading or facing.
class Detection3DToSeekTarget : public RayDetectionLosSensor {
public:
    static void Describe(Fields<Detection3DToSeekTarget>& f);

    float height = 1.2f;
    bool isOpenSeek = true;
    // Skips so many passes between casts, and repeats the last result in them
    bool needReduceFrame = false;
    int reduceFrame = 1;

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;
    void RayToGetHit() override;

private:
    int currentFrame_ = 0;
};

// Looks all around, up to a range that the AI sets.
class Detection3DToCheckAttack final : public Detection3DToSeekTarget {
public:
    static void Describe(Fields<Detection3DToCheckAttack>& f);

    float range = 0;

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor*) override { return isOpenSeek && SetReach(range); }
};

// Finds the first visible character that isn't hidden.
class RayHandle3DToSeekTarget : public RayHandle3D {
public:
    const std::optional<SightSensor::Sight>& TarResult() const { return tarResult_; }
    // The character of that result, or null.
    CharacterTotalController* Target() const;
    // Raised in every pass, changed or not.
    Event<RayHandle3DToSeekTarget&> OnTarResultChange;
    Detection3DToSeekTarget* Detection() const { return detection_.Get(); }

    virtual std::optional<SightSensor::Sight> CheckTarget(CharacterTotalController& total);
    void Init() override;
    bool CheckRay() override;
    void TriggerDispose(GravityMotor* motor) override;
    void TriggerDisposeFalse(GravityMotor*) override { SetTarResult(std::nullopt); }

private:
    void SetTarResult(const std::optional<SightSensor::Sight>& result);

    Ref<Detection3DToSeekTarget> detection_;
    std::optional<SightSensor::Sight> tarResult_;
};

// Finds the first visible character that may hit this one and is about to.
class RayHandle3DToCheckAttack final : public RayHandle3D {
public:
    const std::optional<SightSensor::Sight>& TarResult() const { return tarResult_; }
    // The character of that result, or null.
    CharacterTotalController* Attacker() const;
    Detection3DToCheckAttack* Detection() const { return detection_.Get(); }

    static bool CheckTotalAttack(const CharacterTotalController& attacker, const CharacterTotalController& target);
    void Init() override;
    bool CheckRay() override;
    void TriggerDispose(GravityMotor* motor) override;
    void TriggerDisposeFalse(GravityMotor*) override { tarResult_.reset(); }

private:
    Ref<Detection3DToCheckAttack> detection_;
    std::optional<SightSensor::Sight> tarResult_;
};

}  // namespace tallivar
