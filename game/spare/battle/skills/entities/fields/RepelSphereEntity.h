#pragma once

#include "engine/core/Event.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

class BeRepelledAction;
class RepelBattleComponent;

// An area that knocks characters back and raises an event for each of them.
class RepelSphereEntity final : public SkillEntity {
public:
    static void Describe(Fields<RepelSphereEntity>& f);

    Ref<RepelBattleComponent> repelComponent;
    // Raised for each character that is knocked back. The listeners are removed when the entity returns to its pool.
    Event<BeRepelledAction&> onRepelAction;

    void OnCreated() override;

private:
    void RepelAction(BeRepelledAction& action) { onRepelAction.Raise(action); }
    void Clear() override;
};

}  // namespace tallivar
