#include "game/meta/collection/agents/AgentManager.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/skills/specials/HAtkSkillDataManager.h"
#include "game/common/data/JsonUtil.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/unlock/UnlockFormula.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/state/Needs.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/goods/Amounts.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {
namespace {

struct AgentSnapshot {
    static void Describe(Fields<AgentSnapshot>& f) {
        f("unlockedSkillIDs", &AgentSnapshot::unlockedSkillIDs);
        f("manualUnlockedAgentIDs", &AgentSnapshot::manualUnlockedAgentIDs);
        f("manualUnlockedSkillIDs", &AgentSnapshot::manualUnlockedSkillIDs);
    }

    std::map<int, std::set<int>> unlockedSkillIDs;
    std::set<int> manualUnlockedAgentIDs, manualUnlockedSkillIDs;
};

struct LegacyAgent {
    static void Describe(Fields<LegacyAgent>& f) {
        f("agentId", &LegacyAgent::agentId);
        f("unlockedSkills", &LegacyAgent::unlockedSkills);
    }

    int agentId = 0;
    std::set<int> unlockedSkills;
};

struct LegacyAgents {
    static void Describe(Fields<LegacyAgents>& f) {
        f("agents", &LegacyAgents::agents);
        f("version", &LegacyAgents::version);
    }

    std::vector<LegacyAgent> agents;
    int version = 1;
};

const AgentVO* AgentRow(int id) { return AgentCfg::Instance().HasData(std::to_string(id)) ? AgentCfg::Instance().GetData(id) : nullptr; }
const AgentSkillVO* SkillRow(int id) {
    return AgentSkillCfg::Instance().HasData(std::to_string(id)) ? AgentSkillCfg::Instance().GetData(id) : nullptr;
}

bool Lists(const AgentVO& agent, int skillId) { return std::ranges::count(agent.skillIDs, skillId) > 0; }
bool IsFree(const AgentSkillVO& skill) { return skill.handbookUnlockCostNum < 1; }
bool Holds(const UnlockFormula& condition) { return UnlockManager::Instance()->IsUnlock(condition); }

const AgentVO* FirstAgentListing(int skillId) {
    for (const AgentVO* row : AgentCfg::Instance().ConfigList()) {
        if (Lists(*row, skillId)) return row;
    }
    return nullptr;
}

bool Refuse(std::string* reason, std::string_view text) {
    if (reason) *reason = text;
    return false;
}

void ReportUnlock(AchievementEventType type, int agentId, int skillId) {
    PostGuarded(ACHIEVEMENT_UPDATE_PROGRESS, {.eventType = type, .intParam = agentId, .intParam1 = skillId});
    PostGuarded(ON_AGENT_UNLOCK);
    Log::Info("[AgentManager] 事件: {0} -> (agent:{1}, skill:{2})", ACHIEVEMENT_UPDATE_PROGRESS.name, agentId, skillId);  // event
}

}  // namespace

const IAgentService* AgentService() { return AgentManager::Instance(); }
void GrantAgent(int agentId) { AgentManager::Instance()->UnlockAgent(agentId); }
void GrantAgentSkill(int skillId) { AgentManager::Instance()->UnlockAgentSkill(skillId); }
bool RepairAgentSilently(int agentId) { return AgentManager::Instance()->RepairRewardAgentSilently(agentId); }
bool RepairAgentSkillSilently(int skillId) { return AgentManager::Instance()->RepairRewardAgentSkillSilently(skillId); }

// ---- Heroes

bool AgentManager::IsAgentConditionMet(int agentId) const {
    const AgentVO* row = AgentRow(agentId);
    return agentId > 0 && (manualUnlockedAgents_.contains(agentId) || (row && Holds(row->unlockCondition)));
}

AgentRuntimeState AgentManager::GetAgentState(int agentId) const {
    AgentRuntimeState state{.AgentId = agentId, .Config = AgentRow(agentId)};
    state.IsConditionMet = IsAgentConditionMet(agentId);
    state.OwnedSkillIds = GetUnlockedSkillIds(agentId);
    state.HasOwnedSkill = !state.OwnedSkillIds.empty();
    state.IsPlayable = state.IsConditionMet && state.HasOwnedSkill;
    if (!state.Config) return state;

    state.IsConfigured = true;
    state.IsVisible = state.IsConditionMet || !state.Config->onlyShowAfterUnlock;
    state.ConfiguredSkillIds = state.Config->skillIDs;
    if (!state.ConfiguredSkillIds.empty()) state.DefaultSkillId = state.ConfiguredSkillIds.front();
    state.IsDefaultSkillOwned = IsSkillOwned(state.DefaultSkillId);
    return state;
}

