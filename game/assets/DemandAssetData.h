#pragma once

#include <vector>

#include "engine/assets/AssetLoad.h"
#include "engine/core/Ref.h"

namespace tallivar {

class AssetPool;

// An entry of a load manager: an asset that is loaded or being loaded, and the objects that need it. Destroyed when the manager releases
// the asset.
class DemandAssetData : public Object {
public:
    // Creates an entry for the first request of an asset. That request decides whether the asset is loaded in the background.
    DemandAssetData(AssetLoad load, bool isAysnc);

    // Returns the asset. Null while it is being loaded, and if its file is invalid.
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
