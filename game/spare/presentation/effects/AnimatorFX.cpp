/*
 * Runs a state machine as an effect: OnRelease places it, rebinds the machine so that it starts
 * afresh, and listens for the exit of a state to call ReleaseOver. The machine's speed is set only
 * in ControlSpeed, which SetTimeScale calls again after a change.
 */
#include "game/spare/presentation/effects/AnimatorFX.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/presentation/clips/EventStateBehaviour.h"

namespace tallivar {

void AnimatorFX::Describe(Fields<AnimatorFX>& f) {
    f.Base<FXBase>();
    f("oriSpeed", &AnimatorFX::oriSpeed);
    f("animator", &AnimatorFX::animator);
}
REGISTER(AnimatorFX);

StateMachine* AnimatorFX::Machine() const { return animator ? animator.Get() : GetObject().InChildren<StateMachine>(Inactive::Too); }

void AnimatorFX::Check(std::vector<std::string>& faults) const {
    const StateMachine* machine = Machine();
    if (!machine || machine->Behaviours<EventStateBehaviour>().empty())
        faults.emplace_back("AnimatorFX would never end: it needs a state machine with an EventStateBehaviour");
}

void AnimatorFX::OnRelease(const Request& request) {
    PlaceInWorld(request);
    ControlSpeed(1);
    StateMachine* machine = Machine();
    if (!machine) return;

    machine->Rebind();
    for (const std::unique_ptr<StateBehaviour>& behaviour : machine->AllBehaviours()) {
        auto* events = dynamic_cast<EventStateBehaviour*>(behaviour.get());
        if (!events) continue;
        // If the effect is released again, a listener left from the last time would call
        // ReleaseOver twice for one exit.
        events->onStateExit.RemoveAllOf(this);
        events->onStateExit.Add(this, &FXBase::ReleaseOver);
        return Begin();
    }
}

void AnimatorFX::ControlSpeed(float speed) {
    // The requested speed is kept without the other factors, so that a new time scale can be
    // applied without multiplying twice. With oriSpeed 2, speed 0.5 and a rate of 0.5, the machine
    // runs at 0.5.
    setSpeed_ = speed;
    if (StateMachine* machine = Machine()) machine->speed = oriSpeed * speed * TimeScaleRate();
}

void AnimatorFX::SetTimeScale(std::optional<float> scale, int priority) {
    FXBase::SetTimeScale(scale, priority);
    ControlSpeed(setSpeed_);
}

}  // namespace tallivar