std::vector<int> AgentManager::GetUsableAgentIds() const {
    std::vector<int> ids;
    for (const AgentVO* row : AgentCfg::Instance().ConfigList()) {
        if (IsAgentPlayable(row->id)) ids.push_back(row->id);
    }
    return ids;
}

AgentData& AgentManager::RecordOf(int agentId) { return agents_.try_emplace(agentId, AgentData{agentId, {}}).first->second; }

const AgentData* AgentManager::GetAgentByID(int agentId) {
    if (AgentRow(agentId)) return &RecordOf(agentId);
    Log::Error("英雄ID:{0}没有对应英雄使用", agentId);  // no hero has this id
    return nullptr;
}

const AgentData* AgentManager::GetAgentBySkillID(int skillId) {
    if (const AgentVO* row = FirstAgentListing(skillId)) return &RecordOf(row->id);
    Log::Error("技能ID:{0}没有对应英雄使用", skillId);  // no hero has this skill
    return nullptr;
}

// ---- Special attacks

std::optional<int> AgentManager::TryGetAgentIdBySkillId(int skillId) const {
    std::optional<int> owner;
    for (const AgentVO* row : AgentCfg::Instance().ConfigList()) {
        if (!Lists(*row, skillId)) continue;
        // The skill belongs to two heroes; the later one wins.
        if (owner) Log::WarningOnce("[AgentManager] 冲突：技能ID {0} 同时属于 {1} 与 {2}，以后者覆盖。", skillId, *owner, row->id);
        owner = row->id;
    }
    return owner;
}

bool AgentManager::IsSkillConditionMet(int skillId) const {
    const AgentSkillVO* row = SkillRow(skillId);
    return manualUnlockedSkills_.contains(skillId) || (row && Holds(row->unlockCondition));
}

bool AgentManager::IsSkillOwned(int skillId) const {
    const auto owner = agents_.find(TryGetAgentIdBySkillId(skillId).value_or(0));
    return owner != agents_.end() && owner->second.unlockSkillIDs.contains(skillId);
}

std::vector<int> AgentManager::GetUnlockedSkillIds(int agentId) const {
    const auto agent = agents_.find(agentId);
    if (agent == agents_.end()) return {};
    return {agent->second.unlockSkillIDs.begin(), agent->second.unlockSkillIDs.end()};
}

AgentSkillRuntimeState AgentManager::GetSkillState(int skillId) const {
    AgentSkillRuntimeState state{.SkillId = skillId, .AgentId = TryGetAgentIdBySkillId(skillId).value_or(0), .Config = SkillRow(skillId)};
    state.HasOwnerAgent = state.AgentId > 0;
    state.IsConditionMet = IsSkillConditionMet(skillId);
    state.IsOwned = IsSkillOwned(skillId);
    state.OwnerAgentConditionMet = IsAgentConditionMet(state.AgentId);
    state.OwnerAgentPlayable = IsAgentPlayable(state.AgentId);
    state.IsSelectableForBattle = state.IsOwned && state.OwnerAgentPlayable;
    if (!state.Config) return state;

    state.IsConfigured = true;
    state.UnlockCostType = state.Config->handbookUnlockCostType;
    state.UnlockCostId = state.Config->handbookUnlockCostID;
    state.UnlockCostNum = state.Config->handbookUnlockCostNum;
    state.HasUnlockCost = state.UnlockCostNum > 0;
    state.CanPurchase = state.HasOwnerAgent && state.IsConditionMet && !state.IsOwned;
    return state;
}

std::vector<std::shared_ptr<HAtkSkillBase>> AgentManager::GetAllSkillsOfAgent(int agentId) const {
    std::vector<std::shared_ptr<HAtkSkillBase>> skills;
    for (const int skillId : GetAgentState(agentId).ConfiguredSkillIds) {
        if (auto skill = HAtkSkillDataManager::instance()->GetSkillByID(skillId)) {
            skills.push_back(std::move(skill));
        } else {
            // The special attack has no prototype.
            Log::Warning("[AgentManager] 技能资产缺失：agent:{0} skillId:{1} 在 HAtkSkillDataManager 中未找到。", agentId, skillId);
        }
    }
    return skills;
}

