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
    // An empty load counts as failed.
    AssetLoad() = default;

    bool Done() const;
    // True if nothing matched, or a file was faulty.
    bool Failed() const;
    float Progress() const;
    // Loads the rest at once.
    const AssetLoad& Wait() const;

    // The assets that could be loaded, sorted by path. Empty, or null, until Done.
    std::span<const AnyAssetRef> Results() const;
    template <class T>
    AssetRef<T> First() const {
        for (const AnyAssetRef& result : Results()) {
            if (AssetRef<T> asset = AssetRef<T>::From(result)) return asset;
        }
        return {};
    }

    // Releases the assets for this copy. Once all copies are released, the load is cancelled.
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
