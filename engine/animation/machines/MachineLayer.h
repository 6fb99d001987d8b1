#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/animation/KeyedEvent.h"
#include "engine/animation/machines/MachinePlan.h"

namespace tallivar {

class MachineRun;
struct FigureAnimation;

// One layer of a running state machine: where it is, and the order in which it gets elsewhere. The rules stand in StateMachine.h.
class MachineLayer {
public:
    // One stay in a state.
    struct Visit {
        int state = MachineState::none;
        double time = 0;  // Normalised.
        double told = EventWalk::beforeStart;
        int number = 0;  // Tells a restart from the stay before it.

        explicit operator bool() const { return state != MachineState::none; }
    };

    // What a state has to show on this machine's object.
    struct Showing {
        const FigureAnimation* animation = nullptr;
        std::span<const KeyedEvent> events;
        PlayedPart part{0, 1, false};
    };

    MachineLayer(MachineRun& run, const MachineLayerPlan& plan, int index);

    // Back to before the first update, without any step. An update that is under way does no more.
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
    // In the main state, normalised.
    float TimeOfEvent(std::uint32_t name) const;
    float TimeOf(const StateTime& moment) const;

    float weight = 1;
    std::vector<Showing> showings;  // One a state.

private:
    struct Destination {
        int state = MachineState::none;
        float time = 0;
        float blend = 0;
    };

    // A change of state is planned whole and then worked off, so that an update from inside a step first finishes the change it is in.
    struct Step {
        enum class Kind { Begin, Enter, Leave, Arrive };

        Kind kind;
        int behaviour = 0;
        Destination destination;
    };

    float SpeedOf(const MachineState& state) const;
    // Both answer whether a waiting Play or CrossFade was followed.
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
    bool begun_ = false;  // The first state has been entered.
    int visits_ = 0;
    std::optional<Destination> request_;
    int requests_ = 0;
    std::vector<Step> steps_;
    size_t stepsDone_ = 0;
};

}  // namespace tallivar
