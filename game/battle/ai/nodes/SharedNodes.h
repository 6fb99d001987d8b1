#pragma once

#include <string>

#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/nodes/FSMNodes.h"

namespace tallivar {

class SceneObject;

// States of node graphs that are also used by conditions and other code.

// Selects the AI's target: the variable `variableKey` if it is set, otherwise the current target while it is active, otherwise the nearest
// one.
class TargetManageStateNode final : public FSMStateNode, public AITargetKeeper {
public:
    TargetManageStateNode();
    static void Describe(Fields<TargetManageStateNode>& f);

    std::string variableKey;
    Ref<SceneObject> LockTarget;

private:
    void Init() override;
    void EnterState() override { Action(); }
    void Action() override;
};

// Lets the character walk to the current point of a list, which is in the variable `pointsKey`. When the condition
// `MoveToPointConditionNode` has increased the index, the character walks to the next point the next time that the state is entered.
class MoveWithPointsStateNode final : public FSMStateNode, public NodeZone, public WayPoints {
public:
    static void Describe(Fields<MoveWithPointsStateNode>& f);

    std::string pointsKey;
    int initIndex = 0;
    float intensity = 1;
    bool lockX = false, lockZ = false;

private:
    void Init() override { index = initIndex; }
    void EnterState() override { Begin(Variable(pointsKey)); }
    void Action() override;
};

// Selects a random number, which the random conditions that follow this state compare with their ranges.
class RandomValueStateNode final : public FSMStateNode, public AIDice {
    void EnterState() override { Roll(); }
};

// Moves the marker with which a skill shows its target towards the AI's target.
class SkillSignStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<SkillSignStateNode>& f);

    std::string skillId;
    bool IsSignNear(float radius);

private:
    void Action() override;
};

}  // namespace tallivar
