/*
 * Plays one short clip on a small stall and watches what it writes and calls, first through a
 * ClipPlayer and then through a StateMachine. Each call the clip makes on the shutter is noted
 * with the value of open at that moment, so the trace shows both the order of the calls and
 * whether values were written before them. Some tests step the engine and others call Update
 * directly to choose the length of a frame. Content checks and warnings about missing targets are
 * tried with the same clip.
 */
#include "engine/animation/clips/ClipPlayer.h"

#include <gmock/gmock.h>

#include "engine/animation/clips/Clip.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/CheckContent.h"
#include "engine/core/Colour.h"
#include "engine/core/text/Format.h"
#include "tests/engine/animation/MotionTest.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// A component with a number, a colour and a text for clips to write, and two operations for them
// to call. Both operations raise onCalled, which the tests listen to.
class Shutter : public Component {
public:
    void PlayOver() { onCalled.Raise("over"); }
    void Creak(const std::string& how) { onCalled.Raise(how); }

    // The names given here are the ones a clip uses, as in "Shutter.open" or the event "Creak".
    static void Describe(Fields<Shutter>& f) {
        f("open", &Shutter::open);
        f("paint", &Shutter::paint);
        f("sign", &Shutter::sign);
        f.Operation("PlayOver", &Shutter::PlayOver);
        f.Operation("Creak", &Shutter::Creak);
    }

    // Lies outside the 0 to 1 of the clip, so a trace of "@-1" tells that the clip has written
    // nothing yet.
    float open = -1;
    Colour paint;
    std::string sign;
    Event<std::string> onCalled;
};
REGISTER(Shutter);

// The empty key stands for the player's own object and "Lamp" for its child. The events aren't in
// order of time, yet soft at 0 must come before loud at 0.1. The positions give only x and y.
constexpr const char* opening = R"({ "length": 0.25, "events": [[0.1, "Creak", "loud"], [0, "Creak", "soft"]],
  "keys": { "": { "Shutter.open": [[0, 0], [0.25, 1]], "Shutter.paint": [[0, "#000000"], [0.2, "#ff0000"]],
                  "Shutter.sign": [[0, "shut"], [0.2, "open"]] },
            "Lamp": { "active": [[0, false], [0.2, true]], "position": [[0, 0, 0], [0.25, 5, 10]] } } })";

class ClipPlayerTest : public MotionTest {
protected:
    ClipPlayerTest() {
        lamp.SetActive(false);
        // No key of the clip gives a z, so the 7 must still be there after it has played.
        lamp.SetLocalPosition({0, 0, 7});
        player.AddClip(FromText<Clip>(opening), "open");
        shutter.onCalled.Add(&shutter, [this](const std::string& word) { trace(Format("{0}@{1:0.#}", word, shutter.open)); });
    }

    SceneObject& stall = SceneObject::Make("Stall");
    SceneObject& lamp = SceneObject::Make("Lamp", &stall);
    Shutter& shutter = stall.Add<Shutter>();
    ClipPlayer& player = stall.Add<ClipPlayer>();
};

TEST_F(ClipPlayerTest, FirstFrameShowsTimeZeroAndThenAllKindsOfValuesMove) {
    player.Play("open");
    // The first frame shows time 0 however long it is, so 0.1 is reached only by the second step.
    engine.Step(0.1);
    EXPECT_EQ(trace.Take(), "soft@0");
    engine.Step(0.1);
    // At 0.1 of 0.25 the way is 0.4 done, so open is 0.4 and the lamp stands at 0.4 times 5 and
    // 10, which is 2 and 4. The paint ends at 0.2 and is half done.
    EXPECT_EQ(trace.Take(), "loud@0.4");
    EXPECT_EQ(shutter.paint, (Colour{0.5f, 0, 0, 1}));
    // Texts and switches don't blend: they keep the earlier key until the time of the next, here
    // 0.2.
    EXPECT_EQ(shutter.sign, "shut");
    EXPECT_TRUE(Equal(lamp.LocalPosition(), Vec3(2, 4, 7)));
    EXPECT_FALSE(lamp.IsActive());
    engine.Step(0.1);
    EXPECT_EQ(shutter.sign, "open");
    EXPECT_TRUE(lamp.IsActive());
}

