#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"
#include "game/battle/skills/props/ActivePropBase.h"

namespace tallivar {

// A character's props, in the order of its buttons.
class ActivePropManager final : public ManagerBase {
public:
    using Prop = std::shared_ptr<ActivePropBase>;

    const std::vector<Prop>& ActivePropList() const { return activePropList_; }
    ActivePropBase* FindActiveProp(int id) const;
    bool IsActivePropMax() const;

    // A prop for which there is no room is dropped
    void AddActiveProp(Prop prop);
    void AddActiveProp(int id);
    // Removing disposes of it, detaching hands it to the caller
    void RemoveActiveProp(const ActivePropBase* prop);
    void RemoveActiveProp(int id) { RemoveActiveProp(FindActiveProp(id)); }
    Prop DetachActiveProp(const ActivePropBase* prop);

    // The list has changed, or a prop has become another.
    Event<> onPropsChanged;

    void OnDestroyed() override { Init(); }

protected:
    void Init() override;

private:
    std::vector<Prop> activePropList_;
};

}  // namespace tallivar
