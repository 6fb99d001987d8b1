/*
 * Drives the tweeners by hand-made steps of the engine and compares what they write with values
 * worked out beforehand. The component tweeners come from a static Begin or from JSON, while the
 * shortcuts such as TweenToValue find theirs by a name in text; both kinds also take SetUpFactor,
 * which writes the value for a factor at once. Other tests cover the finish events, groups of
 * tweeners, sequences and the bare arithmetic of ValueAt. The fixture supplies an engine, an
 * object called lantern and a counter for events, and every test also fails if an error was
 * logged.
 */
#include <gmock/gmock.h>

#include "engine/assets/Template.h"
#include "engine/audio/Voice.h"
#include "engine/core/Engine.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/Cutout.h"
#include "engine/render/Scenery.h"
#include "engine/render/effects/Line.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/components/KeshRendererGroup.h"
#include "game/presentation/tweens/KeshPlayTween.h"
#include "game/presentation/tweens/LookTweeners.h"
#include "game/presentation/tweens/ObjectTweeners.h"
#include "game/spare/presentation/tweens/NumberTweeners.h"
#include "game/spare/presentation/tweens/RectTweeners.h"
#include "game/spare/presentation/tweens/SpringPosition.h"
#include "game/spare/presentation/tweens/TweenSequence.h"
#include "game/spare/presentation/tweens/values/KeshTweenPro.h"
#include "game/spare/presentation/tweens/values/TweenShortcuts.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

using Style = KeshTweener::Style;

// Counts how often an event reached it. EventDelegates takes the object and the method as a pair.
struct Bystander : Object {
    void Count() { ++told; }
    int told = 0;
};

class TweenTest : public testing::Test {
protected:
    void TearDown() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    static SceneObject& Put(std::string_view json) { return Scenes::Adopt(ReadTree(Json::Parse(json))); }
    // One that has taken its first step, which takes no time.
    TweenPosition& Running(Style style = Style::Once, float duration = 1, float delay = 0) {
        // The way is 10 long and by default takes one second at an even pace, so x is ten times
        // the seconds run.
        TweenPosition& tweener = *TweenPosition::Begin(lantern, duration, Vec3(10, 0, 0));
        tweener.SetLoopType(style)->SetDelay(delay);
        // Uses up the first step, so that the time of later steps counts in full.
        engine.Step(0);
        return tweener;
    }

    LogTrace log;
    Trace trace;
    Engine engine;
    Bystander bystander;
    // Made after the engine, since members are initialised in the order of their declaration.
    SceneObject& lantern = SceneObject::Make("Lantern");
};

TEST_F(TweenTest, TheCurvesHaveTheirValues) {
    // At a quarter and at a half, in the order of their numbers: in, out, in and out.
    constexpr float values[easeMethodCount][2] = {
        {0.0625f, 0.25f},     {0.4375f, 0.75f},   {0.125f, 0.5f},    // quad
        {0.0156f, 0.125f},    {0.5781f, 0.875f},  {0.0625f, 0.5f},   // cubic
        {0.0039f, 0.0625f},   {0.6836f, 0.9375f}, {0.0313f, 0.5f},   // quart
        {0.001f, 0.0313f},    {0.7627f, 0.9688f}, {0.0156f, 0.5f},   // quint
        {0.0761f, 0.2929f},   {0.3827f, 0.7071f}, {0.1464f, 0.5f},   // sine
        {0.0055f, 0.0313f},   {0.8232f, 0.9688f}, {0.0156f, 0.5f},   // expo
        {0.0318f, 0.134f},    {0.6614f, 0.866f},  {0.067f, 0.5f},    // circ
        {0.25f, 0.5f},        {0.6633f, 1.051f},                     // linear, spring
        {0.0273f, 0.2344f},   {0.4727f, 0.7656f}, {0.1172f, 0.5f},   // bounce
        {-0.0641f, -0.0877f}, {0.8174f, 1.0877f}, {-0.0997f, 0.5f},  // back
        {-0.0055f, -0.0156f}, {0.9116f, 1.0156f}, {-0.0078f, 0.5f},  // elastic
    };
    TweenValue& tweener = lantern.Add<TweenValue>();
    // The number is both the row of the table and the value of the enum, so a new EaseMethod needs
    // its row at the same place.
    for (int number = 0; number < easeMethodCount; ++number) {
        tweener.easeMethod = static_cast<EaseMethod>(number);
        SCOPED_TRACE(NameOfMember(tweener.easeMethod));
        EXPECT_EQ(tweener.CalcFactorValue(0), 0);
        // The tolerance covers the rounding of the table to four places; for example, 0.25 cubed
        // is 0.015625 and stands there as 0.0156.
        EXPECT_NEAR(tweener.CalcFactorValue(0.25f), values[number][0], 2e-4);
        EXPECT_NEAR(tweener.CalcFactorValue(0.5f), values[number][1], 2e-4);
        // The ends are compared exactly, also for the curves that swing past them on the way.
        EXPECT_EQ(tweener.CalcFactorValue(1), 1);
    }
}

