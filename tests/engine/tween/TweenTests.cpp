/*
 * Runs tweens on a Dial whose setter writes each value into a trace, so that one string holds the
 * values and the callbacks in the order they came. The table tests hand their cases to
 * ExpectTraces, which gives each one a fresh engine and dial and compares the trace at the end.
 * Two later tests step the engine themselves, because they look at tween handles between frames or
 * destroy the target on the way. The last test checks the interpolation of values alone, without
 * an engine.
 */
#include "engine/tween/Tween.h"

#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Writes down each value that it is given, and whatever else a test wants in between.
class Dial : public Object {
public:
    float Value() const { return value; }
    // The value is stored inside the call to Format, before it is noted. The pattern keeps at most
    // two decimals, so whole values appear as "1" and not "1.00".
    void SetValue(float wanted) { Note(Format("{0:0.##}", value = wanted)); }
    void Note(std::string_view word) { trace(word); }
    // The callback keeps a bare pointer to this Dial and its own copy of the word, so it must not
    // run after the Dial is gone.
    std::function<void()> Noting(std::string word) {
        return [this, word] { Note(word); };
    }
    // Linear, so that a trace can be worked out as plain shares of the way: 3 in 0.3 seconds gives
    // 1 2 3.
    Tween To(float end, float seconds) { return TweenTo(*this, &Dial::Value, &Dial::SetValue, end, seconds).Ease(Ease::Linear); }

    float value = 0;
    Trace trace;
};

struct Case {
    const char* name;
    // A plain function pointer is enough because the lambdas in the tables capture nothing and get
    // their Dial as the argument.
    void (*start)(Dial&);
    const char* trace;
};

// Six frames of a tenth of a second.
void ExpectTraces(std::initializer_list<Case> cases) {
    for (const Case& test : cases) {
        Engine engine;
        Dial dial;
        test.start(dial);
        for (int frame = 0; frame < 6; ++frame) engine.Step(0.1f);
        EXPECT_EQ(dial.trace.Take(), test.trace) << test.name;
    }
}

TEST(Tween, SettingsDecideHowItRuns) {
    ExpectTraces({
        {"plain", [](Dial& d) { d.To(3, 0.3f).Then(d.Noting("done")); }, "1 2 3 done"},
        {"quad out unless told", [](Dial& d) { TweenTo(d, &Dial::Value, &Dial::SetValue, 4, 0.2f); }, "3 4"},
        {"curve", [](Dial& d) { d.To(4, 0.2f).Ease(Curve::Linear(0, 1, 1, 0)); }, "2 0"},
        {"no duration", [](Dial& d) { d.To(5, 0).Then(d.Noting("done")), d.Note("made"); }, "made 5 done"},
        {"start is read after the delay", [](Dial& d) { d.To(0, 0.2f).Delay(0.25f), d.To(8, 0.2f); }, "4 8 6 2 0"},
        {"start at", [](Dial& d) { d.To(0, 0.2f).StartAt(10); }, "5 0"},
        {"from jumps at once", [](Dial& d) { d.value = 2, d.To(9, 0.2f).From(6).Delay(0.15f), d.Note("made"); }, "6 made 5 3 2"},
        {"speed", [](Dial& d) { d.To(4, 0.4f).Speed(2); }, "2 4"},
        {"start over", [](Dial& d) { d.To(3, 0.15f).Loops(2).On(TweenMoment::LoopEnd, d.Noting("|")); }, "2 3 | 0 1 3 |"},
        {"back and forth for ever", [](Dial& d) { d.To(3, 0.25f).Loops(-1, LoopKind::BackAndForth); }, "1.2 2.4 3 2.4 1.2 0 0 1.2"},
        {"scaled time stands", [](Dial& d) { Time::SetScale(0), d.To(2, 0.2f).Delay(0.01f); }, ""},
        {"unscaled", [](Dial& d) { Time::SetScale(0), d.To(2, 0.2f).Unscaled(); }, "1 2"},
        {"physics steps", [](Dial& d) { d.To(3, 0.05f).In(TweenPass::Step); }, "1 2 3"},
        {"late comes after frame", [](Dial& d) { d.To(1, 0).In(TweenPass::Late), d.To(2, 0); }, "2 1"},
        {"by hand", [](Dial& d) { d.To(4, 0.4f).In(TweenPass::ByHand).Advance(0.3f); }, "3"},
        {"killed", [](Dial& d) { d.To(4, 0.4f).Then(d.Noting("done")).Kill(); }, ""},
        {"killed by target, completing", [](Dial& d) { d.To(4, 0.4f).Then(d.Noting("done")), KillTweens(d, true); }, "4 done"},
    });
}

