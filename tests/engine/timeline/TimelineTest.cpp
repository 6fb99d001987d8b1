/*
 * Plays short timelines and compares what their clips and markers report, frame by frame, with a
 * written score. NotingClip and NotingReceiver send each event to the Prompter, which writes it
 * into the trace and may run a cue in the middle of it. Frames steps the engine and takes the
 * trace, so each expectation covers just what happened since the last taking. The first frame
 * after Play stays at time 0, and each later one adds 0.125 s unless a test sets another pace.
 */
#include <gmock/gmock.h>

#include <functional>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/FixedUpdateEvaluate.h"
#include "engine/timeline/PlayableDirectorSkip.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Notes what happens as "A+" (start), "A." (update), "A-" (end), "A>" (skip), "door!" (a marker), and lets a test step in there.
struct Prompter {
    Trace trace;
    std::map<std::string, std::function<void()>> cues;

    void Note(const std::string& what) {
        trace(what);
        // Taken out before it runs, so a cue works once, and may cause the same note again without
        // calling itself.
        if (const auto cue = cues.extract(what)) cue.mapped()();
    }
};

class NotingClip : public BaseTimelineBehaviour {
public:
    std::string name;

    void OnCreated() override {
        // Only a clip on a bound track gets the suffix. The name is read at this moment, so an
        // object renamed later keeps its old name in the notes.
        if (const auto object = bound.As<SceneObject>()) name += "@" + object->Name();
    }
    void OnStart(const Playhead&) override { The<Prompter>().Note(name + "+"); }
    void OnUpdate(const Playhead&) override { The<Prompter>().Note(name + "."); }
    void OnEnd(const Playhead&) override { The<Prompter>().Note(name + "-"); }
    void OnSkip() override { The<Prompter>().Note(name + ">"); }

    static void Describe(Fields<NotingClip>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("name", &NotingClip::name);
    }
};
REGISTER(NotingClip);

class NotingReceiver : public CustomReceiverBase {
    void OnNotify() override { The<Prompter>().Note(currentNotification->name + "!"); }
};
REGISTER(NotingReceiver);

// B begins before A ends and lasts less than a frame. The pauseTime of C is a share of its
// duration, so it pauses at 0.5 + 0.5 * 0.5 = 0.75.
constexpr const char* threeClips = R"({ "tracks": [ { "name": "Hero", "clips": [
    { "is": "NotingClip", "name": "A", "start": 0, "duration": 0.3 },
    { "is": "NotingClip", "name": "B", "start": 0.26, "duration": 0.1 },
    { "is": "NotingClip", "name": "C", "start": 0.5, "duration": 0.5, "needPause": true, "pauseTime": 0.5 } ] } ] })";

// The markers are listed against their order in time. Late and early fall into the same frame, the
// step from 0.125 to 0.25, and have to be sorted.
constexpr const char* twoClipsAndMarkers = R"({ "tracks": [ { "name": "Hero", "clips": [
    { "is": "NotingClip", "name": "A", "start": 0, "duration": 0.5 },
    { "is": "NotingClip", "name": "B", "start": 0, "duration": 0.5 } ] } ],
  "markers": [ { "is": "CustomMarker", "name": "late", "time": 0.25, "bindingType": "ID", "receiverID": 1 },
               { "is": "CustomMarker", "name": "early", "time": 0.2, "bindingType": "ID", "receiverID": 1 },
               { "is": "CustomMarker", "name": "first", "time": 0, "bindingType": "ID", "receiverID": 1 } ] })";

class TimelineTest : public testing::Test {
protected:
    // Frames of 1/16 s at double speed: the game's delta is never more than 0.1 s.
    TimelineTest() { Time::SetScale(2); }

    static Director& DirectorOf(const char* text, const std::string& name = "Stage") {
        const auto timeline = std::make_shared<Timeline>();
        FromJson(*timeline, Json::Parse(text));
        SceneObject& object = SceneObject::Make(name);
        object.Add<PlayableDirectorSkip>();
        Director& director = object.Add<Director>();
        director.timeline = timeline;
        NotingReceiver& receiver = object.Add<NotingReceiver>();
        // The markers look for receiver 1 by its id.
        receiver.id = 1;
        receiver.playableDirector = director;
        return director;
    }

    // What so many frames of 0.125 s note, with a bar after each.
    std::string Frames(int count) {
        for (int frame = 0; frame < count; ++frame) {
            engine.Step(0.0625);
            prompter.trace("|");
        }
        return prompter.trace.Take();
    }

