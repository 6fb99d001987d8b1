#pragma once

#include <vector>

#include "engine/assets/AssetLoad.h"
#include "engine/core/Ref.h"

namespace tallivar {

class AssetPool;

// One asset of a load manager, loaded or on its way, and who needs it. It dies when the manager releases the asset.
class DemandAssetData : public Object {
public:
    // The first to ask decides whether it is loaded inside that call.
    DemandAssetData(AssetLoad load, bool isAysnc);

    // None while it loads, and if the file was no good.
    AnyAssetRef Asset() const;
    template <class T>
    AssetRef<T> AssetAs() const {
        return AssetRef<T>::From(Asset());
    }
    bool IsAysnc() const { return isAysnc_; }
    const AssetLoad& AsyncHandle() const { return asyncHandle_; }

private:
    friend class LoadManager;

    void AddOwner(const Object* owner);
    bool HasLivingOwner() const;

    AssetLoad asyncHandle_;
    bool isAysnc_;
    std::vector<Ref<const Object>> demandList_;
    Ref<AssetPool> pool_;
};

}  // namespace tallivar
