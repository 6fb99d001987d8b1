#pragma once

#include <vector>

#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// A switch in a scene, from which little scripts are wired in templates. Its state changes at once, its action may follow after a delay;
// switching it again drops an action that is still to come.
class TriggerObject : public BaseObject {
public:
    float turnOnDelay = 0, turnOffDelay = 0;
    // It acts again when it is switched to what it is already.
    bool multiTurnOn = false, multiTurnOff = false;

    void TurnOn();
    void TurnOff();
    void Flip() { isTurnOn_ ? TurnOff() : TurnOn(); }
    void DeleteInvokes();

    bool IsTurnOn() const { return isTurnOn_; }
    // Its on action has run at some time.
    bool HasTurnOn() const { return hasTurnOn_; }
    virtual bool CanTurnOn() const { return multiTurnOn || !isTurnOn_; }
    virtual bool CanTurnOff() const { return multiTurnOff || isTurnOn_; }
    virtual float TurnOnDelay() const { return turnOnDelay; }
    virtual float TurnOffDelay() const { return turnOffDelay; }

    static void Describe(Fields<TriggerObject>& f);

protected:
    // Before the state changes; and the actions.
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

// In their order, passing over those that are gone.
void TurnTriggers(const TriggerList& triggers, bool on);

}  // namespace tallivar
