#pragma once

// What the saved state asks of the layers that stand on it. Each function is defined in the folder that owns it.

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

// What other save modules own. Of a service that is none, nothing has been achieved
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
void RegisterPlayerDataSenders();  // those of saving/PlayerDataSenders.h

}  // namespace tallivar
