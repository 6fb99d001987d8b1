#pragma once

#include <span>

#include "engine/core/FunctionRef.h"
#include "game/assets/GroupedLoadManager.h"
#include "game/config/enums/RunKinds.h"

namespace tallivar {

struct RewardData;

// Lends out the templates below templates/pickups, and turns reward records into pickups.
class InteractObjectLoadManager : public LoadManagerBase<InteractObjectLoadManager, GroupedLoadManager> {
public:
    struct InteractTypeToPrefabLabel {
        static void Describe(Fields<InteractTypeToPrefabLabel>& f);

        RewardInfoType type{};
        std::string label;  // the template's id
    };

    static void Describe(Fields<InteractObjectLoadManager>& f);

    std::string interactObjectGroup;
    std::vector<InteractTypeToPrefabLabel> typeToPrefabLabels;

    using GroupedLoadManager::CreateAsset;
    SceneObject* CreateAsset(std::string_view id) { return CreateAsset(id, this, std::string_view(interactObjectGroup)); }

    // One pickup that carries the whole count; the caller launches it. Null for a kind without a template, and for a module that
    // the draw pool can't supply.
    SceneObject* CreateInteractObjectByRewardData(RewardData& reward);
    // One pickup for each unit of each record, but experience stays whole. Each is handed over as soon as it is made.
    void CreateInteractObjectByRewardData(std::span<RewardData> rewards, FunctionRef<void(SceneObject&)> place);
};

}  // namespace tallivar
