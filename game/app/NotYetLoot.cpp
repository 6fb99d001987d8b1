// Stand-ins for what LootNeeds.h declares.
#include "game/battle/Needs.h"
#include "game/battle/run/loot/HeroHoldings.h"
#include "game/battle/run/loot/LootNeeds.h"

namespace tallivar {

void PointAtRewardBox(SceneObject&) {}
void StopPointingAt(SceneObject&) {}

void RefreshBuffRow(SceneObject&) {}
void OpenCharacterStatusWindow() {}

void RefreshShopWindow() {}
void EnterShopReplaceMode(const std::shared_ptr<CommodityData>&) {}
std::shared_ptr<KeshWindow> FindRewardWindow(RewardWindowKind) { return nullptr; }

bool HeroPropsAreFull() { return false; }
void RemoveActivePropOf(const BaseEnhanceTemplate&) {}

}  // namespace tallivar
