/*
 * Checks looks and sounds that belong to a run as a whole or to objects placed in it: outline,
 * shade, cameras, haze, staged groups, variants of effects, overlays. Several tests build a small
 * object from JSON with just the components they need, let the application run, and read the state
 * those components have changed. The rest work on the hero or on creatures spawned near by. Times
 * matter throughout, since many results appear only after a blend, a step or a certain moment of
 * an animation.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/assets/Template.h"
#include "engine/audio/Sound.h"
#include "engine/audio/Voice.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/render/Visual.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/battle/feedback/effects/DesertHeatHazeController.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/figures/SkeletonCompositeOutline.h"
#include "game/ui/components/overlays/PlainOverlays.h"
#include "tests/game/battle/feedback/FeedbackTest.h"

namespace tallivar {
namespace {

class LooksOfARun : public FeedbackTest {
protected:
    // Adopt hands the new tree over to the scenes, so a test may keep the plain reference without
    // owning the object.
    static SceneObject& Make(std::string_view json) { return Scenes::Adopt(ReadTree(Json::Parse(json))); }
};

TEST_F(LooksOfARun, OnlyTheHeroHasAnOutline) {
    Spawn("sigh", 8, 0);
    std::vector<SkeletonCompositeOutline*> outlines = Scenes::FindAll<SkeletonCompositeOutline>();
    ASSERT_EQ(outlines.size(), 1u);
    EXPECT_TRUE(outlines[0]->IsActiveAndEnabled() && outlines[0]->GetObject().IsWithin(Hero().GetObject()));
}

TEST_F(LooksOfARun, APackAroundTheHeroIsDarkened) {
    const Visual& shade = Hero().GetObject().Child("Shape/Model/Shade")->Need<Visual>();
    // The grudges come on top of the six grins, so the second case tells that the whole crowd
    // counts as a pack, not that four grudges alone would.
    for (const auto& [creature, count, isPack] : {std::tuple("grin", 6, false), {"grudge", 4, true}}) {
        for (int i = 0; i < count; ++i) Spawn(creature, 1, 1);
        app.Run(0.1);
        EXPECT_EQ(shade.Enabled(), isPack) << count << " of " << creature;
    }
}

TEST_F(LooksOfARun, ACameraActivatedDuringABlendGetsAHigherPriority) {
    CharacterCameraManager& cameras = *Hero().cameraManager;
    VirtualCamera &near = SceneObject::Make("Near").Add<VirtualCamera>(), &far = SceneObject::Make("Far").Add<VirtualCamera>();
    cameras.allCamera = {{"near", near}, {"far", far}};
    // The blend to the first camera takes 0.2 s and no time passes before the second call, so the
    // second camera needs 21 to win over 20.
    cameras.SetActiveCamera("near", true, 0.2f);
    cameras.SetActiveCamera("far", true, 0.2f);
    EXPECT_EQ(std::pair(near.priority, far.priority), std::pair(20, 21));
    // Switching a camera off makes its priority negative, well below the one that stays active.
    cameras.SetActiveCamera("near", false);
    EXPECT_EQ(near.priority, -21);

    // After 0.3 s the blends are over, and the next activation starts from 20 again instead of
    // counting on.
    app.Run(0.3);
    cameras.SetActiveCamera("near", true, 0.2f);
    EXPECT_EQ(near.priority, 20);
    cameras.ResetAllCameras();
    EXPECT_EQ(far.priority, 0);
}

TEST_F(LooksOfARun, TheCentreOfTheHazeFollowsTheHero) {
    const SceneObject& volume = Make(R"({ "DesertHeatHazeController": {
        "followFocusTargetScreenPosition": true, "settings": { "fullScreen": false, "intensity": 0.01 } } })");
    const DesertHeatHaze::Settings& haze = volume.Need<DesertHeatHaze>().settings;
    const float start = haze.centerX;
    EXPECT_FLOAT_EQ(haze.centerY, Camera::Main()->WorldToView(Hero().Position()).y);

    SceneObject& other = SceneObject::Make("Other");
    // 500 units to the side is far outside the picture, so the haze heads for its edge at 1 rather
    // than for the real position.
    other.SetPosition(Hero().Position() + Vec3(500, 0, 0));
    volume.Need<DesertHeatHazeController>().focusTarget = other;
    app.Step();
    // One step covers 9.5% of the remaining way: from 0.5 the centre would get to 0.5475.
    EXPECT_NEAR((haze.centerX - start) / (1 - start), 0.095, 0.001);
}

TEST_F(LooksOfARun, StagedGroupsAppearOneAfterAnother) {
    // The list between the two is left out, so the group after a missing list has to follow
    // directly once A is dead.
    const SceneObject& stage = Make(R"({ "EnemyShower": { "list1": ["A"], "list3": ["B"] }, "children": [
        { "include": "sigh", "name": "A", "active": false }, { "include": "sigh", "name": "B", "active": false } ] })");
    app.Run(0.1);
    EXPECT_FALSE(stage.Child("B")->IsActive());
    // A's health is what holds B back; without this line B would stay inactive.
    stage.Child("A")->Need<CharacterStatus>().SetHP(0);
    app.Run(0.05);
    EXPECT_TRUE(stage.Child("B")->IsActive());
}

TEST_F(LooksOfARun, ObjectsThatTouchRefreshPosAreMoved) {
    SceneObject& spot = Make(R"({ "layer": "Volume", "Collider": { "shape": "Sphere", "volume": true, "radius": 1 },
        "RefreshPos": { "xRange": [4, 4], "zRange": [-3, -2] } })");
    SceneObject& ball = Make(R"({ "layer": "Volume", "Collider": { "shape": "Sphere", "radius": 0.1 } })");
    for (SceneObject* object : {&spot, &ball}) object->SetPosition({50, 20, 0});
    app.Run(0.1);
    EXPECT_EQ(ball.Position().x, 4);
    EXPECT_NEAR(ball.Position().z, -2.5, 0.5);
}

TEST_F(LooksOfARun, AnEffectShowsTheVariantForItsOwnersEnhancementSeries) {
    // The second enhancement is added to a hero who already has the first, and the effect has to
    // change from Plain to Joy all the same.
    for (const auto& [module, variant] : {std::pair{1301, "Plain"}, {301, "Joy"}}) {
        Qa(Format("/adde {0} 1", module));
        FXBase& effect = *FXManager::CreateAssetFX("trial_series", nullptr);
        effect.Release({}, Vec3(1), {}, {Ref<Component>(Hero())});
        EXPECT_EQ(effect.GetObject().InChildren<Figure>()->ObjectName(), variant);
    }
}

TEST_F(LooksOfARun, TheOverlayAndSoundOfAnAnimationEndWithItsFigure) {
    // Mask and sound both begin at 0.2, so they are off after 0.1 s and on after 0.3 s.
    SceneObject& figure = Make(R"({ "Figure": { "skeleton": "grin", "animation": "die" },
        "OpenDashMaskSkeletonAnimation": { "openDashMaskInfos": [{ "range": { "validStart": 0.2, "validEnd": 1 } }] },
        "PlayAudioSkeletonAnimation": { "audioId": "AmbientSlip", "playAudioTime": 0.2, "isLoop": true } })");
    // Other voices may play during a run, so both the state and the name of the sound are
    // compared.
    const auto isHeard = [](const Voice* voice) { return voice->IsPlaying() && voice->GetSound()->Name() == "AmbientSlip"; };
    const auto expect = [&](bool isOn) {
        EXPECT_EQ(TopUILayer::instance()->manager->IsOpened(UI_Top_DashMask::Instance()), isOn);
        EXPECT_EQ(std::ranges::any_of(Scenes::FindAll<Voice>(), isHeard), isOn);
    };
    app.Run(0.1);
    expect(false);
    app.Run(0.2);
    expect(true);
    // No step follows, so overlay and sound have to end within the deactivation itself. The sound
    // is a loop and wouldn't stop by its own length.
    figure.SetActive(false);
    expect(false);
}

}  // namespace
}  // namespace tallivar
