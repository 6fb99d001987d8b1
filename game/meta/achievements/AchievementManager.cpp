/*
 * Leads achievements from events to rewards. OnContextEvent finds the definitions that wait for an
 * event's type in eventMap_, and Advance raises their records. A record that reaches its target
 * goes through Fulfil and Complete, and with autoReward straight on to Claim; otherwise it waits
 * for TryClaim. Init has to fill definitions_ before a save is loaded, because loading compares
 * the records with their targets. The event map depends on both, so it is built after the records
 * are read and updated with each completion.
 */
#include "game/meta/achievements/AchievementManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/common/Lists.h"
#include "game/common/Logger.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/OwnedCounts.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/messages/BattleMessages.h"
#include "game/state/Needs.h"
#include "game/state/progress/goods/Amounts.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/Price.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {
namespace {

constexpr std::string_view achievementSaveKey = "AchievementSave";

struct AchievementSaveData {
    static void Describe(Fields<AchievementSaveData>& f) { f("list", &AchievementSaveData::list); }

    std::vector<AchievementProgress> list;
};

// Callers skip an achievement without a row, which also lets them dereference Config() afterwards.
bool HasRowOrComplain(const AchievementDefinition& definition) {
    if (definition.HasConfigRow()) return true;
    if (Logger::Logable()) Log::ErrorOnce("Achievement skipped because achievement.csv has no row for id={0}", definition.id);
    return false;
}

void ApplyReward(const AchievementDefinition& definition, bool showReward) {
    const AchievementVO* row = definition.Config();
    // all_of is true for an empty list. Without a row the list is empty, so this returns before
    // the null row is used.
    if (std::ranges::all_of(definition.GetRewardsFromCfg(), [](const Stuff& reward) { return reward.num == 0; })) return;
    GeneralRewardManager::AddReward(row->rewardType, row->rewardID, row->rewardNum, showReward);
}

}  // namespace

const IAchievementService* AchievementService() { return AchievementManager::Instance(); }

// ---- Starting and saving

void AchievementManager::Init() {
    for (const AchievementDefinition& definition : AchievementDefinitionDataManager::instance()->achievementDefinitionDatas) {
        // If an id occurs twice in the settings, the later entry replaces the earlier one and
        // takes its place in the order. The pointers lead into the settings' own list, so that
        // list mustn't grow or be reordered afterwards.
        const auto earlier = std::ranges::find(definitions_, definition.id, &Goal::id);
        earlier == definitions_.end() ? definitions_.push_back(&definition) : void(*earlier = &definition);
    }
    Visitor::EventCenter()->AddListener(ON_FODDER_CHANGED, this, &AchievementManager::OnFodderChanged);
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_UPDATE_PROGRESS, this, &AchievementManager::OnContextEvent);
    if (GameCenter* program = Visitor::GameCenter()) {
        // Progress that was held back for the end of a wave is marked for saving here too, since
        // the program may not come back from a quit or a pause.
        program->AddListener(APPLICATION_Quit, this, &AchievementManager::FlushBattleBatch);
        program->AddListener(APPLICATION_PAUSE, this, &AchievementManager::FlushBattleBatch);
    }
}

void AchievementManager::OnDeExpose(const ISaveData& leaf) {
    records_.clear();
    platformSync.ForgetSentStats();
    hasUnsavedProgress_ = false;

    AchievementSaveData saved;
    ReadEntry(leaf, achievementSaveKey, saved);
    for (AchievementProgress& record : saved.list) {
        const AchievementDefinition* definition = GetDefinition(record.id);
        // If a target was lowered from 50 to 30, a saved progress of 40 completes the achievement
        // here. The flag is only ever set, so raising a target doesn't undo a completion.
        if (definition) record.completed |= record.Progress >= definition->targetValue;
        // Goes through the lookup, so that an id has one record even if the save lists it twice.
        // The last entry wins.
        GetOrCreateProgress(record.id) = record;
    }
    // Comes after the records, because completed achievements are left out of the map.
    BuildEventMap();
}

void AchievementManager::PostLoadInit() {
    BuildEventMap();
    SyncAllAchievementDataToPlatform();
}

void AchievementManager::OnExpose(UserSaveData& leaf) {
    WriteEntry(leaf, achievementSaveKey, AchievementSaveData{{records_.begin(), records_.end()}});
}

void AchievementManager::FlushBattleBatch() {
    // Clears the flag as it reads it, so a second flush without new progress does nothing.
    if (std::exchange(hasUnsavedProgress_, false)) MarkDirty();
}

void AchievementManager::SyncAllAchievementDataToPlatform() {
    for (const AchievementDefinition* definition : definitions_) {
        const AchievementProgress* record = TryGetProgressPublic(definition->id);
        if (record) platformSync.SendStat(*definition, *record, true);
        if (record && record->completed) platformSync.Unlock(*definition);
    }
}

