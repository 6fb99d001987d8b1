/*
 * Lets a character chase the hero without a state graph. Each logic update first passes a timer,
 * so that the work is done only about every `logicInterval` seconds. An update that is due
 * measures the offset to the hero, sets the animation value from it and pushes the character's
 * `MoveAction` in the direction that the detour returns.
 */
#include "game/battle/ai/SimpleAIController.h"

#include <optional>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/ai/Detour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/common/RandomValues.h"

namespace tallivar {
namespace {

// Walks straight towards the hero. It presses no buttons, but sets the state machine's value "Angry" while the hero is close.
class SimpleAIController_30104 final : public SimpleAIController {
public:
    static void Describe(Fields<SimpleAIController_30104>& f) {
        f("self", &SimpleAIController_30104::self);
        f("switchStateDistance", &SimpleAIController_30104::switchStateDistance);
        f("logicInterval", &SimpleAIController_30104::logicInterval);
        f("staggerFirstTick", &SimpleAIController_30104::staggerFirstTick);
    }

    Ref<CharacterTotalController> self;
    float switchStateDistance = 5;
    float logicInterval = 0.05f;  // seconds between two updates
    bool staggerFirstTick = true;

    // The random first wait keeps characters that were enabled together from all updating in the
    // same frame.
    void OnEnabled() override { logicTimer_ = staggerFirstTick && logicInterval > 0 ? Range(0.f, logicInterval) : 0; }

    void LogicUpdate(float deltaTime) override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        // `IsDue` has to stay last, because it advances the timer: while one of the two is dead or
        // missing, the timer stands still.
        if (!self || !hero || self->IsDead() || hero->IsDead() || !IsDue()) return;

        // Sets the value in each update, because a revive resets the state machine.
        const Vec3 offset = hero->Position() - self->Position();
        // Compares squares to save a root, and height counts too. With the default of 5, an offset
        // of (3, 0, 4) gives 25 <= 25, so the value becomes 1.
        const bool isAngry = SquaredLength(offset) <= switchStateDistance * switchStateDistance;
        if (StateMachine* animator = self->Animator()) animator->SetFloat(angryValue, isAngry ? 1 : 0);

        if (!move_ && self->actionManager) move_ = self->actionManager->FindAction<MoveAction>();
        // An offset of 0.01 or less is too short to give a direction.
        if (!move_ || !self->Motor() || SquaredLength(offset) <= 1e-4f) return;
        const Vec3 direction = Normalised(self->Motor()->TransToLocalDir(detour_.Around(*self, offset)));
        move_->Push({direction.x, direction.z}, deltaTime);
    }

private:
    static constexpr MachineName angryValue = "Angry";

    bool IsDue() {
        if (logicInterval <= 0) return true;
        if ((logicTimer_ -= Time::Delta()) > 0) return false;
        // Adds the interval instead of restarting it, so that the overshoot isn't lost: 0.01 -
        // 0.016 + 0.05 leaves 0.044 seconds.
        logicTimer_ += logicInterval;
        return true;
    }

    Ref<MoveAction> move_;
    Detour detour_;
    float logicTimer_ = 0;
};
REGISTER(SimpleAIController_30104);

}  // namespace

REGISTER(SimpleAIController);

}  // namespace tallivar
