// Timelines and dialogues that use all clips, tasks and boxes, with the hero of a calm run as the actor.
#include "engine/animation/clips/ClipPlayer.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/Scenes.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/render/camera/VirtualCamera.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/PlayableDirectorSkip.h"
#include "engine/timeline/Timeline.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/pools/PoolsManager.h"
#include "game/assets/AssetPool.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/KinematicAction.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/effects/FXManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/story/talks/DialogueShowManager.h"
#include "game/story/talks/DialogueSystem.h"
#include "game/story/talks/TalkData.h"
#include "game/story/talks/UITextShowManager.h"
#include "game/story/talks/boxes/DialogueChoiceShowBox.h"
#include "game/world/interaction/TalkPoint.h"
#include "game/world/interaction/reactions/SelectData.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {

namespace {

// Plays timelines and dialogue graphs written as JSON inside a begun run and checks what they do
// to the hero, props, camera and story boxes, during play and after an end, a stop or a skip.
// Timelines are read into a Timeline, get their tracks bound by name on a Director and advance
// while app.Run lets time pass. Dialogues are wrapped by Runner into a TalkRunner, which starts
// directly or through DialogueSystem when input or the rule of one active talk matters. Names have
// to be resolvable before the start: tracks through Bind, objects named in clips through
// SetReference, and names with "@" through the runner's variables.
constexpr std::string_view rehearsal = R"({ "duration": 2.2, "tracks": [
    { "name": "Hero", "clips": [
        { "is": "SetTransformBehaviour", "start": 0, "duration": 0.1, "position": [2, 0, -3] },
        { "is": "PlayMoveActionBehaviour", "start": 0.1, "duration": 0.4, "targetTransform": "Prop" },
        { "is": "PlayTalkActionBehaviour", "start": 0.5, "duration": 1.5, "talkContext": "126_6" } ] },
    { "name": "Mood", "clips": [
        { "is": "PlayEmoStateActionBehaviour", "start": 0, "duration": 0.5, "passiveType": "Cry" },
        { "is": "PlayAudioActionBehaviour", "start": 0.5, "duration": 1.5, "audioId": "AmbientRain", "isLoop": true } ] },
    { "name": "Prop", "clips": [
        { "is": "SetPositionBehaviour", "start": 0, "duration": 0.1, "position": [8, 0, -3] },
        { "is": "SetObjectActiveBehaviour", "start": 0.1, "duration": 0.1 },
        { "is": "SetPositionCurveBehaviour", "start": 0.5, "duration": 1.5, "curveY": [[0, 0], [1, 2]] } ] },
    { "name": "Text", "clips": [
        { "is": "BlackNarrationTalkBehaviour", "start": 0, "duration": 0.2, "contextID": "126_2", "isNextContent": true },
        { "is": "BlackNarrationTalkBehaviour", "start": 0.2, "duration": 0.2, "contextID": "126_3" },
        { "is": "NarrationTalkBehaviour", "start": 0.5, "duration": 1.5, "contextID": "126_4" } ] },
    { "name": "Title", "clips": [
        { "is": "ThreeBlackNarrationTalkBehaviour", "start": 0, "duration": 0.3, "contextID": "126_2", "contextId1": "126_3", "contextId2": "126_4" },
        { "is": "TitleShowBehaviour", "start": 0.5, "duration": 1.5, "contextID": "76_4" } ] } ] })";

class Rehearsal : public RunTest {
protected:
    // The run has to begin before the TalkPoint is added, because the point sits on the hero's own
    // object.
    Rehearsal() {
        Begin();
        stage = SceneObject::Make("Stage");
        point = Hero().GetObject().Add<TalkPoint>();
    }

    // Counts active boxes. Closed boxes can stay below the effect layer as inactive objects, and
    // those show up when a search passes Inactive::Too.
    static size_t ShownBoxes() { return UITextShowManager::Current()->EffectLayer().AllInChildren<StoryBox>().size(); }

    // Puts the parsed talk on a new scene object, so several runners can exist side by side. The
    // hero is registered as "hero", which tasks address as "@hero". Another actor such as
    // "@postcard" has to be added to the variables by the test before it starts the runner.
    TalkRunner& Runner(std::string_view text) {
        const auto talk = std::make_shared<Talk>();
        talk->Load(Json::Parse(text));
        TalkRunner& runner = SceneObject::Make("Talk").Add<TalkRunner>();
        runner.talk = talk;
        runner.variables.Set("hero", &Hero().GetObject());
        return runner;
    }

