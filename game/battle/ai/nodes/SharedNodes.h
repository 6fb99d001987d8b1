#pragma once

#include <string>

#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/nodes/FSMNodes.h"

namespace tallivar {

class SceneObject;

// State nodes that are used by conditions and other code.

// Selects the target: the variable `variableKey` if it is set, else the current target while it is active, else the nearest one.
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

// Walks to the current point of the list variable `pointsKey`. `MoveToPointConditionNode` increases the index, and the next time that the
// state is entered, it walks to the next point.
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

// Draws the random number for the random conditions that follow this state.
class RandomValueStateNode final : public FSMStateNode, public AIDice {
    void EnterState() override { Roll(); }
};

// Moves the target marker of a skill towards the target.
class SkillSignStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<SkillSignStateNode>& f);

    std::string skillId;
    bool IsSignNear(float radius);

private:
    void Action() override;
};

}  // namespace tallivar
