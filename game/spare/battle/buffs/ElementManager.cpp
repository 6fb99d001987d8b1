/*
 * Runs a character's elemental effects on each hit, provided the target has an enabled buff
 * manager. Effects are looked up by class, gather sources, and are deleted when their last source
 * is removed.
 */
#include "game/spare/battle/buffs/ElementManager.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"

namespace tallivar {

REGISTER(ElementManager);

void ElementForm::Init(ElementManager& manager) { manager_ = manager; }

void ElementManager::ExertElement(DamageBattleComponent& damage, BeDamagedBattleComponent& beDamaged, BeHurtInfo& hit) {
    const CharacterTotalController* target = beDamaged.HandleTotal();
    if (!target || !target->buffManager || !target->buffManager->Enable()) return;
    // The size is read anew in each round, because iterators might not survive an effect that adds
    // another.
    for (size_t index = 0; index < elementList_.size(); ++index) elementList_[index]->ExertElement(damage, beDamaged, hit);
}

void ElementManager::RemoveElementValue(const std::type_info& elementType, const std::any& source) {
    if (ElementForm* element = Find(elementType); element && element->WeakenEffect(source)) DeleteElement(elementType);
}

void ElementManager::DeleteElement(const std::type_info& elementType) {
    const ElementForm* doomed = Find(elementType);
    // The owned pointers are never null, so an unknown type deletes nothing.
    std::erase_if(elementList_, [&](const auto& element) { return element.get() == doomed; });
}

ElementForm* ElementManager::Find(const std::type_info& elementType) const {
    for (const auto& owned : elementList_) {
        // Matches the exact class of the object, not a base of it.
        if (ElementForm& element = *owned; typeid(element) == elementType) return &element;
    }
    return nullptr;
}

}  // namespace tallivar
