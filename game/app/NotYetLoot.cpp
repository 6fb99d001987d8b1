// Stand-ins for what LootNeeds.h declares.
#include "game/battle/run/loot/LootNeeds.h"

namespace tallivar {

void OpenTalentChoiceWindow() {}
void OpenLevelChoiceWindow() {}
bool IsBattleDepartureInProgress() { return false; }

}  // namespace tallivar
