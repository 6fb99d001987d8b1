#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/Singleton.h"
#include "game/services/platform/BaseSocialPlatform.h"

namespace tallivar {

// Reports achievements to the social platform: `Visitor::Social()`. Without a platform nothing is stored, and all progress is 0.
class SocialManager : public Singleton<SocialManager> {
public:
    // Sets the platform and starts it. When it is ready, all achievements that are stored as unlocked are reported to it again, and
    // `onFinished` is called.
    void Init(std::shared_ptr<BaseSocialPlatform> platform, std::function<void()> onFinished = {});
    BaseSocialPlatform* ActivePlatform() const { return platform_.get(); }
    void CheckUnlockData();

    // Report progress as counts or as a percentage. With `isAdd` it is added to the earlier progress, otherwise it replaces that. 100 %
    // unlocks the achievement
    void ReportAchievementProgress(const std::string& id, unsigned currentCount, unsigned totalCount, bool isAdd);
    void ReportAchievementProgress(const std::string& id, float progress, bool isAdd);
    void ShowAchievementProgress(const std::string& id, unsigned current, unsigned max);

    void UnlockAchievement(const std::string& id);
    void CleanAchievement(const std::string& id);
    void ResetAllAchievement();

    float GetAchieveProgress(const std::string& id) const { return platform_ ? platform_->Internal_GetAchieveProgress(id) : 0; }
    void SetAchieveProgress(const std::string& id, float progress);
    bool IsAchievementUnlocked(const std::string& id) const { return GetAchieveProgress(id) >= complete; }

    Event<std::string, unsigned, unsigned> On_AchievementProgressHandle;
    Event<std::string> On_AchievementUnlockHandle;
    Event<> On_AchievementResetHandle;

private:
    static constexpr float complete = 100;

    std::shared_ptr<BaseSocialPlatform> platform_;
    std::function<void()> onInitFinished_;
};

}  // namespace tallivar
