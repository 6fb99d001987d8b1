#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/graph/talks/TalkValue.h"

namespace tallivar {

class StateMachine;
template <class T>
class Fields;

enum class AnimParamType { Bool, Int, Float };
ENUM_NAMES(AnimParamType, Bool, Int, Float);

// Makes a figure play a state of its state machine, sets a parameter of the machine meanwhile, and reports when the state has been played.
class StatePlay {
public:
    static void Describe(Fields<StatePlay>& f);

    // The state to play
    std::string stateName;
    TalkValue<int> layer = 0;
    TalkValue<float> crossFade = 0.1f, startNormalized = 0.f;

    // The state counts as played once its progress has reached `finishNormalized`, or after `maxWait` seconds if that is above 0. With
    // `finishOnExitIfReached`, it also counts if it is left after `minNormalizedOnExit`
    TalkValue<float> finishNormalized = 1.f, minNormalizedOnExit = 0.95f, maxWait = 0.f;
    TalkValue<bool> finishOnExitIfReached = true;

    // The name of the machine's parameter, and its value while the state plays and afterwards. For a bool, everything except 0 means true
    std::string paramName;
    AnimParamType paramType = AnimParamType::Float;
    TalkValue<float> paramOn = 1.f, paramOff = 0.f;

    void Begin(StateMachine& machine, const Blackboard& variables, bool playsState);
    // Returns whether the state has been played up to `finishNormalized`, or has ended earlier in a way that the settings allow. Also true
    // if the figure has no state machine. Must be called once a frame.
    bool HasPlayed(const Blackboard& variables);
    void ResetParam(const Blackboard& variables) { SetParam(paramOff.Get(variables)); }

private:
    void SetParam(float value) const;

    Ref<StateMachine> machine_;
    double startTime_ = 0;
    float lastNormalized_ = -1;  // the state's progress in the last frame; below 0 outside the state
};

}  // namespace tallivar
