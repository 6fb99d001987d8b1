#pragma once

#include "engine/animation/machines/StateBehaviour.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class CharacterTotalController;

// The base class of what a character does during a state of its state machine. It does nothing if there is no character above the machine's
// object.
class BaseStateBehaviour : public StateBehaviour {
public:
    void OnEnter(StateMachine& machine, const StateInfo& state, int layer) final;
    void OnUpdate(StateMachine& machine, const StateInfo& state, int layer) final;
    void OnLeave(StateMachine& machine, const StateInfo& state, int layer) final;

    // IsRunning is true between Enter and Leave. `State` describes the state as of the latest step
    bool IsRunning() const { return isRunning_; }
    const StateInfo& State() const { return state_; }

    // Ends the behaviour if the state machine was restarted with Rebind during the state, because OnLeave isn't called then.
    void AbandonIfRebound();

protected:
    // Called when the state is entered, in each step, and when it is left. The same object is used each time, so Enter has to reset all
    // fields
    virtual void Enter() {}
    virtual void Update() {}
    virtual void Leave() {}
    // Called instead of Leave if the state machine was restarted with Rebind during the state. Restores what the behaviour changed, and
    // starts nothing new.
    virtual void Abandon() { Leave(); }

    CharacterTotalController& Total() const { return *total_; }
    StateMachine& Machine() const { return *machine_; }
    int Layer() const { return layer_; }
    // Returns whether the state is the current one. False while it fades into the next state.
    bool IsMainState() const;

    // A number that changes each time the state is entered. Code that this behaviour calls may leave the state, or leave and enter it
    // again. To detect that, store `Visit` before the call and check `IsStillIn` after it
    int Visit() const { return visit_; }
    bool IsStillIn(int visit) const { return isRunning_ && visit_ == visit; }

    // Where an attack is aimed. This is determined when the state is entered and doesn't change, so that the hit lands where the warning
    // was and can be dodged.
    struct Aim {
        Vec3 direction;  // horizontal unit vector to the AI's target, or where the character faces if there is none
        Vec3 point;      // position of the AI's target, or of the character if there is none
    };
    Aim TakeAim() const;

private:
    Ref<StateMachine> machine_;
    Ref<CharacterTotalController> total_;
    StateInfo state_;
    int layer_ = 0;
    int visit_ = 0;
    bool isRunning_ = false;
};

}  // namespace tallivar
