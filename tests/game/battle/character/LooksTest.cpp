#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/Figure.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/core/The.h"
#include "engine/render/MeshVisual.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/looks/AnimatorEventsController.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/CustomSkinManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/looks/SkeletonAnimatorForTallivar.h"
#include "game/battle/character/looks/SkeletonUpdateController.h"
#include "game/config/settings/HubSettings.h"
#include "game/presentation/effects/FXBase.h"
#include "game/spare/battle/character/looks/CharacterAnimation.h"
#include "tests/game/battle/character/CharacterTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

using Looks = CharacterTest;

TEST_F(Looks, AFlashChangesColourAndLightAndRestoresBoth) {
    const Character& sigh = Make();
    const MeshVisual& picture = *sigh.skeletonAnimator->Visuals()[0];
    sigh.customAnimator->ColorFrame(32, 5, Colour::black);
    Frames(15);
    EXPECT_NEAR(picture.Value(values::lightIntensity).AsNumber(), 3, 1e-3f);
    EXPECT_NEAR(picture.Value(values::colour).AsColour().r, 0.5f, 1e-3f);
    Frames(17);
    EXPECT_FALSE(picture.Has(values::colour) || picture.Has(values::lightIntensity));

    sigh.customAnimator->ColorFrame(32, 5, Colour::black, Curve::Constant(2));
    EXPECT_NEAR(picture.Value(values::lightIntensity).AsNumber(), 5, 1e-3f);
}

TEST_F(Looks, TheThrottleSkipsMoreFramesFartherFromTheHero) {
    RoleAssetManager::instance()->SetMainTotalController(&Make({.tags = R"(["Player"])"}));
    for (const auto& [distance, meshes] : {std::pair(6.9f, 35), {10.f, 21}, {20.f, 15}}) {
        auto& figure =
            Put(R"({ "SkeletonAnimatorForTallivar": { "skeleton": "sigh", "useAdaptiveLod": true }, "SkeletonAnimatorUpdateController": {} })",
                {distance, 0, 0})
                .Need<SkeletonAnimatorForTallivar>();
        int made = 0;
        const Subscription counting = figure.onMeshMade.Add([&] { ++made; });
        Frames(105);
        EXPECT_EQ(made, meshes) << distance;
    }
}

TEST_F(Looks, FiguresSkipMoreFramesWhenManyAreVisible) {
    Put(R"({ "tag": "MainCamera", "Camera": {} })", {0, 1, -6});
    std::vector<Ref<SkeletonAnimatorForTallivar>> crowd;
    for (int count = 0; count < 70; ++count) {
        crowd.emplace_back(Put(R"({ "SkeletonAnimatorForTallivar": { "skeleton": "sigh", "useAdaptiveLod": true, "lodRefreshInterval": 0 },
                                    "SkeletonAnimatorUpdateController": {} })")
                               .Need<SkeletonAnimatorForTallivar>());
    }
    const auto& throttler = crowd[0]->Need<SkeletonUpdateController>();
    engine.Run(1);
    EXPECT_EQ(throttler.reduceFrame, 4);

    crowd[1]->GetObject().SetActive(false);
    crowd[2]->GetObject().SetPosition({0, 0, -50});
    engine.Run(1);
    EXPECT_EQ(SkeletonAnimatorForTallivar::AdaptiveVisibleCount(), 68);
    EXPECT_EQ(throttler.reduceFrame, 3);
}

TEST_F(Looks, AThrottledFigureSkipsNoTimeExceptWhileItIsDisabled) {
    SceneObject& object = Put(R"({ "Figure": { "skeleton": "sigh", "animation": "idle", "loop": true },
                                   "SkeletonAnimationUpdateController": { "reduceFrame": 4, "hasMinDelta": true, "minDelta": 0.066 } })");
    const TrackEntry& entry = *object.Need<Figure>().GetTracks().Current(0);
    for (int frame = 0; frame < 5; ++frame) engine.Step(0.1);
    EXPECT_NEAR(entry.Time(), 0.5f, 1e-4f);
    object.SetActive(false);
    engine.Run(1);
    object.SetActive(true);
    engine.Step(0.1);
    EXPECT_NEAR(entry.Time(), 0.6f, 1e-4f);
}

TEST_F(Looks, TheTimerOfADeathsEffectNeverEndsALaterUseOfTheEffect) {
    Character& sigh = Make(
        {.components = R"("FXDeadAction": { "fxList": [{ "fxKey": "Unknown" }, { "fxKey": "Glow", "destroyTime": 1 }] },
                                             "CharacterFXManager": { "fxCmdList": [{ "key": "Glow", "fxGo": "Glow" }] },)",
         .children = R"({ "name": "Glow", "active": false, "position": [0, 2, 0], "ParticleFX": {}, "Particles": { "loops": true } },)"});
    const Ref<SceneObject> copy = sigh.fxManager->ReleaseFX("Glow", true);
    EXPECT_TRUE(copy->IsWithin(sigh.GetObject()));
    EXPECT_THAT(copy->Position(), LiesAt(Vec3(0, 2, 0)));
    copy->Need<FXBase>().ReleaseOver();

    for (const bool isLentAgain : {false, true}) {
        sigh.ReviveHandle();
        sigh.Eliminate();
        engine.Run(0.5);
        EXPECT_TRUE(copy->IsActive());
        if (isLentAgain) copy->Need<FXBase>().ReleaseOver();
        if (isLentAgain) sigh.fxManager->ReleaseFX("Glow", false);
        engine.Run(1);
        EXPECT_EQ(copy->IsActive(), isLentAgain);
    }

    DestroyNow(sigh.GetObject());
    copy->Need<FXBase>().ReleaseOver();
    Frames(1);
    EXPECT_FALSE(copy);
}

