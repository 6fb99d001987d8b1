#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/core/fields/Asset.h"

namespace tallivar {

struct AssetFile;

// One or more assets that are being loaded. Check Done, call Wait, or co_await it. It holds the loaded assets. Copies share the load.
class AssetLoad {
public:
    // Creates a load without assets, which counts as failed.
    AssetLoad() = default;

    bool Done() const;
    // Whether loading has failed: no file matched, or one was faulty.
    bool Failed() const;
    float Progress() const;
    // Loads everything that is still missing at once, instead of over several frames.
    const AssetLoad& Wait() const;

    // The assets that could be loaded, sorted by path. Until Done returns true, there are none.
    std::span<const AnyAssetRef> Results() const;
    template <class T>
    AssetRef<T> First() const {
        for (const AnyAssetRef& result : Results()) {
            if (AssetRef<T> asset = AssetRef<T>::From(result)) return asset;
        }
        return {};
    }

    // Stops holding the assets. Copies of this object still hold them. Once all copies are released, the load is cancelled.
    void Release() { state_.reset(); }

private:
    friend class Assets;

    struct State {
        std::vector<const AssetFile*> files;
        std::size_t filesRead = 0;
        std::vector<AnyAssetRef> results;

        bool Done() const { return filesRead == files.size(); }
        void ReadNext();
    };

    std::shared_ptr<State> state_;
};

}  // namespace tallivar
