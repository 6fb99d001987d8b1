#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/unlock/UnlockContext.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class ISaveData;
class UserSaveData;
struct AgentSkillVO;
struct AgentVO;

// The player's state for one hero, at the time of the query.
struct AgentRuntimeState {
    int AgentId = 0;
    const AgentVO* Config = nullptr;
    bool IsConfigured = false, IsConditionMet = false, IsVisible = false, HasOwnedSkill = false, IsPlayable = false;
    int DefaultSkillId = -1;
    bool IsDefaultSkillOwned = false;
    std::vector<int> ConfiguredSkillIds, OwnedSkillIds;
};

// The player's state for one special attack, at the time of the query.
struct AgentSkillRuntimeState {
    int SkillId = 0, AgentId = 0;
    const AgentSkillVO* Config = nullptr;
    bool IsConfigured = false, HasOwnerAgent = false, IsConditionMet = false, IsOwned = false;
    bool OwnerAgentConditionMet = false, OwnerAgentPlayable = false;
    StuffType UnlockCostType{};
    int UnlockCostId = 0, UnlockCostNum = 0;
    bool HasUnlockCost = false, CanPurchase = false, IsSelectableForBattle = false;
};

// The saved data of one hero.
struct AgentData {
    int id = 0;
    std::set<int> unlockSkillIDs;
};

// Manages the heroes and special attacks that the player owns. A hero is playable if unlocked and if one of the hero's skills is owned.
// Unlocks are reported to the achievements and posted as ON_AGENT_UNLOCK. Functions return false, null or an empty result for unknown ids.
class AgentManager final : public GameManagerBase<AgentManager>, public IAgentService {
public:
    // Heroes. The condition is that for unlocking them, and always met for those that the player got as a reward
    bool IsAgentConditionMet(int agentId) const;
    bool IsAgentUnlock(int agentId) const { return IsAgentConditionMet(agentId); }
    bool IsAgentPlayable(int agentId) const { return !GetUnlockedSkillIds(agentId).empty() && IsAgentConditionMet(agentId); }
    bool IsAgentUsable(int agentId) const override { return IsAgentPlayable(agentId); }
    AgentRuntimeState GetAgentState(int agentId) const;
    std::vector<int> GetUsableAgentIds() const;

    // The heroes' data, which is created if missing. An id without a row is logged and returns null
    const std::map<int, AgentData>& CurrentUnlockedAgents() const { return agents_; }
    const AgentData* GetAgentByID(int agentId);
    const AgentData* GetAgentBySkillID(int skillId);

    // Special attacks. The condition is that for unlocking them, which comes before buying. If two heroes list the same attack, it belongs
    // to the hero whose row in the table comes last
    bool IsSkillConditionMet(int skillId) const;
    bool IsSkillUnlocked(int skillId) const override { return IsSkillConditionMet(skillId); }
    bool IsSkillOwned(int skillId) const;
    bool IsSkillPurchased(int skillId) const { return IsSkillOwned(skillId); }
    bool IsSkillSelectableForBattle(int skillId) const { return GetSkillState(skillId).IsSelectableForBattle; }
    AgentSkillRuntimeState GetSkillState(int skillId) const;
    std::optional<int> TryGetAgentIdBySkillId(int skillId) const;
    bool DoesSkillBelongToAgent(int agentId, int skillId) const { return TryGetAgentIdBySkillId(skillId) == agentId; }
    std::vector<int> GetUnlockedSkillIds(int agentId) const;

    // New copies of special attacks: all those of a hero, owned or not, or a single one for a run. If that one can't be used, the result is
    // null, and `reason` says why
    std::vector<std::shared_ptr<HAtkSkillBase>> GetAllSkillsOfAgent(int agentId) const;
    std::shared_ptr<HAtkSkillBase> SelectSkillForBattle(int agentId, int skillId, std::string* reason = nullptr) const;

    // Give heroes and special attacks to the player, and return whether anything has changed. Except with `AddAgentSkill`, they then count
    // as unlocked even if their condition isn't met. The functions for repairs restore rewards that are missing in the save, and raise no
    // events
    bool UnlockAgent(int agentId) { return UnlockAgentInternal(agentId, true); }
    bool RepairRewardAgentSilently(int agentId) { return UnlockAgentInternal(agentId, false); }
    bool UnlockAgentSkill(int skillId) { return AddAgentSkillInternal(skillId, {.manual = true}); }
    bool RepairRewardAgentSkillSilently(int skillId) { return AddAgentSkillInternal(skillId, {.manual = true, .sendsEvents = false}); }
    bool AddAgentSkill(int skillId) { return AddAgentSkillInternal(skillId, {}); }

    // Purchases in the handbook. They succeed without payment for what the player already owns
    bool TryPurchaseAgent(int agentId, std::string* reason = nullptr);
    bool TryPurchaseSkill(int skillId, std::string* reason = nullptr);

    std::string ExportJson_Legacy() const;

    void Init() override;

private:
    struct Grant {
        bool manual = false, sendsEvents = true;
        std::optional<bool> wasPlayable = {};
    };

    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    AgentData& RecordOf(int agentId);
    bool AddAgentSkillInternal(int skillId, Grant grant);
    bool UnlockAgentInternal(int agentId, bool sendsEvents);
    bool TryPostAgentPlayableUnlocked(int agentId, int skillId);
    int GetFirstOwnedSkillId(int agentId) const;
    void TryEnsureDefaultUnlockSilently();
    void RegisterUnlockListener();

    std::map<int, AgentData> agents_;
    std::set<int> manualUnlockedAgents_, manualUnlockedSkills_;
    std::set<int> reportedPlayableAgentUnlocks_;  // heroes whose unlock was posted as an event since the last load
};

}  // namespace tallivar