std::shared_ptr<HAtkSkillBase> AgentManager::SelectSkillForBattle(int agentId, int skillId, std::string* reason) const {
    const AgentRuntimeState agent = GetAgentState(agentId);
    std::shared_ptr<HAtkSkillBase> skill = HAtkSkillDataManager::instance()->GetSkillByID(skillId);
    const std::pair<bool, std::string_view> refusals[] = {
        {agent.ConfiguredSkillIds.empty(), "该特工没有配置任何可用技能（AgentCfg）。"},       // the hero has no skills
        {!agent.IsPlayable, "该特工当前不可用。"},                                            // isn't playable
        {!DoesSkillBelongToAgent(agentId, skillId), "选择的技能不属于该特工（AgentCfg）。"},  // another hero's skill
        {!IsSkillOwned(skillId), "该技能尚未获得。"},                                         // not owned
        {!skill, "技能资产不存在或尚未加载（HAtkSkillDataManager）。"},                       // no prototype
    };
    for (const auto& [applies, text] : refusals) {
        if (!applies) continue;
        Refuse(reason, text);
        return nullptr;
    }
    return skill;
}

// ---- Grants

bool AgentManager::AddAgentSkillInternal(int skillId, Grant grant) {
    const std::optional<int> owner = TryGetAgentIdBySkillId(skillId);
    if (!owner) return false;

    const bool wasPlayable = grant.wasPlayable.value_or(IsAgentPlayable(*owner));
    const bool marked = grant.manual && manualUnlockedSkills_.insert(skillId).second;
    const bool added = RecordOf(*owner).unlockSkillIDs.insert(skillId).second;
    if (!wasPlayable && grant.sendsEvents) TryPostAgentPlayableUnlocked(*owner, skillId);
    if (!marked && !added) return false;

    if (grant.sendsEvents) ReportUnlock(AchievementEventType::AgentSkillUnlocked, *owner, skillId);
    MarkDirty();
    return true;
}

bool AgentManager::UnlockAgentInternal(int agentId, bool sendsEvents) {
    const AgentRuntimeState before = GetAgentState(agentId);
    if (!before.IsConfigured) Log::Warning("[AgentManager] UnlockAgent: agentId {0} 不在 AgentCfg 中。", agentId);  // no such row
    if (before.ConfiguredSkillIds.empty()) {
        Log::Warning("[AgentManager] UnlockAgent: agentId {0} 没有可用于解锁的默认技能。", agentId);  // no default skill
        return false;
    }
    const bool marked = manualUnlockedAgents_.insert(agentId).second;
    if (marked) MarkDirty();
    return AddAgentSkillInternal(before.DefaultSkillId, {true, sendsEvents, before.IsPlayable}) || marked;
}

bool AgentManager::TryPostAgentPlayableUnlocked(int agentId, int skillId) {
    if (!IsAgentPlayable(agentId) || !reportedPlayableAgentUnlocks_.insert(agentId).second) return false;
    ReportUnlock(AchievementEventType::AgentUnlocked, agentId, skillId > 0 ? skillId : GetFirstOwnedSkillId(agentId));
    return true;
}

int AgentManager::GetFirstOwnedSkillId(int agentId) const {
    const AgentRuntimeState agent = GetAgentState(agentId);
    const auto first = std::ranges::find_first_of(agent.ConfiguredSkillIds, agent.OwnedSkillIds);
    if (first != agent.ConfiguredSkillIds.end()) return *first;
    return agent.HasOwnedSkill ? agent.OwnedSkillIds.front() : 0;
}

bool AgentManager::TryPurchaseAgent(int agentId, std::string* reason) {
    const AgentRuntimeState agent = GetAgentState(agentId);
    if (!agent.IsConfigured) return Refuse(reason, "特工配置不存在。");         // no such hero
    if (!agent.IsConditionMet) return Refuse(reason, "特工解锁条件未达成。");   // still locked
    if (agent.DefaultSkillId < 1) return Refuse(reason, "特工没有默认技能。");  // no default skill
    return TryPurchaseSkill(agent.DefaultSkillId, reason);
}

bool AgentManager::TryPurchaseSkill(int skillId, std::string* reason) {
    const AgentSkillRuntimeState skill = GetSkillState(skillId);
    if (!skill.IsConfigured || !skill.HasOwnerAgent) return Refuse(reason, "特技配置不存在或没有绑定特工。");  // no such skill
    if (!skill.IsConditionMet) return Refuse(reason, "特技解锁条件未达成。");                                  // still locked
    if (skill.IsOwned) return true;
    if (skill.HasUnlockCost && !GeneralRewardManager::Cost(skill.UnlockCostType, skill.UnlockCostId, skill.UnlockCostNum))
        return Refuse(reason, "资源不足。");  // too dear
    return AddAgentSkill(skillId);
}