    Ref<SceneObject> stage;
    // Stands for the speaker when a test opens a box or a list of choices directly. Closing takes
    // the same point again, so it identifies what is to be closed.
    Ref<TalkPoint> point;
};

// Plays the same timeline twice, first to its end and then with a stop at about 1.2 s. The second
// pass also proves that the first one left the director and the scene fit for another start.
TEST_F(Rehearsal, ATimelineLeavesNothingBehindEvenIfStoppedHalfway) {
    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, Json::Parse(rehearsal));
    SceneObject& prop = SceneObject::Make("Prop");
    Director& director = stage->Add<Director>();
    director.timeline = timeline;
    // Two tracks share the hero. The tracks "Text" and "Title" get no object at all, and their
    // boxes are still expected to appear.
    for (const char* track : {"Hero", "Mood"}) director.Bind(track, &Hero().GetObject());
    director.Bind("Prop", &prop);
    // The prop is given twice because Bind serves the track called "Prop", while the reference
    // serves the targetTransform in the hero's move clip.
    director.SetReference("Prop", &prop);
    const KinematicAction& kinematic = *Hero().actionManager->FindAction<KinematicAction>();

    for (const bool isStopped : {false, true}) {
        director.Play();
        // At 1.2 s the hero has been placed at x = 2 and sent towards the prop at x = 8, so x
        // above 3 shows that he really walked. The prop's height curve started at 0.5 s and is 0.7
        // s under way.
        app.Run(1.2f);
        EXPECT_GT(Hero().Position().x, 3);
        EXPECT_GT(prop.Position().y, 0.5f);
        // The three boxes belong to the talk, narration and title clips, which all last from 0.5 s
        // to 2.0 s. The black narrations ended at 0.4 s and 0.3 s and must be gone by now.
        EXPECT_EQ(ShownBoxes(), 3u);
        EXPECT_TRUE(kinematic.IsOn());

        // Without the stop, 1.2 s + 1.5 s = 2.7 s runs past the duration of 2.2 s, so the timeline
        // ends by itself. With it, the same wait gives the boxes time to close.
        if (isStopped) director.Stop();
        app.Run(1.5f);
        EXPECT_EQ(ShownBoxes(), 0u);
        EXPECT_FALSE(kinematic.IsOn());
    }
}

// The understudy is a postcard with one more action and a machine value called "Extra", so that
// the extra action clip has a parameter to press.
TEST_F(Rehearsal, ClipsPressButtonsAndHoldStates) {
    const ContentRoot cast{
        {"templates/creatures/understudy.json", R"({ "include": "postcard", "name": "understudy", "machine": "understudy",
        "children": [{ "name": "Actions", "children": [{ "name": "More", "ExtraAction": { "parameter": "Extra" } }] }] })"},
        {"machines/understudy.json", R"({ "include": "postcard", "values": { "Extra": 0 } })"}};
    // The root must be known before Spawn asks for the template "understudy", which exists in this
    // temporary content alone.
    The<Assets>().AddRoot(cast.Path());
    CharacterTotalController& actor = Spawn("understudy", 5, 0);
    // Without its AI the actor starts no actions of its own that could change the parameters
    // checked below.
    actor.AIController = nullptr;
    app.Run(3);

    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, Json::Parse(R"({ "duration": 6, "tracks": [
        { "name": "Actor", "clips": [
            { "is": "PlayExtraActionBehaviour", "start": 0.1, "duration": 0.3, "parameterID": "Extra" },
            { "is": "PlayAttackActionBehaviour", "start": 1, "duration": 0.3, "mode": "press" },
            { "is": "PlayPassiveStateActionBehaviour", "start": 3, "duration": 0.4, "passiveStateType": "Cry" },
            { "is": "PlaySkillActionBehaviour", "start": 4.5, "duration": 0.2, "skillID": "Jump" } ] },
        { "name": "Hero", "clips": [{ "is": "PlayParameterStateActionBehaviour", "start": 0, "duration": 0.5, "parameterID": "Action2", "state": 5 }] }
        ] })"));
    Director& director = stage->Add<Director>();
    director.timeline = timeline;
    director.Bind("Actor", &actor.GetObject());
    director.Bind("Hero", &Hero().GetObject());

    director.Play();
    // At 0.25 s both the actor's extra clip (0.1 s to 0.4 s) and the hero's parameter clip (0 s to
    // 0.5 s) are active, so each holds its value.
    app.Run(0.25f);
    EXPECT_EQ(actor.Animator()->GetInt("Extra"), 1);
    EXPECT_EQ(Hero().Animator()->GetInt("Action2"), 5);
    // At 1.15 s those two clips are over and their parameters must be back at 0. The attack clip,
    // from 1.0 s to 1.3 s, now shows as Action1 = 2.
    app.Run(0.9f);
    EXPECT_EQ(actor.Animator()->GetInt("Extra"), 0);
    EXPECT_EQ(actor.Animator()->GetInt("Action1"), 2);
    EXPECT_EQ(Hero().Animator()->GetInt("Action2"), 0);
    // This reaches 3.15 s, inside the crying clip that lasts from 3.0 s to 3.4 s. The next half
    // second leads to 3.65 s, where the state has to be released.
    app.Run(2);
    const PassiveStateAction& passive = *actor.actionManager->FindAction<PassiveStateAction>();
    EXPECT_EQ(passive.CurrentState(), PassiveStateType::Cry);
    app.Run(0.5f);
    EXPECT_EQ(passive.CurrentState(), std::nullopt);
    // The skill clip starts at 4.5 s, 0.85 s from here, so a limit of 2 s leaves room for the
    // transition into the jump.
    EXPECT_TRUE(RunUntil([&] { return actor.Animator()->Main().IsNamed("Jump"); }, 2));
}

