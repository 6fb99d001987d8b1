/*
 * Plays short timelines built from JSON and checks what their clips and marker receivers do to the
 * camera, the greyness, the input, the time scale and the open windows. A test usually joins
 * pieces of JSON text, has Start play them through a TimelineManager, moves time on with app.Run
 * and then reads the game's state. Receivers react to the marker at 0.1 s, so a test has to run
 * past that point before it looks for their effect. Camera values and HUD visibility outlast a
 * single director, so several tests note a starting value first or build on what an earlier Start
 * left behind.
 */
#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/Json.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/Markers.h"
#include "engine/timeline/PlayableDirectorSkip.h"
#include "engine/timeline/Timeline.h"
#include "engine/ui/drawing/Group.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventKey.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/timeline/TimelineManager.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiveComponents.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/presentation/camera/CameraController.h"
#include "game/spare/battle/hit/volumes/EventsTrigger.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/battle/flow/UI_Win_SecneEnter.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/overlays/Entrances.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/overlays/UI_Top_SkipTimeline.h"
#include "tests/game/ui/hud/HudTest.h"

namespace tallivar {

namespace {

// Kind and Receiver return text for different places. Kind gives one element of the clip array, so
// several clips need a comma between them; Receiver gives a member of the object and brings its
// own leading comma, so receivers can simply be added together.
class Cutscenes : public HudTest {
protected:
    Cutscenes() { Begin(); }

    // Starts a director with these clips and components, and a marker "m" at 0.1 s for the receivers among them.
    Director& Start(const std::string& clips, const std::string& components = "") {
        // The components are pasted in right after TimelineManager, so a text that isn't empty
        // must begin with a comma. It may also hold other members of the object, such as
        // "children".
        SceneObject& object = Make(R"({"Director": {}, "PlayableDirectorSkip": {}, "TimelineManager": {})" + components + "}");
        const auto timeline = std::make_shared<Timeline>();
        FromJson(
            *timeline,
            Json::Parse(
                R"({"duration": 2, "markers": [{"is": "CustomMarker", "time": 0.1, "name": "m"}], "tracks": [{"name": "T", "clips": [)" +
                clips + "]}]}"));
        // The timeline has to be in place before StartPlay, which plays whatever the director
        // holds. It lasts 2 s, so a director that nothing pauses is finished soon after.
        object.Need<Director>().timeline = timeline;
        object.Need<TimelineManager>().StartPlay();
        return object.Need<Director>();
    }

    // Appends "Behaviour" to the name: Kind("CameraZoom") gives a CameraZoomBehaviour that runs
    // from 0 to 1 s. Extra fields must start with a comma.
    static std::string Kind(const std::string& name, const std::string& fields = "") {
        return R"({"is": ")" + name + R"(Behaviour", "start": 0, "duration": 1)" + fields + "}";
    }
    // The "." refers to the object that carries the receiver, so the receiver controls the
    // director next to it.
    static std::string Receiver(const std::string& name, const std::string& fields = "") {
        return ", \"" + name + R"(": {"playableDirector": ".", "targetCustomMarker": "m")" + fields + "}";
    }
    // Stops the director straight after the skip, so a caller sees what the clips leave behind
    // without another frame being run.
    static void Skip(Director& director) {
        director.Need<PlayableDirectorSkip>().Skip();
        director.Stop();
    }
};

TEST_F(Cutscenes, AWindowHoldsItsTimelineOnlyIfItIsStillOpenAtThePausePoint) {
    // The pause point is at 0.5 s. A window closed at 0.2 s never holds the timeline, which has
    // then reached 0.2; one left open until 3 s holds it at 0.5. After the closing at most 1.8 s
    // of the 2 s remain, so running 2 s more ends both.
    for (const double closesAt : {0.2, 3.0}) {
        Director& director = Start(Kind("OpenWindow", R"(, "windowTypeName": "UI_Win_SecneEnter", "needPause": true, "pauseTime": 0.5)"));
        app.Run(closesAt);
        EXPECT_NEAR(director.Time(), std::min(closesAt, 0.5), 0.04);
        UI_Win_SecneEnter::Instance()->CloseSelf();
        app.Run(2);
        EXPECT_FALSE(director.HasGraph());
    }
}

TEST_F(Cutscenes, ZoomsAreHeldRevertedAndDiscarded) {
    const float lens = CameraController::FOV();
    // The zooms add up over the loop, and each number is the total expected after its clip. Two
    // held clips of 3 give 3 and then 6, a reverted one goes back to the 6 it started from, and a
    // discarded one also drops what was held before, leaving 0.
    const std::pair<std::string, float> steps[] = {{"Hold", 3}, {"Hold", 6}, {"Revert", 6}, {"Discard", 0}};
    for (const auto& [end, zoom] : steps) {
        Start(Kind("CameraZoom", R"(, "zoomValue": 3, "endType": ")" + end + "\""));
        app.Run(1.1);
        EXPECT_NEAR(CameraController::FOV(), lens - zoom, 0.001) << end;
    }
}

