#pragma once

#include <string>

#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/nodes/FSMNodes.h"

namespace tallivar {

class SceneObject;

// The state nodes that conditions and other code read.

// Keeps a target: the variable `variableKey` if there is one, else the one it has while that is active, else the nearest.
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

// Walks to the current point of the list variable `pointsKey`. `MoveToPointConditionNode` counts on, and the next entry takes the next.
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

// Rolls the number for which the random conditions that leave it compete.
class RandomValueStateNode final : public FSMStateNode, public AIDice {
    void EnterState() override { Roll(); }
};

// Steers a skill's sign to the target.
class SkillSignStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<SkillSignStateNode>& f);

    std::string skillId;
    bool IsSignNear(float radius);

private:
    void Action() override;
};

}  // namespace tallivar
