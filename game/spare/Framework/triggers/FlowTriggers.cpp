/*
 * Passes the switching of one trigger, or the start of a component, on to other triggers: at once,
 * at random, one by one, or after a delay. Whole lists go through TurnTriggers, while the random
 * and the sequence trigger pick a single entry and call its TurnOn. The delayed trigger hands a
 * coroutine to the CoroutineManager and keeps its handle, so that the wait can be stopped.
 */
#include "game/spare/Framework/triggers/FlowTriggers.h"

#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/Lists.h"
#include "game/common/RandomValues.h"

namespace tallivar {

void TriggerOnAwake::Describe(Fields<TriggerOnAwake>& f) { f("triggers", &TriggerOnAwake::triggers); }
REGISTER(TriggerOnAwake);

void TriggerOnAwake::OnAwake() {
    // Asked only once, here. If the visitor becomes ready later, this component doesn't catch up.
    if (Visitor::IsReady()) TurnTriggers(triggers, true);
}

void TriggerOnStart::Describe(Fields<TriggerOnStart>& f) { f("triggers", &TriggerOnStart::triggers); }
REGISTER(TriggerOnStart);

void PlayTriggers::Describe(Fields<PlayTriggers>& f) {
    f.Base<TriggerObject>();
    f("triggers", &PlayTriggers::triggers);
    f("reverse", &PlayTriggers::reverse);
}
REGISTER(PlayTriggers);

void RandomTrigger::Describe(Fields<RandomTrigger>& f) {
    f.Base<TriggerObject>();
    f("triggers", &RandomTrigger::triggers);
}
REGISTER(RandomTrigger);

void RandomTrigger::TurnOnHandle() {
    if (const Ref<TriggerObject> drawn = GetRandom(triggers)) drawn->TurnOn();
}

void SequenceTrigger::Describe(Fields<SequenceTrigger>& f) {
    f.Base<TriggerObject>();
    f("triggers", &SequenceTrigger::triggers);
    // The position is a field of the template too, so a sequence can begin at a later step. With
    // three triggers it runs through 0, 1 and 2. At 3, CanTurnOn refuses until ResetData is
    // called.
    f("curIndex", &SequenceTrigger::curIndex);
    f.Operation("DoTrigger", &SequenceTrigger::DoTrigger);
    f.Operation("Finish", &SequenceTrigger::Finish);
    f.Operation("ResetData", &SequenceTrigger::ResetData);
}
REGISTER(SequenceTrigger);

void SequenceTrigger::DoTrigger(int index) {
    // The entry can be empty. The step is then used up all the same, since TurnOnHandle has
    // already advanced `curIndex`.
    if (const Ref<TriggerObject> step = GetValueFromArray(triggers, index)) step->TurnOn();
}

void WaitTrigger::Describe(Fields<WaitTrigger>& f) {
    f.Base<TriggerObject>();
    f("delay", &WaitTrigger::delay);
    f("randomWait", &WaitTrigger::randomWait);
    f("delayMin", &WaitTrigger::delayMin);
    f("delayMax", &WaitTrigger::delayMax);
    f("triggers", &WaitTrigger::triggers);
}
REGISTER(WaitTrigger);

void WaitTrigger::TurnOnHandle() {
    // A wait that is still running must end first, or its triggers would be switched on by both
    // the old and the new one.
    wait_.Stop();
    CoroutineManager* host = CoroutineManager::instance();
    // A random delay is drawn anew each time. Without a manager nothing is started, and the
    // triggers stay as they are.
    if (host) wait_ = host->StartManagedCoroutine(TurnThemOn(), randomWait ? Range(delayMin, delayMax) : delay);
}

Routine WaitTrigger::TurnThemOn() {
    TurnTriggers(triggers, true);
    // This makes the function a coroutine, so that its body doesn't run when it is called but when
    // the manager resumes it.
    co_return;
}

void BusyTrigger::Describe(Fields<BusyTrigger>& f) {
    f.Base<TriggerObject>();
    f("isBusy", &BusyTrigger::isBusy_);
}
REGISTER(BusyTrigger);

void TriggerByBusy::Describe(Fields<TriggerByBusy>& f) {
    f.Base<TriggerObject>();
    f("busyTrigger", &TriggerByBusy::busyTrigger);
    f("beforeHandles", &TriggerByBusy::beforeHandles);
    f("afterHandles", &TriggerByBusy::afterHandles);
}
REGISTER(TriggerByBusy);

}  // namespace tallivar
