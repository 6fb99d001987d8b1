#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/assets/AssetKey.h"

namespace tallivar {

class AssetPool;
class SceneObject;

// Makes the root component of a template one that a load manager can lend out and take back. Deriving from it is all there is to do.
class IAssetCache {
public:
    // Raising this puts the instance back inside the call, once. Each loan begins without listeners, so add yours after it.
    Event<> onDespawn;

    // What it was asked for by, and whether it is out
    const std::string& ID() const { return id_; }
    void SetID(std::string_view id) { id_ = id; }
    const AssetLabels& Labels() const { return labels_; }
    void SetLabels(const AssetLabels& labels) { labels_ = labels; }
    bool IsActive() const { return isActive_; }
    void SetIsActive(bool isActive) { isActive_ = isActive; }
    // Changes each time it goes back to its pool: see Loan.h.
    std::uint32_t LoanNumber() const { return loanNumber_; }
    // The root of the template that its pool copies; null without a pool, and once that is closed.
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
