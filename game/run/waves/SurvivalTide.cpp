#include "game/run/waves/SurvivalTide.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/spawning/SpawnPlaces.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/pickups/Absorbers.h"

namespace tallivar {

namespace {

constexpr float secondsBetweenSaves = 30;

}  // namespace

void SurvivalTide::Describe(Fields<SurvivalTide>& f) {
    f("MaxEnemyExitsCount", &SurvivalTide::MaxEnemyExitsCount);
    f("RandomFillCurve", &SurvivalTide::RandomFillCurve);
    f("spawnRadius", &SurvivalTide::spawnRadius);
    f("protalGameObject", &SurvivalTide::protalGameObject);
    f("absorbCoinItemObject", &SurvivalTide::absorbCoinItemObject);
}
REGISTER(SurvivalTide);

// ---- Strength

const std::vector<const SurviveTideVO*>& SurvivalTide::Rows() {
    static const SurviveTideCfg::RowList none;
    const BattleSession* run = VSBattleManager::CurrentSession();
    const auto* rows =
        run ? SurviveTideCfg::Instance().DiffAndTideIndexToVoListDictionary.Find(run->Data->hardLevel, run->Wave->TideIndex()) : nullptr;
    return rows ? *rows : none;
}

SurvivalTide::Strength SurvivalTide::GetVO() const {
    const auto& rows = Rows();
    if (rows.empty()) return {};
    const auto next = std::ranges::find_if(rows, [&](const SurviveTideVO* row) { return row->time > currentTime_; });
    const int index = std::max(static_cast<int>(next - rows.begin()) - 1, 0);
    const float interval = Visitor::TallivarSetting()->surviveTideEnhanceInterval;
    return {rows[index], index, interval > 0 ? FloorToInt((currentTime_ - rows[index]->time) / interval) : 0};
}

// ---- Beginning and end

void SurvivalTide::Run(bool isBossClear, std::function<void()> onEnd) {
    onEnd_ = std::move(onEnd);
    bossClearState = isBossClear;
    pendingSpawnCount_ = 0;
    currentTime_ = addCount_ = 0;
    UpdateRunner::instance()->AddUpdateable(this);
    GetObject().SetActive(true);
    running = true;
    OpenTideWindow(*this, bossClearState);
}

void SurvivalTide::OnEnd() {
    if (!running) return;
    Halt();
    untilGeneration_ = 0;
    ShowExit();
    if (onEnd_) onEnd_();
}

void SurvivalTide::Stop() {
    if (running) ShowWavePanel(false);
    Halt();
}

void SurvivalTide::OnDisabled() { Halt(); }

void SurvivalTide::Halt() {
    running = false;
    pendingSpawnCount_ = 0;
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void SurvivalTide::ShowExit() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!protalGameObject || !hero) return;
    protalGameObject->SetPosition(RemoveY(hero->Position()));
    protalGameObject->SetActive(true);
    if (absorbCoinItemObject) absorbCoinItemObject->DetectionCoinItemAndAbsorb();
}

// ---- Creatures

void SurvivalTide::HandleUpdate(float deltaTime) {
    if (!running || !VSBattleManager::IsStartBattle()) return;
    for (untilGeneration_ -= deltaTime; untilGeneration_ < 0; untilGeneration_ += 1) TryGenerateEnemy();

    const float before = std::exchange(currentTime_, currentTime_ + deltaTime);
    // A tide has no waves, at whose start the progress of goals is saved otherwise.
    const bool isSaveDue = FloorToInt(before / secondsBetweenSaves) < FloorToInt(currentTime_ / secondsBetweenSaves);
    if (isSaveDue) AchievementManager::Instance()->FlushBattleBatch();
}

// Adds to `addCount_` even if no place is free. The sum is used as soon as there are places.
void SurvivalTide::TryGenerateEnemy() {
    const SurviveTideVO* row = GetVO().row;
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!row || !hero || MaxEnemyExitsCount < 1) return;
    BattleSession& run = *VSBattleManager::CurrentSession();
    const std::string id(PrefabNameRandomPoolCfg::Instance().GetRandomPrefabName(row->enemyPrefabName));

    std::erase_if(exitsCharacterTotal_, [](const Loan<CharacterTotalController>& enemy) { return !enemy || enemy->IsDead(); });
    const int occupied = static_cast<int>(exitsCharacterTotal_.size()) + pendingSpawnCount_ + (run.Wave->BossCount > 0 ? BossPlaces : 0);
    const int freePlaces = std::max(MaxEnemyExitsCount - occupied, 0);
    addCount_ += RandomFillCurve.Evaluate(static_cast<float>(freePlaces) / static_cast<float>(MaxEnemyExitsCount));

    for (int left = std::min(freePlaces, FloorToInt(addCount_)); left > 0; --left) {
        const float radius = Range(spawnRadius.x, spawnRadius.y);
        ++pendingSpawnCount_;
        addCount_ -= 1;
        const auto onSpawned = [self = Ref(this)](CharacterTotalController* enemy) {
            if (self) self->OnAsyncTideSpawned(enemy);
        };
        run.Spawn->SpawnAsync(id, FindTideSpawnPlace(hero->Position(), 0.85f * radius, 1.15f * radius), onSpawned, {}, true);
    }
}

void SurvivalTide::OnAsyncTideSpawned(CharacterTotalController* enemy) {
    pendingSpawnCount_ = std::max(pendingSpawnCount_ - 1, 0);
    if (!enemy) return;
    if (running) {
        exitsCharacterTotal_.emplace_back(enemy);
    } else {
        enemy->Despawn();
    }
}

CharacterTotalController* SurvivalTide::ForceGenerateEnemyIn(Vec3 position) {
    const SurviveTideVO* row = GetVO().row;
    if (!row) return nullptr;
    const std::string_view id = PrefabNameRandomPoolCfg::Instance().GetRandomPrefabName(row->enemyPrefabName);
    CharacterTotalController* enemy = VSBattleManager::CurrentSession()->Spawn->Spawn(id, position, {}, true);
    if (enemy) exitsCharacterTotal_.emplace_back(enemy);
    return enemy;
}

void SurvivalTide::ClearRoom() {
    pendingSpawnCount_ = 0;
    addCount_ = 0;
    const BattleSession* run = VSBattleManager::CurrentSession();
    for (const Loan<CharacterTotalController>& enemy : std::exchange(exitsCharacterTotal_, {})) {
        if (run && enemy && !enemy->IsDead()) run->Reward->ForceKillNoReward(*enemy);
    }
}

}  // namespace tallivar