// Compares three ways to play the same splash at one prop. The clips of "Follow" and "Older" ask
// for disposal at their end, the one of "Place" does not.
TEST_F(Rehearsal, EffectsStayOrFollowAndGoWhenTheClipDisposes) {
    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, Json::Parse(R"({ "tracks": [
        { "name": "Place", "clips": [{ "is": "PlayFxAtGameObjectPosBehaviour", "start": 0, "duration": 1, "fxKeys": ["splash"] }] },
        { "name": "Follow", "clips": [{ "is": "PlayFXBindGameObjectBehaviour", "start": 0, "duration": 1, "fxKeys": ["splash"], "endDispose": true }] },
        { "name": "Older", "clips": [{ "is": "PlayFXBehaviour", "start": 0, "duration": 1, "fxKeys": ["splash"], "endDispose": true, "playAtTransform": "Prop" }] } ] })"));
    SceneObject& prop = SceneObject::Make("Prop");
    Director& director = stage->Add<Director>();
    director.timeline = timeline;
    for (const char* track : {"Place", "Follow"}) director.Bind(track, &prop);
    director.SetReference("Prop", &prop);
    // Sums the active objects of every effect pool. The run may have effects of its own, which is
    // why the checks compare with the count taken before the first play.
    const auto effects = [&] {
        size_t count = 0;
        for (const auto& pool : FXManager::instance()->AssetCache()) count += pool->ActiveObjects().size();
        return count;
    };

    const size_t before = effects();
    for (const bool isStopped : {false, true}) {
        director.Play();
        app.Run(0.2f);  // a splash lasts 0.26 s at least
        EXPECT_EQ(effects(), before + 3);
        // One of the three splashes is a child of the prop and so moves with it. The other two are
        // outside the prop's tree, although they were placed by it.
        EXPECT_EQ(prop.AllInChildren<FXBase>().size(), 1u);
        if (isStopped) director.Stop();
        // The wait is long enough for the splash of "Place" too, which is not tied to the end of
        // its clip. Returning to the first count also makes the second pass start from the same
        // state.
        app.Run(3);
        EXPECT_EQ(effects(), before);
    }
}

