#pragma once

#include <any>
#include <memory>
#include <typeinfo>
#include <vector>

#include "engine/core/Colour.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class BeDamagedBattleComponent;
class DamageBattleComponent;
class ElementManager;
struct BeHurtInfo;

// An elemental effect that a character's hits have on their targets. The game has none yet.
class ElementForm {
public:
    virtual ~ElementForm() = default;

    virtual void Init(ElementManager& manager);
    ElementManager* Manager() const { return manager_.Get(); }

    virtual Colour FxColor() const = 0;
    virtual float Value() const = 0;
    virtual void ExertElement(DamageBattleComponent& damage, BeDamagedBattleComponent& beDamaged, BeHurtInfo& hit) = 0;
    // Adds or removes a source of the element. WeakenEffect returns whether no source is left.
    virtual void EnhanceEffect(const std::any& source) = 0;
    virtual bool WeakenEffect(const std::any& source) = 0;

private:
    Ref<ElementManager> manager_;
};

// The elemental effects of a character's hits, at most one of each class.
class ElementManager final : public ManagerBase {
public:
    const std::vector<std::unique_ptr<ElementForm>>& ElementList() const { return elementList_; }

    // Applies all elemental effects of this character to a hit if the target can receive buffs.
    void ExertElement(DamageBattleComponent& damage, BeDamagedBattleComponent& beDamaged, BeHurtInfo& hit);

    template <class Element>
    void AddElement(const std::any& source) {
        if (!Find(typeid(Element))) elementList_.emplace_back(std::make_unique<Element>())->Init(*this);
        Find(typeid(Element))->EnhanceEffect(source);
    }
    void RemoveElementValue(const std::type_info& elementType, const std::any& source);
    void DeleteElement(const std::type_info& elementType);
    void ClearElement() { elementList_.clear(); }

private:
    ElementForm* Find(const std::type_info& elementType) const;

    std::vector<std::unique_ptr<ElementForm>> elementList_;
};

}  // namespace tallivar
