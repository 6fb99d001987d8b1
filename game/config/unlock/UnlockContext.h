#pragma once

namespace tallivar {

class IAchievementService {
public:
    virtual ~IAchievementService() = default;

    virtual bool IsCompleted(int id) const = 0;
    virtual bool IsClaimed(int id) const = 0;
    virtual int GetCompletedAchievementCount() const = 0;
    virtual int GetClaimedAchievementCount() const = 0;

    bool IsComplete(int id) const { return IsCompleted(id); }
    int GetCompleteAchievementCount() const { return GetCompletedAchievementCount(); }
};

class IAgentService {
public:
    virtual ~IAgentService() = default;

    virtual bool IsAgentUsable(int id) const = 0;
    virtual bool IsSkillUnlocked(int id) const = 0;
};

class IEnhanceService {
public:
    virtual ~IEnhanceService() = default;

    virtual bool IsEnhanceUnlock(int id) const = 0;
};

// The services that an unlock formula asks about the player's progress. Conditions whose service is null are false.
struct UnlockContext {
    const IAchievementService* Achievement = nullptr;
    const IAgentService* Agent = nullptr;
    const IEnhanceService* Enhance = nullptr;
};

}  // namespace tallivar
