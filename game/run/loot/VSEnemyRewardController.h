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

// Decides what a killed enemy drops, and keeps the list of the pickups that lie in the room.
class VSEnemyRewardController : public Object {
public:
    void BindSession(BattleSession& session) { session_ = &session; }
    // Forgets the forced kills and returns all pickups to their pools.
    void Reset();

    // The handler of every spawned enemy's death.
    void OnEnemyDeadReward(CharacterTotalController& enemy);
    // Whether a drop happens at all. It always does unless the hero's `GainCreateItemRate` is negative.
    static bool RollDropChance();
    // Empty if the table has no row for this enemy in the current wave.
    std::vector<RewardData> GetTotalDeadRewardDataList(const CharacterTotalController& enemy) const;
    // Several modules become one record each, unless they shall be drawn once for the whole count.
    static void AppendRewardData(std::vector<RewardData>& list, RewardInfoType type, int id, int count,
                                 std::optional<bool> randomOnceForCount = {});

    // One pickup for each record. Only the first form announces the records to the rules again; the last splits modules and gear.
    void CreateRewardObjectAt(std::span<RewardData> rewards, CharacterTotalController& deadEnemy);
    void CreateRewardObjectAt(std::span<RewardData> rewards, Vec3 position);
    void CreateRewardObjectAt(RewardInfoType type, int id, int count, Vec3 position, std::optional<bool> randomOnceForCount = {});
    void CreateRewardObjectAt(RewardData reward, Vec3 position);
    Event<BeInteractiveForTake&> onCreatedReward;

    // The pickups that have not been taken. Taking one changes the list, so walk a copy.
    const std::vector<Loan<BeInteractiveForTake>>& RewardList() const { return rewardList_; }
    void AddReward(BeInteractiveForTake& pickup);
    void RemoveReward(const BeInteractiveForTake& pickup);

    // Kills that drop nothing. The mark holds until the death is handled.
    void ForceKillNoReward(CharacterTotalController& enemy);
    void ForceKillNoReward(std::span<CharacterTotalController* const> enemies);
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