TEST_F(TweenTest, EachStyleHasItsWayPastTheEnd) {
    struct Case {
        Style style;
        bool forward;
        float start, seconds, factor;
        bool forwardAfter, runs;
    };
    // Past the end, 0.9 + 0.4 = 1.3 becomes 0.7 with PingPong, which turns round, and 0.3 with
    // Loop, which starts over. Once stops at 1 and switches the tweener off. Backwards, 0.1 - 0.3
    // = -0.2 is thrown back to 0.2.
    const Case cases[] = {
        {Style::PingPong, true, 0.9f, 0.4f, 0.7f, false, true}, {Style::PingPong, false, 0.1f, 0.3f, 0.2f, true, true},
        {Style::Loop, true, 0.9f, 0.4f, 0.3f, true, true},      {Style::Once, true, 0.9f, 0.4f, 1, true, false},
        {Style::Once, false, 0.1f, 0.4f, 0, false, false},
    };
    for (const Case& c : cases) {
        TweenPosition& tweener = Running(c.style);
        tweener.Play(c.forward);
        tweener.SetTweenFactor(c.start);
        engine.Step(c.seconds);
        EXPECT_NEAR(tweener.TweenFactor(), c.factor, 1e-5);
        EXPECT_EQ(tweener.IsForward(), c.forwardAfter);
        EXPECT_EQ(tweener.Enabled(), c.runs);
    }
}

TEST_F(TweenTest, ADelayEndsWithAWholeStepAndAPauseStopsItsClock) {
    TweenPosition& tweener = Running(Style::Once, 1, 0.5f);
    tweener.Pause();
    // Five seconds of pause must take nothing off the delay of half a second.
    engine.Step(5);
    tweener.UnPause();
    for (int step = 0; step < 4; ++step) {
        engine.Step(0.2);
        trace(Format("{0:0}", lantern.LocalPosition().x));
    }
    // The third step passes the delay at 0.6 seconds and then counts with its whole 0.2, giving 2.
    // Counting just the 0.1 left over would give 1.
    EXPECT_EQ(trace.Take(), "0 0 2 4");
}

TEST_F(TweenTest, OneThatStepsAtOnceWaitsForNoFrame) {
    TweenPosition& tweener = Running();
    tweener.stepsAtOnce = true;
    engine.Step(0.2);
    // This moves on by the 0.2 of the current frame without waiting for the next, from 2 to 4.
    tweener.PlayForward();
    EXPECT_THAT(lantern.LocalPosition(), LiesAt(Vec3(4, 0, 0)));
    tweener.SetEnabled(false);
    // Switching it on again adds no step of its own, or the next line would end at 8 instead of 6.
    tweener.SetEnabled(true);
    engine.Step(0.2);
    EXPECT_THAT(lantern.LocalPosition(), LiesAt(Vec3(6, 0, 0)));
}

