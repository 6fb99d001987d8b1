// What a run fills its reward windows with. The script line `reward` opens them.
#pragma once

#include <memory>
#include <vector>

#include "game/run/loot/RewardUIParams.h"

namespace tallivar {

// An instance whose copy has left the draw pool. The ids there equal those of the enhancements.
std::shared_ptr<BaseEnhanceTemplate> Drawn(int id);
// A boss's window draws by itself, as many as there are ids.
std::shared_ptr<RewardUIParam> RewardOf(RewardWindowKind kind, const std::vector<int>& ids);
std::shared_ptr<RewardUIParam> BossRewardOf(int poolId, int count);

}  // namespace tallivar
