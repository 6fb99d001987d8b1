#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/run/loot/RewardData.h"

namespace tallivar {

class BattleSession;
class BeInteractiveForTake;
class CharacterTotalController;

// Determines what a killed enemy drops, and keeps the list of the pickups in the room.
class VSEnemyRewardController : public Object {
public:
    void BindSession(BattleSession& session) { session_ = &session; }
    // Forgets which enemies were killed without drops, and returns all pickups to their pools.
    void Reset();

    // Called at the death of every spawned enemy. Creates its drops, if it has any.
    void OnEnemyDeadReward(CharacterTotalController& enemy);
    // Decides by chance whether a killed enemy drops anything. Always true unless the hero's `GainCreateItemRate` is negative.
    static bool RollDropChance();
    // Returns what a killed enemy drops. Empty if the drop table has no row for this enemy in the current wave.
    std::vector<RewardData> GetTotalDeadRewardDataList(const CharacterTotalController& enemy) const;
    // Adds a reward to the list. Several modules become one entry each, unless `randomOnceForCount` requests a single draw for the whole
    // count.
    static void AppendRewardData(std::vector<RewardData>& list, RewardInfoType type, int id, int count,
                                 std::optional<bool> randomOnceForCount = {});

    // Create one pickup for each reward. The rules learn of a reward when it is created, and the overload for a dead enemy reports it to
    // them a second time. The last overload splits a reward of the type `EnhanceModule` or `PotentialGear`, and creates a pickup for each
    // piece
    void CreateRewardObjectAt(std::span<RewardData> rewards, CharacterTotalController& deadEnemy);
    void CreateRewardObjectAt(std::span<RewardData> rewards, Vec3 position);
    void CreateRewardObjectAt(RewardInfoType type, int id, int count, Vec3 position, std::optional<bool> randomOnceForCount = {});
    void CreateRewardObjectAt(RewardData reward, Vec3 position);
    Event<BeInteractiveForTake&> onCreatedReward;

    // The pickups that haven't been taken. Taking one changes the list, so iterate over a copy.
    const std::vector<Loan<BeInteractiveForTake>>& RewardList() const { return rewardList_; }
    void AddReward(BeInteractiveForTake& pickup);
    void RemoveReward(const BeInteractiveForTake& pickup);

    // Kills an enemy that then drops nothing. It stays marked until its death has been handled.
    void ForceKillNoReward(CharacterTotalController& enemy);
    void AddForceKillTotal(CharacterTotalController& enemy);
    void RemoveForceKillTotal(const CharacterTotalController& enemy);
    bool IsForceKilled(const CharacterTotalController& enemy) const;

private:
    bool DropsAreOpen() const;
    void AppendDropsOf(const CharacterTotalController& enemy, std::vector<RewardData>& list) const;
    void CreatePickup(RewardData& reward, Vec3 position);

    BattleSession* session_ = nullptr;
    std::vector<Loan<CharacterTotalController>> forceKillTotal_;
    std::vector<Loan<BeInteractiveForTake>> rewardList_;
};

}  // namespace tallivar