// Runs one chain of tasks in which each node starts the next after it has finished. The last node
// asks for a camera that does not exist, so the whole talk is expected to end with false after
// everything before it has worked.
TEST_F(Rehearsal, DialogueTasksMoveTheCameraAndFigures) {
    Spawn("postcard", 5, 0).AIController = nullptr;
    app.Run(3);
    SceneObject& view = SceneObject::Make("View");
    view.Add<VirtualCamera>();
    TalkRunner& runner = Runner(R"({ "nodes": {
        "Slow": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "SetBlendTime", "blendTime": 0.1 }, "next": ["Lens"] },
        "Lens": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "SetFOVImmediate", "fov": 30 }, "next": ["Zoom"] },
        "Zoom": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "ZoomToFOV", "fov": 35, "duration": 0.2 }, "next": ["Near"] },
        "Near": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "SetOffsetImmediate", "offset": [1, 20, -20] }, "next": ["Far"] },
        "Far": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "OffsetTo", "offset": [0, 20, -20], "duration": 0.2 }, "next": ["Push"] },
        "Push": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "PushVCam", "vcamName": "View", "duration": 0.1 }, "next": ["Pop"] },
        "Pop": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "PopVCam", "duration": 0.1 }, "next": ["Quake"] },
        "Quake": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "OpenImpulseLoop" }, "next": ["Calm"] },
        "Calm": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "CloseImpulseLoop" }, "next": ["Jump"] },
        "Jump": { "is": "ActionNode", "task": { "is": "ReleaseSkillAction", "actor": "@postcard", "releaseSkillName": "Jump" }, "next": ["Dance"] },
        "Dance": { "is": "ActionNode", "task": { "is": "AnimationControlNode", "actor": "@postcard",
                   "animation": { "stateName": "Jump", "finishNormalized": 0.7, "paramName": "Mailshot", "paramType": "Int" } }, "next": ["Lost"] },
        "Lost": { "is": "ActionNode", "task": { "is": "VCamControlNode", "vcamName": "Nowhere" } } } })");
    // The postcard was spawned last and is therefore at the end of the list. It has to be in the
    // variables before Start, since two of the tasks name it as their actor.
    CharacterTotalController& postcard = *Session().Total->totalList.back();
    runner.variables.Set("postcard", &postcard.GetObject());

    std::optional<bool> outcome;
    const Subscription onFinished = runner.finished.Add([&](bool success) { outcome = success; });
    runner.Start();
    // The lens jumps to 30 and is then zoomed to 35 within 0.2 s, so a value below 31 exists for a
    // short moment near the start.
    EXPECT_TRUE(RunUntil([] { return CameraController::FOV() < 31; }, 0.2f));
    // Zoom, offset, push and pop take 0.2 + 0.2 + 0.1 + 0.1 = 0.6 s together, well within the
    // limit of 3 s.
    EXPECT_TRUE(RunUntil([&] { return postcard.Animator()->Main().IsNamed("Jump"); }, 3));
    // The chain has passed the zoom by now, and pushing and popping the other camera must have
    // brought the view back to 35.
    EXPECT_NEAR(CameraController::FOV(), 35, 0.1f);
    // The parameter is 1 while the animation task is at work and has to be 0 again once the talk
    // has ended, as checked below.
    EXPECT_TRUE(RunUntil([&] { return postcard.Animator()->GetInt("Mailshot") == 1; }, 1));
    EXPECT_TRUE(RunUntil([&] { return outcome.has_value(); }, 8));
    EXPECT_EQ(outcome, false) << "there is no such camera";
    EXPECT_EQ(postcard.Animator()->GetInt("Mailshot"), 0);

    // An animation task that names a parameter but no state has nothing to wait for. It must end
    // with false soon instead of keeping the talk running.
    TalkRunner& stateless = Runner(R"({ "nodes": { "Still": { "is": "ActionNode", "task": {
        "is": "AnimationControlNode", "actor": "@postcard", "animation": { "paramName": "Mailshot", "paramType": "Int" } } } } })");
    stateless.variables.Set("postcard", &postcard.GetObject());
    const Subscription onStatelessFinished = stateless.finished.Add([&](bool success) { outcome = success; });
    // The first talk left false here, and without the reset the wait below would be over before
    // the second talk had done anything.
    outcome = std::nullopt;
    stateless.Start();
    EXPECT_TRUE(RunUntil([&] { return outcome.has_value(); }, 1));
    EXPECT_EQ(outcome, false);
}

// The choice clip stops the clock where it starts. Two seconds pass on a timeline of one second,
// yet the time stays near 0.2 s. After Resume, 0.4 s more lead to 0.6 s, past the clip's end at
// 0.5 s, so it does not hold the timeline a second time.
TEST_F(Rehearsal, AChoiceHoldsTheTimelineUntilItIsResumed) {
    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, Json::Parse(R"({ "duration": 1, "tracks": [
        { "name": "Hero", "clips": [{ "is": "SelectTalkActionBehaviour", "start": 0.2, "duration": 0.3 }] } ] })"));
    Director& director = stage->Add<Director>();
    director.timeline = timeline;
    director.Bind("Hero", &Hero().GetObject());
    director.Play();
    app.Run(2);
    EXPECT_NEAR(director.Time(), 0.2, 0.05);
    director.Resume();
    app.Run(0.4f);
    EXPECT_NEAR(director.Time(), 0.6, 0.05);
}