TEST_F(TweenTest, ASecondBeginStartsFromWhereThingsStandAndForgetsTheFirst) {
    TweenPosition& first = Running();
    first.onFinished.Add(&bystander, &Bystander::Count);
    engine.Step(0.4);
    // The tweener is used again: it now starts from (4, 0, 0), where the lantern stands, and its
    // listeners are dropped.
    EXPECT_EQ(TweenPosition::Begin(lantern, 1, Vec3(4, 8, 0)), &first);
    engine.Step(0);
    engine.Step(0.5);
    EXPECT_THAT(lantern.LocalPosition(), LiesAt(Vec3(4, 4, 0)));
    engine.Run(1);
    EXPECT_EQ(bystander.told, 0);

    first.tweenGroup = 3;
    // Begin passes over a tweener of another group and adds a new one. With a duration of 0 the
    // target is written at once.
    EXPECT_NE(TweenPosition::Begin(lantern, 0, Vec3(1)), &first);
    EXPECT_THAT(lantern.LocalPosition(), LiesAt(Vec3(1)));
}

TEST_F(TweenTest, ItRunsThroughAStoppedClockUnlessToldOtherwise) {
    Time::SetScale(0);
    TweenPosition& tweener = Running();
    engine.Step(0.5);
    tweener.ignoreTimeScale = false;
    // These 0.3 seconds count for nothing once the tweener follows the clock, whose scale is 0.
    engine.Step(0.3);
    EXPECT_EQ(tweener.TweenFactor(), 0.5f);
}

TEST_F(TweenTest, AnEntryForOneRunLeavesAListButStaysWithATweener) {
    EventDelegates list;
    list.Add(&bystander, &Bystander::Count, true);
    // The pair is already in the list, so this adds nothing and the entry remains one for a single
    // run. Two entries would have been told three times.
    list.Add(&bystander, &Bystander::Count);
    list.Execute();
    list.Execute();
    EXPECT_EQ(bystander.told, 1);

    TweenPosition& tweener = Running();
    tweener.onFinished.Add(&bystander, &Bystander::Count, true);
    engine.Run(1.1);
    tweener.PlayReverse();
    engine.Run(1.1);
    // One from the list, then one for each end the tweener reached, forward and back.
    EXPECT_EQ(bystander.told, 3);
}

TEST_F(TweenTest, AnEntryForOneRunMayComeBackOrDestroyItsList) {
    struct Owner : Object {
        void Again() {
            // Add ignores a pair that is already listed, so the entry has to be out of the list
            // before its call for this to work.
            if (++told == 1) list->Add(this, &Owner::Again, true);
        }
        // Destroys the list from within its own Execute. The entry after this one must still be
        // told, so the run cannot depend on the list staying alive.
        void GiveUp() { list.reset(); }
        std::unique_ptr<EventDelegates> list = std::make_unique<EventDelegates>();
        int told = 0;
    } owner;
    owner.list->Add(&owner, &Owner::Again, true);
    for (int run = 0; run < 3; ++run) owner.list->Execute();
    EXPECT_EQ(owner.told, 2);

    owner.list->Add(&owner, &Owner::GiveUp, true);
    owner.list->Add(&bystander, &Bystander::Count, true);
    owner.list->Execute();
    EXPECT_EQ(bystander.told, 1);
}

TEST_F(TweenTest, OneThatEndedOrWasStoppedBeforeItsFirstFrameWritesNothingMore) {
    TweenPosition::Begin(lantern, 0, Vec3(1));
    TweenScale* swell = TweenScale::Begin(lantern, 1, Vec3(3));
    // Stopped before its first frame, so the scale set by hand below must stay.
    swell->Stop(true);
    lantern.SetLocalPosition(Vec3(5));
    lantern.SetLocalScale(Vec3(5));
    engine.Run(0.1);
    EXPECT_EQ(lantern.LocalPosition(), Vec3(5));
    EXPECT_EQ(lantern.LocalScale(), Vec3(5));

    swell->SetDelay(0.5f)->Replay();
    engine.Run(1);
    // Half a second of delay leaves half of the way from 1 to 3. The start is still the 1 from
    // Begin, not the 5 set since; the margin allows for the delay ending with a whole step.
    EXPECT_NEAR(lantern.LocalScale().x, 2, 0.1);
}

