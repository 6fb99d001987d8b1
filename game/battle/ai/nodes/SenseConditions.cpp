/*
 * Answers yes-or-no questions about the target, nearby events and hits, mostly by asking the
 * AIDriver. Evaluate gives the plain answer, which the base class compares with `isTrue`, so a
 * missing target gives false and passes when `isTrue` is false. Conditions that depend on another
 * node or on a record of hits set it up once in Init. Enter and Exit, called with the state,
 * prepare or end what belongs to one stay.
 */
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/nodes/FSMGraphSimulator.h"
#include "game/battle/ai/nodes/FSMNodes.h"
#include "game/battle/ai/nodes/SharedNodes.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

// Conditions about the target, the surroundings and hits.
namespace {

class SeekTargetConditionNode final : public FSMConditionNode {
    bool Evaluate() override { return Target(); }
};
REGISTER(SeekTargetConditionNode);

class ReactionTargetConditionNode final : public FSMConditionNode {
    bool Evaluate() override { return Targets() && Targets()->CurrentReactionTar(); }
};
REGISTER(ReactionTargetConditionNode);

class ZoneConditionNode : public FSMConditionNode, public NodeZone {
public:
    static void Describe(Fields<ZoneConditionNode>& f) {
        f.Base<FSMConditionNode>();
        DescribeIn(f);
    }
};

// True if the target is within a zone in front of the character. Includes the height.
class TargetCheckConditionNode final : public ZoneConditionNode {
    bool Evaluate() override {
        // The difference is turned into the character's facing first and then reduced by `offset`,
        // so the zone turns with the character. If FromFacing gives (0, 0, 4) and `offset` is (0,
        // 0, 3), the shape is tested with (0, 0, 1).
        return Target() && Shape().Contains(Driver().FromFacing(Target()->Position() - Driver().Position()) - offset);
    }
};
REGISTER(TargetCheckConditionNode);

class MoveToPointConditionNode final : public ZoneConditionNode {
    void Init() override { patrol_ = Simulator().FindHandler<MoveWithPointsStateNode>(); }
    // Advance can move the patrol on to its next point, so evaluating has a side effect. The zone
    // and offset are this condition's, not those of the patrol state.
    bool Evaluate() override { return patrol_ && patrol_->Advance(Driver().Position(), Shape(), offset); }

    WayPoints* patrol_ = nullptr;
};
REGISTER(MoveToPointConditionNode);

class SignArriveConditionNode final : public FSMConditionNode {
public:
    static void Describe(Fields<SignArriveConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("triggerDis", &SignArriveConditionNode::triggerDis);
    }

    float triggerDis = 0;

private:
    // Only a state that leads to this condition counts, directly or through a multi node.
    void Init() override { steering_ = Feeder<SkillSignStateNode>(); }
    bool Evaluate() override { return steering_ && steering_->IsSignNear(triggerDis); }

    SkillSignStateNode* steering_ = nullptr;
};
REGISTER(SignArriveConditionNode);

class SeekNoiseConditionNode final : public FSMConditionNode {
public:
    static void Describe(Fields<SeekNoiseConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("noiseKeepTime", &SeekNoiseConditionNode::noiseKeepTime);
    }

    float noiseKeepTime = 1;
    void Enter() override { Driver().KeepNoisesFor(noiseKeepTime); }
    bool Evaluate() override { return Driver().HasHeardNoise(); }
};
REGISTER(SeekNoiseConditionNode);

class CheckAttackConditionNode final : public FSMConditionNode {
    bool Evaluate() override { return Driver().SeenAttacker(); }
};
REGISTER(CheckAttackConditionNode);

class BarrierConditionNode final : public FSMConditionNode {
    // Has to stay paired with Exit, which ends the watch when the state is left.
    void Enter() override { Driver().WatchForBarriers(true); }
    bool Evaluate() override { return Driver().IsAtBarrier(); }
    void Exit() override { Driver().WatchForBarriers(false); }
};
REGISTER(BarrierConditionNode);

class HurtTargetConditionNode final : public FSMConditionNode {
    bool Evaluate() override { return Driver().RemembersHurt(); }
};
REGISTER(HurtTargetConditionNode);

// Base class of the conditions about hits since the state was entered.
class HurtWatchConditionNode : public FSMConditionNode {
protected:
    void Init() override { hurts_.Watch(Total()); }
    // Watching starts once in Init and is not stopped between states, so earlier hits have to be
    // cleared at entry.
    void Enter() override { hurts_.Clear(); }

    HurtWatch hurts_;
};

class BeHurtConditionNode final : public HurtWatchConditionNode {
    bool Evaluate() override { return hurts_.TakeFlinch(); }
};
REGISTER(BeHurtConditionNode);

class HurtAccumulateConditionNode final : public HurtWatchConditionNode {
public:
    static void Describe(Fields<HurtAccumulateConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("checkValue", &HurtAccumulateConditionNode::checkValue);
    }

    float checkValue = 0;
    // Reaching the value is enough: damage of 30 meets a `checkValue` of 30. With the default of 0
    // no hit is needed.
    bool Evaluate() override { return hurts_.Damage() >= checkValue; }
};
REGISTER(HurtAccumulateConditionNode);

class DiedConditionNode final : public FSMConditionNode {
    bool Evaluate() override { return Total().IsDead(); }
};
REGISTER(DiedConditionNode);

}  // namespace
}  // namespace tallivar
