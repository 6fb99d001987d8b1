#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/core/fields/Asset.h"

namespace tallivar {

struct AssetFile;

// Some assets on their way. Ask it, wait for it inside the call, or co_await it. It holds what has arrived; copies share the load.
class AssetLoad {
public:
    // An empty one has failed.
    AssetLoad() = default;

    bool Done() const;
    // Nothing matched, which is known at once, or a file was no good.
    bool Failed() const;
    float Progress() const;
    // Reads the rest now.
    const AssetLoad& Wait() const;

    // What could be made, in the order of the paths. Empty, or none, until it is done.
    std::span<const AnyAssetRef> Results() const;
    template <class T>
    AssetRef<T> First() const {
        for (const AnyAssetRef& result : Results()) {
            if (AssetRef<T> asset = AssetRef<T>::From(result)) return asset;
        }
        return {};
    }

    // Releases this copy's hold. A load without any holder is cancelled.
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
