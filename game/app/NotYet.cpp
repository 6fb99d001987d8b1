// Stand-ins for what other folders will bring, a block for each. Whoever builds the real thing deletes the block.

#include "game/app/NotYet.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/render/Sprite.h"
#include "game/input/Needs.h"
#include "game/state/Needs.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/components/Needs.h"
#include "game/ui/focus/Needs.h"
#include "game/ui/hub/menu/MenuNeeds.h"
#include "game/ui/hub/options/pages/LeaveFlows.h"
#include "game/world/scenes/TallivarLoaderEngine.h"

namespace tallivar {

std::nullptr_t NotYet(std::string_view what) {
    Log::InfoOnce("{0}: not there yet", what);
    return nullptr;
}

// game/ui/hub
void OpenCustomRoleWindow() { NotYet("custom role window"); }

// game/ui/battle
bool IsRewardWindowOpen() { return NotYet("reward window", false); }
void OpenRewardWindow(StuffList, std::function<void()> onClose) {
    NotYet("reward window");
    if (onClose) onClose();
}
void AppendToRewardWindow(StuffList) { NotYet("reward window"); }
void OpenFunctionUnlockWindow(GeneralFunctionUnlockType) { NotYet("window for what has opened"); }

// game/meta/achievements
const IAchievementService* AchievementService() { return NotYet("achievements"); }
void GrantBattlePass(int) { NotYet("battle pass"); }

// game/meta/collection
const IAgentService* AgentService() { return NotYet("heroes"); }
void GrantAgent(int) { NotYet("heroes"); }
void GrantAgentSkill(int) { NotYet("heroes"); }
bool RepairAgentSilently(int) { return NotYet("heroes", false); }
bool RepairAgentSkillSilently(int) { return NotYet("heroes", false); }
void GrantRandomDrinkChance() { NotYet("drinks"); }

}  // namespace tallivar