TEST_F(TweenTest, EachTypedTweenerFindsItsTarget) {
    SceneObject& eye = Put(R"({ "Camera": { "lens": { "fieldOfView": 20, "halfHeight": 2 } } })");
    TweenFOV::Begin(eye, 1, 40)->SetUpFactor(0.5f);
    TweenOrthoSize::Begin(eye, 1, 4)->SetUpFactor(0.5f);
    EXPECT_EQ(eye.Get<Camera>()->lens.fieldOfView, 30);
    EXPECT_EQ(eye.Get<Camera>()->lens.halfHeight, 3);

    SceneObject& bar = Put(R"({ "size": [100, 20], "Picture": {}, "Scrollbar": {}, "TweenScrollbar": { "toValue": 1 } })");
    TweenWidth::Begin(bar, 1, 200)->SetUpFactor(0.5f);
    TweenHeight::Begin(bar, 0, 30);
    TweenFill::Begin(bar, 1, 0)->SetUpFactor(0.25f);
    bar.Get<TweenScrollbar>()->SetUpFactor(0.5f);
    // TweenScrollbar sets out from wherever the bar stands, so the same factor twice goes from 0
    // to 0.5 and then half of the rest, to 0.75.
    bar.Get<TweenScrollbar>()->SetUpFactor(0.5f);
    EXPECT_EQ(bar.Get<Rect>()->SizeDelta(), Vec2(150, 30));
    EXPECT_EQ(bar.Get<Picture>()->Fill(), 0.75f);
    EXPECT_EQ(bar.Get<Scrollbar>()->Value(), 0.75f);
    TweenSize::Begin(bar, 1, {50, 50})->SetUpFactor(0.5f);
    auto& handle = bar.Add<TweenScrollbarSize>();
    handle.toSize = 0.5f;
    handle.SetUpFactor(0.5f);
    // Half way from the size reached above, (150, 30), to (50, 50).
    EXPECT_EQ(bar.Get<Rect>()->SizeDelta(), Vec2(100, 40));
    EXPECT_EQ(bar.Get<Scrollbar>()->HandleSize(), 0.25f);

    SceneObject& glow = Put(R"({ "GroundLight": {} })");
    TweenColor::Begin(glow, 0, Colour::black);
    // A light that has turned black is switched off.
    EXPECT_FALSE(glow.Get<GroundLight>()->Enabled());
}

TEST_F(TweenTest, AnObjectCatchesUpWithOneThatMovesAndStaysWithIt) {
    SceneObject& hook = SceneObject::Make("Hook");
    TweenTransform* flight = TweenTransform::Begin(lantern, 1, &hook);
    flight->parentWhenFinished = true;
    // The target is read anew at each write, so moving the hook after Begin still counts.
    hook.SetPosition({8, 0, 0});
    flight->SetUpFactor(0.5f);
    EXPECT_THAT(lantern.Position(), LiesAt(Vec3(4, 0, 0)));
    hook.SetPosition({8, 2, 0});
    // Runs on from the factor 0.5 and passes the end, where the lantern becomes the hook's child.
    engine.Run(0.6);
    EXPECT_THAT(lantern.Position(), LiesAt(hook.Position()));
    EXPECT_EQ(lantern.Parent(), &hook);
}

TEST_F(TweenTest, ACurveIsDrawnFromTheHandlesOfItsEnds) {
    SceneObject& quay = Put(R"({ "position": [0, 0, 5], "children": [{ "name": "Gull" },
        { "TweenBezier": { "target": "../Gull", "start": [0, 0, 0], "middle1": [0, 4, 0], "middle2": [0, 4, 0], "end": [8, 0, 0] } }] })");
    engine.Step(0);
    engine.Step(0.5f);
    // The handles are offsets from the ends, so the inner points are (0, 4, 0) and (8, 4, 0). At
    // the half, x is 3/8 of 8 plus 1/8 of 8, which is 4, and y is 3/8 of 4 twice, which is 3. The
    // 5 comes from the quay, as the curve is local to it.
    EXPECT_THAT(quay.ChildAt(0).Position(), LiesAt(Vec3(4, 3, 5)));
    TweenBezier& flight = *quay.ChildAt(1).Get<TweenBezier>();
    flight.worldSpace = true;
    engine.Step(1);
    EXPECT_THAT(quay.ChildAt(0).Position(), LiesAt(Vec3(8, 0, 0)));
    EXPECT_FALSE(flight.Enabled());
}

