/*
 * Drives an event centre with a listener whose handlers write into a trace, so one expected string
 * shows which handlers ran, in what order and with what arguments. Refused calls throw and are
 * caught on the spot, which lets a test go on to show that the earlier registrations still stand.
 * The last two tests leave the centre aside for a self-disposing process on a dispatcher and for
 * typed reading of command parameters.
 */
#include "game/Framework/events/EventCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/spare/Framework/events/EventProcess.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

using testing::StartsWith;
using testing::ThrowsMessage;

struct Ear : Object {
    void Nothing() { trace("nothing"); }
    void Number(int number) { trace(std::to_string(number)); }
    void Word(const std::string& word) { trace(word); }
    void Tokens(int type, int change) { trace(std::to_string(type) + ":" + std::to_string(change)); }
    void Anything(const std::any& thing) { trace(thing.has_value() ? "something" : "empty"); }

    Trace trace;
};

class EventCenterTest : public testing::Test {
protected:
    Engine engine;
    EventCenter centre;
    Ear ear;
};

// Nothing is added twice and removed once, and one "nothing" is expected ahead of "1:-5". So a
// removal takes a single entry, and the earlier one keeps its place before Tokens.
TEST_F(EventCenterTest, KeysAndTextsMeetUnderOneName) {
    centre.AddListener(ON_TOKEN_CHANGED, &ear, &Ear::Nothing);
    centre.AddListener("ON_TOKEN_CHANGED", &ear, &Ear::Tokens);
    centre.AddListener(ON_TOKEN_CHANGED, &ear, &Ear::Nothing);
    centre.AddListener("Marker", &ear, &Ear::Word);
    centre.RemoveListener(ON_TOKEN_CHANGED, &ear, &Ear::Nothing);

    centre.PostEvent(ON_TOKEN_CHANGED, 1, -5);
    centre.PostEvent("Marker", "bell");
    centre.PostEvent("Nobody", 3);
    EXPECT_EQ(ear.trace.Take(), "nothing 1:-5 bell");
}

TEST_F(EventCenterTest, ARemovedNameIsFreeForAnotherSignature) {
    // The name is registered twice so that RemoveEvent has to drop the whole list. One Word left
    // behind would make the Number registration below throw.
    for (int i = 0; i < 2; ++i) centre.AddListener("Marker", &ear, &Ear::Word);
    centre.RemoveEvent("Marker");
    centre.RemoveEvent("Nobody");
    centre.AddListener("Marker", &ear, &Ear::Number);
    centre.PostEvent("Marker", 3);
    EXPECT_EQ(ear.trace.Take(), "3");
}

// The first post still reaches the old Nothing, although the handler before it has emptied the
// centre. The second post meets the new list, where the throwing handler comes first, so the trace
// keeps a single "nothing".
TEST_F(EventCenterTest, APostGoesOverTheListAsItWasAndLetsErrorsThrough) {
    centre.AddListener(CHANGED, &ear, [&] {
        centre.RemoveAllEvent();
        centre.AddListener(CHANGED, &ear, [] { throw std::runtime_error("refused"); });
        centre.AddListener(CHANGED, &ear, &Ear::Nothing);
    });
    centre.AddListener(CHANGED, &ear, &Ear::Nothing);

    centre.PostEvent(CHANGED);
    EXPECT_THROW(centre.PostEvent(CHANGED), std::runtime_error);
    EXPECT_EQ(ear.trace.Take(), "nothing");
}

TEST_F(EventCenterTest, ANameKeepsOneSignatureWhileItHasListeners) {
    centre.AddListener("Bell", &ear, &Ear::Number);
    EXPECT_THAT([&] { centre.AddListener("Bell", &ear, &Ear::Nothing); },
                ThrowsMessage<std::logic_error>(StartsWith("尝试添加两种不同类型的委托")));
    EXPECT_THAT([&] { centre.RemoveListener("Bell", &ear, &Ear::Nothing); },
                ThrowsMessage<std::logic_error>(StartsWith("尝试移除不同类型的事件，事件名Bell")));
    EXPECT_THAT([&] { centre.PostEvent("Bell"); }, ThrowsMessage<std::logic_error>(testing::StrEq("事件Bell包含着不同类型的委托")));
    centre.PostEvent("Bell", 3);

    // With its last listener gone the name takes a new signature, and the int that was accepted a
    // moment ago is now refused.
    centre.RemoveListener("Bell", &ear, &Ear::Number);
    centre.AddListener("Bell", &ear, &Ear::Nothing);
    EXPECT_THROW(centre.PostEvent("Bell", 3), std::logic_error);
    centre.PostEvent("Bell");
    EXPECT_EQ(ear.trace.Take(), "3 nothing");
}

// No argument arrives as an empty std::any and one argument arrives wrapped in it. Two cannot fit
// into one std::any, so that post throws.
TEST_F(EventCenterTest, WhoTakesAnythingHearsOneArgumentOrNone) {
    centre.AddListener("Bell", &ear, &Ear::Anything);
    centre.PostEvent("Bell");
    centre.PostEvent("Bell", 3);
    EXPECT_THROW(centre.PostEvent("Bell", 3, 4), std::logic_error);
    EXPECT_EQ(ear.trace.Take(), "empty something");
}

// Odd ids are removed by hand, while even ones are left behind by an Ear that dies at the end of
// its turn. At most two names may remain, so names of dead listeners have to be dropped too.
TEST_F(EventCenterTest, NamesWithIdsDoNotPileUp) {
    for (int id = 0; id < 1000; ++id) {
        Ear shortLived;
        centre.AddListener(WithId("Trigger", id), &shortLived, &Ear::Nothing);
        if (id % 2) centre.RemoveListener(WithId("Trigger", id), &shortLived, &Ear::Nothing);
    }
    EXPECT_LE(centre.NameCount(), 2);
    EXPECT_NO_THROW(centre.PostEvent("Trigger998", "of another type, but the listener is dead"));
}

TEST_F(EventCenterTest, AProcessThatDisposesItselfHearsOnce) {
    EventDispatcher bell;
    // The handler dispatches its own event again. Disposal must therefore come before the handler
    // is called, or this would recurse without end.
    const auto ringAgain = [&] {
        ear.Nothing();
        bell.DispatchEvent(CHANGED);
    };
    const EventProcess process(bell, CHANGED, ringAgain, true);
    bell.DispatchEvent(CHANGED);
    bell.DispatchEvent(CHANGED);
    EXPECT_EQ(ear.trace.Take(), "nothing");
}

TEST(UIEvent, AWrongParameterIsTheDefault) {
    const UIEvent command{UICMD::OnClickAgent, {7, std::string("seven")}};
    int number = -1;
    EXPECT_TRUE(command.TryGetParam(0, number));
    EXPECT_EQ(number, 7);
    // Index 1 holds a string, 2 is past the end and -1 is before the start. A failed read
    // overwrites the earlier 7 with 0.
    for (const int index : {1, 2, -1}) EXPECT_FALSE(command.TryGetParam(index, number));
    EXPECT_EQ(number, 0);
}

}  // namespace
}  // namespace tallivar
