#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/assets/AssetKey.h"

namespace tallivar {

class AssetPool;
class SceneObject;

// Derive the root component of a template from this to let load managers pool its instances. Nothing else is needed.
class IAssetCache {
public:
    // Raised by any code to return the instance to its pool at once. This only works once each time that the instance is taken from the
    // pool. All listeners are removed at that moment, so add them afterwards.
    Event<> onDespawn;

    // The id and labels with which the instance was requested, and whether it is in use
    const std::string& ID() const { return id_; }
    void SetID(std::string_view id) { id_ = id; }
    const AssetLabels& Labels() const { return labels_; }
    void SetLabels(const AssetLabels& labels) { labels_ = labels; }
    bool IsActive() const { return isActive_; }
    void SetIsActive(bool isActive) { isActive_ = isActive; }
    // Returns a number that changes whenever the instance returns to its pool. `Loan` uses it to notice this.
    std::uint32_t LoanNumber() const { return loanNumber_; }
    // Returns the root object of the template from which the instance was copied. Null if there is no pool or the pool is closed.
    const SceneObject* Original() const;

protected:
    virtual ~IAssetCache() = default;

private:
    friend AssetPool;

    void BeginLoan(AssetPool* pool, std::string_view id, const AssetLabels& labels);
    void EndLoan();

    std::string id_;
    AssetLabels labels_;
    bool isActive_ = false;
    std::uint32_t loanNumber_ = 0;
    Ref<AssetPool> pool_;
};

}  // namespace tallivar