TEST_F(TweenTest, AnAlphaPrefersTheGroupAndDoesNotOvershoot) {
    SceneObject& card = Put(R"({ "Picture": {}, "Group": { "alpha": 0.2 } })");
    TweenAlpha* fade = TweenAlpha::Begin(card, 1, 0.6f);
    fade->SetEasyType(EaseMethod::easeOutBack)->SetUpFactor(0.5f);
    // easeOutBack is at 1.0877 here, which would carry 0.2 + 0.4 * 1.0877 to about 0.635; the
    // alpha is held at its end instead.
    EXPECT_FLOAT_EQ(card.Get<Group>()->Alpha(), 0.6f);
    EXPECT_EQ(card.Get<Picture>()->Alpha(), 1);
    // With neither a group nor a picture to read, the start is taken as 1.
    EXPECT_EQ(TweenAlpha::Begin(lantern, 1, 0)->from, 1);
}

TEST_F(TweenTest, ARotationGoesThroughItsAnglesOrTheShortWay) {
    TweenRotation* turn = TweenRotation::Begin(lantern, 1, Vec3(0), Vec3(0, 0, 270));
    turn->SetUpFactor(0.5f);
    // By angles, half of 270 is 135. As a rotation, 270 is the same as -90, and half of that short
    // way is -45, or 315.
    EXPECT_NEAR(lantern.LocalAngles().z, 135, 0.01);
    turn->quaternionLerp = true;
    turn->SetUpFactor(0.5f);
    EXPECT_NEAR(lantern.LocalAngles().z, 315, 0.01);
}

TEST_F(TweenTest, AVoiceThatRisesFromSilenceKeepsPlaying) {
    SceneObject& surf = Put(R"({ "Voice": { "sound": "UIReward", "loop": true, "volume": 0 } })");
    TweenVolume::Begin(surf, 1, 1);
    engine.Run(0.5);
    // The volume is 0 at the start of this fade, which must not be taken for the end of one that
    // falls to silence; that one disables the voice, as checked below.
    EXPECT_TRUE(surf.Get<Voice>()->IsPlaying());
    TweenVolume::Begin(surf, 0.1f, 0);
    engine.Run(0.2);
    EXPECT_FALSE(surf.Get<Voice>()->Enabled());
}

TEST_F(TweenTest, AGroupFinishesOnceForEachPlayAlthoughItsTweenersAlsoFinishForOthers) {
    SceneObject& sign = Put(R"({ "active": false,
        "KeshPlayTween": { "tweenGroup": 2, "includeChildren": true, "ifDisabledOnPlay": "EnableThenPlay",
                           "disableWhenFinished": "DisableAfterReverse" },
        "TweenScale": { "tweenGroup": 2, "duration": 0.2, "enabled": false },
        "TweenRotation": { "tweenGroup": 1, "enabled": false },
        "children": [{ "name": "Mark", "TweenPosition": { "tweenGroup": 2, "duration": 0.5, "enabled": false } }] })");
    KeshPlayTween& group = *sign.Get<KeshPlayTween>();
    group.onFinished.Add(&bystander, &Bystander::Count);

    group.PlayForward();
    engine.Run(0.4);
    // The sign's scale has ended after 0.2 seconds, but the child's half second has not. The group
    // waits for its longest member.
    EXPECT_EQ(bystander.told, 0);
    EXPECT_FALSE(sign.Get<TweenRotation>()->Enabled());
    engine.Run(0.2);
    EXPECT_EQ(bystander.told, 1);

    // A member replayed by itself finishes again, which must not count as a finish of the group.
    sign.Get<TweenScale>()->Replay();
    engine.Run(0.3);
    EXPECT_EQ(bystander.told, 1);
    EXPECT_TRUE(sign.IsActive());

    group.PlayReverse();
    engine.Run(0.6);
    EXPECT_EQ(bystander.told, 2);
    // DisableAfterReverse hides the sign now, whereas it stayed active after running forward.
    EXPECT_FALSE(sign.IsActive());
}

