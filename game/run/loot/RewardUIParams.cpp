/*
 * Moves the offers out of a reward window's parameter, so that they are handed over once, and
 * gives the pool copy of a declined offer back by ending its reservation and returning what was
 * consumed.
 */
#include "game/run/loot/RewardUIParams.h"

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {

std::vector<std::shared_ptr<BaseEnhanceTemplate>> RewardUIParam::TakeOffers() {
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> offers = std::exchange(enhanceTemplateList, {});
    // An unset `enhanceTemplate` puts a null in the list here, which is erased below, so a
    // parameter without offers yields an empty vector.
    if (offers.empty()) offers.push_back(enhanceTemplate);
    enhanceTemplate = nullptr;
    std::erase(offers, nullptr);
    return offers;
}

void ReturnOfferToPool(const BaseEnhanceTemplate& offer) {
    RandomPoolManager::Instance()->ReleaseReservedOffer(offer.fromRandomStuffDataID);
    RandomPoolManager::Instance()->ReturnConsume(offer.fromRandomStuffDataID);
}

}  // namespace tallivar