TEST_F(Rehearsal, ALineWithAnAnimationWaitsAccordingToItsMode) {
    CharacterTotalController& postcard = Spawn("postcard", 5, 0);
    postcard.AIController = nullptr;
    // The talk's actor will be this child and not the creature itself, yet the jump is expected
    // from the animator of the creature above it.
    Scenes::Adopt(ReadTree(Json::Parse(R"({ "name": "Voice", "position": [0, 3, 0], "DialogueActorBridge": { "actorName": "Card" } })")),
                  &postcard.GetObject());
    // The first flag tells whether the line ends with no press once the jump is through, the
    // second whether quick presses end it while the jump still plays. "Both" has neither, because
    // it waits for the text and for the animation.
    const struct {
        const char* mode;
        bool endsByItself, endsAtOnceByAPress;
    } modes[] = {{"DialogueOnly", false, true}, {"AnimationOnly", true, false}, {"Both", false, false}};
    for (const auto& [mode, endsByItself, endsAtOnceByAPress] : modes) {
        // Gives a jump from the previous mode time to end. Otherwise the check for "Jump" could be
        // met by the old one.
        app.Run(3);
        TalkRunner& runner =
            Runner(Format(R"({{ "actors": ["Card"], "nodes": {{ "Line": {{ "is": "TalkWithAnimNode", "actor": "Card", "completeMode": "{0}",
            "talkData": {{ "textID": "126_6" }}, "animation": {{ "stateName": "Jump", "finishNormalized": 0.7 }} }} }} }})",
                          mode));
        runner.BindActor("Card", postcard.GetObject().Child("Voice"));
        // Goes through DialogueSystem, since the presses and ForceStop below act on the talk that
        // is active there. The same runner is started twice in each mode.
        const auto start = [&] { DialogueSystem::instance()->TryStart(&runner); };

        start();
        EXPECT_TRUE(RunUntil([&] { return postcard.Animator()->Main().IsNamed("Jump"); }, 1)) << mode;
        // After 4 s without input the jump is past 0.7 of its length, which is enough for
        // "AnimationOnly" alone.
        app.Run(4);
        EXPECT_EQ(!runner.IsRunning(), endsByItself) << mode;
        // The animation is done by now, so two presses are all that the other two modes still
        // need.
        Play("press E\nrun 0.5s\npress E\nrun 0.5s");
        EXPECT_FALSE(runner.IsRunning()) << mode;

        app.Run(1);
        start();
        // The presses come at about 0.1 s and 0.5 s and the check at 0.6 s, before the jump has
        // come far enough. Of the three modes, "DialogueOnly" has ended by then.
        Play("run 0.1s\npress E\nrun 0.4s\npress E\nrun 0.1s");
        EXPECT_EQ(!runner.IsRunning(), endsAtOnceByAPress) << mode;
        // Ends the line that two of the modes still keep open. DialogueSystem refuses a new talk
        // while another one is active, so the next mode could not start without this.
        DialogueSystem::instance()->ForceStop();
    }
}

// The result is already there while the talk is still running, so the task does not wait for it.
// It finishes after the reset event has been posted.
TEST_F(Rehearsal, ADialogueWaitsUntilTheSlotMachineIsReset) {
    TalkRunner& runner = Runner(
        R"({ "nodes": { "Draw": { "is": "ActionNode", "task": { "is": "RequestGamblingAction", "actor": "@hero", "isAd": true } } } })");
    runner.Start();
    app.Run(1);
    EXPECT_TRUE(runner.IsRunning());
    EXPECT_TRUE(GamblingManager::Instance()->GamblingResult());
    Visitor::EventCenter()->PostEvent(RESET_GAMBLINGMECHINE);
    app.Run(0.1f);
    EXPECT_FALSE(runner.IsRunning());
}

