#pragma once

#include <vector>

#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// A switch in a scene, with which templates build small scripts. Its state changes at once, and its action may follow after a delay.
// Switching it again cancels an action that is still pending.
class TriggerObject : public BaseObject {
public:
    float turnOnDelay = 0, turnOffDelay = 0;
    // Whether the trigger acts again when it is set to its current state.
    bool multiTurnOn = false, multiTurnOff = false;

    void TurnOn();
    void TurnOff();
    void Flip() { isTurnOn_ ? TurnOff() : TurnOn(); }
    void DeleteInvokes();

    bool IsTurnOn() const { return isTurnOn_; }
    // Whether the action for "on" has ever run.
    bool HasTurnOn() const { return hasTurnOn_; }
    virtual bool CanTurnOn() const { return multiTurnOn || !isTurnOn_; }
    virtual bool CanTurnOff() const { return multiTurnOff || isTurnOn_; }
    virtual float TurnOnDelay() const { return turnOnDelay; }
    virtual float TurnOffDelay() const { return turnOffDelay; }

    static void Describe(Fields<TriggerObject>& f);

protected:
    // For subclasses: the first two are called right before the state changes, the other two do what the trigger is for, if necessary after
    // its delay
    virtual void ReadyTurnOn() {}
    virtual void ReadyTurnOff() {}
    virtual void TurnOnHandle() {}
    virtual void TurnOffHandle() {}

private:
    void Switch(bool on, float delay);
    void Act();

    bool isTurnOn_ = false, hasTurnOn_ = false;
};

using TriggerList = std::vector<Ref<TriggerObject>>;

// Switches the triggers on or off, in order. Destroyed ones are skipped.
void TurnTriggers(const TriggerList& triggers, bool on);

}  // namespace tallivar
