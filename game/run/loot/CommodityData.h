#pragma once

#include <memory>

#include "engine/core/Object.h"

namespace tallivar {

class BaseEnhanceTemplate;
struct RandomStuffDataVO;

// An offer in the run's shop.
struct CommodityData : Object {
    int Price() const;
    // Whether a copy of the enhancement is reserved for this offer: it was taken from the run's limited pool of enhancements, and hasn't
    // been bought.
    bool HoldsCopy() const { return !isPurchased && randomPoolResult; }

    // The enhancement on offer. Other offers may share this object, so it is never given to the hero or levelled up.
    std::shared_ptr<BaseEnhanceTemplate> commodity;
    // A locked offer stays through refreshes and from one visit to the next.
    bool isLocked = false;
    // A bought offer stays in its slot until the next refresh.
    bool isPurchased = false;
    const RandomStuffDataVO* randomPoolResult = nullptr;
    int slotIndex = -1;
};

}  // namespace tallivar
