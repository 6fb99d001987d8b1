#pragma once

// Functions that the saved state needs from higher layers. Each function is defined in the folder that owns it.

#include <functional>
#include <string>

#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

class IAchievementService;
class IAgentService;
enum class GeneralFunctionUnlockType;
enum class LanguageId;

void SwitchLanguage(LanguageId language);

// Functions for the windows that show rewards and newly unlocked places. These only show what has already happened
bool IsRewardWindowOpen();
void OpenRewardWindow(StuffList rewards, std::function<void()> onClose);
void AppendToRewardWindow(StuffList rewards);
void OpenFunctionUnlockWindow(GeneralFunctionUnlockType function);

// Services and functions of other parts of the saved state. While a service is null, its conditions count as not met
const IAchievementService* AchievementService();
const IAgentService* AgentService();
void GrantAgent(int agentId);
void GrantAgentSkill(int skillId);
bool RepairAgentSilently(int agentId);
bool RepairAgentSkillSilently(int skillId);
void GrantBattlePass(int passId);
void GrantRandomDrinkChance();

// The local player's account, and the requests to a server that load and store the save
struct OfflineUser {
    std::string userId, nickName, platformId, token;
};
void SignInOffline(const OfflineUser& user);
void EnsureDefaultSocialPlatform();
void RegisterPlayerDataSenders();  // lets the device itself answer the requests that load and store the save

}  // namespace tallivar
