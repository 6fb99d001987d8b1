/*
 * Picks the AI's target and turns the active state of a graph into orders to the AIDriver.
 * TargetManageStateNode stores the target, and states that need one ask for it through Targets()
 * or Target(). The walking states build on WalkStateNode, whose EnterState runs Action at once.
 * MoveToTargetStateNode adds a target that is taken at entry and handed to Follow in its updates;
 * its subclasses change the goal by overriding Follow.
 */
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/Zone.h"
#include "game/battle/ai/nodes/FSMGraphMachine.h"
#include "game/battle/ai/nodes/FSMNodes.h"
#include "game/battle/ai/nodes/SharedNodes.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"

namespace tallivar {

// State nodes that select a target or move the character.

TargetManageStateNode::TargetManageStateNode() {
    missTarTime = 20;
    reactionTime = 0.1f;
}

void TargetManageStateNode::Describe(Fields<TargetManageStateNode>& f) {
    f.Base<FSMStateNode>();
    f("missTarTime", &TargetManageStateNode::missTarTime);
    f("reactionTime", &TargetManageStateNode::reactionTime);
    f("variableKey", &TargetManageStateNode::variableKey);
}
REGISTER(TargetManageStateNode);

// The variable is read once per handler. Action uses `LockTarget` afterwards and does not look at
// the variable again.
void TargetManageStateNode::Init() { LockTarget = Variable(variableKey).AsObject<SceneObject>(); }

void TargetManageStateNode::Action() {
    // Comes first in each update, so a locked target replaces one that another state has set in
    // the meantime.
    if (LockTarget) SetTarTrans(LockTarget.Get());
    // Returns even if the target is dropped, so a replacement is sought in the next call at the
    // earliest.
    if (TarTrans()) return DropInactiveTarget();
    if (const CharacterTotalController* nearest = FindTotalManager::Instance()->GetTotalNearest(Total()))
        SetTarTrans(&nearest->GetObject());
}

void MoveWithPointsStateNode::Describe(Fields<MoveWithPointsStateNode>& f) {
    f.Base<FSMStateNode>();
    DescribeIn(f);
    f("pointsKey", &MoveWithPointsStateNode::pointsKey);
    f("initIndex", &MoveWithPointsStateNode::initIndex);
    f("intensity", &MoveWithPointsStateNode::intensity);
    f("lockX", &MoveWithPointsStateNode::lockX);
    f("lockZ", &MoveWithPointsStateNode::lockZ);
}
REGISTER(MoveWithPointsStateNode);

void MoveWithPointsStateNode::Action() {
    // The result is ignored, because MoveToPointConditionNode checks the arrival with its own
    // zone.
    if (currentPoint) Driver().Approach(currentPoint->Position(), Shape(), intensity, {lockX, lockZ});
}

void SkillSignStateNode::Describe(Fields<SkillSignStateNode>& f) {
    f.Base<FSMStateNode>();
    f("skillId", &SkillSignStateNode::skillId);
}
REGISTER(SkillSignStateNode);

void SkillSignStateNode::Action() { Driver().SteerSign(skillId, Target()); }

bool SkillSignStateNode::IsSignNear(float radius) { return Driver().IsSignNear(skillId, Target(), radius); }

namespace {

class ClearTargetStateNode final : public FSMStateNode {
    void EnterState() override {
        if (Targets()) Targets()->ClearTar();
    }
};
REGISTER(ClearTargetStateNode);

// Sets the last attacker as the target of the character, or of the group in the variable `groupKey`.
class BeHurtedToGetTargetStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<BeHurtedToGetTargetStateNode>& f) {
        f.Base<FSMStateNode>();
        f("groupKey", &BeHurtedToGetTargetStateNode::groupKey);
    }

    std::string groupKey;

private:
    void EnterState() override {
        const CharacterTotalController* attacker = Driver().RememberedAttacker();
        if (!attacker) return;
        const SceneObject* holder = Variable(groupKey).AsObject<SceneObject>();
        // The variable can hold either an object that carries the group or the group itself. A
        // group takes precedence; without one only this character's target changes.
        const auto* group = holder ? holder->Get<NodeGraphGroup>() : Variable(groupKey).AsObject<NodeGraphGroup>();
        if (group) return group->SetTargetOfAll(attacker->GetObject());
        if (Targets()) Targets()->SetTarTrans(&attacker->GetObject());
    }
};
REGISTER(BeHurtedToGetTargetStateNode);

class WalkStateNode : public FSMStateNode {
public:
    static void Describe(Fields<WalkStateNode>& f) {
        f.Base<FSMStateNode>();
        f("intensity", &WalkStateNode::intensity);
    }

    float intensity = 1;

protected:
    // Calls the most derived Action, so InputDodgeAttackStateNode starts to flee at entry without
    // an EnterState of its own.
    void EnterState() override { Action(); }
    void Action() override { Driver().WalkOn(intensity); }
};
REGISTER(WalkStateNode);

