#pragma once

#include <string>
#include <string_view>

#include "game/run/warmup/MarkedTexts.h"
#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

class SkillEntityBase;

class SkillEntityLoadManager : public LoadManagerBase<SkillEntityLoadManager, PooledTemplateLoadManager> {
public:
    // Creates a skill entity, an object that a skill puts into the room, from its template. Returns null if there is no such template, or
    // if it has no skill entity.
    static SkillEntityBase* CreateAssetSkillEntity(std::string_view id, const Object* owner);
    // Collects the ids of the skill entities that an object and everything below it refer to, from the texts marked `SkillEntityId`.
    static void CollectSkillEntityDependencyIds(const SceneObject& root, IdSet& ids);

    // Loads the template of a skill entity with its sounds, and the entities that it refers to.
    Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner = {}, AssetLabels labels = {}) override;

private:
    IdSet scannedDependencyIds_;
};

}  // namespace tallivar
