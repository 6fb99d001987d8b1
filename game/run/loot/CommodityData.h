#pragma once

#include <memory>

#include "engine/core/Object.h"

namespace tallivar {

class BaseEnhanceTemplate;
struct RandomStuffDataVO;

// One offer of the run's shop.
struct CommodityData : Object {
    int Price() const;
    // Whether a copy has been taken out of the draw pool for it, and not been bought.
    bool HoldsCopy() const { return !isPurchased && randomPoolResult; }

    // The shared prototype: it is never joined or levelled.
    std::shared_ptr<BaseEnhanceTemplate> commodity;
    // A locked offer stays through refreshes and from one visit to the next.
    bool isLocked = false;
    // A bought offer stays in its slot until the next refresh.
    bool isPurchased = false;
    const RandomStuffDataVO* randomPoolResult = nullptr;
    int slotIndex = -1;
};

}  // namespace tallivar
