/*
 * Gathers the buff prototypes into a map by id once the settings have been read, and hands out
 * either the shared prototype or a separate copy.
 */
#include "game/battle/buffs/BuffDataManager.h"

#include "engine/core/Log.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/config/settings/Prototypes.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void BuffDataManager::Describe(Fields<BuffDataManager>& f) { f.AfterReading(&BuffDataManager::Gather); }
REGISTER_SETTINGS(BuffDataManager);

// Replaces the whole map, so a pointer from an earlier `Find` may not outlive another reading.
void BuffDataManager::Gather() { BuffDataDic = GatherPrototypes<BuffEntity>("buffs", &BuffEntity::buffID); }

const BuffEntity* BuffDataManager::Find(int id) const {
    const auto found = BuffDataDic.find(id);
    return found == BuffDataDic.end() ? nullptr : found->second.get();
}

std::unique_ptr<BuffEntity> BuffDataManager::CreateBuffInstance(int id) const {
    if (const BuffEntity* prototype = Find(id)) return prototype->Create();
    Log::ErrorOnce("想要获取ID为:{0}的强化，但是BuffDataManager不存在这个强化", id);  // there is no buff with this id
    return nullptr;
}

}  // namespace tallivar
