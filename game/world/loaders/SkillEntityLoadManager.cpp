/*
 * Creates skill entities, and preloads them together with what they refer to. A preload awaits the
 * template, then its sounds, then scans the template for ids of other entities and preloads those
 * in the same way, one after another.
 */
#include "game/world/loaders/SkillEntityLoadManager.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "game/assets/DemandAssetData.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Marks.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {

REGISTER(SkillEntityLoadManager);

SkillEntityBase* SkillEntityLoadManager::CreateAssetSkillEntity(std::string_view id, const Object* owner) {
    const SceneObject* object = instance() ? instance()->CreateAsset(LastSegment(id), owner) : nullptr;
    return object ? object->Get<SkillEntityBase>() : nullptr;
}

void SkillEntityLoadManager::CollectSkillEntityDependencyIds(const SceneObject& root, IdSet& ids) {
    CollectMarkedTexts(root, SkillEntityId, ids);
}

Task<Ref<DemandAssetData>> SkillEntityLoadManager::PreloadAssetAsync(std::string id, Ref<const Object> owner, AssetLabels) {
    // Cut before it becomes a key, so that "a/Trap" and "Trap" are the same entity in the set of
    // scanned ids.
    id = std::string(LastSegment(id));
    const Task<Ref<DemandAssetData>> loading = LoadManager::PreloadAssetAsync(id, owner);
    co_await loading;
    const Ref<DemandAssetData> entry = loading.Result();
    co_await PreloadAudioOf(entry, BattleRuntimeStats::RecordSkillEntityAudioWarmup);

    // Entities may refer to each other, so each is scanned only once.
    const AssetRef<Template> original = entry ? entry->AssetAs<Template>() : nullptr;
    // The id goes into the set before the dependencies are awaited, which ends cycles: if A refers
    // to B and B to A, the inner call for A doesn't descend again. An entity whose template is
    // missing isn't added, so a later call can still scan it.
    if (original && scannedDependencyIds_.insert(id).second) {
        IdSet dependencies;
        CollectSkillEntityDependencyIds(original->Root(), dependencies);
        for (const std::string& dependency : dependencies) co_await PreloadAssetAsync(dependency, this);
    }
    co_return entry;
}

}  // namespace tallivar
