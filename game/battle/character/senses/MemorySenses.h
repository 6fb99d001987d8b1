// Senses that store an event for a short time: a noise that the character heard, and an attacker that hurt it.
#pragma once

#include <optional>

#include "game/assets/Loan.h"
#include "game/battle/character/senses/RayController.h"
#include "game/common/Numerics.h"

namespace tallivar {

class BattleObjectManager;
class DamageBattleComponent;
struct BeHurtInfo;

// Makes a noise when `RayAction<Detection3DToNoiseToAI>()` is called. Characters within its radius and line of sight hear it.
class Detection3DToNoiseToAI final : public RayDetectionLosSensor {
public:
    static void Describe(Fields<Detection3DToNoiseToAI>& f);

    FloatNumeric radius{10};

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor*) override { return false; }
    void RayToGetHit() override;
};

// The base class of senses that remember something for a limited time, such as a noise.
template <class Record>
class RayHandle3DWithMemory : public RayHandle3D {
public:
    void SetLifeTime(float seconds) { lifeTime_ = seconds; }

protected:
    void Remember(const Record& record) {
        record_ = record;
        age_ = 0;
    }
    void Age(float seconds) {
        if (record_ && (age_ += seconds) >= lifeTime_) record_.reset();
    }

    std::optional<Record> record_;

private:
    float lifeTime_ = 0.5f, age_ = 0;
};

class RayHandle3DToGetNoise final : public RayHandle3DWithMemory<Vec3> {
public:
    // The position of the last noise that the character has heard. Empty if it has forgotten it.
    const std::optional<Vec3>& NoiseTrans() const { return record_; }
    void GetNoiseTrans(Vec3 position) { Remember(position); }
    void ClearNoise() { record_.reset(); }

    bool CheckRay() override;
};

// The attacker of a hit, and its position at that time.
struct HurtRecord {
    Loan<CharacterTotalController> attacker;
    Vec3 position;
};

// Stores who has hit this character, if the attacker is one that this character attacks too. It listens for hits from its first update on.
class RayHandle3DToGetHurt final : public RayHandle3DWithMemory<HurtRecord> {
public:
    const std::optional<HurtRecord>& HurtPoint() const { return record_; }
    void ClearHurt() { record_.reset(); }

    using RayHandle3D::Init;
    void Init(BattleObjectManager& bodyManager);
    // Stops listening for hits until the next update. A remembered hit isn't forgotten.
    void Clear();
    bool CheckRay() override;

private:
    void RecordHurt(DamageBattleComponent& damage, BeHurtInfo& info);

    Ref<BattleObjectManager> bodyManager_;
};

}  // namespace tallivar