    static std::string StateOf(const Director& director) {
        // A stopped director also says that it is paused, so the graph has to be asked about
        // first.
        return Format("{0} {1}", !director.HasGraph() ? "stopped" : director.IsPaused() ? "paused" : "playing", director.Time());
    }

    Engine engine;
    Prompter& prompter = The<Prompter>();
};

TEST_F(TimelineTest, ClipsStartUpdatePauseAndEndFrameByFrame) {
    Director& director = DirectorOf(threeClips);
    director.paused.Add(&director, [&] { prompter.trace("pause"); });
    director.Play();
    // B is over at 0.36, between two frames, yet the frame at 0.375 still starts it. It gets no
    // update and stays open until the graph ends, which is why Skip reaches it below and its end
    // comes together with that of C.
    EXPECT_EQ(Frames(9), "A+ | | A. | A- B+ | C+ | | pause C. | | |");
    EXPECT_EQ(StateOf(director), "paused 0.75");

    director.Get<PlayableDirectorSkip>()->Skip();
    EXPECT_EQ(prompter.trace.Take(), "B> C>");
    // Skipping tells the open clips but moves neither the time nor the state.
    EXPECT_EQ(StateOf(director), "paused 0.75");

    director.Resume();
    EXPECT_EQ(Frames(3), "C. | C- B- | |");
    EXPECT_EQ(StateOf(director), "stopped 0");
    EXPECT_TRUE(director.IsPaused());

    director.Play();
    EXPECT_EQ(Frames(7), "A+ | | A. | A- B+ | C+ | | pause C. |") << "a new play begins afresh";
}

TEST_F(TimelineTest, EveryCallInEveryState) {
    struct Row {
        const char* name;
        void (Director::*call)();
        const char *stopped, *playing, *paused;  // the state after the call, then what the call and one frame note
    };
    const Row rows[] = {
        {"Play", &Director::Play, "playing 0: A+ |", "playing 0.125: A. |", "playing 0.125: A. |"},
        {"Resume", &Director::Resume, "stopped 0: |", "playing 0.125: A. |", "playing 0.125: A. |"},
        {"Pause", &Director::Pause, "stopped 0: |", "paused 0.125: pause |", "paused 0.125: |"},
        {"Stop", &Director::Stop, "stopped 0: |", "stopped 0: |", "stopped 0: |"},
        {"Evaluate", &Director::Evaluate, "stopped 0: |", "playing 0.125: A. A. |", "paused 0.125: A. |"},
        {"Rebuild", &Director::Rebuild, "stopped 0: |", "playing 0.125: A+ |", "paused 0.125: |"},
    };
    for (const Row& row : rows) {
        // Each call meets a director of its own in each of the three states. The address of the
        // expected text tells which state to prepare.
        for (const char* const* expected : {&row.stopped, &row.playing, &row.paused}) {
            Director& director = DirectorOf(threeClips);
            if (expected != &row.stopped) director.Play();
            // Brings a played director to 0.125, and one that was never played nowhere.
            Frames(2);
            if (expected == &row.paused) director.Pause();
            // Added after the preparing Pause, so that only a pause caused by the call itself is
            // noted.
            director.paused.Add(&director, [&] { prompter.trace("pause"); });
            (director.*row.call)();
            // Taken before Frames, which moves the time on.
            const std::string state = StateOf(director);
            EXPECT_EQ(state + ": " + Frames(1), *expected) << row.name;
            DestroyNow(director.GetObject());
        }
    }
}

