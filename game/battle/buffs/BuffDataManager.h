#pragma once

#include <map>
#include <memory>

#include "engine/core/Object.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class BuffEntity;

// The prototypes of all buffs: the files of content/buffs.
class BuffDataManager : public AssetSingleton<BuffDataManager> {
public:
    static void Describe(Fields<BuffDataManager>& f);

    // A new copy at layer 1. An unknown id is logged and gives none.
    std::unique_ptr<BuffEntity> CreateBuffInstance(int id) const;
    // The prototype itself; null for an unknown id, without a log line.
    const BuffEntity* Find(int id) const;

    std::map<int, std::shared_ptr<BuffEntity>> BuffDataDic;

private:
    void Gather();
};

}  // namespace tallivar
