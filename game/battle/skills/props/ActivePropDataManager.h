#pragma once

#include <map>
#include <memory>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/battle/skills/props/ActivePropBase.h"

namespace tallivar {

// Holds a prototype of each prop, read from content/props. The hero gets copies of them.
class ActivePropDataManager : public AssetSingleton<ActivePropDataManager> {
public:
    static void Describe(Fields<ActivePropDataManager>& f);

    // Returns a new copy without an owner, or null if the id is unknown.
    std::shared_ptr<ActivePropBase> GetActivePropByID(int id) const;

    std::map<int, std::shared_ptr<ActivePropBase>> activePropDic;

private:
    void Gather();
};

}  // namespace tallivar
