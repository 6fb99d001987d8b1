/*
 * Turns a trigger on or off: the state changes at once, while its handler runs immediately or
 * after a delay. TurnOn and TurnOff check whether the change is allowed, call the hook for it, and
 * meet in Switch, which leaves at most one Act pending. Act picks the handler from isTurnOn_ at
 * the time it runs.
 */
#include "game/spare/Framework/triggers/TriggerObject.h"

#include "engine/core/fields/Fields.h"
#include "game/common/Lists.h"

namespace tallivar {

void TriggerObject::Describe(Fields<TriggerObject>& f) {
    f("turnOnDelay", &TriggerObject::turnOnDelay);
    f("turnOffDelay", &TriggerObject::turnOffDelay);
    f("multiTurnOn", &TriggerObject::multiTurnOn);
    f("multiTurnOff", &TriggerObject::multiTurnOff);
    f.Operation("TurnOn", &TriggerObject::TurnOn);
    f.Operation("TurnOff", &TriggerObject::TurnOff);
    f.Operation("Flip", &TriggerObject::Flip);
    f.Operation("DeleteInvokes", &TriggerObject::DeleteInvokes);
}
REGISTER(TriggerObject);

void TriggerObject::TurnOn() {
    if (!CanTurnOn()) return;
    ReadyTurnOn();
    Switch(true, TurnOnDelay());
}

void TriggerObject::TurnOff() {
    if (!CanTurnOff()) return;
    ReadyTurnOff();
    Switch(false, TurnOffDelay());
}

void TriggerObject::DeleteInvokes() { CancelCalls(&TriggerObject::Act); }

void TriggerObject::Switch(bool on, float delay) {
    isTurnOn_ = on;
    // Without this, switching on with a delay of 2 and off with none a second later would run
    // TurnOffHandle at once, and again when the old call came due.
    DeleteInvokes();
    if (delay > 0) {
        Call(&TriggerObject::Act, delay);
    } else {
        Act();
    }
}

void TriggerObject::Act() {
    if (!isTurnOn_) return TurnOffHandle();
    hasTurnOn_ = true;
    TurnOnHandle();
}

void TurnTriggers(const TriggerList& triggers, bool on) {
    for (const Ref<TriggerObject>& trigger : ToRecyclableList(triggers)) {
        if (!trigger) continue;
        if (on) {
            trigger->TurnOn();
        } else {
            trigger->TurnOff();
        }
    }
}

}  // namespace tallivar
