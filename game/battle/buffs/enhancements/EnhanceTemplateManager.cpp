/*
 * Fills a map of enhancement prototypes by id once the settings have been read, and answers
 * lookups from it. Both lookups share one path, so an unknown id is logged by GetEnhance and
 * reaches the caller of CreateEnhanceInstance as null. Lookups have to wait until Gather has run.
 */
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/config/settings/Prototypes.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void EnhanceTemplateManager::Describe(Fields<EnhanceTemplateManager>& f) {
    f("commomIcon", &EnhanceTemplateManager::commomIcon);
    f.AfterReading(&EnhanceTemplateManager::Gather);
}
REGISTER_SETTINGS(EnhanceTemplateManager);

// Assigns a new map, so pointers from an earlier GetEnhance shouldn't be kept across another
// reading.
void EnhanceTemplateManager::Gather() {
    enhanceTemplateDic =
        GatherPrototypes<BaseEnhanceTemplate, AddEffectEnhanceTemplate>("modules", &BaseEnhanceTemplate::enhanceTemplateID);
}

BaseEnhanceTemplate* EnhanceTemplateManager::GetEnhance(int id) const {
    if (const auto found = enhanceTemplateDic.find(id); found != enhanceTemplateDic.end()) return found->second.get();
    Log::ErrorOnce("想要获取ID为:{0}的强化，但是EnhanceTemplateManager不存在这个强化", id);  // there is no enhancement with this id
    return nullptr;
}

std::shared_ptr<BaseEnhanceTemplate> EnhanceTemplateManager::CreateEnhanceInstance(int id) const {
    const BaseEnhanceTemplate* prototype = GetEnhance(id);
    return prototype ? prototype->Create() : nullptr;
}

}  // namespace tallivar
