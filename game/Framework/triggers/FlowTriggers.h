#pragma once

// Triggers and starters that decide which others are turned on, and when.

#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/triggers/ActionTriggers.h"

namespace tallivar {

// Turns its triggers on as it is created, but only once the game's start-up has begun.
class TriggerOnAwake : public BaseObject {
public:
    TriggerList triggers;

    static void Describe(Fields<TriggerOnAwake>& f);

protected:
    void OnAwake() override;
};

// Turns its triggers on in its first frame.
class TriggerOnStart : public BaseObject {
public:
    TriggerList triggers;

    static void Describe(Fields<TriggerOnStart>& f);

protected:
    void OnStart() override { TurnTriggers(triggers, true); }
};

// Turns all its triggers on, or with `reverse` off.
class PlayTriggers : public RepeatableTrigger {
public:
    TriggerList triggers;
    bool reverse = false;

    static void Describe(Fields<PlayTriggers>& f);

protected:
    void TurnOnHandle() override { TurnTriggers(triggers, !reverse); }
};

// Turns one of its triggers on. An empty place in the list is a blank.
class RandomTrigger : public TriggerObject {
public:
    TriggerList triggers;

    static void Describe(Fields<RandomTrigger>& f);

protected:
    void TurnOnHandle() override;
};

// Turns the next of its triggers on each time, until all have had their turn.
class SequenceTrigger : public TriggerObject {
public:
    TriggerList triggers;
    int curIndex = 0;
    int TriggerCount() const { return static_cast<int>(triggers.size()); }

    void DoTrigger(int index);
    // Says that a step is over. Without `multiTurnOn` the next is refused until then.
    void Finish() { TurnOff(); }
    void ResetData() { curIndex = 0; }

    bool CanTurnOn() const override { return curIndex < TriggerCount() && TriggerObject::CanTurnOn(); }
    static void Describe(Fields<SequenceTrigger>& f);

protected:
    void TurnOnHandle() override { DoTrigger(curIndex++); }
};

// Turns its triggers on after a wait, which stands still while the run is paused. Switching it again, or disabling it, ends the wait.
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

// Remembers that something is under way, for a TriggerByBusy to ask.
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

// A fork: each time it is turned on it calls `afterHandles` if the other is busy, and else `beforeHandles`.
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