TEST_F(TweenTest, AGridsChildrenSpringToTheirCellsWhileTheClockStands) {
    SceneObject& grid =
        Put(R"({ "KeshGrid": { "cellWidth": 100, "animateSmoothly": true }, "children": [{ "name": "A" }, { "name": "B" }] })");
    engine.Step();
    Time::SetScale(0);
    // Fetched before the first child is destroyed, because the index 1 no longer fits afterwards.
    SceneObject& b = grid.ChildAt(1);
    DestroyNow(grid.ChildAt(0));
    // Enabling the grid again makes it lay out anew: B is due to go from 100 to 0, and the spring
    // takes it there in spite of the stopped clock.
    grid.Components().front()->SetEnabled(true);
    engine.Run(0.1);
    EXPECT_THAT(b.LocalPosition().x, testing::AllOf(testing::Gt(5), testing::Lt(95)));
    engine.Run(1);
    EXPECT_EQ(b.LocalPosition(), Vec3(0));
    EXPECT_FALSE(b.Get<SpringPosition>()->Enabled());
}

TEST_F(TweenTest, ASequenceLinesItsMembersUpAndBearsTheirDeath) {
    auto sequence = std::make_unique<TweenSequence>();
    sequence->Append(*TweenToValue(lantern, "TweenMoveX", 1, 10));
    sequence->Append(*TweenToValue(lantern, "TweenMoveY", 2, 10)->SetDelay(0.5f));
    sequence->onFinished.Add(&bystander, &Bystander::Count);
    engine.Run(1);
    sequence->Play();
    engine.Run(2.5);
    // One second for x, then half a second of delay, leaves one of the two seconds for y, hence 5.
    // The whole takes 3.5 seconds, which the next run passes.
    EXPECT_NEAR(lantern.Position().x, 10, 1e-3);
    EXPECT_NEAR(lantern.Position().y, 5, 0.2);
    engine.Run(1.1);
    EXPECT_EQ(bystander.told, 1);

    // A shortcut of the same kind must not take over a tweener that belongs to a sequence.
    EXPECT_NE(Ref(TweenToValue(lantern, "TweenMoveX", 1, 0)), sequence->GetTweeners().front());
    DestroyNow(lantern);
    engine.Step();
    // The members died with the lantern. Stopping and destroying the sequence must cope with that
    // and log no error.
    sequence->Stop(true);
    sequence.reset();
}

