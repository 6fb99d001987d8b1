#pragma once

#include "engine/core/Event.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

class BeRepelledAction;
class RepelBattleComponent;

// An area that knocks characters back, and tells of each.
class RepelSphereEntity final : public SkillEntity {
public:
    static void Describe(Fields<RepelSphereEntity>& f);

    Ref<RepelBattleComponent> repelComponent;
    // Its listeners last for one life.
    Event<BeRepelledAction&> onRepelAction;

    void OnCreated() override;

private:
    void RepelAction(BeRepelledAction& action) { onRepelAction.Raise(action); }
    void Clear() override;
};

}  // namespace tallivar
