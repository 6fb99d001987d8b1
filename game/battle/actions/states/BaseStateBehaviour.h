#pragma once

#include "engine/animation/machines/StateBehaviour.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class CharacterTotalController;

// The base class of what a character does during a state of its state machine. Without a character above the machine it does nothing.
class BaseStateBehaviour : public StateBehaviour {
public:
    void OnEnter(StateMachine& machine, const StateInfo& state, int layer) final;
    void OnUpdate(StateMachine& machine, const StateInfo& state, int layer) final;
    void OnLeave(StateMachine& machine, const StateInfo& state, int layer) final;

    // IsRunning is true between Enter and Leave. State is the state's info from the latest step
    bool IsRunning() const { return isRunning_; }
    const StateInfo& State() const { return state_; }

    // Ends a behaviour that was interrupted by a rebind, after which the state machine doesn't call OnLeave.
    void AbandonIfRebound();

protected:
    // One object serves all visits to its state, so Enter has to set everything that the other functions read
    virtual void Enter() {}
    virtual void Update() {}
    virtual void Leave() {}
    // Called instead of Leave after a rebind. Restores what the behaviour changed, and starts nothing new.
    virtual void Abandon() { Leave(); }

    CharacterTotalController& Total() const { return *total_; }
    StateMachine& Machine() const { return *machine_; }
    int Layer() const { return layer_; }
    // False while the state fades out.
    bool IsMainState() const;

    // Calls into the game may leave this state, or leave and enter it again. To find out, store Visit before the call and check IsStillIn
    // after it
    int Visit() const { return visit_; }
    bool IsStillIn(int visit) const { return isRunning_ && visit_ == visit; }

    // The aim of an attack. It is taken when the state is entered and doesn't change, so that the hit lands where the warning was and can
    // be dodged.
    struct Aim {
        Vec3 direction;  // horizontal unit vector towards the AI's target, or else where the character faces
        Vec3 point;      // the target's position, or else the character's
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
