#include "game/run/records/VSDamageDetailManager.h"

#include <limits>

#include "engine/core/NameHash.h"
#include "game/config/rows/battle/EnhanceTables.h"

namespace tallivar {

namespace {

// Names get negative keys, so that they never equal an id.
int KeyOfName(std::string_view name) {
    constexpr int lowest = std::numeric_limits<int>::min();
    return name.empty() ? lowest : static_cast<int>(NameHash(name)) | lowest;
}

}  // namespace

void VSDamageDetailManager::AddDamageDetail(const EnhanceTemplateVO* enhance, float damage, int damageDetailID,
                                            std::string_view projectileName) {
    const int id = enhance ? enhance->id : damageDetailID;
    const int key = id >= 0 ? id : KeyOfName(projectileName);
    for (auto* details : {&detailDic, &roundDetialDic}) {
        const auto [entry, isNew] = details->try_emplace(key);
        if (isNew) entry->second = {enhance, id, std::string(projectileName)};
        entry->second.damage += damage;
    }
}

}  // namespace tallivar
