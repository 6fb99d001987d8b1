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

// Windows that show what has already happened
bool IsRewardWindowOpen();
void OpenRewardWindow(StuffList rewards, std::function<void()> onClose);
void AppendToRewardWindow(StuffList rewards);
void OpenFunctionUnlockWindow(GeneralFunctionUnlockType function);

// Services and functions of other save modules. While a service is null, nothing has been achieved
const IAchievementService* AchievementService();
const IAgentService* AgentService();
void GrantAgent(int agentId);
void GrantAgentSkill(int skillId);
bool RepairAgentSilently(int agentId);
bool RepairAgentSkillSilently(int skillId);
void GrantBattlePass(int passId);
void GrantRandomDrinkChance();

// The account and its messages
struct OfflineUser {
    std::string userId, nickName, platformId, token;
};
void SignInOffline(const OfflineUser& user);
void EnsureDefaultSocialPlatform();
void RegisterPlayerDataSenders();  // the senders of saving/PlayerDataSenders.h

}  // namespace tallivar
