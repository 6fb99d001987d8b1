#pragma once

#include <map>

namespace tallivar {

struct AchievementDefinition;
struct AchievementProgress;

// Reports progress and completions to the social platform, if there is one, for the achievements whose row asks for it.
class AchievementPlatformSync {
public:
    // Unless forced, it reports in steps of a hundredth of the target.
    void SendStat(const AchievementDefinition& definition, const AchievementProgress& record, bool force);
    void Unlock(const AchievementDefinition& definition) const;
    void ForgetSentStats() { lastSent_.clear(); }

private:
    std::map<int, int> lastSent_;  // by achievement id
};

}  // namespace tallivar
