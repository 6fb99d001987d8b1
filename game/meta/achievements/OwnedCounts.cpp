/*
 * Counts what the player owns that fits a goal, with the goal's event type choosing the way of
 * counting. Goals without conditions are counted over the handbook pages. Goals with conditions
 * are counted over the agent or enhance tables, by building a context for each owned item as if
 * its event had just happened and passing it to Goal::Match. No count is kept, so each call starts
 * again from the managers' current state.
 */
#include "game/meta/achievements/OwnedCounts.h"

#include <algorithm>
#include <set>

#include "game/config/enums/HubKinds.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/Goal.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/UnlockManager.h"

namespace tallivar {
namespace {

int CountHandbookPages(HandbookType type, const auto& countOf) {
    int count = 0;
    for (const HandbookVO* page : HandbookCfg::Instance().ConfigList()) {
        // countOf may return a bool, which adds 1 for a page that passes, or a number such as the
        // open skills of an agent.
        if (page->type == type) count += countOf(page->id);
    }
    return count;
}

bool MatchesOwnedSkill(const Goal& goal, int agentId, int skillId) {
    // The agent goes into intParam and the skill into intParam1, so conditions on parameter 0 test
    // the agent and those on parameter 1 the skill.
    return AgentManager::Instance()->IsSkillOwned(skillId) &&
           goal.Match({.eventType = goal.triggerEventType, .intParam = agentId, .intParam1 = skillId});
}

int CountOwnedAgents(const Goal& goal) {
    const auto isPlayable = [](int id) { return AgentManager::Instance()->IsAgentPlayable(id); };
    if (goal.conditions.empty()) return CountHandbookPages(HandbookType::Agent, isPlayable);

    return static_cast<int>(std::ranges::count_if(AgentCfg::Instance().ConfigList(), [&](const AgentVO* agent) {
        if (!isPlayable(agent->id)) return false;
        if (agent->skillIDs.empty()) return goal.Match({.eventType = goal.triggerEventType, .intParam = agent->id});
        // An agent with skills counts once, however many of them match, and not at all if none of
        // its skills is owned.
        return std::ranges::any_of(agent->skillIDs, [&](int skillId) { return MatchesOwnedSkill(goal, agent->id, skillId); });
    }));
}

int CountOwnedEnhances(const Goal& goal) {
    const auto isUsable = [](int id) { return EnhanceUnlockManager::Instance()->IsUsable(id); };
    if (goal.conditions.empty()) return CountHandbookPages(HandbookType::Enhance, isUsable);

    return static_cast<int>(std::ranges::count_if(EnhanceTemplateCfg::Instance().ConfigList(), [&](const EnhanceTemplateVO* row) {
        return isUsable(row->id) && goal.Match({.eventType = goal.triggerEventType, .intParam = row->id});
    }));
}

int CountOpenSkillsOf(int agentId) {
    const AgentVO* agent = AgentCfg::Instance().GetData(agentId);
    if (!agent) return 0;
    return static_cast<int>(std::ranges::count_if(agent->skillIDs, [](int skillId) {
        const AgentSkillVO* skill = AgentSkillCfg::Instance().GetData(skillId);
        // Skill ids without a row are left out, as there is no unlock condition to ask about.
        return skill && UnlockManager::Instance()->IsUnlock(skill->unlockCondition);
    }));
}

int CountOwnedSkills(const Goal& goal) {
    if (goal.conditions.empty()) return CountHandbookPages(HandbookType::Agent, CountOpenSkillsOf);

    std::set<int> seen;
    int count = 0;
    for (const AgentVO* agent : AgentCfg::Instance().ConfigList()) {
        // The insert succeeds only the first time, so a skill listed by two agents is tested and
        // counted once, together with the first agent that lists it.
        for (const int skillId : agent->skillIDs) count += seen.insert(skillId).second && MatchesOwnedSkill(goal, agent->id, skillId);
    }
    return count;
}

}  // namespace

std::optional<int> CountOwnedFor(const Goal& goal) {
    switch (goal.triggerEventType) {
        case AchievementEventType::AgentUnlocked: return CountOwnedAgents(goal);
        case AchievementEventType::EnhanceUnlocked: return CountOwnedEnhances(goal);
        case AchievementEventType::AgentSkillUnlocked: return CountOwnedSkills(goal);
        default: return std::nullopt;
    }
}

}  // namespace tallivar
