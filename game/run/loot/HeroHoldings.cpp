#include "game/run/loot/HeroHoldings.h"

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/skills/props/ActivePropManager.h"

namespace tallivar {

EnhanceManager* HeroEnhancements() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    return hero ? hero->enhanceManager.Get() : nullptr;
}

bool LacksModuleSlotFor(const BaseEnhanceTemplate& enhancement) {
    const EnhanceManager* owned = HeroEnhancements();
    return owned && enhancement.IsModule() && owned->IsModuleMax() && !owned->CanUpgrade(enhancement);
}

bool LacksPropSlotFor(const BaseEnhanceTemplate& enhancement) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    return enhancement.IsActivePropEnhance() && hero && hero->activePropManager && hero->activePropManager->IsActivePropMax();
}

}  // namespace tallivar
