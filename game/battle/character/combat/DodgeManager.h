#pragma once

#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

// The charges that dodges spend, and their refill.
class DodgeValueManager {
public:
    static void Describe(Fields<DodgeValueManager>& f);

    FloatNumeric maxChargeCount{3};
    int SingleChargeNum = 10000;     // units in one charge
    FloatNumeric chargeSpeed{5000};  // units a second
    float castCD = 0;                // seconds that the refill pauses after a dodge

    int CurrentCharges() const { return currentCharges_; }
    int MaxChargeCount() const;
    float PartialCharge() const { return partialCharge_; }
    // How far the next charge has come; 0 when all are there.
    float LayerProgress01() const;
    // Charges, most charges, partial charge. Not raised for mere progress.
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

// The part that limits a character's dodges. It begins without a charge.
class DodgeManager final : public ManagerBase {
public:
    static void Describe(Fields<DodgeManager>& f);

    DodgeValueManager ValueManager;
    bool update = true;   // off, nothing refills
    bool NoCost = false;  // dodges are free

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
