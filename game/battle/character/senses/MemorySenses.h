// What a character remembers for a moment without having seen it: a noise, and who hurt it.
#pragma once

#include <optional>

#include "game/assets/Loan.h"
#include "game/battle/character/senses/RayController.h"
#include "game/common/Numerics.h"

namespace tallivar {

class BattleObjectManager;
class DamageBattleComponent;
struct BeHurtInfo;

// Makes a noise that the characters within its radius and line of sight hear. It casts only through `RayAction<Detection3DToNoiseToAI>()`.
class Detection3DToNoiseToAI final : public RayDetectionLosSensor {
public:
    static void Describe(Fields<Detection3DToNoiseToAI>& f);

    FloatNumeric radius{10};

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor*) override { return false; }
    void RayToGetHit() override;
};

// A handle that keeps one record, and forgets it after its lifetime.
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
    // Where the last noise came from.
    const std::optional<Vec3>& NoiseTrans() const { return record_; }
    void GetNoiseTrans(Vec3 position) { Remember(position); }
    void ClearNoise() { record_.reset(); }

    bool CheckRay() override;
};

// Who dealt a hit, and where it stood then.
struct HurtRecord {
    Loan<CharacterTotalController> attacker;
    Vec3 position;
};

// Remembers hits from those whom the character itself attacks. It starts to listen in its first pass.
class RayHandle3DToGetHurt final : public RayHandle3DWithMemory<HurtRecord> {
public:
    const std::optional<HurtRecord>& HurtPoint() const { return record_; }
    void ClearHurt() { record_.reset(); }

    using RayHandle3D::Init;
    void Init(BattleObjectManager& bodyManager);
    // Stops listening.
    void Clear();
    bool CheckRay() override;

private:
    void RecordHurt(DamageBattleComponent& damage, BeHurtInfo& info);

    Ref<BattleObjectManager> bodyManager_;
};

}  // namespace tallivar