TEST_F(Looks, AnAnimationsEventsReachTheFirstReactionOfTheirName) {
    struct Reaction : AnimationEvent {
        Reaction(std::string name, std::function<void()> onEnter) : onEnter(std::move(onEnter)) { key = std::move(name); }
        void AnimationEnter(AnimatorEventsController&) override { onEnter(); }
        std::function<void()> onEnter;
    };
    Character& sigh = Make();
    SceneObject& model = sigh.animEventController->GetObject();
    model.Add<Reaction>("hit", [&] { trace("first"); });
    model.Add<Reaction>("hit", [&] { trace("second"); });
    sigh.Init();
    sigh.Animator()->Play("Attack");
    engine.Run(1);
    EXPECT_EQ(trace.Take(), "first");

    auto& flags = model.Add<CharacterAnimation>();
    flags.PlayAnimation("DiedStart");
    EXPECT_TRUE(sigh.Animator()->GetBool("DiedStart"));
    flags.PlayAnimation("attack2");
    EXPECT_TRUE(flags.IsAttack() && !sigh.Animator()->GetBool("DiedStart"));
}

TEST_F(Looks, ReleaseEventsShowEffectsOnTheFacingSideAndCallTheirHooks) {
    Character& sigh = Make(
        {.position = {3, 0, 0},
         .components = R"("AnimatorEventsController": {},
        "FXReleaseEvent": { "key": "stamp", "needFX": true, "fxID": "splash" }, "AudioReleaseEvent": { "key": "cry", "needAudio": true, "needNoise": true },
        "CustomEventReleaseEvent": { "key": "hook", "onExit": [{ "on": ".", "call": "SetFrame" }, { "on": ".", "call": "SetAnimatorUpdate" }] },
        "SkeletonInEditorSetting": { "reduceFrame": 5 },)",
         .children =
             R"({ "name": "Sign", "Figure": { "skeleton": "sigh", "animation": "idle" }, "SkeletonAnimationUpdateController": {} },)"});
    sigh.skeletonAnimator->GetObject().SetLocalRotation(facingLeft);
    for (const char* key : {"stamp", "cry", "hook"}) sigh.animEventController->StateEnter(key);
    const SceneObject& effect = Ref(Scenes::Find<FXBase>())->GetObject();
    EXPECT_LT(glm::distance(effect.Position(), Vec3(3, 0, -0.2f)), 0.01f);
    EXPECT_EQ(effect.Scale().x, -1);

    auto& throttler = sigh.GetObject().NeedInChildren<SkeletonAnimationUpdateController>();
    EXPECT_EQ(throttler.reduceFrame, 1);
    sigh.animEventController->StateExit("hook");
    EXPECT_EQ(throttler.reduceFrame, 5);
    EXPECT_EQ(sigh.totalUpdateMode, MachineClock::Frame);

    throttler.PreviewAnima(0.5f);
    const TrackEntry& entry = *throttler.Need<Figure>().GetTracks().Current(0);
    EXPECT_FLOAT_EQ(entry.Time(), entry.PartEnd() / 2);
}

TEST_F(Looks, TheCommonPointReplacesUnknownAndDestroyedPoints) {
    const auto& points =
        Put(R"({ "PointManager": { "commonPoint": "Middle", "pointList": [{ "skillID": "A", "point": "A" }, { "point": "A" }] },
                                  "children": [{ "name": "Middle" }, { "name": "A" }] })")
            .Need<PointManager>();
    EXPECT_THAT(points.PointKeys(), testing::ElementsAre("", "A"));
    EXPECT_EQ(points.GetPoint("A").Name() + points.GetPoint("B").Name() + points.GetPoint("").Name(), "AMiddleMiddle");
    DestroyNow(points.FindPoint("A"));
    EXPECT_EQ(points.GetPoint("A").Name(), "Middle");
}

TEST_F(Looks, InAComposedSkinTheBodyWinsOverEquipment) {
    const ContentRoot content{{"skeletons/doll.json", R"({ "like": "neva", "skins": {
        "plain": {}, "mood/hurt": { "face": "face_hurt" }, "mood/calm": {}, "gear/mask": { "face": "face", "lantern": "anchor" } } })"}};
    The<Assets>().AddRoot(content.Path());
    CustomSkinSetting::instance()->partList = {{.partName = "gear", .type = CustomPartType::Equip}, {.partName = "unused"}};
    SceneObject& doll = Put(R"({ "Figure": { "skeleton": "doll" }, "CustomSkinManager": {} })");
    auto& skins = doll.Need<CustomSkinManager>();
    const Figure& figure = doll.Need<Figure>();
    ASSERT_EQ(skins.SkinCacha().size(), 2);

    skins.SetSkin();
    skins.OptimizeSkin();
    EXPECT_EQ(Format("{0} {1}", figure.ShownAt("face"), figure.ShownAt("lantern")), "face_hurt anchor");
    skins.SetTargetPartSkin("mood", "mood/calm");
    skins.SetTargetPartSkin("gear", "gear/unknown");
    skins.SetSkin();
    EXPECT_EQ(Format("{0} {1}", figure.ShownAt("face"), figure.ShownAt("lantern")), "face lantern");
}

}  // namespace

}  // namespace tallivar