// ---- Starting, loading and saving

void AgentManager::Init() {
    TryEnsureDefaultUnlockSilently();
    RegisterUnlockListener();
}

// Gives a new player the free skills whose conditions are met, including those of locked heroes.
void AgentManager::TryEnsureDefaultUnlockSilently() {
    if (std::ranges::any_of(agents_, [](const auto& agent) { return !agent.second.unlockSkillIDs.empty(); })) return;

    for (const AgentVO* row : AgentCfg::Instance().ConfigList()) {
        if (Holds(row->unlockCondition)) RecordOf(row->id);
    }
    for (const AgentSkillVO* row : AgentSkillCfg::Instance().ConfigList()) {
        const AgentVO* owner = FirstAgentListing(row->id);
        if (owner && IsFree(*row) && Holds(row->unlockCondition)) RecordOf(owner->id).unlockSkillIDs.insert(row->id);
    }
}

void AgentManager::RegisterUnlockListener() {
    const auto onceItHolds = [](const UnlockFormula& condition, std::function<void()> react) {
        if (Holds(condition)) return;
        UnlockManager::Instance()->RegisterUnlockListener(condition, [&condition, react = std::move(react)] {
            UnlockManager::Instance()->UnregisterUnlockListener(condition);
            react();
        });
    };
    for (const AgentVO* row : AgentCfg::Instance().ConfigList()) {
        onceItHolds(row->unlockCondition, [this, id = row->id] {
            if (manualUnlockedAgents_.contains(id) || !TryPostAgentPlayableUnlocked(id, 0)) PostGuarded(ON_AGENT_UNLOCK);
        });
    }
    for (const AgentSkillVO* row : AgentSkillCfg::Instance().ConfigList()) {
        if (row->handbookUnlockCostNum == 0) onceItHolds(row->unlockCondition, [this, id = row->id] { AddAgentSkill(id); });
    }
}

void AgentManager::OnExpose(UserSaveData& leaf) {
    AgentSnapshot snapshot{{}, manualUnlockedAgents_, manualUnlockedSkills_};
    for (const auto& [id, agent] : agents_) {
        if (!agent.unlockSkillIDs.empty()) snapshot.unlockedSkillIDs[id] = agent.unlockSkillIDs;
    }
    WriteEntry(leaf, "AgentManager", snapshot);
}

void AgentManager::OnDeExpose(const ISaveData& leaf) {
    constexpr std::string_view complaint = "[AgentManager] 读档解析失败：{0}";  // the entry can't be parsed
    AgentSnapshot snapshot;
    Entry entry = ReadEntry(leaf, "AgentManager", snapshot, complaint);
    if (entry == Entry::Absent) {
        entry = ReadEntry(leaf, "HandbookManager", snapshot, complaint);
        if (entry != Entry::Absent) Log::Info("[AgentManager] 使用兼容存档键：HandbookManager");  // using the older key
    }

    agents_.clear();
    reportedPlayableAgentUnlocks_.clear();
    manualUnlockedAgents_ = std::move(snapshot.manualUnlockedAgentIDs);
    manualUnlockedSkills_ = std::move(snapshot.manualUnlockedSkillIDs);
    for (std::set<int>* ids : {&manualUnlockedAgents_, &manualUnlockedSkills_}) std::erase_if(*ids, [](int id) { return id < 1; });

    for (const auto& [agentId, skillIds] : snapshot.unlockedSkillIDs) {
        for (const int skillId : skillIds) {
            if (DoesSkillBelongToAgent(agentId, skillId)) {
                RecordOf(agentId).unlockSkillIDs.insert(skillId);
            } else {
                // The skill no longer belongs to this hero, because the tables have changed. It is left out.
                Log::Warning("[AgentManager] 读档丢弃：skill {0} 已不再属于 agent {1}（表变更）。", skillId, agentId);
            }
        }
    }
    for (const AgentSkillVO* row : AgentSkillCfg::Instance().ConfigList()) {
        if (entry == Entry::Read && IsFree(*row) && IsSkillConditionMet(row->id) && !IsSkillOwned(row->id)) AddAgentSkill(row->id);
    }
    TryEnsureDefaultUnlockSilently();
}

std::string AgentManager::ExportJson_Legacy() const {
    LegacyAgents legacy;
    for (const auto& [id, agent] : agents_) legacy.agents.push_back({id, agent.unlockSkillIDs});
    return JsonUtil::ToJson(legacy);
}

}  // namespace tallivar
