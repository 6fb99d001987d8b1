/*
 * Checks how a listener picks the next key, mouse button or pad control for a binding. The
 * callbacks given in Listen write what they are told into trace, and each Set reports one change
 * and plays a frame, so the text shows which change led to which call.
 */
#include "engine/input/BindingListener.h"

#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/core/text/Format.h"
#include "engine/input/Devices.h"
#include "engine/input/Pads.h"

namespace tallivar {
namespace {

std::string_view SourceName(InputSource source) {
    return std::visit([](auto control) { return NameOfMember(control); }, source);
}

// Listens as an options page would: it refuses Tab and combinations, and gives up at Escape.
class InputCapture : public testing::Test {
protected:
    void Listen(bool pads) {
        const auto found = [this](const BindingListener::Find& find) {
            trace += Format("found {0}{1}; ", SourceName(find.source), find.isCombination ? "+" : "");
            // Stopping from inside the callback ends the listening at once: the true returned for
            // Escape below is no longer followed by an "added".
            if (find.source == InputSource(Key::Escape)) listener.Stop();
            return !find.isCombination && find.source != InputSource(Key::Tab);
        };
        listener.Listen({.keys = !pads,
                         .mouseButtons = !pads,
                         .pads = pads,
                         .found = found,
                         .added = [this](InputSource source) { trace += Format("added {0}; ", SourceName(source)); },
                         .ended = [this] { trace += "ended; "; }});
    }

    void Set(InputSource source, bool down) {
        // A source holds one kind of control, so at most one of these three lines reports it.
        if (const Key* key = std::get_if<Key>(&source)) The<Devices>().ReportKey(*key, down);
        if (const MouseControl* button = std::get_if<MouseControl>(&source)) The<Devices>().ReportButton(*button, down);
        if (const PadControl* control = std::get_if<PadControl>(&source)) pad.Report(*control, down);
        engine.Step();
    }
    void Tap(InputSource source) {
        Set(source, true);
        Set(source, false);
    }

    Engine engine;
    Pad& pad = The<Pads>().Attach("pad");
    BindingListener listener;
    std::string trace;
};

// E was down before the listening began, so its release tells nothing. LeftShift is accepted when
// it is let go, which ends the listening: F comes too late, and Stop adds no second "ended".
TEST_F(InputCapture, KeysHeldAtTheStartAreIgnoredAndNewOnesReportedOnRelease) {
    Set(Key::E, true);
    Listen(false);
    Set(Key::LeftShift, true);
    Set(Key::E, false);
    EXPECT_EQ(trace, "");
    Set(Key::LeftShift, false);
    Tap(Key::F);
    listener.Stop();
    EXPECT_EQ(trace, "found LeftShift; added LeftShift; ended; ");
}

TEST_F(InputCapture, ContinuesAfterARejectedInput) {
    Listen(false);
    Set(Key::LeftControl, true);
    // C during a held LeftControl makes a combination, which is refused under LeftControl's name.
    Tap(Key::C);
    Set(Key::LeftControl, false);
    Tap(Key::Tab);
    Tap(PadControl::Action1);
    Tap(MouseControl::RightButton);
    EXPECT_EQ(trace, "found LeftControl+; found Tab; found RightButton; added RightButton; ended; ");
}

TEST_F(InputCapture, ReportsItsEndExactlyOnce) {
    Listen(false);
    Tap(Key::Escape);
    EXPECT_EQ(std::exchange(trace, ""), "found Escape; ended; ");

    Listen(false);
    // Listening again ends the first round, hence the leading "ended", and F no longer counts
    // because only pads are heard now.
    Listen(true);
    Tap(Key::F);
    Tap(PadControl::RightBumper);
    EXPECT_EQ(trace, "ended; found RightBumper; added RightBumper; ended; ");
}

}  // namespace
}  // namespace tallivar
