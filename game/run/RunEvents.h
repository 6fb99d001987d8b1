#pragma once

#include "engine/core/Event.h"

namespace tallivar {

class BattleSession;

// The course of every run, for those who only observe it: The<RunEvents>().
struct RunEvents {
    // The controllers are ready to be listened to; the first wave comes later.
    Event<BattleSession&> onEntered;
    Event<BattleSession&> onStarted;
    // It has been paid; with whether it was won.
    Event<bool> onSettled;
    // The exit begins, whichever way the run went. Nothing has been reset yet.
    Event<BattleSession&> onLeaving;
};

}  // namespace tallivar
