#pragma once

// Triggers that switch others on or off, and components that switch triggers on. A trigger is a switch in a scene that does something when
// it is switched (see TriggerObject.h).

#include "game/Framework/routines/CoroutineManager.h"
#include "game/spare/Framework/triggers/ActionTriggers.h"

namespace tallivar {

// Switches its triggers on when it is created, so that they act. If the game's start-up hasn't begun by then, they stay off.
class TriggerOnAwake : public BaseObject {
public:
    TriggerList triggers;

    static void Describe(Fields<TriggerOnAwake>& f);

protected:
    void OnAwake() override;
};

// Switches its triggers on in its first frame, so that they act.
class TriggerOnStart : public BaseObject {
public:
    TriggerList triggers;

    static void Describe(Fields<TriggerOnStart>& f);

protected:
    void OnStart() override { TurnTriggers(triggers, true); }
};

// A trigger that switches all its `triggers` on, or off if `reverse` is set, each time it is switched on itself.
class PlayTriggers : public RepeatableTrigger {
public:
    TriggerList triggers;
    bool reverse = false;

    static void Describe(Fields<PlayTriggers>& f);

protected:
    void TurnOnHandle() override { TurnTriggers(triggers, !reverse); }
};

// A trigger that switches on a random one of its `triggers` when it is switched on itself. Empty entries in the list do nothing.
class RandomTrigger : public TriggerObject {
public:
    TriggerList triggers;

    static void Describe(Fields<RandomTrigger>& f);

protected:
    void TurnOnHandle() override;
};

// A trigger that switches on the next one of its `triggers` each time it is switched on itself, until all have been used.
class SequenceTrigger : public TriggerObject {
public:
    TriggerList triggers;
    int curIndex = 0;
    int TriggerCount() const { return static_cast<int>(triggers.size()); }

    void DoTrigger(int index);
    // Call this when what the last trigger started has ended. Unless `multiTurnOn` is set, the next one can't be switched on before.
    void Finish() { TurnOff(); }
    void ResetData() { curIndex = 0; }

    bool CanTurnOn() const override { return curIndex < TriggerCount() && TriggerObject::CanTurnOn(); }
    static void Describe(Fields<SequenceTrigger>& f);

protected:
    void TurnOnHandle() override { DoTrigger(curIndex++); }
};

// A trigger that switches its `triggers` on after a delay, which stops while the run is paused. Switching it off or disabling it cancels
// the delay. With `multiTurnOn`, switching it on again restarts the delay.
class WaitTrigger : public TriggerObject {
public:
    TriggerList triggers;
    float delay = 1;
    bool randomWait = false;
    float delayMin = 1, delayMax = 2;

    void OnDisabled() override { wait_.Stop(); }
    static void Describe(Fields<WaitTrigger>& f);

protected:
    void TurnOnHandle() override;
    void TurnOffHandle() override { wait_.Stop(); }

private:
    Routine TurnThemOn();

    ManagedCoroutine wait_;
};

// A trigger that counts as busy while it is switched on, so that a TriggerByBusy can ask whether something is in progress.
class BusyTrigger : public TriggerObject {
public:
    bool IsBusy() const { return isBusy_; }

    static void Describe(Fields<BusyTrigger>& f);

protected:
    void TurnOnHandle() override { isBusy_ = true; }
    void TurnOffHandle() override { isBusy_ = false; }

private:
    bool isBusy_ = false;
};

// A branch: each time it is switched on, it calls `afterHandles` if its `busyTrigger` is switched on, otherwise `beforeHandles`.
class TriggerByBusy : public TriggerObject {
public:
    Ref<BusyTrigger> busyTrigger;
    Event<> beforeHandles, afterHandles;

    bool CanTurnOn() const override { return true; }
    static void Describe(Fields<TriggerByBusy>& f);

protected:
    void TurnOnHandle() override { (busyTrigger->IsBusy() ? afterHandles : beforeHandles).Raise(); }
};

}  // namespace tallivar