TEST_F(TweenTest, EachKindOfValueHasItsWay) {
    // Whole numbers are cut towards zero: 9.5 gives 9, and -9.5 below gives -9.
    EXPECT_EQ(ValueAt(0, 10, {}, 0.95f), 9);
    EXPECT_EQ(ValueAt(-10, 0, {}, 0.05f), -9);
    // Snapping sends a half to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
    EXPECT_EQ(ValueAt(Vec2(2, 3), Vec2(3, 4), {.snapping = true}, 0.5f), Vec2(2, 4));
    EXPECT_EQ(ValueAt(Vec3(1, 5, 7), Vec3(3, 0, 0), {.axisConstraint = AxisConstraint::X}, 0.5f), Vec3(2, 5, 7));
    // A Vec2 has no z, so this constraint is ignored and both axes move.
    EXPECT_EQ(ValueAt(Vec2(1, 5), Vec2(3, 1), {.axisConstraint = AxisConstraint::Z}, 0.5f), Vec2(2, 3));
    EXPECT_EQ(ValueAt(Colour::white.WithAlpha(0), Colour::black, {.alphaOnly = true}, 0.5f), Colour::white.WithAlpha(0.5f));
    // Rotations are held at their end, so a factor of 1.2 does not go past 90.
    EXPECT_NEAR(ToAngles(ValueAt(FromAngles(Vec3(0)), FromAngles({0, 0, 90}), {}, 1.2f)).z, 90, 0.01);
    // The inner points are (0, 0, 0) and (32, 0, 0), so at a quarter x is 9/64 of 32 plus 1/64 of
    // 32, that is 4.5 + 0.5.
    EXPECT_THAT(ValueAt(Vec3(0), BezierEnd{Vec3(0), Vec3(0), Vec3(32, 0, 0)}, {}, 0.25f), LiesAt(Vec3(5, 0, 0)));

    const TweenOffsets punch = KeshTweenPro::Punch({8, 0, 0}, 4, 0.5f);
    EXPECT_THAT(punch, testing::ElementsAre(Vec3(8, 0, 0), Vec3(-3, 0, 0), Vec3(4, 0, 0), Vec3(0)));
    // Each of the four offsets gets a quarter of the time. At 0.375 the value is half way between
    // 8 and -3, which is 2.5, and is added to the start of 1.
    EXPECT_THAT(ValueAt(Vec3(1), punch, {}, 0.375f), LiesAt(Vec3(3.5f, 1, 1)));
    EXPECT_THAT(ValueAt(Vec3(1), punch, {}, 1), LiesAt(Vec3(1)));
    for (const Vec3& offset : KeshTweenPro::Shake({4, 2, 0}, {})) {
        // The offsets vary, so just their bounds are checked, with a little room for rounding.
        EXPECT_TRUE(std::abs(offset.x) <= 4.001f && std::abs(offset.y) <= 2.001f && offset.z == 0) << Format("{0}", offset);
    }
}

TEST_F(TweenTest, ASpritesFadeAndItsColourTweenReplaceEachOther) {
    Cutout& sprite = *Put(R"({ "Cutout": {} })").Get<Cutout>();
    const KeshTweener* first = TweenToValue(sprite, "TweenColor", 1, Colour::black);
    // Fade and colour write the same field of a sprite, so they share one tweener; the shortcuts
    // for a card's x and y run apart.
    EXPECT_EQ(TweenBetween(sprite, "TweenFade", 1, 1, 0), first);
    EXPECT_EQ(TweenToValue(sprite, "TweenColor", 1, Colour::black), first);
}

