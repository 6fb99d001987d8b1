// Senses for seeing a target and for noticing an attack.
#pragma once

#include <optional>

#include "game/battle/character/senses/RayController.h"

namespace tallivar {

// Looks where the character walks, from the height of its chest. Before its first step, it looks where the character faces.
class Detection3DToSeekTarget : public RayDetectionLosSensor {
public:
    static void Describe(Fields<Detection3DToSeekTarget>& f);

    float height = 1.2f;
    bool isOpenSeek = true;
    // If true, the detection skips `reduceFrame` updates between two casts, and returns the last result meanwhile
    bool needReduceFrame = false;
    int reduceFrame = 1;

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;
    void RayToGetHit() override;

private:
    int currentFrame_ = 0;
};

// Looks in all directions, up to a range that is set by the AI.
class Detection3DToCheckAttack final : public Detection3DToSeekTarget {
public:
    static void Describe(Fields<Detection3DToCheckAttack>& f);

    float range = 0;

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor*) override { return isOpenSeek && SetReach(range); }
};

// Finds a character that the owner of this sense can see. Among several, it is the one created first.
class RayHandle3DToSeekTarget : public RayHandle3D {
public:
    const std::optional<SightSensor::Sight>& TarResult() const { return tarResult_; }
    // The visible character that was found, or null.
    CharacterTotalController* Target() const;
    // Raised in each update, even if the character that was found is still the same.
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

// Finds a visible character that is about to attack and can hit the owner of this sense. Among several, it is the one created first.
class RayHandle3DToCheckAttack final : public RayHandle3D {
public:
    const std::optional<SightSensor::Sight>& TarResult() const { return tarResult_; }
    // The visible character that is about to attack, or null.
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
