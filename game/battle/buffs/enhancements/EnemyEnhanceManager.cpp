/*
 * Keeps a list of template enhancements and puts a fresh copy of each on an enemy when it spawns.
 * Init subscribes OnSpawn to the spawn manager's event, and AddEnhance fills the list, so an
 * addition reaches only enemies that spawn afterwards.
 */
#include "game/battle/buffs/enhancements/EnemyEnhanceManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/run/spawning/EnemySpawnManager.h"

namespace tallivar {

void EnemyEnhanceManager::Describe(Fields<EnemyEnhanceManager>& f) {
    f("TestEnhance", &EnemyEnhanceManager::TestEnhance);
    f.Operation("AddTestEnhance", &EnemyEnhanceManager::AddTestEnhance);
}
REGISTER(EnemyEnhanceManager);

void EnemyEnhanceManager::Init() {
    if (std::exchange(inited_, true)) return;
    EnemySpawnManager::Instance()->onEnemySpawned.Add(this, [this](CharacterTotalController* enemy) {
        if (enemy) OnSpawn(*enemy);
    });
}

void EnemyEnhanceManager::AddEnhance(Shared enhance) {
    if (enhance && std::ranges::count(enhanceTemplates_, enhance) == 0) enhanceTemplates_.push_back(std::move(enhance));
}

void EnemyEnhanceManager::OnSpawn(CharacterTotalController& enemy) {
    for (const Shared& enhance : enhanceTemplates_) {
        const Shared copy = enhance->Create();
        // Create returns a copy at level 1, so the template's level is carried over before
        // AddEnhance applies the copy.
        copy->SetLevel(enhance->CurrentEnhanceLevel());
        if (copy->AddEnhance(enemy)) {
            // The handler holds a shared_ptr, which keeps the copy alive after this function
            // returns.
            enemy.onDespawn.Add(&enemy, [copy] { copy->RemoveEnhance(); });
        } else {
            // "The enemy couldn't get this enhancement."
            Log::ErrorOnce("给敌人添加强化词缀失败了，强化词缀名称为:{0}", copy->Define() ? std::string_view(copy->Define()->nameID) : "");
        }
    }
}

}  // namespace tallivar