TEST_F(Cutscenes, ASkipFinishesEachKindOfClip) {
    const Vec3 offset = CameraController::Offset();
    // Each condition describes the state after the clip and must be false while it plays. For most
    // kinds that means the effect is gone, but the greyness and the camera offset must have
    // reached their end values.
    const std::pair<std::string, std::function<bool()>> kinds[] = {
        {Kind("BlackAndWhite"), [] { return Greyness() == 1; }},
        {Kind("InputActive"), [] { return ReceiverBase::inputEnable(); }},
        {Kind("TimeScale", R"(, "useProjectTimeScale": true, "curve": [[0, 0.9], [1, 0.9]])"), [] { return Time::Scale() == 1; }},
        {Kind("OtherUITwinker", R"(, "uiTypes": ["BeDamagedMask"])"), [] { return Part("RedEdge").Need<Group>().Alpha() == 0; }},
        {Kind("CameraOffset", R"(, "offsetValue": [4, 0, 0])"), [&] { return CameraController::Offset().x > offset.x + 3.5f; }},
        {Kind("OpenSkipTimeline"), [] { return !TopUILayer::instance()->manager->IsOpened(UI_Top_SkipTimeline::Instance()); }},
        {Kind("OpenMarkStatistics"), [] { return TopWindow().empty(); }}};
    for (const auto& [clip, isFinished] : kinds) {
        // A camera impulse plays beside each clip, so the skip always has to finish two clips at
        // once.
        Director& director = Start(clip + "," + Kind("CameraImpulse"));
        app.Run(0.4);
        EXPECT_FALSE(isFinished()) << clip;
        Skip(director);
        EXPECT_TRUE(isFinished()) << clip;
    }
}

TEST_F(Cutscenes, ResumingTheTimeScaleKeepsPausedDirectorsPaused) {
    Director &held = Start(""), &paused = Start("");
    paused.Pause();
    // No frame has run since Start, so the held director must still stand at exactly 0 after half
    // a second at scale 0.
    TimeScaleManager::SetGameplayTimeScale(0, 2);
    app.Run(0.5);
    EXPECT_EQ(held.Time(), 0);
    TimeScaleManager::SetGameplayTimeScale(0.5f, 2);
    app.Run(1);
    // One second at scale 0.5 moves the director on by 0.5 s. The other one was paused by hand
    // before the scale changed, so the return of time must not resume it.
    EXPECT_NEAR(held.Time(), 0.5, 0.02);
    EXPECT_TRUE(paused.IsPaused());
}

TEST_F(Cutscenes, AManagerPlaysItsDirectorsInTheirOrder) {
    SceneObject& stage =
        Make(R"({"TimelineManager": {}, "children": [{"name": "First", "Director": {}}, {"name": "Second", "Director": {}}]})");
    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, Json::Parse(R"({"duration": 9, "tracks": [{"name": "T"}]})"));
    Director &first = stage.Child("First")->Need<Director>(), &second = stage.Child("Second")->Need<Director>();
    first.timeline = second.timeline = timeline;

    auto& manager = stage.Need<TimelineManager>();
    // Directors are counted from 0 in the order of the children, so 1 means "Second".
    manager.BindObject(1, "T", &stage);
    EXPECT_EQ(second.Binding("T"), &stage);
    manager.StartPlay();
    // There is nothing before the first director, so the manager stays on it.
    manager.PlayLastPlayableDirector();
    EXPECT_TRUE(first.HasGraph() && !second.HasGraph());
    // The first call moves on to "Second"; the other has nowhere further to go and must leave it
    // playing. Pause and Resume then act on this current director alone.
    for (int twice = 0; twice < 2; ++twice) manager.PlayNextPlayableDirector();
    manager.Pause();
    EXPECT_TRUE(!first.IsPaused() && second.IsPaused() && second.HasGraph());
    manager.Resume();
    EXPECT_FALSE(second.IsPaused());

    // Index 2 lies past the last director, and "Second" keeps its graph. Index 0 below is valid:
    // it starts "First" again and ends "Second".
    SkipToTimeline(manager, 2);
    EXPECT_TRUE(second.HasGraph());
    SkipToTimeline(manager, 0);
    EXPECT_TRUE(first.HasGraph() && !second.HasGraph());
    manager.AllUIDisplay(false);
    EXPECT_FALSE(Part("Hud").IsActive());
}