TEST_F(ClipPlayerTest, LongFrameWritesTheEndAndThenSaysPlayOverOnce) {
    player.Play("open");
    // The first call shows time 0, the second jumps past the end at 0.25, and the third must add
    // nothing. Loud is heard at 1 and not at 0.4, because the end is written before the events of
    // the frame are called.
    player.Update(1);
    player.Update(1);
    player.Update(1);
    EXPECT_EQ(trace.Take(), "soft@0 loud@1 over@1");
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(player.State("open")->Time(), 0);

    player.Play();
    // Writes the values for time 0, so open goes from 1 back to 0, but calls no events. After Stop
    // the engine may run on without a word.
    player.Sample();
    player.Stop();
    engine.Run(1);
    EXPECT_EQ(shutter.open, 0);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(ClipPlayerTest, PlayStopsItsLayerOrAll) {
    player.AddClip(FromText<Clip>(R"({ "length": 1, "loop": true, "layer": 1 })"), "sway");
    player.AddClip(FromText<Clip>(R"({ "length": 1 })"), "shut");
    player.Play("sway");
    player.Play("open");
    // Stops open, which is on the same layer, before it has had a frame. Sway is on layer 1 and
    // goes on.
    player.Play("shut");
    EXPECT_FALSE(player.State("open")->IsPlaying());
    engine.Run(3);
    // The over comes from shut, which writes nothing, so open is still at -1. Sway loops and
    // doesn't end.
    EXPECT_EQ(trace.Take(), "over@-1");
    EXPECT_TRUE(player.State("sway")->IsPlaying());
    player.Play("open", ClipPlayMode::StopAll);
    EXPECT_FALSE(player.State("sway")->IsPlaying());
}

TEST_F(ClipPlayerTest, EachPlayFindsTheCurrentObjects) {
    player.Play("open");
    // Targets are found by name, so the clip that is already playing has lost its lamp, and the
    // next Play must find the new one.
    lamp.SetName("Old lamp");
    SceneObject& another = SceneObject::Make("Lamp", &stall);
    // The second round undoes what the first wrote, so a player that skipped values it had already
    // written would fail.
    for (int round = 0; round < 2; ++round) {
        another.SetActive(false);
        shutter.sign = "";
        player.Play("open");
        for (int frame = 0; frame < 2; ++frame) player.Update(1);
        EXPECT_TRUE(another.IsActive());
        EXPECT_EQ(shutter.sign, "open");
    }
}

TEST_F(ClipPlayerTest, ListenersMayDoAnything) {
    // Each case has the word to answer, what the listener then does, and the trace of three
    // frames. The lamp is gone after the fourth case, and the last one destroys the stall with its
    // player, so no case can follow it.
    const std::tuple<const char*, std::function<void()>, const char*> cases[] = {
        {"loud", [&] { player.Stop(); }, "soft@0 loud@1"},
        {"loud", [&] { stall.SetActive(false), stall.SetActive(true); }, "soft@0 loud@1"},
        {"over", [&] { player.Play("open"); }, "soft@0 loud@1 over@1 soft@0"},
        {"soft", [&] { DestroyNow(lamp); }, "soft@0 loud@1 over@1"},
        {"loud", [&] { player.SetClips({}), player.AddClip(FromText<Clip>(opening), "open"); }, "soft@0 loud@1"},
        {"loud", [&] { DestroyNow(stall); }, "soft@0 loud@1"},
    };
    const LogTrace quiet;
    for (const auto& [at, answer, expected] : cases) {
        const Subscription answering = shutter.onCalled.Add([&](const std::string& word) {
            if (word == at) answer();
        });
        player.Play("open");
        for (int frame = 0; frame < 3; ++frame) player.Update(1);
        EXPECT_EQ(trace.Take(), expected);
    }
}

TEST_F(ClipPlayerTest, AStateMayShowAClipAndCallsItsOperations) {
    const ContentRoot root({{"clips/test_opening.json", opening}});
    The<Assets>().AddRoot(root.Path());
    stall.Add<StateMachine>().SetController(FromText<MachinePlan>(R"({ "states": { "Open": { "clip": "test_opening" } } })"));
    engine.Run(0.5);
    // The engine chooses the frames here, so only the order of the calls is fixed and not the
    // values.
    EXPECT_THAT(trace.Take(), testing::MatchesRegex("soft@[^ ]* loud@[^ ]* over@[^ ]*"));
    EXPECT_EQ(shutter.open, 1);
}

TEST_F(ClipPlayerTest, AStateWritesItsClipsEndBeforeItIsLeftAndItsTextsEachTime) {
    const ContentRoot root({{"clips/test_opening.json", opening},
                            {"clips/test_sold.json", R"({ "length": 1, "keys": { "": { "Shutter.sign": [[0, "sold out"]] } } })"}});
    The<Assets>().AddRoot(root.Path());
    auto& machine = stall.Add<StateMachine>();
    machine.SetController(FromText<MachinePlan>(R"({ "states": {
        "Open": { "clip": "test_opening", "to": [{ "state": "Sold", "after": 1 }] }, "Sold": { "clip": "test_sold" } } })"));
    for (int round = 0; round < 2; ++round) {
        machine.Play("Open");
        // A frame of no length shows time 0 of the clip. In the second round the sign still reads
        // "sold out" from the first, so "shut" has to be written again.
        machine.Update(0);
        EXPECT_EQ(shutter.sign, "shut");
        // One frame leads over the end of Open and into Sold. Loud and over are heard at 1, so the
        // end was written before the state was left, and the sign already belongs to Sold.
        machine.Update(1);
        EXPECT_EQ(trace.Take(), "soft@0 loud@1 over@1");
        EXPECT_EQ(shutter.sign, "sold out");
    }
}