TEST_F(TimelineTest, HooksMayCallBack) {
    struct Row {
        const char* cue;
        std::function<void(Director&)> action;
        const char *noted, *state;
    };
    const auto restart = [](Director& director) { director.Stop(), director.Play(); };
    const auto blink = [](Director& director) { director.Pause(), director.Resume(); };
    // The first row has a cue that never comes and shows the undisturbed run. Stopping or
    // destroying the director cuts the frame short, so B is not even updated; pausing lets the
    // frame finish. SetTime passes over markers in silence and, called from the last end, keeps
    // the director playing. Rebuild starts the clips again but keeps the time.
    const Row rows[] = {
        {"", {}, "A+ B+ first! | | A. B. early! late! | A. B. | A- B- |", "stopped 0"},
        {"A.", &Director::Stop, "A+ B+ first! | | A. | | |", "stopped 0"},
        {"early!", &Director::Stop, "A+ B+ first! | | A. B. early! | | |", "stopped 0"},
        {"A.", [](Director& d) { DestroyNow(d.GetObject()); }, "A+ B+ first! | | A. | | |", "gone"},
        {"A.", restart, "A+ B+ first! | | A. | A+ B+ first! | |", "playing 0.125"},
        {"A.", &Director::Pause, "A+ B+ first! | | A. B. early! late! | | |", "paused 0.25"},
        {"A.", blink, "A+ B+ first! | | A. B. early! late! | A. B. | A- B- |", "stopped 0"},
        {"A-", &Director::Pause, "A+ B+ first! | | A. B. early! late! | A. B. | A- B- |", "paused 0.5"},
        {"A+", [](Director& d) { d.SetTime(0.25); }, "A+ B+ first! | | A- B- | | |", "stopped 0"},
        {"B-", [](Director& d) { d.SetTime(0.3); }, "A+ B+ first! | | A. B. early! late! | A. B. | A- B- |", "playing 0.3"},
        {"late!", &Director::Rebuild, "A+ B+ first! | | A. B. early! late! | A+ B+ | A. B. |", "playing 0.375"},
        {"A.", [](Director& d) { d.SetRootSpeed(2); }, "A+ B+ first! | | A. B. early! late! | A- B- | |", "stopped 0"},
    };
    for (const Row& row : rows) {
        // Becomes empty when a cue destroys the director, which the checks below rely on.
        const Ref<Director> director = DirectorOf(twoClipsAndMarkers);
        // Replaces the whole map, so a cue that never came does not reach the next row.
        prompter.cues = {{row.cue, [&] { row.action(*director); }}};
        director->Play();
        EXPECT_EQ(Frames(5), row.noted) << row.cue;
        EXPECT_EQ(director ? StateOf(*director) : "gone", row.state) << row.cue << " in " << row.noted;
        if (director) DestroyNow(director->GetObject());
    }
}

TEST_F(TimelineTest, ResumingAtOnceChangesNothingAndStoppingEndsTheHooks) {
    Director& director = DirectorOf(threeClips);
    director.paused.Add(&director, &Director::Resume);
    director.Play();
    // C goes on through 0.75 as if there were no pause.
    EXPECT_EQ(Frames(9), "A+ | | A. | A- B+ | C+ | | C. | C. | C- B- |");

    director.paused.Add(&director, &Director::Stop);
    director.Play();
    // Stopped at 0.75 before C is updated, and no clip reports an end.
    EXPECT_EQ(Frames(8), "A+ | | A. | A- B+ | C+ | | | |");
    // The clips that were open have also withdrawn from the skip event.
    EXPECT_TRUE(director.Get<PlayableDirectorSkip>()->OnSkip.Empty());
}

TEST_F(TimelineTest, WithinAFrameOfTheEndAPauseEndsEveryClipOnce) {
    Director& director = DirectorOf(twoClipsAndMarkers);
    director.SetTime(0.3);
    director.Play();
    // Starting at 0.3 leaves out the marker at 0, and the second frame reaches 0.425.
    EXPECT_EQ(Frames(2), "A+ B+ | A. B. |");
    director.Pause();
    // Only 0.075 s are left, so the pause ends the clips at once, and the Stop that follows finds
    // nothing more to end.
    EXPECT_EQ(prompter.trace.Take(), "A- B-");
    director.Stop();
    EXPECT_EQ(prompter.trace.Take(), "");
}

TEST_F(TimelineTest, AHookThatThrowsEndsOnlyItself) {
    const LogTrace log;
    prompter.cues["A+"] = [] { throw std::runtime_error("no such window"); };
    DirectorOf(twoClipsAndMarkers).Play();
    // The error goes to the log, while B and the marker still get their turn in the same frame.
    EXPECT_EQ(Frames(1), "A+ B+ first! |");
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::HasSubstr("no such window")));
}

TEST_F(TimelineTest, ALongFrameDoesNotJumpOverClips) {
    Time::SetScale(1);
    Director& director = DirectorOf(threeClips);
    director.Play();
    engine.Step(1);
    engine.Step(1);
    // The first frame stays at 0, and the second counts as 0.1 s although a whole second has
    // passed.
    EXPECT_NEAR(director.Time(), 0.1, 1e-6);
}

TEST_F(TimelineTest, PhysicsStepsEvaluateWithoutAdvancing) {
    Director& director = DirectorOf(twoClipsAndMarkers);
    director.SetTime(0.2);
    director.Play();
    // Paused before the first frame, so the notes below come from the evaluations and not from
    // playing.
    director.Pause();
    director.GetObject().Add<FixedUpdateEvaluate>();
    engine.Step();
    EXPECT_EQ(prompter.trace.Take(), "A+ B+ A. B.");
    EXPECT_EQ(StateOf(director), "paused 0.2");
}

