#pragma once

// Triggers that switch other triggers, and components that start them.

#include "game/Framework/routines/CoroutineManager.h"
#include "game/spare/Framework/triggers/ActionTriggers.h"

namespace tallivar {

// Switches its triggers on when it is created, but only after the game's start-up has begun.
class TriggerOnAwake : public BaseObject {
public:
    TriggerList triggers;

    static void Describe(Fields<TriggerOnAwake>& f);

protected:
    void OnAwake() override;
};

// Switches its triggers on in its first frame.
class TriggerOnStart : public BaseObject {
public:
    TriggerList triggers;

    static void Describe(Fields<TriggerOnStart>& f);

protected:
    void OnStart() override { TurnTriggers(triggers, true); }
};

// Switches all its triggers on, or off if `reverse` is set.
class PlayTriggers : public RepeatableTrigger {
public:
    TriggerList triggers;
    bool reverse = false;

    static void Describe(Fields<PlayTriggers>& f);

protected:
    void TurnOnHandle() override { TurnTriggers(triggers, !reverse); }
};

// Switches a random one of its triggers on. Empty entries in the list do nothing.
class RandomTrigger : public TriggerObject {
public:
    TriggerList triggers;

    static void Describe(Fields<RandomTrigger>& f);

protected:
    void TurnOnHandle() override;
};

// Switches on the next one of its triggers each time, until all have been used.
class SequenceTrigger : public TriggerObject {
public:
    TriggerList triggers;
    int curIndex = 0;
    int TriggerCount() const { return static_cast<int>(triggers.size()); }

    void DoTrigger(int index);
    // Reports the end of the current step. Without `multiTurnOn` the next step can't start before.
    void Finish() { TurnOff(); }
    void ResetData() { curIndex = 0; }

    bool CanTurnOn() const override { return curIndex < TriggerCount() && TriggerObject::CanTurnOn(); }
    static void Describe(Fields<SequenceTrigger>& f);

protected:
    void TurnOnHandle() override { DoTrigger(curIndex++); }
};

// Switches its triggers on after a delay, which stops while the run is paused. Switching it again, or disabling it, cancels the delay.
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

// Stores whether something is in progress, for use by a TriggerByBusy.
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

// A branch: each time it is switched on, it calls `afterHandles` if the other trigger is busy, otherwise `beforeHandles`.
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
