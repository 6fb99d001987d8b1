#include "game/battle/actions/conditions/TagChangeAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"

namespace tallivar {

void TagChangeAction::TagChange(EntityTag tag) {
    if (!Total()) return;
    if (!ownTags_) ownTags_ = Total()->entityTags;
    SetTags({tag});
}

void TagChangeAction::ResetAction() {
    if (ownTags_) SetTags(*std::exchange(ownTags_, std::nullopt));
}

// Removes the character from the registry during the change, because the registry sorts characters by their tags.
void TagChangeAction::SetTags(const EntityTagList& tags) {
    CharacterTotalController& total = *Total();
    FindTotalManager& registry = *FindTotalManager::Instance();
    const bool isRegistered = registry.GetTotalReference(total);
    if (isRegistered) registry.RemoveTotal(total);
    total.entityTags = tags;
    if (isRegistered) registry.AddTotal(total);
    if (total.battleObjectManager) total.battleObjectManager->Init(total);
}
REGISTER(TagChangeAction);

}  // namespace tallivar
