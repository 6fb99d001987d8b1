/*
 * Plays effects from the pool of FXManager and checks how they end, what clock they follow and
 * what they look like when played again. Release starts an effect between two scene objects and
 * counts its end in a field that the tests share. FramesToEnd steps the app until the loan on the
 * effect is gone. The later tests build bolts, waves, followers and particle controllers, mostly
 * from JSON, and read their visuals after the app has run.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/assets/Assets.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/Line.h"
#include "engine/render/effects/Particles.h"
#include "game/assets/Loan.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/effects/LineFX.h"
#include "game/spare/presentation/effects/ParticleSysController.h"
#include "game/spare/presentation/effects/ShaderWaveControllers.h"
#include "tests/game/presentation/sights/SightsTest.h"

namespace tallivar {
namespace {

// The base class builds the app before the fields below are set, so both scene objects are made
// while an engine exists.
class Effects : public SightsTest {
protected:
    // The parent is set before the play starts, so the scale given here meets the parent's own
    // scale. The id has to name a template with an effect, because the result is dereferenced at
    // once. Each call adds a listener, and the count runs on until a test sets it back.
    FXBase& Release(std::string_view id, Vec3 scale = Vec3(1), SceneObject* parent = nullptr) {
        FXBase& effect = *Ref(FXManager::CreateAssetFX(id, nullptr));
        if (parent) effect.GetObject().SetParent(parent);
        effect.onReleaseOver.Add(&log, [this] { ++ends; });
        effect.Release({1, 2, 3}, scale, {}, {Ref(from), Ref(to)});
        return effect;
    }

    // A wave has to be closed, and a picture to be ended.
    int FramesToEnd(FXBase& effect) {
        // The loan turns false once the play is over, and that stops the loop below. A result of
        // 600 therefore means that the cap was reached.
        const Loan<FXBase> loan = effect;
        if (auto* wave = effect.Get<ShaderWaveController>()) {
            wave->CloseShaderWave();
        } else if (!effect.EndsByItself()) {
            effect.ReleaseOver();
        }
        int frames = 0;
        for (; loan && frames < 600; ++frames) app.Step();
        return frames;
    }

    // All that a play can change and a viewer could tell.
    static std::string LookOf(const FXBase& effect) {
        // The look is kept as text so that a failed comparison prints which visual and which value
        // differ. The order of the children is part of it.
        std::string look;
        for (const Visual* visual : effect.GetObject().AllInChildren<Visual>()) {
            look += Format("{0}: {1}", visual->ObjectName(), visual->GetObject().Scale());
            for (const char* name : {"_Color", "_RimColor", "_Fade", "_OriginOffset"}) look += Format(" {0}", visual->Value(name).vector);
            if (auto* particles = dynamic_cast<const Particles*>(visual))
                look += Format(" {0} {1}", particles->startColour.ToText(), particles->speed);
            if (auto* line = dynamic_cast<const Line*>(visual)) look += line->startColour.ToText();
        }
        return look;
    }

    SceneObject &from = SceneObject::Make("From"), &to = Make(R"({ "position": [4, 0, 0] })");
    int ends = 0;
};

TEST_F(Effects, EachKindEndsOnceAndPlaysAgainAsAFreshOne) {
    for (const char* id : {"splash", "bolt", "trial_animation", "trial_animator", "trial_skeleton", "trial_series", "trial_material",
                           "trial_wave", "trial_texture"}) {
        SCOPED_TRACE(id);
        ends = 0;
        FXBase& fresh = Release(id);
        const std::string freshLook = LookOf(fresh);
        const int freshFrames = FramesToEnd(fresh);
        ASSERT_LT(freshFrames, 60);

        // The second play is disturbed in scale, colour and speed. Whatever of that stayed on the
        // pooled object would show in the look of the third play.
        FXBase& changed = Release(id, {-2, 2, 2});
        changed.ControlColor(Colour::Hex(0xff0000));
        app.Run(0.1);
        // At speed zero the effect cannot run out by itself, so the calls that follow have to end
        // it.
        changed.ControlSpeed(0);
        changed.ReleaseOver();
        // Ending it twice must raise the end only once, or the count below would pass 3.
        changed.ReleaseOver();

        FXBase& again = Release(id);
        EXPECT_EQ(&again, &fresh);
        EXPECT_EQ(LookOf(again), freshLook);
        EXPECT_NEAR(FramesToEnd(again), freshFrames, 4);
        app.Run(1);
        // Three plays give three ends. The extra second lets a late end show itself, and a
        // listener left over from an earlier play would push the count higher.
        EXPECT_EQ(ends, 3);
    }
}

TEST_F(Effects, StandStillAtSpeedZeroAndBehindAPause) {
    for (const char* id : {"burst", "trial_animation", "trial_animator", "trial_skeleton"}) {
        SCOPED_TRACE(id);
        const Loan<FXBase> effect = Release(id);
        app.Step();
        effect->ControlSpeed(0);
        app.Run(2);
        ASSERT_TRUE(effect);

        // Game time is stopped before the speed goes back to 1, so the effect has no running
        // moment in between and the pause alone holds it.
        TimeScaleManager::SetGameplayTimeScale(0, 1);
        effect->ControlSpeed(1);
        app.Run(2);
        ASSERT_TRUE(effect);

        // An empty value takes the pause back, and the effect then has a second in which to end.
        TimeScaleManager::SetGameplayTimeScale(std::nullopt, 1);
        app.Run(1);
        EXPECT_FALSE(effect);
    }
}

TEST_F(Effects, OneForTheInterfacePlaysOnBehindAPause) {
    SceneObject& canvas = Make(R"({ "Canvas": {}, "children": [ { "name": "Button", "size": [100, 100], "scale": [2, 2, 2] } ] })");
    // The button is scaled by 2, yet a local scale of 1 is expected below: on the interface the
    // effect grows with its parent. The burst in the world is there to show that the pause does
    // hold others.
    const Loan<FXBase> inWorld = Release("burst"), onButton = Release("trial_ui", Vec3(1), canvas.Child("Button"));
    EXPECT_THAT(onButton->GetObject().LocalScale(), LiesAt(Vec3(1)));
    TimeScaleManager::SetGameplayTimeScale(0, 1);
    app.Run(1);
    EXPECT_TRUE(inWorld);
    EXPECT_FALSE(onButton);
}

TEST_F(Effects, ParticlesKeepTheirWorldScaleAndEndWithTheLast) {
    to.SetLocalScale(Vec3(4));
    // The parent is scaled by 4, so a world scale of -2, 2, 2 needs a local scale of -0.5, 0.5,
    // 0.5. The mirrored axis has to survive that.
    const Loan<FXBase> burst = Release("burst", {-2, 2, 2}, &to);
    EXPECT_THAT(burst->GetObject().Scale(), LiesAt(Vec3(-2, 2, 2)));
    app.Run(0.45);
    ASSERT_TRUE(burst);
    // Having no particle alive does not yet end the effect: at 0.45 seconds it is still held, and
    // by 0.95 it is gone.
    EXPECT_EQ(burst->Get<Particles>()->Count(), 0);
    app.Run(0.5);
    EXPECT_FALSE(burst);
}

TEST_F(Effects, OneThatIsSwitchedOffWithItsParentComesBack) {
    const Loan<FXBase> passing = Release("burst", Vec3(1), &to), lasting = Release("trial_texture", Vec3(1), &to);
    to.SetActive(false);
    app.Step();
    EXPECT_FALSE(passing);
    EXPECT_TRUE(lasting);
    // The one child left is the lasting effect, so the burst that ended was also taken off the
    // parent.
    EXPECT_EQ(to.ChildCount(), 1);
}

TEST_F(Effects, ATemplateThatIsNoEffectGoesBack) {
    // The second request for the same path must neither store another copy nor warn again, which
    // the two counts below check.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(FXManager::CreateAssetFX("some/folder/sector", nullptr), nullptr);
    EXPECT_EQ(FXManager::instance()->CacheParent()->ChildCount(), 1);
    EXPECT_EQ(log.warnings.size(), 1u);
}

TEST_F(Effects, EveryEffectOfTheGameEndsOrLoops) {
    for (const AssetRef<Template>& each : The<Assets>().LoadAll<Template>("templates/effects")) {
        if (!each->Root().Get<FXBase>()) continue;
        SCOPED_TRACE(each->Name());
        EXPECT_THAT(each->Root().LocalScale(), LiesAt(Vec3(1)));
        FXManager::instance()->WarmupAssetAsync(each->Name());
        app.Run(0.05);
        // Staying under 600 means that the effect ended before the cap. Those that do not end by
        // themselves are ended by FramesToEnd.
        EXPECT_LT(FramesToEnd(Release(each->Name())), 600);
    }
}

TEST_F(Effects, ABoltFollowsItsEndsAndStaysWhereOneWasPooled) {
    auto& bolt = dynamic_cast<LineFractalFX&>(Release("bolt"));
    // This is a reference, so the checks after the step see the rebuilt path without asking for it
    // again.
    const std::vector<Vec3>& points = bolt.Get<Line>()->points;
    // 17 is 2^4 + 1 and 257 is 2^8 + 1, the numbers of points that four and eight halvings of a
    // line give.
    EXPECT_EQ(points.size(), 17u);

    // The start is switched off before it jumps away, so the bolt has to keep the old place at the
    // origin. The other end is still active and is followed.
    from.SetActive(false);
    from.SetPosition(Vec3(1000));
    to.SetPosition({5, 0, 1});
    bolt.detail = 0;
    app.Step();
    EXPECT_EQ(points.size(), 257u);
    EXPECT_THAT(points.front(), LiesAt(Vec3()));
    EXPECT_THAT(points.back(), LiesAt(to.Position()));

    Time::SetScale(0);
    app.Run(1);
    EXPECT_TRUE(bolt.IsPlaying());
}

TEST_F(Effects, WavesLowerTheirPivotOnceAndFadeAlongTheirCurves) {
    SceneObject& wave = Make(R"({ "position": [0, 2, 0],
        "ShaderWaveController": { "render": "Art", "setPoivtPos": true, "useFadeCurve": true, "fadeOutCurve": [[0, 1], [1, 0]], "fadeOutTime": 1 },
        "children": [ { "name": "Art", "scale": [0.5, 0.5, 0.5], "Cutout": { "material": "wave" } } ] })");
    const Visual& art = *wave.InChildren<Visual>();
    // Switching off and on repeats the work done on enabling. The offset must still be -4, the
    // height 2 over the scale 0.5 with its sign turned, and not lowered a second time.
    wave.SetActive(false);
    wave.SetActive(true);
    EXPECT_FLOAT_EQ(art.Value("_OriginOffset").vector.y, -4);

    wave.Need<ShaderWaveController>().CloseShaderWave();
    app.Run(0.5);
    EXPECT_NEAR(art.Value("_Fade").AsNumber(), 0.5, 0.05);
    // By now 1.1 seconds have passed of a fade that takes 1, so the value has to rest on the last
    // key.
    app.Run(0.6);
    EXPECT_NEAR(art.Value("_Fade").AsNumber(), 0, 0.01);

    SceneObject& fire = Make(R"({ "Cutout": { "material": "wave" },
        "ShaderWaveFireController": { "useFadeCurve": true, "fadeCurve": [[0, 1], [1, 0.25]], "fadeCurveSpeed": 2 } })");
    fire.Need<ShaderWaveFireController>().onFadeCurveOver.Add(&log, [this] { ++ends; });
    app.Run(1);
    EXPECT_EQ(ends, 1);
    // The value stays on the last key, 0.25, after the curve is over, and the end was raised just
    // once.
    EXPECT_FLOAT_EQ(fire.Need<Visual>().Value("_Fade").AsNumber(), 0.25f);
}

TEST_F(Effects, PartsFollowTheirParentAndEndTheirEffect) {
    // The path ".." makes the parent the effect that the part ends when its particles, which last
    // 0.3 seconds, are done.
    auto& effect = Make(R"({ "TextureFX": { "rotationFollwer": "Part" }, "children": [
        { "name": "Part", "RotationFollwer": {}, "Particles": { "duration": 0.3 }, "AutoReleaseParticleFX": { "fxBase": ".." } } ] })")
                       .Need<FXBase>();
    effect.Release({}, Vec3(1), FromAngles({0, 40, 0}));
    app.Run(0.1);
    EXPECT_NEAR(effect.GetObject().ChildAt(0).LocalAngles().y, 40, 0.01);
    app.Run(0.3);
    EXPECT_FALSE(effect.IsPlaying());
}

TEST_F(Effects, AControllerPlaysPlacesAndCollectsItsParticles) {
    SceneObject& prop =
        Make(R"({ "position": [1, 0, 0], "ParticleSysController": { "list": [{ "name": "Walk", "id": 7, "particle": "Dust" }] },
        "children": [ { "name": "Dust", "Particles": { "playsWhenEnabled": false } } ] })");
    const auto& controller = prop.Need<ParticleSysController>();
    const Particles& dust = *prop.InChildren<Particles>();
    controller.PlayParticle(7);
    // "Jump" is not in the list, so stopping it must leave the dust that was started by its id 7
    // alone.
    controller.StopParticle("Jump");
    EXPECT_TRUE(dust.IsEmitting());

    // Once placed, the dust keeps its world position while the prop moves from 1 to 9. Collecting
    // makes it a child of the prop again.
    controller.PlaceParticle("Walk");
    prop.SetPosition({9, 0, 0});
    EXPECT_THAT(dust.GetObject().Position(), LiesAt(Vec3(1, 0, 0)));
    controller.CollectParticle("Walk");
    EXPECT_EQ(dust.GetObject().Parent(), &prop);
}

}  // namespace
}  // namespace tallivar
