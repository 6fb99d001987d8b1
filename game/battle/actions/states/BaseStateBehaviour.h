#pragma once

#include "engine/animation/machines/StateBehaviour.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class CharacterTotalController;

// What a character does while its machine is in a state. On a machine that has no character above it, it does nothing.
class BaseStateBehaviour : public StateBehaviour {
public:
    void OnEnter(StateMachine& machine, const StateInfo& state, int layer) final;
    void OnUpdate(StateMachine& machine, const StateInfo& state, int layer) final;
    void OnLeave(StateMachine& machine, const StateInfo& state, int layer) final;

    // Between entering and leaving; and the state as the last step saw it
    bool IsRunning() const { return isRunning_; }
    const StateInfo& State() const { return state_; }

    // A rebound machine has no leave steps. This ends a behaviour that was cut off in that way.
    void AbandonIfRebound();

protected:
    // One copy serves all visits to its state, so Enter sets everything that the others read
    virtual void Enter() {}
    virtual void Update() {}
    virtual void Leave() {}
    // In place of Leave after a rebind: gives back what was taken, and starts nothing.
    virtual void Abandon() { Leave(); }

    CharacterTotalController& Total() const { return *total_; }
    StateMachine& Machine() const { return *machine_; }
    int Layer() const { return layer_; }
    // False while the state fades out.
    bool IsMainState() const;

    // Any call to the game may leave the state, or leave it and enter it again. Take the visit before, and ask afterwards
    int Visit() const { return visit_; }
    bool IsStillIn(int visit) const { return isRunning_ && visit_ == visit; }

    // Where a blow of this state goes. Taken on entering and never again, so that warning and blow agree and stepping aside works.
    struct Aim {
        Vec3 direction;  // level and of length 1: towards the AI's target, else where the character faces
        Vec3 point;      // where the target stood, else the character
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