TEST_F(Cutscenes, AClickEndsAPauseForClicks) {
    // Both receivers answer the same marker: one pauses the director, the other switches off the
    // listed button. The dodge button disappears while the burst button, which isn't listed,
    // stays.
    Director& director =
        Start("", Receiver("PauseForClickButton") + Receiver("ButtonEnableControllerReceiver", R"(, "buttonTypes": ["A"])"));
    app.Run(1);
    EXPECT_TRUE(director.IsPaused());
    EXPECT_FALSE(Part("Button_Dodog").IsActive());
    EXPECT_TRUE(Part("Button_Burst").IsActive());
    Play("click 900 500\nrun 0.1s");
    EXPECT_FALSE(director.IsPaused());
}

TEST_F(Cutscenes, EnteringATriggerEndsAPauseAndRunsTheNextReceiver) {
    const Object listener;
    int posts = 0;
    Visitor::EventCenter()->AddListener(EventKey<>{"HEARD"}, &listener, [&] { ++posts; });
    // "Next" sits on a child, so its director is "..". Entering the trigger ends the pause and
    // then runs the receivers in "nextCustomReceivers", which here post the event.
    Director& director = Start("", Receiver("PauseForBeTrigger", R"(, "eventsTrigger": ".", "nextCustomReceivers": ["Next"])") +
                                       R"(, "Collider": {"volume": true}, "EventsTrigger": {}, "children": [{"name": "Next",
                           "PostEventReceiver": {"playableDirector": "..", "targetCustomMarker": "m", "eventName": "HEARD"}}])");
    app.Run(0.3);
    // "Next" names the same marker, yet it must stay silent when the marker passes, because it
    // waits for the receiver that lists it.
    EXPECT_EQ(posts, 0);
    // Raises the event by hand instead of moving a body into the volume. The pause ends and the
    // post arrives within this call.
    director.Need<EventsTrigger>().validEnterEvent.Raise(director.Need<Collider>());
    EXPECT_FALSE(director.IsPaused());
    EXPECT_EQ(posts, 1);
}

TEST_F(Cutscenes, ReceiversSwitchTheStickAndSomePartsOfTheView) {
    // Runs just past the marker on a new director each time. What a receiver has switched stays
    // that way for the calls after it, so their order matters.
    const auto tell = [this](const std::string& receiver) {
        Start("", receiver);
        app.Run(0.2);
    };
    tell(Receiver("JointEnableControllerReceiver", R"(, "jointTypes": ["Left"])"));
    EXPECT_FALSE(HeroInputReceiver()->Find(JointType::Left)->IsEnable());
    EXPECT_TRUE(HeroInputReceiver()->Find(ButtonType::A)->IsEnable());
    tell(Receiver("OtherUIDisplayReceiver", R"(, "otherUITypes": ["Map"])"));
    EXPECT_TRUE(Part("Hud").IsActive());
    tell(Receiver("OtherUIDisplayReceiver", R"(, "otherUITypes": ["Default"])"));
    EXPECT_FALSE(Part("Hud").IsActive());
}

