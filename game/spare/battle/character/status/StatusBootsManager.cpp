/*
 * Connects providers of attribute boosts to a character's attributes. Adding a provider attaches
 * an additive and a multiplying modifier for each boost, and removing it takes the same pair away.
 * Both read the provider's boosts afresh, so these must not change in between.
 */
#include "game/spare/battle/character/status/StatusBootsManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"

namespace tallivar {

REGISTER(StatusBootsManager);

void StatusBootsManager::AddComponent(StatusBootsComponentBase& provider) {
    components_.emplace_back(provider);
    for (StatusBootsComponentBase::StatusBoots& boost : provider.StatusBootsEnumerable()) {
        FloatNumeric* numeric = total->status->GetStatusByType(boost.type);
        // Boosts for an attribute that the character doesn't have are skipped.
        if (!numeric) continue;
        numeric->AddModifier(boost.addifier);
        numeric->AddModifier(boost.multifier);
    }
}

void StatusBootsManager::RemoveComponent(StatusBootsComponentBase& provider) {
    // Erases one entry at most.
    if (const auto found = std::ranges::find(components_, Ref(provider)); found != components_.end()) components_.erase(found);
    for (StatusBootsComponentBase::StatusBoots& boost : provider.StatusBootsEnumerable()) {
        FloatNumeric* numeric = total->status->GetStatusByType(boost.type);
        if (!numeric) continue;
        numeric->RemoveModifier(boost.addifier);
        numeric->RemoveModifier(boost.multifier);
    }
}

}  // namespace tallivar
