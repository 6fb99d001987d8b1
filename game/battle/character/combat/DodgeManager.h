#pragma once

#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

// The charges for dodges, which refill over time.
class DodgeValueManager {
public:
    static void Describe(Fields<DodgeValueManager>& f);

    FloatNumeric maxChargeCount{3};
    int SingleChargeNum = 10000;     // progress that a dodge charge needs to refill
    FloatNumeric chargeSpeed{5000};  // progress per second; with these values a dodge charge refills in 2 s
    float castCD = 0;                // seconds after a dodge in which the dodge charges don't refill

    int CurrentCharges() const { return currentCharges_; }
    int MaxChargeCount() const;
    float PartialCharge() const { return partialCharge_; }
    // The progress of the charge that is being refilled, from 0 to 1. It is 0 if all charges are full.
    float LayerProgress01() const;
    // Arguments: complete charges, their maximum, and the progress of the next charge, from 0 to `SingleChargeNum`. Not raised while only
    // that progress changes.
    Event<int, int, float> OnChargeChanged;

    bool CanSpendOne(bool noCost) const { return noCost || currentCharges_ > 0; }
    bool SpendOne(bool noCost);
    void GrantCharges(int count);
    void SetPartialProgress(float value);
    void Empty();
    void Update(float deltaTime);

private:
    void Notify() { OnChargeChanged.Raise(currentCharges_, MaxChargeCount(), partialCharge_); }

    int currentCharges_ = 0;
    float partialCharge_ = 0, preCastCD_ = 0;
};

// Limits a character's dodges by charges. It starts without a charge.
class DodgeManager final : public ManagerBase {
public:
    static void Describe(Fields<DodgeManager>& f);

    DodgeValueManager ValueManager;
    bool update = true;   // if false, the dodge charges don't refill
    bool NoCost = false;  // if true, dodges don't cost charges

    bool CanSpendOne() const { return ValueManager.CanSpendOne(NoCost); }
    bool TryCast() { return ValueManager.SpendOne(NoCost); }
    float ChargePercent() const { return ValueManager.LayerProgress01(); }

    using ManagerBase::Init;
    void Init() override { ValueManager.Empty(); }
    void UpdateAction(float deltaTime) override {
        if (update) ValueManager.Update(deltaTime);
    }
};

}  // namespace tallivar
