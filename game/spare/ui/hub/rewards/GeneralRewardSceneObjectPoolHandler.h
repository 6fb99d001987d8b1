#pragma once

#include <map>

#include "game/Framework/pools/SceneObjectPool.h"
#include "game/config/enums/RunKinds.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// Pools of widgets for rewards, with one inactive original for each type. Currently only modules have one. All widgets in use are returned
// together. Nothing in the game uses this class yet.
class GeneralRewardSceneObjectPoolHandler final : public Object {
public:
    explicit GeneralRewardSceneObjectPoolHandler(const std::map<RewardInfoType, Ref<SceneObject>>& originals);

    // Logs an error and returns null if the type has no widget.
    UIComponent* GetComponentByRewardInfo(RewardInfoType kind);
    void Clear();

private:
    std::map<RewardInfoType, SceneObjectPool<UIComponent>> poolDictionary_;
};

}  // namespace tallivar
