#pragma once

#include <string>
#include <string_view>

#include "game/run/warmup/MarkedTexts.h"
#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

class SkillEntityBase;

// Pooled skill entities.
class SkillEntityLoadManager : public LoadManagerBase<SkillEntityLoadManager, PooledTemplateLoadManager> {
public:
    // Null if there is no such template, or no skill entity on it.
    static SkillEntityBase* CreateAssetSkillEntity(std::string_view id, const Object* owner);
    // The texts marked `SkillEntityId`.
    static void CollectSkillEntityDependencyIds(const SceneObject& root, IdSet& ids);

    // Also loads its sounds, and the entities that it names.
    Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner = {}, AssetLabels labels = {}) override;

private:
    IdSet scannedDependencyIds_;
};

}  // namespace tallivar
