/*
 * Plays clips and skeleton animations through the game's controllers and checks what they report,
 * in which order and how often. Listeners and callbacks write words to the trace, and Take returns
 * those gathered since the last call, so an empty result proves that nothing was told. Objects are
 * put into the scene from JSON, and many tests run the same steps on a figure in the world and on
 * one in the interface. Nothing moves until the engine steps or runs.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <set>
#include <utility>

#include "engine/animation/figures/Figure.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/drawing/FigureImage.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/clips/SkeletonGraphicAnimationController.h"
#include "game/spare/presentation/clips/AnimController.h"
#include "game/spare/presentation/clips/SkeletonAnimControl.h"
#include "game/spare/presentation/clips/SkeletonController.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/TestScreens.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

class ClipTest : public testing::Test {
protected:
    ClipTest() {
        AddTestScreens();
        The<Assets>().AddRoot(content.Path());
    }

    static SceneObject& Put(std::string_view json) { return Scenes::Adopt(ReadTree(Json::Parse(json))); }
    // The word is copied into the function, but the trace is reached through the fixture, so the
    // function must not be called after the test has ended.
    std::function<void()> Telling(std::string word) {
        return [this, word] { trace(word); };
    }
    // Neva in the world and in the interface.
    static std::vector<Component*> BothKindsOfFigure() {
        // Makes two new objects with each call. The order matters: front() is the Figure and the
        // second element is the FigureImage.
        return {Put(R"({ "Figure": { "skeleton": "neva" } })").Get<Figure>(),
                Put(R"({ "FigureImage": { "skeleton": "neva" } })").Get<FigureImage>()};
    }

    // Rise tells its event at 0.2 s and ends at 0.5 s. Sink ends at 0.3 s and has no event, so a
    // run of 1 s is enough for both in a row.
    ContentRoot content{{"clips/Rise.json", R"({ "length": 0.5, "events": [[0.2, "PlayEvent"]] })"},
                        {"clips/Sink.json", R"({ "length": 0.3 })"}};
    // Errors do not fail these tests by themselves. A test that expects some compares the list
    // itself.
    LogTrace log;
    Trace trace;
    Engine engine;
};

TEST_F(ClipTest, ANumberedClipTellsItsEventAndItsEndAndMayLeadToTheNext) {
    auto& player = *Put(R"({ "AnimationController": { "clips": ["Rise", "Sink"], "autoPlay": false } })").Get<AnimationController>();
    player.onPlayEvent.Add(&log, Telling("event"));
    player.onPlayOver.Add(&log, Telling("over"));

    player.Play(0, [&] { player.Play(1, Telling("sunk")); });
    // There are two clips, so 7 is out of range. The call is ignored and must not disturb the clip
    // that is playing.
    player.Play(7);
    EXPECT_EQ(player.CurrentIndex(), 0);
    EXPECT_TRUE(player.CurrentState()->IsPlaying());
    engine.Run(1);
    // Rise tells its event at 0.2 s and its end at 0.5 s, where the callback starts Sink, which
    // ends at 0.8 s. The listeners of onPlayOver hear of an end before the callback does, so
    // "sunk" comes last.
    EXPECT_EQ(trace.Take(), "event over over sunk");

    // Without a number the current clip is played again, which is now Sink. The callback of the
    // earlier call is used up, so only the listener reports the end.
    player.Play(ClipPlayMode::StopAll);
    EXPECT_EQ(player.CurrentState()->Name(), "Sink");
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "over");
}

TEST_F(ClipTest, AListenerMaySwitchTheFlagOffInTheFrameAfterItsClip) {
    SceneObject& flag = Put(R"({ "AnimationController": { "clips": ["Rise"] } })");
    auto& player = *flag.Get<AnimationController>();
    player.onPlayOver.Add(&log, [&] {
        trace("over");
        flag.SetActive(false);
    });
    engine.Step();
    // Reports the end of the clip early, but not from within this call: the listener hears of it
    // in the next frame, where it may switch its own object off.
    player.DisableAction();
    EXPECT_EQ(trace.Take(), "");
    engine.Step();
    EXPECT_EQ(trace.Take(), "over");

    flag.SetActive(true);
    player.DisableAction();
    // The end is still waiting for the next frame when the object dies, and it must be dropped
    // with it.
    DestroyNow(flag);
    engine.Run(0.1);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(ClipTest, APlayerStartsOverEachTimeItIsShown) {
    SceneObject& flag = Put(R"({ "AnimationController": { "clips": ["Rise"] } })");
    flag.Get<AnimationController>()->onPlayOver.Add(&log, Telling("over"));
    engine.Run(1);
    flag.SetActive(false);
    // Showing the object again starts Rise from its beginning, so its end is told a second time.
    // Each run of 1 s is longer than the clip of 0.5 s.
    flag.SetActive(true);
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "over over");
}

TEST_F(ClipTest, ThePauseFreezesTheWorldsClipsAndSlowMotionSparesTheInterfaces) {
    auto& world = *Put(R"({ "AnimationController": { "clips": ["Rise"], "oriSpeed": 2 } })").Get<AnimationController>();
    auto& window = *Put(R"({ "UIAnimationController": { "clips": ["Rise"] } })").Get<AnimationController>();
    const auto speeds = [&] { return Format("{0} {1}", world.CurrentState()->speed, window.CurrentState()->speed); };
    engine.Step();

    // A gameplay scale of 0 stops the clip in the world at once, while the one in the interface
    // keeps its speed of 1.
    TimeScaleManager::SetGameplayTimeScale(0, 8);
    EXPECT_EQ(speeds(), "0 1");
    TimeScaleManager::SetGameplayTimeScale(std::nullopt, 8);
    // The speed is multiplied by oriSpeed: 3 × 2 = 6.
    world.SetCurrentSpeed(3);
    EXPECT_EQ(speeds(), "6 1");
    TimeScaleManager::SetTimeScale(0.5f, 1);
    // Playing again drops the speed of 3, so the world is back at 1 × 2 = 2 and is slowed down
    // with everything else. The interface gets 1 / 0.5 = 2, which cancels the slow motion.
    world.Play(0);
    window.Play(0);
    EXPECT_EQ(speeds(), "2 2");
}

TEST_F(ClipTest, AFigureInTheInterfaceIsOverOnlyWhenItDoesNotLoop) {
    SceneObject& portrait = Put(R"({ "FigureImage": { "skeleton": "neva" },
                                     "SkeletonGraphicAnimationController": { "clips": ["walk", "attack"], "autoPlay": false } })");
    auto& player = *portrait.Get<SkeletonGraphicAnimationController>();
    player.Play(0, true, Telling("after"));
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "");
    // No callback is given here, yet "after" is expected: the one passed with the looping walk was
    // not used up, and the end of this attack calls it.
    player.Play(1, false);
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "after");

    player.Play(1, false, Telling("after"));
    // Hiding the object drops the waiting callback, so the attack played after it ends in silence.
    portrait.SetActive(false);
    portrait.SetActive(true);
    player.Play(1, false);
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(ClipTest, AnAnimationThatTrackZeroHasIsNotPlayedAgain) {
    for (Component* figure : BothKindsOfFigure()) {
        EXPECT_TRUE(SkeletonAnimControl::PlayAnimation(figure, "attack", false, Telling("first")));
        // Track zero already has this animation, so the call returns false and its callback is
        // dropped with it.
        EXPECT_FALSE(SkeletonAnimControl::PlayAnimation(figure, "attack", false, Telling("second")));
        engine.Run(1);
        // A finished animation still occupies the track, so it is refused as well.
        EXPECT_FALSE(SkeletonAnimControl::PlayAnimation(figure, "attack", false));
        EXPECT_EQ(trace.Take(), "first");

        // An empty name clears track zero, which also makes it possible to play the same animation
        // anew.
        EXPECT_TRUE(SkeletonAnimControl::PlayAnimation(figure, "", false));
        EXPECT_EQ(SkeletonAnimControl::GetOrCreateAnimCtl(figure)->GetAnimation(0), nullptr);
    }
}

TEST_F(ClipTest, ListenersOutlastAReloadAndHearNothingOfAnotherAnimationOnAWatchedTrack) {
    for (Component* figure : BothKindsOfFigure()) {
        SkeletonEntity& entity = *SkeletonAnimControl::GetOrCreateAnimCtl(figure);
        entity.onEvent.Add(&log, [this](const KeyedEvent& event) { trace(event.name); });
        entity.onComplete.Add(&log, Telling("complete"));
        // The listeners were added before this reload and must still be there after it.
        SkeletonAnimControl::ReloadAnimation(figure);

        entity.SetAnimation(0, "attack", false, Telling("struck"));
        entity.AddAnimation(0, "hurt", false, 0);
        engine.Run(1.5);
        // Both animations run out within 1.5 s, yet "complete" is expected once. The callback of
        // an animation comes before the listeners of onComplete.
        EXPECT_EQ(trace.Take(), "hit struck complete");

        // The callback removes the entity while that entity is reporting the end, and nothing may
        // reach the trace afterwards. The reference must not be used from then on.
        entity.PlayAnimation("dodge", false, [figure] { SkeletonAnimControl::Remove(figure); });
        engine.Run(1);
        EXPECT_EQ(trace.Take(), "");
    }
}

TEST_F(ClipTest, AnEntityTakesItsListenersAlongToAnotherFigure) {
    const std::vector<Component*> figures = BothKindsOfFigure();
    SkeletonEntity entity(figures[0]);
    entity.onComplete.Add(&log, Telling("complete"));
    entity.PlayAnimation("attack", false, Telling("old"));
    // The first figure is left in the middle of its attack. Its callback is forgotten, while the
    // listener moves along and hears the end on the second figure.
    entity.SetFigure(figures[1]->Get<FigureImage>());
    entity.AddAnimation(0, "attack", false, 0);
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "complete");
}

TEST_F(ClipTest, ACrowdFromOneTemplateIsOutOfStepAndNeverWearsTheFirstSkin) {
    std::set<float> moments;
    for (int i = 0; i < 4; ++i) {
        const SceneObject& one = Put(R"({ "RandomTimePlayAnim": {}, "children": [{ "name": "Body", "InitialWithRandomSkeletonSkin": {},
            "StateFigure": { "skeleton": "undertow_dusk" }, "StateMachine": { "controller": "fighter" } }] })");
        // Each object is measured after its own first frame, so its age is the same as that of the
        // others and different moments can only come from a random start.
        engine.Step();
        // The first skin of the file is left out of the choice, so "faceless" is expected on all
        // four.
        EXPECT_EQ(one.InChildren<StateFigure>()->Skin().name, "faceless");
        moments.insert(one.InChildren<StateMachine>()->Current().normalisedTime);
    }
    // A set drops duplicates, so four entries mean that no two figures share a moment.
    EXPECT_EQ(moments.size(), 4u);
}

TEST_F(ClipTest, APoseGoesBackToRestAsAWholeOrInParts) {
    auto& figure = *Put(R"({ "Figure": { "skeleton": "neva" } })").Get<Figure>();
    SkeletonEntity entity(&figure);
    // A bone at rest has a turn of 0, so one turned bone is enough to tell that the pose has
    // changed.
    const auto hasMoved = [&] {
        return std::ranges::any_of(figure.GetPose().bones, [](const Pose::Bone& bone) { return bone.turn != 0; });
    };
    // The flag tells whether bones are still turned after the call. Resetting the slots leaves the
    // bones alone, while the other two ways put them back.
    const std::pair<void (SkeletonEntity::*)(), bool> ways[] = {{&SkeletonEntity::SetSlotsToSetupPose, true},
                                                                {&SkeletonEntity::SetBonesToSetupPose, false},
                                                                {&SkeletonEntity::SetToSetupPose, false}};
    for (const auto& [rest, staysMoved] : ways) {
        entity.PlayAnimation("attack", false);
        engine.Run(0.2);
        EXPECT_TRUE(hasMoved());
        (entity.*rest)();
        // No frame is played in between, because the reset has to show in the pose at once.
        EXPECT_EQ(hasMoved(), staysMoved);
    }
}

TEST_F(ClipTest, AStoppedFigureStaysStoppedWhereverItIsMoved) {
    SkeletonEntity entity(BothKindsOfFigure().front());
    entity.PlayAnimation("idle", true);
    entity.GotoAndStopFrame(15);
    engine.Run(0.2);
    // Frames are counted at 30 per second, so frame 15 is at 15 / 30 = 0.5 s. The run of 0.2 s
    // must not move it on.
    EXPECT_EQ(entity.CurrentTime(), 0.5f);
    // A share above 1 is cut to the end of the animation and does not wrap around, although idle
    // loops. The figure stays stopped there in spite of the call's name.
    entity.GotoAndPlayPercent(1.5f);
    engine.Run(0.2);
    EXPECT_EQ(entity.CurrentTime(), entity.TotalTime());
}

TEST_F(ClipTest, AFileTellsItsAnimationsSkinsAndEvents) {
    const Skeleton* neva = SkeletonAnimControl::AssetOf(BothKindsOfFigure().front());
    EXPECT_THAT(SkeletonAnimControl::GetSkeletonAnimations(neva), testing::IsSupersetOf({"idle", "attack"}));
    EXPECT_THAT(SkeletonAnimControl::GetSkeletonSkinNames(neva), testing::Contains("default"));
    // The events are searched by animation and by name, and an unknown name gives an empty list.
    EXPECT_EQ(SkeletonAnimControl::GetEventDatas(neva, "attack", "hit").size(), 1u);
    EXPECT_TRUE(SkeletonAnimControl::GetEventDatas(neva, "attack", "miss").empty());
    EXPECT_TRUE(SkeletonAnimControl::HasSkeletonAnimation(neva, "idle"));
    // An empty name or a missing skeleton counts as an animation that does not exist, so callers
    // need not check for either first.
    EXPECT_FALSE(SkeletonAnimControl::HasSkeletonAnimation(neva, ""));
    EXPECT_FALSE(SkeletonAnimControl::HasSkeletonAnimation(nullptr, "idle"));
    EXPECT_EQ(SkeletonAnimControl::AssetOf(nullptr), nullptr);
}

TEST_F(ClipTest, AChosenSkinComesBackWithAReloadAndMixesHoldForTheirPair) {
    auto& dusk = *Put(R"({ "Figure": { "skeleton": "undertow_dusk" } })").Get<Figure>();
    SkeletonAnimControl::ChangeSkin(&dusk, "faceless");
    // A reload builds the state of the figure anew, and the chosen skin has to be put back on.
    SkeletonAnimControl::ReloadAnimation(&dusk);
    EXPECT_EQ(SkeletonAnimControl::GetOrCreateAnimCtl(&dusk)->CurrentSkin(), "faceless");

    for (Component* figure : BothKindsOfFigure()) {
        SkeletonEntity& entity = *SkeletonAnimControl::GetOrCreateAnimCtl(figure);
        SkeletonAnimControl::SetDefaultMix(figure, 0.2f);
        SkeletonAnimControl::SetMix(figure, "idle", "attack", 0.1f);
        entity.PlayAnimation("idle", true);
        engine.Run(0.3);
        // The pair of idle and attack has a mix of its own, 0.1, which wins over the default. From
        // attack to hurt no pair is set, so the default is used there.
        EXPECT_EQ(entity.SetAnimation(0, "attack", false)->mix, 0.1f);
        engine.Run(0.3);
        EXPECT_EQ(entity.SetAnimation(0, "hurt", false)->mix, SkeletonAnimControl::GetDefaultMix(figure));
        // Acts on the animation that is already on the track, not just on later ones.
        entity.ClearTrackMix(0);
        EXPECT_EQ(entity.GetAnimation(0)->mix, 0);
    }
}

TEST_F(ClipTest, ATemplateNamesItsFigureInTwoWays) {
    SceneObject& hero = Put(R"({ "Figure": { "skeleton": "neva" }, "children": [{ "name": "Hand", "SkeletonController": {} }] })");
    SkeletonController& controller = *hero.Child("Hand")->Get<SkeletonController>();
    // The controller sits on the hand, but it controls the figure of its parent.
    controller.controlTarget = hero.Get<Figure>();
    EXPECT_EQ(controller.Controller().GetFigure(), hero.Get<Figure>());

    SkAnimData data;
    EXPECT_EQ(data.Controller(), nullptr);
    // Asking without a target returns null and logs an error saying that none is set.
    EXPECT_THAT(log.errors, testing::ElementsAre("未设置target"));
    data.target = &controller;
    data.skeletonTarget = hero.Get<Figure>();
    data.anims = {"idle"};
    EXPECT_EQ(data.Controller()->GetFigure(), hero.Get<Figure>());
    EXPECT_EQ(data.GetAnim(0), "idle");
    // There is one animation in the list, so place 1 is out of range and gives an empty name.
    EXPECT_EQ(data.GetAnim(1), "");
}

TEST_F(ClipTest, WhatIsNoFigureIsToldOnceAndADeadFigureIsForgotten) {
    Component& stone = SceneObject::Make("Stone").Add<AnimController>();
    EXPECT_FALSE(SkeletonAnimControl::PlayAnimation(&stone, "idle", true));
    // The second call on the same component must not log the error again, so the list still has
    // one entry. The text names the object and the type of the component.
    SkeletonAnimControl::UpdateAnimationImmediately(&stone);
    EXPECT_THAT(log.errors, testing::ElementsAre("SkeletonEntity不支持该组件:Stone (AnimController)"));

    const Ref<SkeletonEntity> entity = SkeletonAnimControl::GetOrCreateAnimCtl(&stone);
    DestroyNow(stone);
    // Asking for the entity of another figure comes after the death of the stone, and by then the
    // entry of the dead component must be gone. The reference does not keep it alive.
    SkeletonAnimControl::GetOrCreateAnimCtl(BothKindsOfFigure().front());
    EXPECT_FALSE(entity);
}

TEST_F(ClipTest, AnEntryIsNotRestartedRunsBackwardsAndReachesItsFollowers) {
    // The two controllers follow each other, so a call that is passed on must not come back and
    // run in circles. The shadow has no entries of its own and gets its animation from the lead.
    SceneObject& hero = Put(R"({ "Figure": { "skeleton": "neva" },
        "AnimController": { "followAnims": ["Shadow"],
                            "anims": [{ "playName": "strike", "animName": "attack" }, { "playName": "undo", "animName": "hurt", "scale": -1 }] },
        "children": [{ "name": "Shadow", "Figure": { "skeleton": "neva" }, "AnimController": { "followAnims": [".."] } }] })");
    AnimController &lead = *hero.Get<AnimController>(), &shadow = *hero.ChildAt(0).Get<AnimController>();

    lead.PlayAnim("strike");
    engine.Run(0.2);
    // The entry is already playing, so it goes on and the shadow stays at 0.2 s. With true as the
    // second argument it starts again from 0.
    lead.PlayAnim("strike");
    EXPECT_NEAR(shadow.CurrentAnimTime(), 0.2, 0.02);
    lead.PlayAnim("strike", true);
    EXPECT_EQ(shadow.CurrentAnimTime(), 0);

    lead.PlayAnim("undo");
    engine.Run(0.3);
    // With a scale of -1 the animation runs from its end to its start. It is still under way after
    // 0.3 s and over after 0.5 s.
    EXPECT_TRUE(lead.IsKeepPlay());
    engine.Run(0.2);
    EXPECT_FALSE(lead.IsKeepPlay());
    lead.StopAnim();
    EXPECT_EQ(shadow.Get<Figure>()->Animation(), "");
}

TEST_F(ClipTest, AnEntryIsPlayedByItsPlaceAndStoppedByItsName) {
    SceneObject& object = Put(R"({ "Figure": { "skeleton": "undertow_dusk" }, "AnimController": { "anims": [
        { "playName": "stand", "animName": "idle", "loop": true }, { "playName": "go", "animName": "walk" }, { "playName": "rest" }] },
        "SkeletonAnimationController": { "animController": ".", "onPlayAnimIndex": 1, "onStopAnimIndex": 2 } })");
    AnimController& controller = *object.Get<AnimController>();
    const Figure& figure = *object.Get<Figure>();
    // OnNormal plays entry 0, as no other is set for it. OnPlay takes entry 1, and OnStop takes
    // entry 2, which names no animation and so leaves the figure without one.
    const std::pair<std::string, std::string> calls[] = {{"OnNormal", "idle"}, {"OnPlay", "walk"}, {"OnStop", ""}};
    for (const auto& [call, animation] : calls) {
        // The method is called by its name on one component after the other until one of them has
        // it.
        EXPECT_TRUE(std::ranges::any_of(object.Components(), [&](const auto& part) { return CallByName(ViewOf(*part), call); }));
        EXPECT_EQ(figure.Animation(), animation);
    }
    // There are three entries, so 3 is out of range and must do no harm to the calls that follow.
    controller.PlayAnim(3);
    controller.PlayAnim(0);
    // The running entry is "stand", and naming "go" stops the figure all the same.
    controller.StopAnim("go");
    EXPECT_EQ(figure.Animation(), "");

    const std::span<const FigureSkin> skins = figure.skeleton->Skins();
    // A number outside the list is moved to its nearest end: 99 gives the last skin and -5 the
    // first.
    controller.SetSkin(99);
    EXPECT_EQ(figure.Skin().name, skins.back().name);
    controller.SetSkin(-5);
    EXPECT_EQ(figure.Skin().name, skins.front().name);
    controller.SetAnimFlipX(true);
    EXPECT_TRUE(controller.GetAnimFlipX());
}

TEST_F(ClipTest, AKeyStaysWithTheFirstFigureWhenASecondDies) {
    const char* offering = R"({ "Figure": { "skeleton": "neva" }, "SkeletonTransForm": { "animKey": "hero" } })";
    SceneObject& first = Put(offering);
    // The second figure has the same key and dies at once. It must neither take the key from the
    // first nor remove it when it goes, so the getter still finds the first.
    DestroyNow(Put(offering));
    EXPECT_EQ(Put(R"({ "AnimController": {}, "AnimTransGetter": { "animKey": "hero" } })").Get<AnimController>()->trans, &first);
}

}  // namespace
}  // namespace tallivar