class TurnStateNode final : public FSMStateNode {
    void EnterState() override {
        if (!Driver().Move()) return;
        // A half turn: a heading of (0.6, 0, 0.8) becomes (-0.6, 0, -0.8), and the push gets
        // (-0.6, -0.8). It happens once per entry.
        const Vec3 heading = -Driver().Heading();
        Driver().SetHeading(heading);
        Driver().Push({heading.x, heading.z}, AIDriver::turnStrength);
    }
};
REGISTER(TurnStateNode);

class InputDirRandomStateNode final : public FSMStateNode {
    void EnterState() override { Driver().HeadAnywhereElse(); }
};
REGISTER(InputDirRandomStateNode);

class SeekNoiseStateNode final : public FSMStateNode {
    void EnterState() override { Driver().HeadForNoise(); }
};
REGISTER(SeekNoiseStateNode);

// Flees from the last attacker that the character has seen.
class InputDodgeAttackStateNode final : public WalkStateNode {
    void Action() override {
        // While SeenAttacker gives null, the last attacker is kept and the character goes on
        // fleeing from it.
        if (const CharacterTotalController* attacker = Driver().SeenAttacker()) currentAttackTrans_ = attacker->GetObject();
        if (currentAttackTrans_) Driver().FleeFrom(*currentAttackTrans_, intensity);
    }
    // Otherwise the next entry could flee from an attacker of the previous stay, as entering runs
    // Action.
    void ExitState() override { currentAttackTrans_ = nullptr; }

    Ref<SceneObject> currentAttackTrans_;
};
REGISTER(InputDodgeAttackStateNode);

// Walks to a position beside the target, and then faces the target. The target is the one at the time when the state was entered.
class MoveToTargetStateNode : public WalkStateNode, public NodeZone {
public:
    static void Describe(Fields<MoveToTargetStateNode>& f) {
        f.Base<WalkStateNode>();
        DescribeIn(f);
        f("lockX", &MoveToTargetStateNode::lockX);
        f("lockZ", &MoveToTargetStateNode::lockZ);
    }

    bool lockX = false, lockZ = false;

protected:
    void EnterState() override {
        target_ = Driver().RootOf(Target());
        Action();
    }
    void Action() override {
        // Targets() is only tested for being there. The walk goes on to `target_` even after the
        // keeper has chosen another target.
        if (target_ && Targets()) Follow(*target_);
    }
    void ExitState() override { target_ = nullptr; }

    virtual void Follow(const SceneObject& target) {
        // The place is computed anew in each update, so a moving target is followed. Facing uses
        // the target itself, not the place: from (3, 0, 2) to a target at (5, 0, 2) the direction
        // is (2, 0, 0).
        if (Driver().Approach(Driver().PlaceBeside(target, offset), Shape(), intensity, {lockX, lockZ}))
            Driver().Face(target.Position() - Driver().Position());
    }

    Ref<SceneObject> target_;
};
REGISTER(MoveToTargetStateNode);

// Walks out of the zone around the target, and then faces away from the target.
class LeaveToTargetStateNode final : public MoveToTargetStateNode {
    void Follow(const SceneObject& target) override {
        if (Driver().Leave(Driver().PlaceBeside(target, offset), Shape(), intensity, {lockX, lockZ}))
            Driver().Face(Driver().Position() - target.Position());
    }
};
REGISTER(LeaveToTargetStateNode);

// Walks to one random point after another around the target. The points are between the node's zone and a larger one.
class RandomMoveWithTargetStateNode final : public MoveToTargetStateNode {
public:
    static void Describe(Fields<RandomMoveWithTargetStateNode>& f) {
        f.Base<MoveToTargetStateNode>();
        f("sizeMax", &RandomMoveWithTargetStateNode::sizeMax);
        f("radiusMax", &RandomMoveWithTargetStateNode::radiusMax);
    }

    Vec3 sizeMax;
    float radiusMax = 0;

private:
    void EnterState() override {
        // Has to precede the base call, which can run Follow at once and would then use the old
        // point.
        ChoosePoint();
        MoveToTargetStateNode::EnterState();
    }
    void Follow(const SceneObject& target) override {
        // The point is relative to the target and converted in each update, so it moves along with
        // it. Shape() is both the arrival zone here and the inner limit in ChoosePoint.
        if (!Driver().Approach(target.ToWorld(randomPoint_), Shape(), intensity, {lockX, lockZ})) return;
        ChoosePoint();
        // Unlike the base class, takes up a changed target, but only on arrival at a point.
        target_ = Driver().RootOf(Target());
    }
    void ChoosePoint() {
        randomPoint_ = type == TargetCheckType::Box ? RandomPointBetween(size, sizeMax) : RandomPointBetween(radius, radiusMax);
    }

    Vec3 randomPoint_;
};
REGISTER(RandomMoveWithTargetStateNode);

}  // namespace
}  // namespace tallivar
