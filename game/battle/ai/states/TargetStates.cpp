/*
 * Chooses whom the AI is after and stores the choice in `TargetManageState`. A target given by the
 * graph comes first, then the nearest character with a tag from `autoAttackList`. The other states
 * clear that target or replace it with the last attacker, so they work on the same character's AI
 * without searching themselves.
 */
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/Slot.h"
#include "game/battle/ai/AIControllerGroup.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/ai/TargetUtility.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/status/CharacterStatus.h"

namespace tallivar {

// Without times in the value, the earlier `missTarTime` and `reactionTime` stay. No search happens
// here; that is left to `Action`.
void TargetManageState::EnterState(const GraphValue& value) {
    if (const auto times = value[0].As<Vec2>()) {
        missTarTime = times->x;
        reactionTime = times->y;
    }
    if (auto* given = value[1].AsObject<SceneObject>()) SetTarTrans(given);
}

void TargetManageState::Action(const GraphValue& value) {
    // The given object is set before inactive targets are dropped, so that an inactive one can be
    // replaced by a search in the same update.
    if (auto* given = value[1].AsObject<SceneObject>()) SetTarTrans(given);
    DropInactiveTarget();
    if (!TarTrans()) GetTarget();
}

// When nothing suitable is found the target stays empty, so the next `Action` searches again.
void TargetManageState::GetTarget() {
    if (!Total().status) return;
    const EntityTagList& tags = Total().status->autoAttackList;
    const CharacterTotalController* nearest =
        TargetUtility::GetTarget(Total(), FindTargetType::AroundNearest, tags, std::numeric_limits<float>::max());
    // Checks the result again, because it may come from another search in this frame.
    if (nearest && !nearest->IsDead() && nearest->GetObject().IsActive() && nearest->entityTags.HasAny(tags))
        SetTarTrans(&nearest->GetObject());
}

namespace {

// Miss time and reaction time, and a target.
const Slot timesAndTarget = slots::Optional(slots::List(slots::Optional(slots::Vector2), slots::Optional(slots::AnObject())));
AI_STATE(TargetManage).Enter(timesAndTarget).Tick(timesAndTarget);

class ClearTargetState final : public FSMState {
    void EnterState(const GraphValue&) override {
        // A character whose graph has no `TargetManage` state has nothing to clear.
        if (auto* targets = Controller().FindState<TargetManageState>()) targets->ClearTar();
    }
};
AI_STATE(ClearTarget);

// Sets the last attacker as the target of the character, or of its whole group.
class BeHurtedToGetTargetState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        const CharacterTotalController* attacker = Driver().RememberedAttacker();
        if (!attacker) return;
        // With a group, the target is set through the group alone and the call below is skipped.
        if (const auto* group = value.AsObject<AIControllerGroup>()) return group->SetTargetOfAll(attacker->GetObject());
        Controller().SetAITarget(&attacker->GetObject(), 0);
    }
};
AI_STATE(BeHurtedToGetTarget).Enter(slots::Optional(slots::A<AIControllerGroup>()));

}  // namespace
}  // namespace tallivar