// ---- Queries

const AchievementDefinition* AchievementManager::GetDefinition(int id) const {
    const auto found = std::ranges::find(definitions_, id, &Goal::id);
    return found == definitions_.end() ? nullptr : *found;
}

const AchievementProgress* AchievementManager::TryGetProgressPublic(int id) const {
    const auto found = std::ranges::find(records_, id, &AchievementProgress::id);
    return found == records_.end() ? nullptr : &*found;
}

AchievementProgress& AchievementManager::GetOrCreateProgress(int id) {
    const auto found = std::ranges::find(records_, id, &AchievementProgress::id);
    return found == records_.end() ? records_.emplace_back(AchievementProgress{.id = id}) : *found;
}

AchievementClaimState AchievementManager::GetState(int id) const {
    const AchievementProgress* record = TryGetProgressPublic(id);
    // A record is created when it is first needed, so having none simply means that there is no
    // progress yet.
    return record ? record->State() : AchievementClaimState::InProgress;
}

bool AchievementManager::IsCompleted(int id) const {
    const AchievementProgress* record = TryGetProgressPublic(id);
    return record && record->completed;
}

int AchievementManager::GetProgressValue(int id) const {
    const AchievementDefinition* definition = GetDefinition(id);
    const AchievementProgress* record = TryGetProgressPublic(id);
    if (!definition || !record) return 0;
    // With a target below 1 a count says nothing, so the value jumps from 0 to the target on
    // completion.
    if (definition->targetValue < 1) return record->completed ? definition->targetValue : 0;
    return record->Progress;
}

float AchievementManager::GetProgressRatio01(int id) const {
    const AchievementDefinition* definition = GetDefinition(id);
    if (!definition) return 0;
    // Also keeps the division below from dividing by 0.
    if (definition->targetValue < 1) return IsCompleted(id) ? 1 : 0;
    // A progress of 7 towards 20 gives 0.35, and 25 towards 20 gives 1.
    return std::clamp(static_cast<float>(GetProgressValue(id)) / static_cast<float>(definition->targetValue), 0.f, 1.f);
}

int AchievementManager::GetCompletedAchievementCount() const {
    return static_cast<int>(std::ranges::count(records_, true, &AchievementProgress::completed));
}

int AchievementManager::GetClaimedAchievementCount() const {
    return static_cast<int>(std::ranges::count(records_, true, &AchievementProgress::claimed));
}

bool AchievementManager::HasUnReward() const {
    return std::ranges::any_of(definitions_, [this](const AchievementDefinition* definition) { return CanClaim(definition->id); });
}

int AchievementManager::GetLastAchievementMessageID(BattleMessageTriggerType triggerType) const {
    if (triggerType == BattleMessageTriggerType::AchievementReward) return lastRewardedId_;
    return triggerType == BattleMessageTriggerType::AchievementComplete ? lastCompletedId_ : 0;
}

// ---- Counting

void AchievementManager::BuildEventMap() {
    for (const AchievementDefinition* definition : definitions_) RebuildEventMapFor(definition->id);
}

void AchievementManager::RebuildEventMapFor(int id) {
    const AchievementDefinition* definition = GetDefinition(id);
    if (!definition || !HasRowOrComplain(*definition)) return;
    auto& waiting = eventMap_[definition->triggerEventType];
    // Removing the definition first keeps it in the list at most once, however often this is
    // called. If the achievement is completed, it stays out and gets no more events.
    std::erase(waiting, definition);
    if (!IsCompleted(id)) waiting.push_back(definition);
}

void AchievementManager::OnFodderChanged(int id, int change) {
    // The sign of the change selects the type, and the amount is passed on without it: -30 becomes
    // CostFodder with 30.
    const AchievementEventType type = change >= 1 ? AchievementEventType::AddFodder : AchievementEventType::CostFodder;
    // Widened to 64 bits first, because the lowest int has no positive counterpart in 32 bits.
    PostGuarded(ACHIEVEMENT_UPDATE_PROGRESS, {.eventType = type, .amount = ClampedAmount(std::abs(std::int64_t{change})), .intParam = id});
}

void AchievementManager::OnContextEvent(const AchievementContext& context) {
    const auto waiting = eventMap_.find(context.eventType);
    if (waiting == eventMap_.end()) return;
    // A copy, because completing an achievement changes the map, and listeners may post further events.
    const auto definitions = ToRecyclableList(waiting->second);
    for (const AchievementDefinition* definition : *definitions) Advance(*definition, context);
}

