#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BattleObjectTrigger;

// A list of a skill entity's volumes, each with a name.
class MultiBattleObjectTrigger final : public Component {
public:
    struct BattleInfo {
        static void Describe(Fields<BattleInfo>& f);

        std::string name;
        Ref<BattleObjectTrigger> trigger;
        Ref<SceneObject> componentTrans;  // the object that has the volume's battle components
    };

    static void Describe(Fields<MultiBattleObjectTrigger>& f);

    std::vector<BattleInfo> triggerList;

    std::vector<std::string> TriggerNameList() const;
    // Returns the volume with this name, or null if there is none.
    const BattleInfo* GetBattleInfo(std::string_view name) const;
};

}  // namespace tallivar