// Skips at 0.5 s, in the middle of four clips that last 2 s each. Every clip has changed something
// by then: the hero is kinematic, and the prop is hidden and turned by about 90 degrees.
TEST_F(Rehearsal, SkippedClipsReleaseTheirObjects) {
    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, Json::Parse(R"({ "tracks": [
        { "name": "Body", "clips": [{ "is": "PlayKinematicActionBehaviour", "start": 0, "duration": 2, "isOn": true }] },
        { "name": "Hurt", "clips": [{ "is": "PlaySwitchBodyColliderBehaviour", "start": 0, "duration": 2, "switchStatus": false }] },
        { "name": "Turn", "clips": [{ "is": "TransformRotationTweenBehaviour", "start": 0, "duration": 2 }] },
        { "name": "Show", "clips": [{ "is": "SetActiveBehaviour", "start": 0, "duration": 2 }] } ] })"));
    SceneObject& prop = SceneObject::Make("Prop");
    PlayableDirectorSkip& skip = stage->Add<PlayableDirectorSkip>();
    Director& director = stage->Add<Director>();
    director.timeline = timeline;
    for (const char* track : {"Body", "Hurt"}) director.Bind(track, &Hero().GetObject());
    for (const char* track : {"Turn", "Show"}) director.Bind(track, &prop);
    const KinematicAction& kinematic = *Hero().actionManager->FindAction<KinematicAction>();

    director.Play();
    app.Run(0.5f);
    EXPECT_TRUE(kinematic.IsOn());
    EXPECT_FALSE(prop.IsActive());
    EXPECT_NEAR(prop.Angles().z, 90, 10);

    // No time passes between the skip and the checks, so the clips must undo their changes within
    // the call and not in a later frame.
    skip.OnSkip.Raise();
    EXPECT_FALSE(kinematic.IsOn());
    EXPECT_TRUE(prop.IsActive());
    EXPECT_NEAR(prop.Angles().z, 0, 0.01);
}

// Catches a box 0.06 s into its closing. The second opening must give back the same box and go on
// from where the closing had got to, which is why the state's time is above 0 right away.
TEST_F(Rehearsal, ABoxThatIsReopenedWhileItClosesStaysOpen) {
    UITextShowManager& show = *UITextShowManager::Current();
    TalkShowBoxForm& box = show.OpenTalkBox("One", *point, false);
    app.Run(0.5f);
    show.CloseTalkBox(point.Get());
    app.Run(0.06f);
    EXPECT_EQ(&show.OpenTalkBox("Two", *point, false), &box);
    EXPECT_GT(box.animController->CurrentState()->Time(), 0);
    // Half a second would be enough for the earlier closing to finish. The box must still be
    // shown, so the reopening has to cancel whatever would have hidden it.
    app.Run(0.5f);
    EXPECT_TRUE(box.IsShown());
}

// Ends one list by a click and the next by closing its boxes one at a time. Each list must report
// its end once, which gives 2 in all, although the second one takes two calls.
TEST_F(Rehearsal, AListOfChoicesEndsOnceHoweverItIsClosed) {
    UITextShowManager& show = *UITextShowManager::Current();
    std::vector<SelectData> entries(2);
    entries[0].context = "Soup";
    entries[1].context = "Stew";
    int chosen = 0, closed = 0;
    const Subscription onChosen = entries[1].callback.Add([&] { ++chosen; }), onClosed = show.onCloseSelect.Add([&] { ++closed; });

    show.CreateSelectList(entries, *point, false);
    Play("run 0.3s\nclick Stew\nrun 0.3s");
    show.CreateSelectList(entries, *point, false);
    for (const int index : {0, 1}) show.CloseSelectBox(index, *point);
    app.Run(0.3f);
    // The single choice comes from the click on "Stew". Closing a box does not count as choosing
    // it.
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(ShownBoxes(), 0u);

    // Inactive boxes are counted as well, because the closed choices are kept for reuse. Clearing
    // the pools removes two and not four, so the second list has used the boxes of the first
    // again.
    const size_t kept = show.EffectLayer().AllInChildren<StoryBox>(Inactive::Too).size();
    PoolsManager::ClearPools();
    app.Run(0.1f);
    EXPECT_EQ(show.EffectLayer().AllInChildren<StoryBox>(Inactive::Too).size(), kept - 2);
}