TEST_F(TweenTest, ShortcutsOfOneKindReplaceEachOtherAndAllOthersRunSideBySide) {
    SceneObject& card = Put(R"({ "Picture": { "colour": "#ff0000" } })");
    Picture& picture = *card.Get<Picture>();
    const KeshTweener* first = TweenToValue(card, "TweenLocalMoveX", 1, 100);
    EXPECT_EQ(TweenToValue(card, "TweenLocalMoveX", 1, 8), first);
    TweenFromValue(card, "TweenLocalMoveY", 1, 6);
    TweenBetween(card, "TweenScale", 1, 1, 2);
    TweenWith(picture, "TweenFade", {.fromValue = 1, .toValue = 0, .easeMethod = EaseMethod::easeInQuad});

    // Reaches the tweener on the picture as well as those on the card. That one eases in, so half
    // way it has covered a quarter and the alpha is 0.75.
    KeshTweenPro::Goto(card, 0.5f);
    EXPECT_THAT(card.LocalPosition(), LiesAt(Vec3(4, 3, 0)));
    EXPECT_THAT(card.LocalScale(), LiesAt(Vec3(1.5f)));
    EXPECT_EQ(picture.GetColour(), Colour::Hex(0xff0000).WithAlpha(0.75f));
    // A picture has no shortcut of this name, and asking for one throws instead of doing nothing.
    EXPECT_THROW(TweenToValue(picture, "TweenPitch", 1, 2), std::logic_error);

    KeshTweenPro::Kill(card);
    // A killed tweener is not taken up again, although one of the same kind would otherwise be
    // reused.
    EXPECT_NE(TweenToValue(card, "TweenLocalMoveX", 1, 0), first);
    engine.Step();
    EXPECT_EQ(KeshTweenPro::GetValidTweeners(card).size(), 1u);
}

// A row names its field in text, so only running it shows that the field is there and takes what is written.
TEST_F(TweenTest, EachShortcutReadsBackWhatItWrote) {
    const std::pair<std::string, std::vector<std::string>> kinds[] = {
        {"Camera", {"Color", "FarClipPlane", "NearClipPlane", "FieldOfView", "OrthoSize"}},
        {"Voice", {"Volume", "Pitch"}},
        {"GroundLight", {"Color", "Intensity"}},
        {"Trail", {"Time", "Resize"}},
        {"Cutout", {"Color", "Fade"}},
        {"Group", {"Fade"}},
        {"Picture", {"Color", "Fade", "FillAmount", "UVRect", "UVRectX", "UVRectY", "UVRectW", "UVRectH"}},
        {"Outline", {"Color", "Fade", "EffectDistance"}},
        {"LayoutElement", {"FlexibleSize", "MinSize", "PreferredSize"}},
        {"Rect", {"AnchorPos", "AnchorPosX", "AnchorPosY", "AnchorPos3D", "AnchorPos3DX", "AnchorPos3DZ"}},
        {"Rect", {"AnchorMin", "AnchorMax", "Pivot", "PivotX", "PivotY", "SizeDelta"}},
        {"Slider", {"Value"}},
        {"Scrollbar", {"Value", "Size"}},
    };
    for (const auto& [kind, names] : kinds) {
        for (const std::string& name : names) {
            const SceneObject& object = Put("{ \"" + kind + "\": {} }");
            const auto isIt = [wanted = kind](const std::unique_ptr<Component>& component) { return NameOf(typeid(*component)) == wanted; };
            // An object may hold other components beside the one wanted, so it is picked by the
            // exact name of its type.
            Component& target = **std::ranges::find_if(object.Components(), isIt);
            TweenBetween(target, "Tween" + name, 1, 0.25, 0.5)->SetUpFactor(0.5f);
            // With no start given, the second shortcut reads it from the field. Half way from 0.25
            // to 0.5 is 0.375, which comes back only if both the write and the read reached the
            // same field.
            const auto* next = dynamic_cast<TweenerCore<Vec4>*>(TweenToValue(target, "Tween" + name, 1, 0));
            EXPECT_FLOAT_EQ(next->startValue.x, 0.375f) << kind << " " << name;
        }
    }
}

TEST_F(TweenTest, SomeShortcutsTakeMoreThanTwoEnds) {
    // The middle of four equal parts is where the second offset, -3, is reached.
    TweenBetween(lantern, "TweenPunchPosition", 1, 0, Vec3(8, 0, 0), {.rattle = {.vibrato = 4}, .elasticity = 0.5f})->SetUpFactor(0.5f);
    EXPECT_THAT(lantern.LocalPosition(), LiesAt(Vec3(-3, 0, 0)));
    TweenBezierPosition(lantern, 1, Vec3(0), {Vec3(0, 4, 0), Vec3(0, 4, 0), Vec3(8, 0, 0)})->SetUpFactor(0.5f);
    EXPECT_THAT(lantern.Position(), LiesAt(Vec3(4, 3, 0)));

    Line& rope = lantern.Add<Line>();
    TweenLineColours(rope, 1, {Colour::white, Colour::white}, {Colour::white, Colour::black})->SetUpFactor(1);
    // Both ends of the line are tweened together, each between its own pair of colours.
    EXPECT_EQ(rope.startColour, Colour::white);
    EXPECT_EQ(rope.endColour, Colour::black);

    SceneObject& crowd = Put(R"({ "KeshRendererGroup": {}, "Cutout": {} })");
    TweenToValue(*crowd.Get<KeshRendererGroup>(), "TweenColor", 1, Colour::black)->SetUpFactor(0.5f);
    // The group has passed its colour on to the sprite beside it, half way from white to black.
    EXPECT_EQ(crowd.Get<Cutout>()->colour.r, 0.5f);
}

}  // namespace
}  // namespace tallivar
