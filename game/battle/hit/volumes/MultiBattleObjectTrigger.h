#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BattleObjectTrigger;

// The volumes of a skill entity, by name.
class MultiBattleObjectTrigger final : public Component {
public:
    struct BattleInfo {
        static void Describe(Fields<BattleInfo>& f);

        std::string name;
        Ref<BattleObjectTrigger> trigger;
        Ref<SceneObject> componentTrans;  // where its components stand
    };

    static void Describe(Fields<MultiBattleObjectTrigger>& f);

    std::vector<BattleInfo> triggerList;

    std::vector<std::string> TriggerNameList() const;
    // Null for an unknown name.
    const BattleInfo* GetBattleInfo(std::string_view name) const;
};

}  // namespace tallivar
