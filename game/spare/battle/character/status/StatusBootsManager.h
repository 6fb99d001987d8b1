#pragma once

#include <span>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

// The base class of objects that increase a character's attributes while they are registered with its `StatusBootsManager`.
class StatusBootsComponentBase : public Object {
public:
    struct StatusBoots {
        CharacterStatusType type{};
        FloatModifierAdd addifier;
        FloatModifierMulti multifier{1};
    };
    virtual std::span<StatusBoots> StatusBootsEnumerable() = 0;
};

// Applies the modifiers of registered objects to a character's attributes. The root component doesn't initialise this part: call `Init`
// before adding an object.
class StatusBootsManager final : public ManagerBase {
public:
    const std::vector<Ref<StatusBootsComponentBase>>& Components() const { return components_; }
    void AddComponent(StatusBootsComponentBase& provider);
    void RemoveComponent(StatusBootsComponentBase& provider);

    using ManagerBase::Init;
    void Init() override { components_.clear(); }

private:
    std::vector<Ref<StatusBootsComponentBase>> components_;
};

}  // namespace tallivar