TEST_F(Cutscenes, AnOverlayWithAnArgumentDoesNotReleaseItsTimeline) {
    // The entries of "paramList" are written by field name into an object of "paramTypeName", so
    // "Somebody" must appear on screen. Unlike the window in the first test, closing this overlay
    // doesn't let the timeline go on.
    Director& director = Start(Kind("OpenTop", R"(, "viewTypeName": "UI_Top_EliteEnterShow", "needParam": true, "needPause": true,
        "pauseTime": 0.5, "paramTypeName": "EliteEnterShowUIParam", "paramList": [{"fieldName": "targetName", "fieldValue": "Somebody"}])"));
    Play("expect Somebody 1s");
    TopUILayer::instance()->manager->Close(UI_Top_EliteEnterShow::Instance());
    app.Run(1);
    EXPECT_TRUE(director.HasGraph() && director.IsPaused());
}

TEST_F(Cutscenes, StoppingLeavesTheFirstFrame) {
    Director& director = Start(Kind("BlackAndWhite", R"(, "startValue": 0.4, "endValue": 0)"));
    app.Run(0.5);
    // Stops halfway through the clip and by way of the manager. The graph goes, but the grey isn't
    // wiped away with it.
    director.Need<TimelineManager>().Stop();
    EXPECT_FALSE(director.HasGraph());
    EXPECT_NEAR(Greyness(), 0.2f, 0.001);
}

TEST_F(Cutscenes, ASkipReleasesEveryPauseButThatOfAChoice) {
    const std::pair<std::string, bool> pauses[] = {
        {Receiver("PauseForBeDamaged"), true},
        {Receiver("PauseForBeTrigger", R"(, "eventsTrigger": ".")") + R"(, "Collider": {"volume": true}, "EventsTrigger": {})", true},
        {Receiver("PauseForTalkSelect"), false}};
    for (const auto& [components, isReleased] : pauses) {
        Director& director = Start("", components);
        app.Run(0.3);
        EXPECT_TRUE(director.IsPaused());
        // Calls the component directly, since the Skip helper would also stop the director and so
        // end the very pause being checked. A choice still needs an answer, so its pause outlives
        // the skip.
        director.Need<PlayableDirectorSkip>().Skip();
        EXPECT_NE(director.IsPaused(), isReleased) << components;
    }
}

TEST_F(Cutscenes, OnlyAHitByThePlayerEndsAPauseForHits) {
    CharacterTotalController& victim = Spawn("sigh", 9, 0);
    Director& director = Start("", Receiver("PauseForBeDamaged"));
    const ValueView receiver = ViewOf(director.Need<CustomReceiverBase>());
    // Sets the field by its name on the receiver's actual type, as the test only knows the base
    // class. The null entry in front of the victim must be passed over. This happens before the
    // first frame, so the list is ready when the marker comes.
    FieldPath::Find(*receiver.type, "totals")->Set(receiver.address, std::vector<Ref<CharacterTotalController>>{nullptr, victim});
    app.Run(0.2);
    // The victim as its own attacker comes first and must not end the pause. The hero has to be
    // last: once released, the director is past the marker and wouldn't pause again.
    for (const auto& [attacker, isReleased] : {std::pair(&victim, false), std::pair(&Hero(), true)}) {
        BeHurtInfo hit;
        hit.attacker = attacker;
        victim.battleObjectManager->onBeDamagedOver.Raise(hit);
        EXPECT_NE(director.IsPaused(), isReleased);
    }
}

TEST_F(Cutscenes, AChoiceBesideTheHeroEndsItsPause) {
    // Only "Stew" has a callback, which calls Resume on this same object; "Soup" just has to be
    // shown.
    Director& director = Start("", Receiver("PauseForTalkSelect", R"(, "selectList": [{"context": "Soup"},
        {"context": "Stew", "callback": [{"on": ".", "call": "Resume"}]}])"));
    Play("run 0.5s\nexpect Soup\nclick Stew\nrun 0.5s");
    EXPECT_FALSE(director.IsPaused());
}

TEST_F(Cutscenes, CameraReceiversMoveAtTheirSpeed) {
    const float lens = CameraController::FOV(), x = CameraController::Offset().x;
    Start("", Receiver("CameraZoomControl", R"(, "zoomValue": 5, "zoomSpeed": 10)") +
                  Receiver("CameraOffsetControl", R"(, "offsetValue": [2, 0, 0], "offsetSpeed": 4)"));
    // Both moves take 0.5 s, as 5 / 10 and 2 / 4, and start at the marker. At 0.35 s they are
    // about halfway, near 2.5 and 1, and the wide bounds only demand that they are under way.
    // After another 0.4 s both must have arrived.
    app.Run(0.35);
    EXPECT_THAT(lens - CameraController::FOV(), testing::AllOf(testing::Gt(1), testing::Lt(4.9f)));
    EXPECT_THAT(CameraController::Offset().x - x, testing::AllOf(testing::Gt(0.4f), testing::Lt(1.95f)));
    app.Run(0.4);
    EXPECT_NEAR(CameraController::FOV(), lens - 5, 0.001);
    EXPECT_NEAR(CameraController::Offset().x, x + 2, 0.001);
}

TEST_F(Cutscenes, CameraReceiversWithoutASpeedTakeEffectAtOnce) {
    const float lens = CameraController::FOV(), x = CameraController::Offset().x;
    Start("", Receiver("CameraZoomControl", R"(, "zoomValue": 5)") + Receiver("CameraOffsetControl", R"(, "offsetValue": [2, 0, 0])"));
    // Only 0.1 s has passed since the marker. At the speed of 10 used above the zoom would have
    // covered about 1 of its 5 by now, so the full values show that a missing speed means a jump.
    app.Run(0.2);
    EXPECT_NEAR(CameraController::FOV(), lens - 5, 0.001);
    EXPECT_NEAR(CameraController::Offset().x, x + 2, 0.001);
}

}  // namespace

}  // namespace tallivar
