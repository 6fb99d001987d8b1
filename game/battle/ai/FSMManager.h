#pragma once

#include <memory>
#include <string_view>

#include "engine/graph/GraphValue.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "engine/graph/states/StateKinds.h"
#include "game/battle/ai/Zone.h"

namespace tallivar {

class AIDataController;
class AIDriver;
class CharacterTotalController;
class SceneObject;

// The states and triggers that the files in content/minds are made of. Each kind is a class and one line:
//
//     AI_STATE(Walk).Enter(slots::Number).Tick(slots::Number);     // the class `WalkState`, the id `StateID::Walk`
//     AI_TRIGGER(HPRateCheck).Value(slots::Number);
//
// A controller has one object of each class, which serves all states of its graph that name it.

// Some ids have no class, and no mind can name them.
enum class StateID {
    TargetManage,
    Appear,
    Idle,
    Talk,
    Walk,
    Turn,
    Action,
    MoveToTarget,
    LeaveToTarget,
    RandomMoveWithTarget,
    MoveWithPoints,
    AttackTarget,
    SeekNoise,
    AttackTarget2Side,
    SkillTarget,
    StateChange,
    TagChange,
    InputDirRandom,
    ClearTarget,
    OpenTalk,
    CheckAttack,
    InputDirDodgeAttack,
    AutoTryAttack,
    SkillSign,
    RandomValue,
    BeHurtedToGetTarget,
    Wandering,
    CheckIsCurrentCharacterTotal,
    AddBuffToSelf,
    SetMotorRandomDir,
    MoveToPlayer,
    FixedFacingDirection,
    MoveToTargetViaHallLabExit,
    Count
};

enum class TriggerID {
    Wait,
    AnimCheck,
    Barrier,
    MoveToPoint,
    SeekTarget,
    ReactionTarget,
    AttackTarget,
    SeekNoise,
    Died,
    HurtTarget,
    HurtAccumulate,
    State,
    Tag,
    Talk,
    DialogueVariable,
    GameStatus,
    CheckAttack,
    BeHurt,
    RandomValue,
    RandomValueWithHPRate,
    RandomValueWithTarDis,
    SkillCheck,
    MultiSkillCheckAnd,
    MultiSkillCheckOr,
    SkillReleasing,
    SignArrive,
    CheckShot,
    GroundDashEnter,
    CollisionCheck,
    HPRateCheck,
    ControlByPlayer,
    AnimIntParameterCheck,
    AnimFloatParameterCheck,
    SeekExp,
    CheckDistanceToPlayer,
    Count
};

// What states and triggers have in common.
class FSMPart : public Object {
public:
    void Init(AIDataController& controller);
    // Drops what it remembers of the character's last life.
    virtual void Forget() {}

protected:
    virtual void Init() {}

    AIDataController& Controller() const { return *controller_; }
    AIDriver& Driver() const;
    CharacterTotalController& Total() const;
    // Null without a target, and in a mind without `TargetManage`.
    SceneObject* Target() const;

    // Empty unless the value is a text.
    static std::string_view TextOf(const GraphValue& value) { return value.AsText() ? *value.AsText() : std::string_view(); }
    // A box for a vector, a sphere for a number.
    static Zone ZoneOf(const GraphValue& value);

private:
    AIDataController* controller_ = nullptr;
};

// Something that a character does while a state of its mind is active.
class FSMState : public FSMPart {
public:
    virtual void EnterState(const GraphValue& value) {}
    virtual void Action(const GraphValue& value) {}
    virtual void ExitState(const GraphValue& value) {}
};

// A question that is asked in each tick while a transition waits for its answer. The key tells such transitions apart.
class FSMTrigger : public FSMPart {
public:
    virtual void Enter() {}
    virtual bool Evaluate(const GraphValue& value, GraphKey key) = 0;
    virtual void Exit(GraphKey key) {}
};

// Makes states and triggers by their ids.
class FSMManager {
public:
    template <class State>
    static StateKind& AddState(std::string_view name, StateID id) {
        return AddState(name, id, []() -> std::unique_ptr<FSMState> { return std::make_unique<State>(); });
    }
    template <class Trigger>
    static TriggerKind& AddTrigger(std::string_view name, TriggerID id) {
        return AddTrigger(name, id, []() -> std::unique_ptr<FSMTrigger> { return std::make_unique<Trigger>(); });
    }

    // Null, with a warning, for an id without a class
    static std::unique_ptr<FSMState> CreateState(StateID id);
    static std::unique_ptr<FSMTrigger> CreateTrigger(TriggerID id);

private:
    static StateKind& AddState(std::string_view name, StateID id, std::unique_ptr<FSMState> (*make)());
    static TriggerKind& AddTrigger(std::string_view name, TriggerID id, std::unique_ptr<FSMTrigger> (*make)());
};

#define AI_STATE(Name) \
    [[maybe_unused]] static const StateKind& kindOf##Name##State = FSMManager::AddState<Name##State>(#Name, StateID::Name)
#define AI_TRIGGER(Name) \
    [[maybe_unused]] static const TriggerKind& kindOf##Name##Trigger = FSMManager::AddTrigger<Name##Trigger>(#Name, TriggerID::Name)

}  // namespace tallivar
