// Preloads what the hero needs, so that its first shot, sound and skill don't cause a delay.
#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/common/Marks.h"
#include "game/run/warmup/BattleAudioWarmup.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {
namespace {

constexpr int warmShotCount = 32, warmShotsPerFrame = 4;

Task<> WithErrorsLogged(Task<> warmup) {
    try {
        co_await warmup;
    } catch (...) {
        Log::Caught("the hero's warm-up");
    }
}

}  // namespace

IdSet RoleAssetManager::CollectRoleMainProjectileIds(const CharacterTotalController* total) {
    IdSet ids;
    if (total && total->castProjectileManager) CollectMarkedTexts(total->castProjectileManager->GetObject(), ProjectileId, ids);
    return ids;
}

IdSet RoleAssetManager::CollectRoleSkillEntityIds(const CharacterTotalController* total) {
    IdSet ids;
    if (total) SkillEntityLoadManager::CollectSkillEntityDependencyIds(total->GetObject(), ids);
    return ids;
}

void RoleAssetManager::BeginWarmups(CharacterTotalController& hero) {
    projectileWarmup_ = WithErrorsLogged(WarmUpProjectiles(hero));
    audioWarmup_ = WithErrorsLogged(WarmUpAudio(hero.GetObject()));
    skillEntityWarmup_ = WithErrorsLogged(WarmUpSkillEntities(hero));
}

Task<> RoleAssetManager::WarmUpProjectiles(Ref<CharacterTotalController> hero) {
    const IdSet ids = CollectRoleMainProjectileIds(hero.Get());
    for (const std::string& id : ids) {
        if (!preloadedProjectileIds_.contains(id)) {
            const auto preload = ProjectileLoadManager::instance()->PreloadWithAudioAsync(id, this);
            co_await preload;
            preloadedProjectileIds_.insert(id);
        }
        if (!warmedProjectileIds_.contains(id)) {
            const Task<> warmup = ProjectileLoadManager::instance()->WarmupAssetAsync(id, warmShotCount, warmShotsPerFrame);
            co_await warmup;
            warmedProjectileIds_.insert(id);
        }
    }
}

Task<> RoleAssetManager::WarmUpAudio(Ref<SceneObject> role) {
    if (!Visitor::Audio()) co_return;
    IdSet ids;
    BattleAudioWarmup::CollectAudioIdsFromGameObject(*role, ids);
    const Task<int> preload = BattleAudioWarmup::PreloadNew(std::move(ids), &preloadedAudioIds_, *this);
    co_await preload;
}

Task<> RoleAssetManager::WarmUpSkillEntities(Ref<CharacterTotalController> hero) {
    const IdSet ids = CollectRoleSkillEntityIds(hero.Get());
    for (const std::string& id : ids) {
        if (preloadedSkillEntityIds_.contains(id)) continue;
        const auto preload = SkillEntityLoadManager::instance()->PreloadAssetAsync(id, this);
        co_await preload;
        preloadedSkillEntityIds_.insert(id);
    }
}

}  // namespace tallivar
