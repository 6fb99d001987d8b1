#pragma once

#include <map>
#include <memory>

#include "engine/core/Object.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class BuffEntity;

// Holds a prototype of each buff, read from content/buffs. Characters get copies of them.
class BuffDataManager : public AssetSingleton<BuffDataManager> {
public:
    static void Describe(Fields<BuffDataManager>& f);

    // Creates a buff with one layer from its file. If the id is unknown, that is logged and the result is null.
    std::unique_ptr<BuffEntity> CreateBuffInstance(int id) const;
    // Returns the buff as read from its file, not a copy. Returns null if the id is unknown, without logging that.
    const BuffEntity* Find(int id) const;

    std::map<int, std::shared_ptr<BuffEntity>> BuffDataDic;

private:
    void Gather();
};

}  // namespace tallivar
