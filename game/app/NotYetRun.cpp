// Stand-ins for what a run waits for: see battle/Needs.h and battle/run/RunNeeds.h. Whoever builds the real thing deletes its block.

#include "game/app/NotYet.h"
#include "game/battle/run/RunNeeds.h"

namespace tallivar {

// Achievements and battle messages
void FlushAchievementBatch() {}

}  // namespace tallivar
