#pragma once

#include <map>
#include <memory>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/battle/skills/props/ActivePropBase.h"

namespace tallivar {

// The prototypes of all props: the files of content/props.
class ActivePropDataManager : public AssetSingleton<ActivePropDataManager> {
public:
    static void Describe(Fields<ActivePropDataManager>& f);

    // A new copy, without an owner; null for an unknown id.
    std::shared_ptr<ActivePropBase> GetActivePropByID(int id) const;

    std::map<int, std::shared_ptr<ActivePropBase>> activePropDic;

private:
    void Gather();
};

}  // namespace tallivar