TEST(Tween, SequencesPlayAsOne) {
    ExpectTraces({
        {"each starts where the last left off", [](Dial& d) { Sequence().Append(d.To(2, 0.2f)).Append(d.To(0, 0.2f)); }, "1 2 2 1 0"},
        {"join, wait, call",
         [](Dial& d) { Sequence().Append(d.To(1, 0.1f)).Join(d.To(7, 0)).Wait(0.2f).Call(d.Noting("call")).Then(d.Noting("done")); },
         "1 7 call done"},
        {"inserted before", [](Dial& d) { Sequence().Insert(0.08f, d.To(2, 0.01f)).Insert(0, d.To(1, 0.01f)); }, "1 2"},
        {"loops as one", [](Dial& d) { Sequence().Append(d.To(3, 0.15f)).Call(d.Noting("call")).Loops(2); }, "2 3 call 0 1 3 call"},
        {"there and back", [](Dial& d) { Sequence().Append(d.To(3, 0.15f)).Loops(2, LoopKind::BackAndForth); }, "2 3 2 0"},
        {"takes its members along", [](Dial& d) { Sequence().Append(d.To(3, 0.3f)).Kill(), d.Note(Format("{0}", KillTweens(d))); }, "0"},
    });
}

TEST(Tween, ListenersMayDoAnything) {
    ExpectTraces({
        {"kills itself at its start",
         [](Dial& d) {
             // The handle must exist before a listener can capture it, so the listener is added in
             // a second statement. The lambda holds a copy of the handle.
             const Tween tween = d.To(3, 0.3f);
             tween.On(TweenMoment::Start, [tween] { tween.Kill(); }).Then(d.Noting("done"));
         },
         ""},
        {"kills all in a step", [](Dial& d) { d.To(3, 0.3f).On(TweenMoment::Step, [&d] { KillTweens(d); }), d.To(9, 0.3f); }, "1"},
        {"completes itself in a step",
         [](Dial& d) { d.To(3, 0.3f).On(TweenMoment::Step, [&d] { KillTweens(d, true); }).Then(d.Noting("done")); }, "1 3 done"},
        {"a new one waits for the next frame", [](Dial& d) { d.To(1, 0.1f).Then([&d] { d.To(5, 0); }), d.To(2, 0); }, "1 2 5"},
        {"restarts itself",
         [](Dial& d) {
             // Restart writes the start value at once, hence the 0 straight after the 3 within the
             // same frame.
             const Tween tween = d.To(3, 0.3f);
             tween.Then([tween] { tween.Restart(); });
         },
         "1 2 3 0 1 2 3 0"},
        {"a member kills its sequence",
         [](Dial& d) {
             const Sequence all;
             all.Append(d.To(1, 0.01f).Then([all] { all.Kill(); })).Append(d.To(2, 0.01f));
         },
         "1"},
    });
}

TEST(Tween, EndsWithItsTarget) {
    Engine engine;
    auto dial = std::make_unique<Dial>();
    const Tween alone = dial->To(1, 1).Then([] { ADD_FAILURE(); });
    // The target is destroyed inside a listener of its own tween, while that tween is being
    // stepped. The other tween must then count as done without its completion callback, which
    // would fail the test.
    const Tween inSequence = Sequence().Append(dial->To(1, 0.2f).On(TweenMoment::Step, [&] { dial.reset(); }));
    engine.Step(0.1f);
    EXPECT_TRUE(alone.Done());
    engine.Step(0.1f);
    EXPECT_FALSE(inSequence);
}

TEST(Tween, AKeptTweenPlaysAgainWithItsDelay) {
    Engine engine;
    Dial dial;
    const Tween tween = dial.To(2, 0.2f).Delay(0.15f).Keep();
    tween.On(TweenMoment::Start, dial.Noting("start")).On(TweenMoment::Play, dial.Noting("play"));
    tween.On(TweenMoment::Pause, dial.Noting("pause")).On(TweenMoment::Rewind, dial.Noting("rewind"));
    // Returns what was noted since the last Take, so the word from a Pause, Play or Rewind called
    // just before is part of the result.
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) engine.Step(0.1f);
        return dial.trace.Take();
    };

    // Two frames make 0.2 seconds, of which 0.15 are delay; the remaining 0.05 is a quarter of the
    // way to 2.
    EXPECT_EQ(run(2), "start play 0.5");
    tween.Pause();
    EXPECT_EQ(run(2), "pause");
    tween.Play();
    EXPECT_EQ(run(4), "play 1.5 2");
    EXPECT_TRUE(tween && tween.Done());
    // Playing a finished tween starts it over, delay included, so 0.5 again comes in the second
    // frame. Start is not told a second time, but Play is.
    tween.Play();
    EXPECT_EQ(run(2), "0 play 0.5");
    // Rewind also leaves the tween standing: three more frames write nothing.
    tween.Rewind();
    EXPECT_EQ(run(3), "0 rewind");
}

TEST(TweenedValue, RoundsWholeNumbersAndTypesWholeLetters) {
    EXPECT_EQ(TweenedValue::Between(0, 3, 0.6f).As<int>(), 2);
    // An odd number above 2^24 = 16,777,216 does not fit a float, so going through one would give
    // 20,000,000.
    EXPECT_EQ(TweenedValue::Between(0, 20'000'001, 1).As<int>(), 20'000'001);
    // Progress counts letters and not bytes: 0.4 of five letters is two, though they take six
    // bytes in UTF-8.
    EXPECT_EQ(TweenedValue::Between("", "夜渡 go", 0.4f).As<std::string>(), "夜渡");
    EXPECT_EQ(TweenedValue::Between("abcd", "WXYZ", 0.5f).As<std::string>(), "WXcd");
}

}  // namespace
}  // namespace tallivar
