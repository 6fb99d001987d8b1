#include "game/run/loot/CommodityData.h"

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"

namespace tallivar {

int CommodityData::Price() const { return commodity->BuyCost(); }

}  // namespace tallivar