TEST_F(ClipPlayerTest, TheContentCheckFindsMissingTargets) {
    // Stall lacks a Lamp and is reported for its two keys, active and position, while Whole
    // includes Stall and adds the Lamp, so it isn't. Market plays the same clip through a machine.
    // The event of late lies at 2 in a clip of length 1.
    const ContentRoot root({
        {"clips/trial/opening.json", opening},
        {"clips/trial/late.json", R"({ "length": 1, "events": [[2, "PlayOver"]] })"},
        {"machines/trial/stall.json", R"({ "states": { "Open": { "clip": "opening" } } })"},
        {"templates/trial/Stall.json", R"({ "Shutter": {}, "ClipPlayer": { "clips": ["opening"] } })"},
        {"templates/trial/Whole.json", R"({ "include": "Stall", "children": [{ "name": "Lamp", "active": false }] })"},
        {"templates/trial/Wrong.json", R"({ "Figure": { "skeleton": "neva" }, "children": [
            { "name": "Light", "FigureFollower": { "point": "lantern.lihgt" } } ] })"},
        {"templates/scenes/trial/Market.json",
         R"({ "objects": [{ "name": "Cart", "Shutter": {}, "StateMachine": { "controller": "stall" } }] })"},
    });
    The<Assets>().AddRoot(root.Path());
    const LogTrace quiet;
    using testing::EndsWith;
    EXPECT_THAT(CheckContent("trial"),
                testing::UnorderedElementsAre(testing::HasSubstr("late.json: events: expected an event between 0 and the length"),
                                              EndsWith(R"(Stall.json: Stall: the clip opening finds no active at "Lamp")"),
                                              EndsWith(R"(Stall.json: Stall: the clip opening finds no position at "Lamp")"),
                                              EndsWith(R"(Market.json: Cart: the clip opening finds no active at "Lamp")"),
                                              EndsWith(R"(Market.json: Cart: the clip opening finds no position at "Lamp")"),
                                              EndsWith(R"(Wrong.json: Light: neva has no point "lantern.lihgt")")));
}

TEST_F(ClipPlayerTest, WhatIsMissingIsLoggedOnceAndTheRestPlays) {
    const LogTrace log;
    // Leaves the two keys for "Lamp" without a target, while those for the shutter still find
    // theirs.
    lamp.SetName("Lantern");
    EXPECT_FALSE(player.Play("slam"));
    for (int i = 0; i < 2; ++i) player.Play("open");
    engine.Run(0.5);
    EXPECT_EQ(shutter.open, 1);
    // One is for the unknown clip slam and one for each of the lamp's two keys; playing open a
    // second time adds none.
    EXPECT_THAT(log.warnings, testing::SizeIs(3));
}

}  // namespace
}  // namespace tallivar
