// Stand-ins for what LootNeeds.h declares.
#include "game/battle/run/loot/LootNeeds.h"

namespace tallivar {}  // namespace tallivar
