/*
 * Decides when a waiting coroutine may go on: a Wait notes the frame or the count of frame ends
 * when it is made, and IsOver compares that with the clocks or polls the awaited object.
 */
#include "engine/core/time/Wait.h"

#include "engine/core/time/Scheduler.h"
#include "engine/core/time/Time.h"

namespace tallivar {

Wait::Wait(Kind kind, float seconds) : kind_(kind) {
    const Clocks& clocks = The<Clocks>();
    begun_ = kind == Kind::EndOfFrame ? The<Scheduler>().AskForFrameEnd() : clocks.frame;
    until_ = (kind == Kind::RealSeconds ? clocks.unscaled : clocks.scaled).now + seconds - Time::tolerance;
}

Wait::Wait(Kind kind, Awaited& awaited) : kind_(kind), begun_(Time::Frame()), awaited_(&awaited) {}

bool Wait::IsOver(WaitMoment moment) const {
    const Clocks& clocks = The<Clocks>();
    // Without the later frame, NextFrame, which is Seconds(0), would be over in the turn that
    // began it.
    const bool laterTurn = moment == WaitMoment::Turn && clocks.frame > begun_;
    switch (kind_) {
        case Kind::Seconds: return laterTurn && clocks.scaled.now >= until_;
        case Kind::RealSeconds: return laterTurn && clocks.unscaled.now >= until_;
        case Kind::Something: return laterTurn && awaited_->Poll(moment);
        // Polled at each moment, because the inner routine may itself be waiting for the frame's
        // end.
        case Kind::Routine: return awaited_->Poll(moment);
        // If the wait was passed on too late for its frame's end, it is over at the next turn.
        case Kind::EndOfFrame: return moment != WaitMoment::Sweep && The<Scheduler>().FrameEnds() > begun_;
    }
    return false;
}

}  // namespace tallivar
