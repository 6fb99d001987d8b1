// What a state does to its own character for some ranges of its time.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/HurtBodies.h"
#include "game/battle/actions/motion/LevelVelocity.h"
#include "game/battle/actions/states/TimedStateBehaviour.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/presentation/clips/EventStateBehaviour.h"

namespace tallivar {
namespace {

// A lunge or a charge along the aim.
class AddSpeedStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<AddSpeedStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("speed", &AddSpeedStateBehaviour::speed);
        f("passThrough", &AddSpeedStateBehaviour::passThrough);
    }

    float speed = 0;           // before the ground has its say: see CharacterMotor::AmendAddSpeed
    bool passThrough = false;  // one layer up, where it meets no character

private:
    void Enter() override {
        direction_ = TakeAim().direction;
        TimedStateBehaviour::Enter();
    }
    void BeginRange() override {
        if (!passThrough) return;
        layerHandle_.emplace(Total().GetObject(), 0).Add();
        layerHandle_->SetValue(1);
    }
    void InRange() override {
        CharacterMotor& motor = *Total().motor;
        const bool moves = IsMainState() && !Total().Extra()->IsAnimFrozen();
        if (moves || isMoving_) DriveLevel(motor, moves ? direction_ * motor.AmendAddSpeed(speed) : Vec3());
        isMoving_ = moves;
    }
    void EndRange() override {
        if (std::exchange(isMoving_, false)) StopLevel(*Total().motor);
        if (layerHandle_) layerHandle_->Remove();
        layerHandle_.reset();
    }

    Vec3 direction_;
    bool isMoving_ = false;
    std::optional<AutoAddLayerHandle> layerHandle_;
};
REGISTER(AddSpeedStateBehaviour);

// The character can't be hit.
class BodyOffStateBehaviour final : public TimedStateBehaviour {
    void InRange() override { TakeHurtBodies(Total()); }
    void EndRange() override { GiveBackHurtBodies(Total()); }
};
REGISTER(BodyOffStateBehaviour);

// The character gives itself a buff.
class AddBuffStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<AddBuffStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("buffID", &AddBuffStateBehaviour::buffID);
    }

    int buffID = 0;

private:
    void BeginRange() override {
        if (Total().buffManager) Total().buffManager->AddBuff(buffID, &Total());
    }
};
REGISTER(AddBuffStateBehaviour);

}  // namespace

REGISTER(EventStateBehaviour);

}  // namespace tallivar
