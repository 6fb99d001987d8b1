#pragma once

#include <functional>
#include <string>

#include "engine/core/Ref.h"

namespace tallivar {

// Base of the platforms (stores and consoles) that show a player's achievements. Progress is a percentage. It is stored on the device, in
// `SaveDataManager::Global`, unless a platform overrides this.
class BaseSocialPlatform {
public:
    virtual ~BaseSocialPlatform() = default;

    // Starts the platform and then calls `onFinished`. For this, each platform must call `InitFinishCallBack` once it is ready
    void Init(std::function<void()> onFinished);
    void InitFinishCallBack() const;

    void ShowAchievementProgress(const std::string& id, unsigned current, unsigned max) { OnShowAchProgressImplement(id, current, max); }
    void UnlockAchievement(const std::string& id) { OnUnlockAchievementImplement(id); }
    void ResetAchievement(const std::string& id) { OnCleanAchievementImplement(id); }
    void SetAchievementStat(const std::string& statId, int value) { OnSetAchievementStatImplement(statId, value); }
    float Internal_GetAchieveProgress(const std::string& id) const { return OnGetAchieveProgress(id); }
    void Internal_SetAchieveProgress(const std::string& id, float progress) { OnSetAchieveProgress(id, progress); }

protected:
    static std::string GetAchievementSaveKey(const std::string& id) { return "EAchieve_" + id; }

    virtual void OnInitHandle() {}
    virtual void OnShowAchProgressImplement(const std::string& id, unsigned current, unsigned max) = 0;
    virtual void OnUnlockAchievementImplement(const std::string& id) = 0;
    virtual void OnCleanAchievementImplement(const std::string& id) = 0;
    virtual void OnSetAchievementStatImplement(const std::string& statId, int value) {}
    virtual float OnGetAchieveProgress(const std::string& id) const;
    virtual void OnSetAchieveProgress(const std::string& id, float progress);

private:
    std::function<void()> onInitFinished_;
};

// Stores the progress of achievements, but doesn't report it anywhere. It never calls `InitFinishCallBack`.
class DefaultSocialPlatform : public BaseSocialPlatform {
    void OnShowAchProgressImplement(const std::string&, unsigned, unsigned) override {}
    void OnUnlockAchievementImplement(const std::string&) override {}
    void OnCleanAchievementImplement(const std::string&) override {}
};

}  // namespace tallivar
