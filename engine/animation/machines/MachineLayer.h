#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/animation/KeyedEvent.h"
#include "engine/animation/machines/MachinePlan.h"

namespace tallivar {

class MachineRun;
struct FigureAnimation;

// A layer of a running state machine: its current state, and how it changes to another. StateMachine.h describes the rules.
class MachineLayer {
public:
    // A period during which the layer stays in one state.
    struct Visit {
        int state = MachineState::none;
        double time = 0;  // since entering the state, as a fraction of its length
        double told = EventWalk::beforeStart;
        int number = 0;  // differs between two visits of the same state

        explicit operator bool() const { return state != MachineState::none; }
    };

    // The animation or clip that a state shows on this machine's object.
    struct Showing {
        const FigureAnimation* animation = nullptr;
        std::span<const KeyedEvent> events;
        PlayedPart part{0, 1, false};
    };

    MachineLayer(MachineRun& run, const MachineLayerPlan& plan, int index);

    // Resets the layer to what it was before the first update, without calling any behaviour. A running update is cancelled.
    void Rebind();
    void Request(int stateOrGroup, float time, float blend);
    void Update(float seconds, bool withUpdateSteps);

    const MachineLayerPlan& Plan() const { return *plan_; }
    const Visit& Current() const { return current_; }
    const Visit& Next() const { return next_; }
    const Visit& Main() const { return next_ ? next_ : current_; }
    StateInfo Info(const Visit& visit) const;
    float BlendShare() const { return blend_ > 0 ? blended_ / blend_ : 1; }
    float MomentOf(const Visit& visit) const;
    // The time of an event in the state that the layer is in or is changing to, as a fraction of the state's length. 0.5 if the state has
    // no such event.
    float TimeOfEvent(std::uint32_t name) const;
    float TimeOf(const StateTime& moment) const;

    float weight = 1;
    std::vector<Showing> showings;  // one for each state

private:
    struct Destination {
        int state = MachineState::none;
        float time = 0;
        float blend = 0;
    };

    // A change of state is planned completely and then executed step by step, so that a nested update first finishes the current change.
    struct Step {
        enum class Kind { Begin, Enter, Leave, Arrive };

        Kind kind;
        int behaviour = 0;
        Destination destination;
    };

    float SpeedOf(const MachineState& state) const;
    // Begin enters the first state, and GoOn continues from the current one. Both return whether a waiting Play or CrossFade was executed.
    bool Begin();
    bool GoOn(float seconds);
    void RunTime(float seconds);
    void ShowMain();
    void TellEvents();
    void RunUpdateSteps(int visitNumber);

    void Follow(Destination request);
    void TakeTransitions();
    const MachineTransition* FirstThatHolds() const;
    const MachineTransition* FirstOutOf(int stateOrGroup) const;
    bool Holds(const MachineTransition& transition) const;

    void PlanTransition(Destination to);
    void PlanPlay(Destination to);
    void PlanArrival(int from, int to);
    void PlanEnter(int state, int from);
    void PlanEnterGroups(int group, int from);
    void PlanSteps(Step::Kind kind, int stateOrGroup);
    void RunSteps();
    void Run(const Step& step);

    MachineRun* run_;
    const MachineLayerPlan* plan_;
    int index_;

    Visit current_;
    Visit next_;
    float blend_ = 0;
    float blended_ = 0;
    bool begun_ = false;  // the first state has been entered
    int visits_ = 0;
    std::optional<Destination> request_;
    int requests_ = 0;
    std::vector<Step> steps_;
    size_t stepsDone_ = 0;
};

}  // namespace tallivar
