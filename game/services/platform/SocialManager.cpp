/*
 * Keeps achievement progress as a percentage in the active social platform and announces changes
 * through events. Counts are first turned into a percentage. A report for a locked achievement
 * then ends in SetAchieveProgress or, from 100 on, in UnlockAchievement. The manager stores no
 * progress itself, so Init has to supply a platform before reports have a lasting effect.
 */
#include "game/services/platform/SocialManager.h"

#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/services/platform/BaseSocialPlatform.h"
#include "game/state/Needs.h"

namespace tallivar {

void EnsureDefaultSocialPlatform() {
    if (!SocialManager::Instance()->ActivePlatform()) SocialManager::Instance()->Init(std::make_shared<DefaultSocialPlatform>());
}

void SocialManager::Init(std::shared_ptr<BaseSocialPlatform> platform, std::function<void()> onFinished) {
    platform_ = std::move(platform);
    onInitFinished_ = std::move(onFinished);
    // With a null platform onFinished is kept but not called, so a caller must not wait for it.
    if (!platform_) return Log::Error("未实现SocialPlatform！");  // no social platform is implemented
    platform_->Init([this] {
        CheckUnlockData();
        // Emptying the member before the call keeps a second ready signal from running the same
        // callback again.
        if (const auto finished = std::exchange(onInitFinished_, nullptr)) finished();
    });
}

void SocialManager::CheckUnlockData() {
    for (const AchievementVO* row : AchievementCfg::Instance().ConfigList()) {
        // Without a platform the progress reads as 0, so this test fails before the null pointer
        // is used.
        if (IsAchievementUnlocked(row->id)) platform_->UnlockAchievement(row->id);
    }
}

// With 40 % stored, a total of 10 and isAdd, a count of 1 becomes 4 + 1 = 5, which is passed on as
// 50 %. The earlier part is in the count by then, so the percentage replaces the stored one.
void SocialManager::ReportAchievementProgress(const std::string& id, unsigned currentCount, unsigned totalCount, bool isAdd) {
    // The margin prevents that a stored third of 3 is rounded up to 2.
    if (isAdd) currentCount += static_cast<unsigned>(std::ceil(double{GetAchieveProgress(id)} * totalCount / complete * (1 - 1e-6)));
    ShowAchievementProgress(id, currentCount, totalCount);
    ReportAchievementProgress(id, totalCount == 0 ? 0 : static_cast<float>(100.0 * currentCount / totalCount), false);
}

void SocialManager::ReportAchievementProgress(const std::string& id, float progress, bool isAdd) {
    // Reports can't lower an unlocked achievement. CleanAchievement has to lock it again first.
    if (IsAchievementUnlocked(id)) return;
    if (isAdd) progress += GetAchieveProgress(id);
    progress >= complete ? UnlockAchievement(id) : SetAchieveProgress(id, progress);
}

void SocialManager::ShowAchievementProgress(const std::string& id, unsigned current, unsigned max) {
    if (platform_) platform_->ShowAchievementProgress(id, current, max);
    On_AchievementProgressHandle.Raise(id, current, max);
}

void SocialManager::UnlockAchievement(const std::string& id) {
    SetAchieveProgress(id, complete);
    if (platform_) platform_->UnlockAchievement(id);
    On_AchievementUnlockHandle.Raise(id);
}

void SocialManager::CleanAchievement(const std::string& id) {
    SetAchieveProgress(id, 0);
    if (platform_) platform_->ResetAchievement(id);
}

void SocialManager::ResetAllAchievement() {
    for (const AchievementVO* row : AchievementCfg::Instance().ConfigList()) CleanAchievement(row->id);
    On_AchievementResetHandle.Raise();
}

void SocialManager::SetAchieveProgress(const std::string& id, float progress) {
    if (platform_) platform_->Internal_SetAchieveProgress(id, progress);
}

}  // namespace tallivar
