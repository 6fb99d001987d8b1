/*
 * Lends reward widgets from one pool per type, built once from the originals passed to the
 * constructor. A widget is switched on when it is spawned and off when Clear returns it, while the
 * pools themselves stay for the next use.
 */
#include "game/spare/ui/hub/rewards/GeneralRewardSceneObjectPoolHandler.h"

#include "engine/core/Log.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

GeneralRewardSceneObjectPoolHandler::GeneralRewardSceneObjectPoolHandler(const std::map<RewardInfoType, Ref<SceneObject>>& originals) {
    for (const auto& [kind, original] : originals) {
        if (kind != RewardInfoType::EnhanceModule) continue;
        // The original must not be null, since its parent is read here and handed to the pool with
        // it.
        auto& pool = poolDictionary_.try_emplace(kind, original.Get(), original->Parent()).first->second;
        pool.OnObjectSpawn.Add(this, [](Ref<UIComponent> widget) { widget->GetObject().SetActive(true); });
        pool.OnObjectDeSpawn.Add(this, [](Ref<UIComponent> widget) { widget->GetObject().SetActive(false); });
    }
}

UIComponent* GeneralRewardSceneObjectPoolHandler::GetComponentByRewardInfo(RewardInfoType kind) {
    const auto pool = poolDictionary_.find(kind);
    if (pool != poolDictionary_.end()) return pool->second.Spawn().Get();
    Log::Error("通用奖励没有制作RewardInfoType类型为:{0}的组件", NameOfMember(kind));  // this type of reward has no widget
    return nullptr;
}

void GeneralRewardSceneObjectPoolHandler::Clear() {
    for (auto& [kind, pool] : poolDictionary_) pool.DespawnAllActiveObjects();
}

}  // namespace tallivar
