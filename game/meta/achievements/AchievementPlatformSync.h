#pragma once

#include <map>

namespace tallivar {

struct AchievementDefinition;
struct AchievementProgress;

// Reports progress and completed achievements to the social platform, if there is one. Only applies to achievements whose row requests it.
class AchievementPlatformSync {
public:
    // Reports the progress of an achievement. Unless forced, it only reports steps of a hundredth of the target or more.
    void SendStat(const AchievementDefinition& definition, const AchievementProgress& record, bool force);
    void Unlock(const AchievementDefinition& definition) const;
    void ForgetSentStats() { lastSent_.clear(); }

private:
    std::map<int, int> lastSent_;  // the last reported progress, by achievement id
};

}  // namespace tallivar
