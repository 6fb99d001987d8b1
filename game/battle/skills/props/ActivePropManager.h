#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"
#include "game/battle/skills/props/ActivePropBase.h"

namespace tallivar {

// The props of a character, in the order of their buttons.
class ActivePropManager final : public ManagerBase {
public:
    using Prop = std::shared_ptr<ActivePropBase>;

    const std::vector<Prop>& ActivePropList() const { return activePropList_; }
    ActivePropBase* FindActiveProp(int id) const;
    bool IsActivePropMax() const;

    // Adds a prop, with a button for it. Does nothing if there is no room for another prop
    void AddActiveProp(Prop prop);
    void AddActiveProp(int id);
    // RemoveActiveProp disposes the prop, DetachActiveProp returns it to the caller
    void RemoveActiveProp(const ActivePropBase* prop);
    void RemoveActiveProp(int id) { RemoveActiveProp(FindActiveProp(id)); }
    Prop DetachActiveProp(const ActivePropBase* prop);

    // Raised when the character has got or lost a prop, or when a prop has turned into another.
    Event<> onPropsChanged;

    void OnDestroyed() override { Init(); }

protected:
    void Init() override;

private:
    std::vector<Prop> activePropList_;
};

}  // namespace tallivar
