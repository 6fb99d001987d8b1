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

// The states and triggers that the files in content/minds can use. A state is something that a character does, and a trigger is a
// condition. Each is a class with one line of registration:
//
//     AI_STATE(Walk).Enter(slots::Number).Tick(slots::Number);     // the class `WalkState`, the id `StateID::Walk`
//     AI_TRIGGER(HPRateCheck).Value(slots::Number);
//
// A controller has one object of each class, which is shared by all states of its graph that use the class.

// All states of AIs. Some ids have no class, and can't be used in a file.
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

// The base class of all states and triggers of AIs.
class FSMPart : public Object {
public:
    void Init(AIDataController& controller);
    // Resets the data of the character's last life. Called when the character is revived.
    virtual void Forget() {}

protected:
    virtual void Init() {}

    AIDataController& Controller() const { return *controller_; }
    AIDriver& Driver() const;
    CharacterTotalController& Total() const;
    // Returns the AI's target. Null if there is none, or if the AI has no `TargetManage` state.
    SceneObject* Target() const;

    // Returns the value as text, or an empty text if it isn't one.
    static std::string_view TextOf(const GraphValue& value) { return value.AsText() ? *value.AsText() : std::string_view(); }
    // Converts a value from a file to a zone: a vector is the size of a box, and a number the radius of a sphere.
    static Zone ZoneOf(const GraphValue& value);

private:
    AIDataController* controller_ = nullptr;
};

// What a character does while a state of its AI is active.
class FSMState : public FSMPart {
public:
    virtual void EnterState(const GraphValue& value) {}
    virtual void Action(const GraphValue& value) {}
    virtual void ExitState(const GraphValue& value) {}
};

// A condition in the state graph of an AI. While a transition waits for it, it is checked in each update. `key` identifies that transition,
// so that a condition can keep data for each.
class FSMTrigger : public FSMPart {
public:
    virtual void Enter() {}
    virtual bool Evaluate(const GraphValue& value, GraphKey key) = 0;
    virtual void Exit(GraphKey key) {}
};

// Creates states and triggers by their ids.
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

    // Creates the state with this id. If the id has no class, logs a warning and returns null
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
