/*
 * Keeps a stock of dodge charges that are spent one by one and refill over time. SpendOne takes a
 * charge and starts a pause, and Update waits out that pause before it turns elapsed time into
 * progress and progress into charges. Changes to the number of charges are reported through
 * Notify.
 */
#include "game/battle/character/combat/DodgeManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"

namespace tallivar {

void DodgeValueManager::Describe(Fields<DodgeValueManager>& f) {
    f("maxChargeCount", &DodgeValueManager::maxChargeCount);
    f("SingleChargeNum", &DodgeValueManager::SingleChargeNum);
    f("chargeSpeed", &DodgeValueManager::chargeSpeed);
    f("castCD", &DodgeValueManager::castCD);
}

// Fractions are dropped, so 3.9 allows 3 charges, and a negative value allows none.
int DodgeValueManager::MaxChargeCount() const { return std::max(FloorToInt(maxChargeCount.FinalValue()), 0); }

float DodgeValueManager::LayerProgress01() const {
    return currentCharges_ < MaxChargeCount() ? InverseLerp(0, static_cast<float>(SingleChargeNum), partialCharge_) : 0;
}

bool DodgeValueManager::SpendOne(bool noCost) {
    if (!CanSpendOne(noCost)) return false;
    if (!noCost) {
        --currentCharges_;
        Notify();
    }
    // A free dodge also starts this pause, although it takes no charge and raises no event.
    if (castCD > 0) preCastCD_ = castCD;
    return true;
}

void DodgeValueManager::GrantCharges(int count) {
    if (count <= 0) return;
    // With 2 of 3 charges, a grant of 5 adds 1. If the maximum has dropped below the current
    // count, the difference is negative and brings the count down to it.
    currentCharges_ += std::min(count, MaxChargeCount() - currentCharges_);
    Notify();
}

void DodgeValueManager::SetPartialProgress(float value) {
    // The limit stays one unit below a full charge, so setting progress can't complete one.
    partialCharge_ = Clamp(value, 0.f, static_cast<float>(SingleChargeNum - 1));
    Notify();
}

void DodgeValueManager::Empty() {
    currentCharges_ = 0;
    partialCharge_ = preCastCD_ = 0;
    Notify();
}

void DodgeValueManager::Update(float deltaTime) {
    if (currentCharges_ >= MaxChargeCount()) {
        // Lowers the count if the maximum has shrunk. The event is raised only if charges or
        // progress were really removed, not on every update at full stock.
        const bool hadTooMany = std::exchange(currentCharges_, MaxChargeCount()) > MaxChargeCount();
        if (std::exchange(partialCharge_, 0.f) != 0 || hadTooMany) Notify();
        return;
    }
    if (preCastCD_ > 0) {
        preCastCD_ = std::max(preCastCD_ - deltaTime, 0.f);
        return;
    }
    const float gain = chargeSpeed.FinalValue() * deltaTime;
    if (gain <= 0) return;

    const auto unitsPerCharge = static_cast<float>(SingleChargeNum);
    partialCharge_ += gain;
    // One long update can complete several charges. Progress of 9000 plus a gain of 2500 gives one
    // charge and leaves 1500, with SingleChargeNum at 10000.
    while (partialCharge_ >= unitsPerCharge && currentCharges_ < MaxChargeCount()) {
        partialCharge_ -= unitsPerCharge;
        ++currentCharges_;
        Notify();
    }
    if (currentCharges_ < MaxChargeCount()) return;
    currentCharges_ = MaxChargeCount();
    // Progress beyond the last charge is discarded, and the event is raised again because the loop
    // reported the leftover.
    partialCharge_ = 0;
    Notify();
}

void DodgeManager::Describe(Fields<DodgeManager>& f) {
    f("ValueManager", &DodgeManager::ValueManager);
    f("update", &DodgeManager::update);
    f("NoCost", &DodgeManager::NoCost);
}
REGISTER(DodgeManager);

}  // namespace tallivar
