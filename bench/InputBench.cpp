/*
 * Times an app's empty frame, then a frame in which 36 actions listen while a key, a finger and a
 * pad button change.
 */
#include "engine/app/App.h"
#include "engine/input/ActionSet.h"
#include "engine/input/Devices.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Input) {
    App app;
    bench.Time("an empty frame", [&] { app.Step(); });

    Pad& pad = The<Pads>().Attach("pad");
    ActionSet set;
    for (int i = 0; i < 36; ++i) {
        Action& action = set.Make(std::to_string(i));
        action.Add(Nth(Key::Key0, i));
        action.Add(Nth(PadControl::LeftStickUp, i));
    }
    // Flipping this on each call makes every timed frame carry a press or a release, never an
    // unchanged state.
    bool down = false;
    bench.Time("36 actions under a key, a pad and a finger", [&] {
        down = !down;
        The<Devices>().ReportKey(Key::E, down);
        The<Devices>().ReportFinger(0, {10, 10}, down);
        pad.Report(PadControl::Action1, down);
        app.Step();
    });
}

}  // namespace tallivar
