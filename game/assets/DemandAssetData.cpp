#include "game/assets/DemandAssetData.h"

#include <algorithm>

namespace tallivar {

DemandAssetData::DemandAssetData(AssetLoad load, bool isAysnc) : asyncHandle_(std::move(load)), isAysnc_(isAysnc) {
    if (!isAysnc) asyncHandle_.Wait();
}

AnyAssetRef DemandAssetData::Asset() const { return asyncHandle_.Results().empty() ? AnyAssetRef() : asyncHandle_.Results().front(); }

// Reuses the entry of a destroyed owner. Otherwise a sound that every enemy requests would keep a list of all enemies of the run.
void DemandAssetData::AddOwner(const Object* owner) {
    if (std::ranges::any_of(demandList_, [&](const Ref<const Object>& known) { return known == owner; })) return;
    const auto dead = std::ranges::find_if(demandList_, [](const Ref<const Object>& known) { return !known && known.Id() != 0; });
    if (dead != demandList_.end()) {
        *dead = owner;
    } else {
        demandList_.emplace_back(owner);
    }
}

bool DemandAssetData::HasLivingOwner() const {
    return std::ranges::any_of(demandList_, [](const Ref<const Object>& owner) { return static_cast<bool>(owner); });
}

}  // namespace tallivar
