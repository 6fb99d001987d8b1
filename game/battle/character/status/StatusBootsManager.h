#pragma once

#include <span>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

// Something that raises attributes while it is registered with a character's `StatusBootsManager`.
class StatusBootsComponentBase : public Object {
public:
    struct StatusBoots {
        CharacterStatusType type{};
        FloatModifierAdd addifier;
        FloatModifierMulti multifier{1};
    };
    virtual std::span<StatusBoots> StatusBootsEnumerable() = 0;
};

// Attaches providers' modifiers to a character's attributes. The root doesn't know this part: call `Init` before adding to it.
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
