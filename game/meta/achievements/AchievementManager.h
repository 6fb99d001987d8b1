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

// Passes an achievement's id. Lists of achievements listen to this event, but nothing posts it: steps of progress aren't reported.
inline constexpr EventKey<int> ACHIEVEMENT_PROGRESS{"Achievement.OnProgress"};

// Counts events towards the achievements, completes them, and pays their rewards when they are claimed. AchievementViews.h provides sorted
// lists for display.
class AchievementManager : public GameManagerBase<AchievementManager>, public IAchievementService {
public:
    // All achievements, in the order of the settings file
    const std::vector<const AchievementDefinition*>& Definitions() const { return definitions_; }
    const AchievementDefinition* GetDefinition(int id) const;

    // Progress records. A record whose id has no definition is also kept, counted and saved
    const AchievementProgress* TryGetProgressPublic(int id) const;
    AchievementProgress& GetOrCreateProgress(int id);
    AchievementClaimState GetState(int id) const;
    bool IsCompleted(int id) const override;
    bool IsClaimed(int id) const override { return GetState(id) == AchievementClaimState::Claimed; }
    bool CanClaim(int id) const { return GetState(id) == AchievementClaimState::CompletedUnclaimed; }
    int GetProgressValue(int id) const;
    float GetProgressRatio01(int id) const;

    // The number of completed and of claimed achievements. Progress records without a definition count, too
    int GetCompletedAchievementCount() const override;
    int GetClaimedAchievementCount() const override;
    // Whether a reward waits to be claimed. Without a definition there is none.
    bool HasUnReward() const;

    // The id of the achievement whose completion or claim is currently being reported with this trigger, otherwise 0.
    int GetLastAchievementMessageID(BattleMessageTriggerType triggerType) const;

    // Pays the reward and shows it. Returns false and changes nothing unless the achievement is completed and unclaimed.
    bool TryClaim(int id) { return Claim(id, true); }
    // Saves the progress that was collected during a wave.
    void FlushBattleBatch();
    // Recounts what the player owns, and completes and auto-claims achievements accordingly, without windows. Called by the battle pass
    // manager after it has been loaded, because a reward may give experience to a pass.
    void SpecialCheckProgress();
    void RebuildEventMapFor(int id);
    // Sets the progress to the target and completes the achievement, as its last event would.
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
    void Advance(const AchievementDefinition& definition, const AchievementContext& context);
    void Complete(const AchievementDefinition& definition);
    bool Claim(int id, bool showReward);

    std::vector<const AchievementDefinition*> definitions_;
    std::deque<AchievementProgress> records_;  // a deque, because references to records must stay valid
    // The uncompleted achievements by the type of their event.
    std::map<AchievementEventType, std::vector<const AchievementDefinition*>> eventMap_;
    bool hasUnsavedProgress_ = false;
    int lastCompletedId_ = 0, lastRewardedId_ = 0;
    std::int64_t lastSoundFrame_ = -1;
};

}  // namespace tallivar
