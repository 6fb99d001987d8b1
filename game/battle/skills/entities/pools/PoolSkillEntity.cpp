/*
 * Runs areas that lie on the ground until their time is up. ReleaseEntity prepares the volume and
 * the position before it calls ReleaseEnter, and OnTimeUp leads to ReleaseEnd, a path that the
 * registered subclasses share.
 */
#include "game/battle/skills/entities/pools/PoolSkillEntity.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {
namespace {

class BurnPoolSkillEntity final : public PoolSkillEntity {};
REGISTER(BurnPoolSkillEntity);

// The puddle of droppings. Slow motion doesn't extend its lifetime.
class ShitPoolSkillEntity final : public PoolSkillEntity {
    float AgingRate() override { return 1; }

    void OnTimeUp() override {
        // If there is no art, or no state machine below it, the animation is skipped and the
        // entity still ends.
        if (auto* machine = art ? art->InChildren<StateMachine>() : nullptr) machine->Play("disappear");
        PoolSkillEntity::OnTimeUp();
    }
};
REGISTER(ShitPoolSkillEntity);

}  // namespace

REGISTER(PoolSkillEntity);

void PoolSkillEntity::ReleaseEntity(CharacterTotalController& owner, SceneObject& point) {
    if (validTrigger) validTrigger->ownerTotal = owner;
    SetTrans(point);
    ReleaseEnter();
}

}  // namespace tallivar
