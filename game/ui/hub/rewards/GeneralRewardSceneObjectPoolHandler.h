#pragma once

#include <map>

#include "game/Framework/pools/SceneObjectPool.h"
#include "game/config/enums/RunKinds.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// Widgets for rewards, by kind, from one inactive original each. So far only modules have one. Those that are taken are active, and all
// go back together. Nothing in the game uses it yet.
class GeneralRewardSceneObjectPoolHandler final : public Object {
public:
    explicit GeneralRewardSceneObjectPoolHandler(const std::map<RewardInfoType, Ref<SceneObject>>& originals);

    // Null, and an error, for a kind without a widget.
    UIComponent* GetComponentByRewardInfo(RewardInfoType kind);
    void Clear();

private:
    std::map<RewardInfoType, SceneObjectPool<UIComponent>> poolDictionary_;
};

}  // namespace tallivar
