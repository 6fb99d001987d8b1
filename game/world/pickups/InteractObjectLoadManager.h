#pragma once

#include <span>

#include "engine/core/FunctionRef.h"
#include "game/assets/GroupedLoadManager.h"
#include "game/config/enums/RunKinds.h"

namespace tallivar {

struct RewardData;

// Creates pickups from the templates in templates/pickups, by id or from reward records.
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

    // Creates one pickup with the whole count, which the caller launches. Returns null for a type without a template, and for a module if
    // the run's pool of enhancements has nothing suitable left.
    SceneObject* CreateInteractObjectByRewardData(RewardData& reward);
    // Creates one pickup for each unit of each record, but only one for experience. Each is passed to `place` as soon as it is created.
    void CreateInteractObjectByRewardData(std::span<RewardData> rewards, FunctionRef<void(SceneObject&)> place);
};

}  // namespace tallivar