// Follows one talk from walking to paying. The target "@gone" is not among the variables, and the
// talk is expected to go on regardless. The entries under "next" of the choice match the choices
// by position, so the third one leads to "Pay".
TEST_F(Rehearsal, ADialogueMovesTheHeroSkipsLockedChoicesAndPays) {
    TalkRunner& runner = Runner(R"({ "nodes": {
        "Walk": { "is": "ActionNode", "task": { "is": "MoveToPointNode", "actor": "@hero", "destination": [3, 0, -3] }, "next": ["Stay"] },
        "Stay": { "is": "ActionNode", "task": { "is": "MoveToPointNode", "actor": "@hero", "destinationTransform": "@gone" }, "next": ["Shake"] },
        "Shake": { "is": "ActionNode", "task": { "is": "VCamControlNode", "operation": "ImpulseOnce" }, "next": ["Line"] },
        "Line": { "is": "TalkNode", "talkData": { "textID": "126_6" }, "next": ["Ask"] },
        "Ask": { "is": "LocalizedChoiceNode_Dict", "next": [null, null, "Pay"], "choices": [
            { "talk": { "textID": "126_16" } }, { "talk": { "textID": "126_15" }, "interactable": false }, { "talk": { "textID": "126_13" } }] },
        "Pay": { "is": "ActionNode", "task": { "is": "AddTokenAction" }, "next": ["Stroll"] },
        "Stroll": { "is": "ActionNode", "task": { "is": "MoveToPointNode", "destination": [4, 0, 99], "actor": "@hero", "use2D": true } } } })");
    ASSERT_TRUE(DialogueSystem::instance()->TryStart(&runner));
    EXPECT_FALSE(ReceiverBase::IsGlobalInputEnabled());
    Play("expect \"It was raining.\"\nrun 1s");
    EXPECT_NEAR(Hero().Position().x, 3, 0.5);

    // The touch gets past the line. One step down then goes from the first choice straight to the
    // third, since the second cannot be picked, and A confirms it.
    Play("touch 0 900 300\nrun 0.5s\npad down\nrun 0.5s\npad A\nrun 0.1s");
    // The task has no fields in the JSON, so the kind and number of tokens come from its defaults.
    EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), 100);
    app.Run(1.5f);
    // The last destination has z = 99, far out of reach in 1.5 s. With use2D the walk is complete
    // once x is near 4, and the end of the talk gives the input back.
    EXPECT_NEAR(Hero().Position().x, 4, 0.5);
    EXPECT_TRUE(ReceiverBase::IsGlobalInputEnabled());
}

TEST_F(Rehearsal, AStoppedTalkClosesItsBoxAndItsCallbackMayStartTheNext) {
    constexpr std::string_view oneLine = R"({ "nodes": { "Line": { "is": "TalkNode", "talkData": { "textID": "126_6" } } } })";
    DialogueSystem& system = *DialogueSystem::instance();
    TalkRunner &first = Runner(oneLine), &second = Runner(oneLine);
    // The callback starts the second talk while the first is being stopped. That works if the
    // system has let go of the first before it calls back, because a second start is refused as
    // long as one is active.
    ASSERT_TRUE(system.TryStart(&first, [&] { system.TryStart(&second); }));
    EXPECT_FALSE(system.TryStart(&second));

    system.ForceStop();
    EXPECT_FALSE(first.IsRunning());
    EXPECT_EQ(system.ActiveController(), &second);
    // The second talk has no callback, so nothing follows it. Its box must be closed and the input
    // enabled again.
    system.ForceStop();
    EXPECT_FALSE(DialogueShowManager::Current()->voiceoverBox->IsShown());
    EXPECT_TRUE(ReceiverBase::IsGlobalInputEnabled());
}

TEST_F(Rehearsal, LinesCanContainVariables) {
    Blackboard variables;
    variables.Set("count", 3);
    variables.Set("open", false);
    Blackboard::Global("harbour").Set("tide", "low");
    TalkData line;
    // Covers four cases: a name from the given variables, a path into a global blackboard, an
    // unknown name, which stays as plain text without its brackets, and an opening bracket without
    // an end, which is kept.
    line.SetText("[count] bottles at [harbour/tide] tide for [nobody] [");
    line.canInteractBBKey = "open";
    EXPECT_EQ(line.BlackboardReplace(variables)->Text(), "3 bottles at low tide for nobody [");
    EXPECT_FALSE(line.BlackboardReplace(variables)->canInteract);
}

}  // namespace

}  // namespace tallivar
