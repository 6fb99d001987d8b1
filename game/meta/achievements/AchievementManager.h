#pragma once

#include <deque>
#include <map>
#include <vector>

#include "game/Framework/events/EventKey.h"
#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/config/unlock/UnlockContext.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/AchievementPlatformSync.h"
#include "game/meta/achievements/Goal.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class ISaveData;
class UserSaveData;

// With the achievement's id. Lists listen to it, but single steps of progress are not announced.
inline constexpr EventKey<int> ACHIEVEMENT_PROGRESS{"Achievement.OnProgress"};

// Counts events towards the achievements, completes them, and pays their rewards when they are claimed.
// AchievementViews.h sorts them for display.
class AchievementManager : public GameManagerBase<AchievementManager>, public IAchievementService {
public:
    // In the order of the settings
    const std::vector<const AchievementDefinition*>& Definitions() const { return definitions_; }
    const AchievementDefinition* GetDefinition(int id) const;

    // Records. One of an id without a definition is kept, counted and saved
    const AchievementProgress* TryGetProgressPublic(int id) const;
    AchievementProgress& GetOrCreateProgress(int id);
    AchievementClaimState GetState(int id) const;
    bool IsCompleted(int id) const override;
    bool IsClaimed(int id) const override { return GetState(id) == AchievementClaimState::Claimed; }
    bool CanClaim(int id) const { return GetState(id) == AchievementClaimState::CompletedUnclaimed; }
    int GetProgressValue(int id) const;
    float GetProgressRatio01(int id) const;

    // Over all records
    int GetCompletedAchievementCount() const override;
    int GetClaimedAchievementCount() const override;
    bool HasUnReward() const;

    // The achievement whose completion or claim is being announced by that trigger; otherwise 0.
    int GetLastAchievementMessageID(BattleMessageTriggerType triggerType) const;

    // Pays the reward and shows it. False, and nothing changes, unless it is completed and unclaimed.
    bool TryClaim(int id) { return Claim(id, true); }
    // Saves the progress that was held back during a wave.
    void FlushBattleBatch();
    // Counts anew what the player owns, and completes and auto-claims what is due, without windows. The pass calls it once it is
    // loaded, because a reward may pay into it.
    void SpecialCheckProgress();
    void RebuildEventMapFor(int id);
    // Fills its progress and completes it, as the last event does.
    void Fulfil(const AchievementDefinition& definition);

    AchievementPlatformSync platformSync;
    void SyncAllAchievementDataToPlatform();

    void Init() override;
    void PostLoadInit() override;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    void BuildEventMap();
    void OnContextEvent(const AchievementContext& context);
    void OnFodderChanged(int id, int change);
    void SaveBeforeLeaving();
    void Advance(const AchievementDefinition& definition, const AchievementContext& context);
    void Complete(const AchievementDefinition& definition);
    bool Claim(int id, bool showReward);

    std::vector<const AchievementDefinition*> definitions_;
    std::deque<AchievementProgress> records_;  // references to them outlive additions
    // The definitions that each type of event can still advance.
    std::map<AchievementEventType, std::vector<const AchievementDefinition*>> eventMap_;
    bool hasUnsavedProgress_ = false;
    int lastCompletedId_ = 0, lastRewardedId_ = 0;
    std::int64_t lastSoundFrame_ = -1;
};

}  // namespace tallivar
