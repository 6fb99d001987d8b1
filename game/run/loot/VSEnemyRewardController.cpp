/*
 * Turns the death of an enemy into pickups and tracks those that still lie in the room. A death
 * passes the check for a forced kill, the state of the wave and a chance roll before the drop
 * table is read. The overloads that create rewards all end in `CreatePickup`, which lists, places
 * and announces the pickup. `BindSession` has to come first, because the session is used without a
 * check.
 */
#include "game/run/loot/VSEnemyRewardController.h"

#include <algorithm>

#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/RandomValues.h"
#include "game/common/SimplePool.h"
#include "game/run/BattleSession.h"
#include "game/run/loot/RewardManager.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/pickups/BeInteractiveForTake.h"
#include "game/world/pickups/InteractObjectLoadManager.h"

namespace tallivar {

void VSEnemyRewardController::Reset() {
    forceKillTotal_.clear();
    // The list is emptied before the first pickup despawns, so a `RemoveReward` called during the
    // loop can't change the vector being iterated.
    for (const Loan<BeInteractiveForTake>& pickup : std::exchange(rewardList_, {})) {
        if (pickup) pickup->Despawn();
    }
}

// ---- Drops

bool VSEnemyRewardController::RollDropChance() {
    // Without a hero the bonus is 0. A bonus of -30 lowers the threshold to 70, so about 70% of
    // the rolls pass, while a positive bonus changes nothing because no roll exceeds 100.
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const float bonus = hero ? hero->status->GainCreateItemRate.FinalValue() : 0;
    return Range(0.f, 100.f) <= bonus + 100;
}

bool VSEnemyRewardController::DropsAreOpen() const {
    const VSBattleWaveState state = session_->Wave->state;
    return state != VSBattleWaveState::WaveInterval && state != VSBattleWaveState::End;
}

void VSEnemyRewardController::OnEnemyDeadReward(CharacterTotalController& enemy) {
    // The mark is used up here, so it suppresses the drops of one death only.
    if (IsForceKilled(enemy)) return RemoveForceKillTotal(enemy);
    if (!DropsAreOpen() || !RollDropChance()) return;

    Scratch<RewardData> rewards;
    AppendDropsOf(enemy, *rewards);
    CreateRewardObjectAt(*rewards, enemy);
}

// Skips the checks of `OnEnemyDeadReward` for forced kills, wave state and chance, and creates no
// pickups. The counts are drawn again on each call, so they needn't match what the enemy really
// drops.
std::vector<RewardData> VSEnemyRewardController::GetTotalDeadRewardDataList(const CharacterTotalController& enemy) const {
    std::vector<RewardData> rewards;
    AppendDropsOf(enemy, rewards);
    return rewards;
}

void VSEnemyRewardController::AppendDropsOf(const CharacterTotalController& enemy, std::vector<RewardData>& list) const {
    // The table is asked for the number after `CurrentWave`: a value of 0 reads the row for wave
    // 1.
    const RewardDataVO* row = RewardDataCfg::Instance().GetRewardData(enemy.status->statusID, session_->Wave->CurrentWave + 1);
    if (!row) return;
    for (const RewardDataVO::RewardInfo& info : row->rewardInfo)
        AppendRewardData(list, info.infoType, info.id, RewardManager::DrawCount(info));
}

void VSEnemyRewardController::AppendRewardData(std::vector<RewardData>& list, RewardInfoType type, int id, int count,
                                               std::optional<bool> randomOnceForCount) {
    if (count <= 0) return;
    // A count of 3 gives three entries of 1 for `EnhanceModule`, but a single entry of 3 for other
    // types or if `randomOnceForCount` is true. Leaving it unset counts as false.
    const bool drawsEach = type == RewardInfoType::EnhanceModule && !randomOnceForCount.value_or(false);
    for (int i = 0; i < (drawsEach ? count : 1); ++i) list.emplace_back(type, id, drawsEach ? 1 : count);
}

void VSEnemyRewardController::CreateRewardObjectAt(std::span<RewardData> rewards, CharacterTotalController& deadEnemy) {
    RewardManager::OnCreateItem(rewards);
    CreateRewardObjectAt(rewards, deadEnemy.GetObject().Position());
}

void VSEnemyRewardController::CreateRewardObjectAt(std::span<RewardData> rewards, Vec3 position) {
    for (RewardData& reward : rewards) CreatePickup(reward, position);
}

void VSEnemyRewardController::CreateRewardObjectAt(RewardInfoType type, int id, int count, Vec3 position,
                                                   std::optional<bool> randomOnceForCount) {
    Scratch<RewardData> rewards;
    AppendRewardData(*rewards, type, id, count, randomOnceForCount);
    CreateRewardObjectAt(*rewards, position);
}

void VSEnemyRewardController::CreateRewardObjectAt(RewardData reward, Vec3 position) {
    const bool isItem = reward.infoType == RewardInfoType::EnhanceModule || reward.infoType == RewardInfoType::PotentialGear;
    // Other types keep their whole amount in one pickup. An `EnhanceModule` with `intNum` 3
    // reaches the loop and becomes three pickups.
    if (!isItem || reward.intNum <= 1) return CreatePickup(reward, position);
    for (int i = 0; i < reward.intNum; ++i) {
        // Needs a variable of its own, because `CreatePickup` takes a reference that can't bind to
        // a temporary.
        RewardData one = reward.OneOfIt();
        CreatePickup(one, position);
    }
}

void VSEnemyRewardController::CreatePickup(RewardData& reward, Vec3 position) {
    const SceneObject* object = InteractObjectLoadManager::instance()->CreateInteractObjectByRewardData(reward);
    BeInteractiveForTake* pickup = object ? object->Get<BeInteractiveForTake>() : nullptr;
    if (!pickup) return;
    // Listed before `OnCreate` and the event, so code that they run already finds the pickup in
    // `RewardList` and can remove it again.
    AddReward(*pickup);
    pickup->OnCreate(position);
    onCreatedReward.Raise(*pickup);
}

// ---- Pickups in the room

void VSEnemyRewardController::AddReward(BeInteractiveForTake& pickup) { rewardList_.emplace_back(pickup); }

void VSEnemyRewardController::RemoveReward(const BeInteractiveForTake& pickup) {
    // Also clears out entries whose loan has become empty.
    std::erase_if(rewardList_, [&](const Loan<BeInteractiveForTake>& listed) { return !listed || listed == &pickup; });
}

// ---- Forced kills

void VSEnemyRewardController::ForceKillNoReward(CharacterTotalController& enemy) {
    // The mark must be set before `Eliminate`, or the death could be handled as a normal one and
    // create drops. An enemy that is already dead is only marked, which still counts if its death
    // hasn't been handled yet.
    AddForceKillTotal(enemy);
    if (!enemy.IsDead()) enemy.Eliminate();
}

void VSEnemyRewardController::AddForceKillTotal(CharacterTotalController& enemy) {
    if (!IsForceKilled(enemy)) forceKillTotal_.emplace_back(enemy);
}

void VSEnemyRewardController::RemoveForceKillTotal(const CharacterTotalController& enemy) {
    std::erase_if(forceKillTotal_, [&](const Loan<CharacterTotalController>& marked) { return !marked || marked == &enemy; });
}

bool VSEnemyRewardController::IsForceKilled(const CharacterTotalController& enemy) const {
    return std::ranges::any_of(forceKillTotal_, [&](const Loan<CharacterTotalController>& marked) { return marked == &enemy; });
}

}  // namespace tallivar
