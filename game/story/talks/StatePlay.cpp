/*
 * Starts a state and finds out by polling when it has been played. `Begin` notes the time, sets
 * the parameter and fades to the state. `HasPlayed` then compares the progress in this frame with
 * that in the previous one, since leaving the state can be noticed only by this difference. It
 * doesn't set the parameter back, so the user of this class must call `ResetParam` afterwards.
 */
#include "game/story/talks/StatePlay.h"

#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void StatePlay::Describe(Fields<StatePlay>& f) {
    f("stateName", &StatePlay::stateName);
    f("layer", &StatePlay::layer);
    f("crossFade", &StatePlay::crossFade);
    f("startNormalized", &StatePlay::startNormalized);
    f("finishNormalized", &StatePlay::finishNormalized);
    f("minNormalizedOnExit", &StatePlay::minNormalizedOnExit);
    f("maxWait", &StatePlay::maxWait);
    f("finishOnExitIfReached", &StatePlay::finishOnExitIfReached);
    f("paramName", &StatePlay::paramName);
    f("paramType", &StatePlay::paramType);
    f("paramOn", &StatePlay::paramOn);
    f("paramOff", &StatePlay::paramOff);
}

void StatePlay::Begin(StateMachine& machine, const Blackboard& variables, bool playsState) {
    machine_ = machine;
    startTime_ = Time::Now();
    lastNormalized_ = -1;
    SetParam(paramOn.Get(variables));
    // Without a state to play, `Begin` still sets the parameter, which can be enough to make the
    // machine change its state.
    if (!playsState || stateName.empty()) return;
    machine.CrossFade(stateName, std::max(crossFade.Get(variables), 0.f), layer.Get(variables), startNormalized.Get(variables));
}

bool StatePlay::HasPlayed(const Blackboard& variables) {
    // With a `finishNormalized` of 0, the state would count as played in the moment it is entered.
    // This minimum makes it advance a little first.
    constexpr float earliestFinish = 0.01f;
    const float limit = maxWait.Get(variables);
    // A `maxWait` above 0 also ends the wait for a state that is never entered.
    if (!machine_ || (limit > 0 && Time::Now() - startTime_ > limit)) return true;

    const StateInfo state = machine_->Main(layer.Get(variables));
    const bool isInState = state.IsNamed(stateName);
    // Stores the progress of this frame and returns that of the previous one.
    const float before = std::exchange(lastNormalized_, isInState ? state.normalisedTime : -1);
    if (isInState) return state.normalisedTime >= std::max(finishNormalized.Get(variables), earliestFinish);
    // Here the state is either not entered yet or has been left. In the first case `before` is -1,
    // and as the threshold is at least 0, a fade that has yet to reach the state doesn't count.
    // With the default of 0.95, leaving at 0.97 counts and leaving at 0.5 doesn't. This holds only
    // in the first frame after the state, as `before` is -1 again in the next.
    return finishOnExitIfReached.Get(variables) && before >= std::max(minNormalizedOnExit.Get(variables), 0.f);
}

void StatePlay::SetParam(float value) const {
    if (!machine_ || paramName.empty()) return;
    switch (paramType) {
        case AnimParamType::Bool: return machine_->SetBool(paramName, value != 0);
        // The fraction is cut off, so 1.9 becomes 1.
        case AnimParamType::Int: return machine_->SetInt(paramName, static_cast<int>(value));
        case AnimParamType::Float: return machine_->SetFloat(paramName, value);
    }
}

}  // namespace tallivar
