#pragma once

// What the player's state asks of the other folders. Each function is defined exactly once: in the folder that owns it or, until that
// exists, in Framework/boot/NotYet.cpp.

#include <any>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/fields/Asset.h"
#include "engine/core/time/Routine.h"
#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

class IAchievementService;
class IAgentService;
class Sprite;
enum class GeneralFunctionUnlockType;
enum class LanguageId;

// Words and pictures
void SwitchLanguage(LanguageId language);
AssetRef<Sprite> LoadIconSprite(std::string_view name);  // "token_1"; none if there is no such icon

// The way to the harbour
void SetLoadingBarTarget(float target, float speed);  // counts only while the loading view is current
std::any BaseLevelParam();                            // what the level manager takes along to the scene "Base"
void StartTutorial();

// Who has the controls. Neither does anything while there is no manager for that
void ClearTrackedInputState();
void RefreshTrackedInputState();

// Leaving a run, in this order
Routine ExitBattleRoutine();
void ReleaseUnusedAudio();
void ClearSceneMap();
void RestartEffects();
void ReleaseBattleAssets();
void ClearEffectInterface();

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