void AchievementManager::Advance(const AchievementDefinition& definition, const AchievementContext& context) {
    AchievementProgress& record = GetOrCreateProgress(definition.id);
    // The list being worked through is a copy, so it may still hold an achievement that a listener
    // has completed in the meantime.
    if (record.completed || !definition.Match(context)) return;

    const std::optional<int> owned = CountOwnedFor(definition);
    // A goal that counts possessions takes over the current count but never falls: with a progress
    // of 8 and 5 owned it stays at 8. Other goals are advanced by the event itself.
    record.Progress = owned ? std::max(record.Progress, *owned) : Goal::Advanced(record.Progress, context);
    platformSync.SendStat(definition, record, false);

    // A completion ignores the save policy, because Complete marks the save as changed at once.
    if (record.Progress >= definition.targetValue) {
        Fulfil(definition);
    } else if ((context.inBattle ? definition.savePolicyInBattle : definition.savePolicyOutOfBattle) == SavePolicy::BatchByWave) {
        hasUnsavedProgress_ = true;
    } else {
        MarkDirty();
    }
}

void AchievementManager::SpecialCheckProgress() {
    for (const AchievementDefinition* definition : definitions_) {
        if (!HasRowOrComplain(*definition)) continue;
        AchievementProgress& record = GetOrCreateProgress(definition->id);
        // An empty optional is less than any number, so goals that don't count possessions are
        // passed over here.
        if (const std::optional<int> owned = CountOwnedFor(*definition); owned > record.Progress) {
            record.Progress = *owned;  // not saved, because the next start counts it again
            platformSync.SendStat(*definition, record, true);
        }
        // Calls Complete instead of Fulfil, because Fulfil would claim through TryClaim, which
        // shows the reward.
        if (!record.completed && record.Progress >= definition->targetValue) Complete(*definition);
        // This also catches achievements that were completed earlier but never claimed. For all
        // others Claim returns false and changes nothing.
        if (definition->Config()->autoReward) Claim(definition->id, false);
    }
}

// ---- Completing and claiming

void AchievementManager::Fulfil(const AchievementDefinition& definition) {
    AchievementProgress& record = GetOrCreateProgress(definition.id);
    // Ends repeated calls, and makes sure that there is a row for the autoReward check below.
    if (record.completed || !HasRowOrComplain(definition)) return;
    // Raises the progress if this is called before the target is reached, but keeps a count that
    // has gone beyond it.
    record.Progress = std::max(record.Progress, definition.targetValue);
    Complete(definition);
    if (definition.Config()->autoReward) TryClaim(definition.id);
}

void AchievementManager::Complete(const AchievementDefinition& definition) {
    // Has to come first: RebuildEventMapFor removes the achievement only if it is completed, and
    // listeners that post further events mustn't advance it again.
    GetOrCreateProgress(definition.id).completed = true;
    MarkDirty();
    RebuildEventMapFor(definition.id);
    if (Logger* logger = Logger::Instance()) logger->Log("成就完成：" + definition.Title());  // achievement completed
    platformSync.Unlock(definition);
    // Plays the sound at most once per frame, so three achievements completed in the same frame
    // make one sound.
    if (std::exchange(lastSoundFrame_, Time::Frame()) != Time::Frame()) PlaySound("AchievementDone");

    // Listeners may complete or claim further achievements, so the previous id is restored afterwards.
    const int outerId = std::exchange(lastCompletedId_, definition.id);
    PostGuarded(ACHIEVEMENT_COMPLETED, definition.id);
    PostGuarded(TRIGGER_BATTLEMESSAGE, BattleMessageTriggerType::AchievementComplete);
    // If a listener of achievement 4 completes achievement 9, the id is 9 during the inner
    // messages and 4 again for the rest of the outer ones.
    lastCompletedId_ = outerId;
}

bool AchievementManager::Claim(int id, bool showReward) {
    const AchievementDefinition* definition = GetDefinition(id);
    if (!definition || !CanClaim(id)) return false;
    // Set before the reward is paid, because the reward may set off further events. A nested claim
    // of the same id then fails at CanClaim.
    GetOrCreateProgress(id).claimed = true;
    MarkDirty();
    ApplyReward(*definition, showReward);

    // Listeners may complete or claim further achievements, so the previous id is restored afterwards.
    const int outerId = std::exchange(lastRewardedId_, id);
    // Goals that count achievements advance when one is claimed, not when it is completed. Hidden
    // ones don't count towards them.
    if (!definition->IsHiddenFromCfg())
        PostGuarded(ACHIEVEMENT_UPDATE_PROGRESS, {.eventType = AchievementEventType::CompleteAchievement, .amount = 1, .intParam = id});
    PostGuarded(TRIGGER_BATTLEMESSAGE, BattleMessageTriggerType::AchievementReward);
    if (Logger* logger = Logger::Instance()) logger->Log("成就领奖：" + definition->Title());  // achievement claimed
    PostGuarded(ACHIEVEMENT_CLAIMED, id);
    lastRewardedId_ = outerId;
    return true;
}

}  // namespace tallivar