TEST_F(TimelineTest, TwoHeroesShareATimelineEachBoundToHimself) {
    // The clip and the markers give no time and lie at 0. The binding ".." leads from Exit to its
    // parent, the hero. The receiver hears of "bow" although it is disabled, and leaves "wave"
    // alone.
    const ContentRoot root(
        {{"timelines/Leave.json", R"({ "tracks": [ { "name": "Hero",
                                "clips": [ { "is": "NotingClip", "name": "A", "duration": 1 } ],
                                "markers": [ { "is": "CustomMarker", "name": "wave" }, { "is": "CustomMarker", "name": "bow" } ] } ] })"},
         {"templates/Hero.json", R"({ "NotingReceiver": { "enabled": false, "playableDirector": "Exit", "targetCustomMarker": "bow" },
                                "children": [ { "name": "Exit", "Director": { "timeline": "Leave", "bindings": { "Hero": ".." } } } ] })"}});
    The<Assets>().AddRoot(root.Path());
    for (const char* name : {"Odo", "Neva"}) {
        const Ref<SceneObject> hero = CopyTemplate("Hero");
        // Has to come before Play, because the clip copies the name when it is created.
        hero->SetName(name);
        hero->InChildren<Director>()->Play();
    }
    // Both play the same loaded timeline, yet each clip carries the name of its own hero.
    EXPECT_EQ(Frames(1), "A@Odo+ bow! A@Neva+ bow! |");
}

TEST_F(TimelineTest, AControlClipLeadsAnotherDirector) {
    Director& inner = DirectorOf(twoClipsAndMarkers);
    Director& outer = DirectorOf(R"({ "duration": 1, "tracks": [ { "clips": [
        { "is": "ControlClip", "source": "Ferry", "start": 0.125, "duration": 0.5 } ] } ] })");
    outer.SetReference("Ferry", &inner.GetObject());
    EXPECT_THAT(outer.NestedDirectors(), testing::ElementsAre(&inner));

    outer.Play();
    // The inner time runs 0.125 behind the outer: it begins in the second frame, and in the fourth
    // it is 0.25 and meets both markers.
    EXPECT_EQ(Frames(4), "| A+ B+ first! | | early! late! |");
    outer.Pause();
    // Skipping the outer director reaches the clips of the inner one.
    outer.Get<PlayableDirectorSkip>()->Skip();
    EXPECT_EQ(Frames(2), "A> B> | |");
    outer.Resume();
    // At 0.625 the control clip is over and the inner timeline has come to its own end at 0.5.
    EXPECT_EQ(Frames(2), "A. B. | A- B- |");
    EXPECT_EQ(StateOf(inner), "stopped 0");

    outer.Stop();
    outer.Play();
    Frames(3);
    // Switching off the leader also stops the director it leads, in the middle of its clip.
    outer.GetObject().SetActive(false);
    EXPECT_EQ(StateOf(inner), "stopped 0");
}

TEST_F(TimelineTest, TheCheckerWarnsOfAPauseTooNearTheEnd) {
    const ContentRoot root({{"timelines/Hasty.json", R"({ "markers": [ { "time": 2 } ], "tracks": [ { "name": "Title", "clips": [
        { "is": "NotingClip", "duration": 1, "needPause": true, "pauseTime": 0.9 },
        { "is": "NotingClip", "start": 1, "duration": 0.5, "needPause": true, "pauseTime": 0.9 } ] } ] })"}});
    The<Assets>().AddRoot(root.Path());
    const LogTrace log;
    // Complaints do not keep the timeline from being loaded.
    EXPECT_TRUE(The<Assets>().Load<Timeline>("Hasty"));
    // The first clip pauses 1 * 0.1 = 0.1 s before its end, which is just enough; the second only
    // 0.5 * 0.1 = 0.05 s. The timeline ends with it at 1.5 s, before the marker at 2 s.
    EXPECT_THAT(
        The<Assets>().Complaints(),
        testing::ElementsAre("timelines/Hasty.json: track \"Title\", the clip at 1 s: it pauses only 0.05 s before its end; leave 0.1 s",
                             "timelines/Hasty.json: the marker at 2 s lies beyond the end"));
}

}  // namespace
}  // namespace tallivar
