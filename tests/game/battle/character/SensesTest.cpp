/*
 * Checks what characters perceive, from ground, walls and ceiling to targets, noise and attackers,
 * and how gravity sources and scenery movers act on bodies. A character's RayController joins
 * detections, which probe the scene from child objects, with handles, which turn the findings into
 * answers such as IsGround or Target. Most tests build a small scene from JSON, set positions or
 * headings, let frames pass and then ask the handle, because findings are refreshed as frames run.
 * A frame lasts a sixtieth of a second, on which the worked times and speeds rely.
 */
#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/motion/GroundSmoothComponent.h"
#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"
#include "game/battle/character/motion/gravity/GravityCenter.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/battle/character/senses/MemorySenses.h"
#include "game/battle/character/senses/ObstacleSenses.h"
#include "game/battle/character/senses/SightSenses.h"
#include "game/battle/character/senses/SteerableDetections.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/presentation/effects/FXBase.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"
#include "tests/game/battle/character/CharacterTest.h"

namespace tallivar {
namespace {

// Builds characters from pieces of JSON text. The pieces are spliced together as they are, so
// quotes and commas have to fit at the seams.
class Senses : public CharacterTest {
protected:
    // Creates a character with one sense. Another detection is added unless `isAlone` is set.
    static Character& With(const std::string& handle, const std::string& sense, Vec3 position = {}, bool isAlone = false) {
        // `handle` is the inside of a JSON list, so it may be empty or hold several quoted names.
        // `sense` is the inside of the child object "Sense" and must not end with a comma. The
        // child "Idle" is always created, and `isAlone` only keeps it off the detection list.
        return Make({.position = position,
                     .components = R"("RayController": { "ignoreColliderList": ["."], "handleTypeList": [)" + handle + R"(],
                                      "detectionList": ["Sense")" +
                                   (isAlone ? "" : R"(, "Idle")") + "] },",
                     .children = R"({ "name": "Sense", )" + sense + R"( }, { "name": "Idle", "Detection3DToBox": {} },)"});
    }

    template <class Handle>
    static Handle& HandleOf(const Character& who) {
        return *Ref(who.rayController->GetRayHandle<Handle>());
    }

    // Creates a wall whose near side is at `x`.
    static void Wall(float x) { Put(R"({ "layer": "Scenery", "Collider": { "size": [1, 6, 8] } })", {x + 0.5f, 0, 0}); }

    // Gives the sense a range of 10 for the Enemy layer and a line of sight that Scenery blocks,
    // the layer on which Wall puts its box. The text ends in a comma so that the detection can
    // follow.
    static std::string Eyes(const std::string& detection) {
        return R"("RangeSensor": { "radius": 10, "layers": ["Enemy"] }, "SightSensor": { "range": ".", "blockedBy": ["Scenery"] }, )" +
               detection;
    }
};

TEST_F(Senses, TheGroundIsTouchedNearOrOutOfReach) {
    Put(R"({ "layer": "Ground", "Collider": { "size": [9, 1, 9] }, "GroundSmoothComponent": { "audioMaterialID": "WoodGround" } })",
        {0, -0.5f, 0});
    // The handle type is listed twice on purpose of the check below, which expects one event for
    // each change.
    Character& sigh =
        With(R"("Ground", "Ground")", R"("RaySensor": { "layers": ["Ground"] }, "Detection3DToGround": {}, "GroundRayExtra": {})");
    auto& ground = HandleOf<RayHandle3DToGround>(sigh);
    // The event is raised before IsGround changes. If the order were reversed, the trace would
    // hold "late" instead of "lands".
    ground.onEnterGround.Add(&ground, [&] { trace(ground.IsGround() ? "late" : "lands"); });
    ground.onEnterAir.Add(&ground, [&] { trace("takes off"); });
    // The top of the ground is at height 0. Staying at 0.05 raises no second landing, and going
    // from 2.5 to 4 changes "near" to "high" without a second take-off.
    for (const float height : {0.05f, 0.05f, 2.5f, 4.f, 0.05f}) {
        sigh.GetObject().SetPosition({0, height, 0});
        Frames(1);
        trace(ground.IsGround() ? ground.GroundComponent()->audioMaterialID : ground.IsFarGround() ? "near" : "high");
    }
    EXPECT_EQ(trace.Take(), "lands WoodGround WoodGround takes off near high lands WoodGround");
}

TEST_F(Senses, OnlyALandingAfterHalfASecondInTheAirShowsAnEffect) {
    Put(R"({ "layer": "Ground", "Collider": { "size": [9, 1, 9] } })", {0, -0.5f, 0});
    Character& sigh = With(R"("Ground")", R"("RaySensor": { "layers": ["Ground"] }, "Detection3DToGround": {},
                                             "GroundRayExtra": { "needFX": true, "fxPairID": "Step" })",
                           {0, 0.05f, 0});
    // Puts the character on the ground first, so that the time in the air is counted from the move
    // below.
    Frames(2);
    // The short fall has to come first: Find accepts any effect in the scene, so one left by the
    // long fall could be taken for its own.
    for (const float airTime : {0.3f, 0.6f}) {
        sigh.GetObject().SetPosition({0, 5, 0});
        engine.Run(airTime);
        sigh.GetObject().SetPosition({0, 0.05f, 0});
        Frames(3);
        EXPECT_EQ(Scenes::Find<FXBase>() != nullptr, airTime > 0.5f);
    }
}

TEST_F(Senses, AWallBlocksOnlyACharacterThatTouchesItAndMovesTowardsIt) {
    Wall(1);
    const struct {
        float x, heading;
        // The near side of the wall is at 1. From 0.59 the gap is 0.41, which counts as touching,
        // and from 0.5 it is 0.5, which does not. The last case differs from the first only in
        // having a single detection, and then nothing blocks.
        bool isAlone, isBlocked;
    } cases[] = {
        {0.59f, 1, false, true}, {0.5f, 1, false, false}, {0.59f, -1, false, false}, {0.59f, 0, false, false}, {0.59f, 1, true, false}};
    for (const auto& [x, heading, isAlone, isBlocked] : cases) {
        Character& sigh = With(R"("Barrier")", R"("RaySensor": { "layers": ["Scenery"] }, "Detection3DToBarrier": {})", {x, 0, 0}, isAlone);
        sigh.motor->SetCurrentDir({heading, 0, 0});
        Frames(1);
        EXPECT_EQ(HandleOf<RayHandle3DToBarrier>(sigh).IsBarrier(), isBlocked) << x << " " << heading << " " << isAlone;
        // The characters stand at almost the same place, so the last one has to go before the next
        // is made.
        DestroyNow(sigh.GetObject());
    }
}

TEST_F(Senses, TheCeilingIsDetectedOnlyWhileRising) {
    // The underside is at height 3, within the ray's length of 4 in both rounds. Only the upward
    // speed can therefore make the difference.
    Put(R"({ "layer": "Scenery", "Collider": { "size": [9, 1, 9] } })", {0, 3.5f, 0});
    const Character& sigh =
        With(R"("Ceiling")", R"("RaySensor": { "layers": ["Scenery"], "direction": "Up", "length": 4 }, "Detection3DToCeiling": {})");
    for (const float rise : {0.f, 1.f}) {
        sigh.motor->SetWorldVelocity({3, rise, 0});
        Frames(1);
        EXPECT_EQ(HandleOf<RayHandle3DToCeiling>(sigh).CheckRay(), rise > 0);
    }
    EXPECT_THAT(*sigh.rayController->GetRayDetection<Detection3DToCeiling>()->xOffset, LiesAt(Vec3(0.07f, 0, 0)));
}

TEST_F(Senses, TheNearestInteractiveObjectIsEnteredUpdatedAndLeft) {
    // Traces "+name" on entering, "name" on updating and "-name" on leaving.
    struct Stand : BeInteractiveBase {
        explicit Stand(Trace& trace) : trace(trace) {}
        bool CanInteractive(RayHandle3DToInteractive&) override { return isWilling; }
        void EnterInteractive(RayHandle3DToInteractive&) override { trace("+" + ObjectName()); }
        void UpdateInteractive(RayHandle3DToInteractive&) override { trace(ObjectName()); }
        void ExitInteractive(RayHandle3DToInteractive&) override { trace("-" + ObjectName()); }
        Trace& trace;
        bool isWilling = true;
    };
    const auto stand = [&](const std::string& name, float x) -> Stand& {
        return Put(R"({ "name": ")" + name + R"(", "layer": "Interactable", "Collider": { "volume": true } })", {x, 1, 0})
            .Add<Stand>(trace);
    };
    stand("far", 0.9f);
    Stand& near = stand("near", -0.6f);
    const Character& sigh = With(R"("Interactive")", R"("RangeSensor": { "layers": ["Interactable"] }, "Detection3DToInteractive": {})");
    // An update of 0 brings the animator into its state without letting time pass, so the frames
    // that follow start from a settled state.
    sigh.Animator()->Update(0);
    Frames(2);
    // An object that refuses is treated as gone. Within a single frame the near one is left and
    // the far one is entered.
    near.isWilling = false;
    Frames(1);
    // Attacking ends the interaction: the far object is left in the first frame, and nothing is
    // entered in the second.
    sigh.Animator()->Play("Attack");
    sigh.Animator()->Update(0);
    Frames(2);
    EXPECT_EQ(trace.Take(), "+near near -near +far -far");
}

TEST_F(Senses, TheFirstVisibleCharacterThatIsNotHiddenIsTheTarget) {
    Wall(2);
    const Character& watcher = With(R"("SeekTarget")", Eyes(R"("Detection3DToSeekTarget": { "needReduceFrame": true })"));
    // Within range but behind the wall, so it must not be chosen although it was created before
    // the others.
    Make({.position = {5, 0, 0}});
    Character& first = Make({.position = {-3, 0, 2}});
    Character& second = Make({.position = {-3, 0, -2}});
    const auto& seek = HandleOf<RayHandle3DToSeekTarget>(watcher);
    Frames(2);
    // The two visible characters are equally far away, so distance does not decide between them.
    // Hiding the current target makes the next one the target after one frame, and with both
    // hidden there is none.
    for (Character* expected : {&first, &second, static_cast<Character*>(nullptr)}) {
        Frames(1);
        EXPECT_EQ(seek.Target(), expected);
        if (expected) expected->status->isHide = true;
    }
}

TEST_F(Senses, ANoiseNeedsALineOfSightAndIsForgottenAfterHalfASecond) {
    Wall(2);
    const Character& noisy = With("", Eyes(R"("Detection3DToNoiseToAI": { "radius": { "baseValue": 6 } })"), {0, 0, 1});
    const auto listenerAt = [](float x) -> auto& {
        return HandleOf<RayHandle3DToGetNoise>(With(R"("GetNoise")", R"("Detection3DToSphere": {})", {x, 0, 0}));
    };
    // The noise carries 6. The listener at -3 is about 3.2 away and hears it, the one at -9 is
    // about 9.1 away and does not. The one at 4 is about 4.1 away, but the wall from 2 to 3 stands
    // between.
    const auto &near = listenerAt(-3), &far = listenerAt(-9), &behindWall = listenerAt(4);
    noisy.rayController->RayAction<Detection3DToNoiseToAI>();
    // 28 frames are 0.47 seconds, still within the memory of half a second. Three more make 0.52,
    // which is past it.
    Frames(28);
    EXPECT_EQ(near.NoiseTrans(), Vec3(0, 0, 1));
    EXPECT_FALSE(far.NoiseTrans() || behindWall.NoiseTrans());
    Frames(3);
    EXPECT_FALSE(near.NoiseTrans());
}

TEST_F(Senses, OnlyHitsByPossibleTargetsAreRemembered) {
    Character& sigh = With(R"("GetHurt")", R"("Detection3DToSphere": {})");
    Character& foe = Make({.tags = R"(["Player"])", .position = {3, 0, 0}});
    Character& hazard = Make({.tags = R"(["Neutral"])", .position = {-3, 0, 0}});
    Frames(1);
    // The hazard strikes last, so a memory that took any attacker would hold the hazard and not
    // the foe.
    for (Character* attacker : {&foe, &hazard}) {
        // The volume is far above the characters, so the damage comes from the manual call. Its
        // place also differs from the attacker's, which shows below that the attacker's position
        // is remembered.
        SceneObject& volume =
            Put(R"({ "Collider": { "volume": true }, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })", {0, 9, 0});
        // Arming ties the volume to its attacker, so it has to come before the damage.
        volume.Need<BattleObjectTrigger>().Arm(*attacker);
        volume.Need<BattleObjectTrigger>().GetBattleComponent<DamageBattleComponent>()->ManualDamage(sigh);
    }
    const auto& memory = HandleOf<RayHandle3DToGetHurt>(sigh).HurtPoint();
    ASSERT_TRUE(memory);
    EXPECT_EQ(memory->attacker, &foe);
    EXPECT_THAT(memory->position, LiesAt(Vec3(3, 0, 0)));
}

TEST_F(Senses, ASteerableSensorPointsWhereTheCharacterMovesOrFaces) {
    const Character& sigh =
        With("", R"("position": [2, 0, 0], "RaySensor": {}, "DetectionRay3DToCustom": { "autoFlip": true, "ignoreZ": true })");
    const SceneObject& sensor = *sigh.GetObject().Child("Sense");
    sigh.skeletonAnimator->GetObject().SetLocalRotation(facingLeft);
    // Without a heading the sensor follows the figure, which faces left. The heading with a Z part
    // does not steer it either, whereas a mere 0.3 along X does. The strength of the heading has
    // no effect on the distance, which stays at 2.
    for (const auto& [heading, side] : {std::pair(Vec3(), -1.f), {Vec3(1, 0, 1), -1.f}, {Vec3(0.3f, 0, 0), 1.f}}) {
        sigh.motor->SetCurrentDir(heading);
        Frames(1);
        EXPECT_THAT(sensor.LocalPosition(), LiesAt(Vec3(2 * side, 0, 0)));
        EXPECT_THAT(sensor.Right(), LiesAt(Vec3(side, 0, 0)));
    }
}

TEST_F(Senses, OfTwoGravitySourcesTheDeeperWinsAndThenTheNearer) {
    const auto source = [](float x) -> auto& {
        return Put(R"({ "GravityCenter": { "type": "Main", "m_Radius": 9, "m_Force": 40, "m_MagneticLayers": "all" } })", {x, 0, 0})
            .Need<GravityCenter>();
    };
    source(3);
    // Both sources reach the stone at the origin, from 3 and from 5 away. At equal depth the
    // nearer one pulls it towards positive X.
    GravityCenter& far = source(-5);
    const auto& stone = Put(R"({ "Body": {}, "Collider": { "shape": "Sphere" }, "GravityMotor": { "useCustomGravity": true },
                                 "CustomGravityRigidbody": { "rotationSpeed": 60, "lookAxis": [0, -1, 0], "vectorType": "LockZ" } })")
                            .Need<CustomGravityRigidbody>();
    Frames(1);
    // One frame of a pull of 10 gives a speed of 10 / 60. The stone's underside, its look axis,
    // turns towards the source.
    EXPECT_THAT(stone.Motor()->WorldVelocity(), LiesAt(Vec3(10.f / 60, 0, 0)));
    EXPECT_THAT(-stone.GetObject().Up(), LiesAt(Vec3(1, 0, 0)));
    // Depth outranks distance, so the source at -5 now wins and the pull changes sign.
    far.depth = 1;
    Frames(1);
    EXPECT_THAT(stone.GravityForce(), LiesAt(Vec3(-10, 0, 0)));
    GravityCenterController::ChangeDir("Main");
    // A name that matches no source must leave the others alone. If it turned them round again,
    // isRepulsion would be false.
    GravityCenterController::ChangeDir("Nobody");
    EXPECT_TRUE(far.isRepulsion);
    stone.Motor()->ClearMotionState();
    // No frame has passed, so this zero comes from the clearing. The zero after the next frame
    // shows that the sources are switched off.
    EXPECT_EQ(stone.GravityForce(), Vec3());

    GravityCenterController::SwitchCenter(CenterType::Main, false);
    Frames(1);
    EXPECT_EQ(stone.GravityForce(), Vec3());
    Put(R"({ "GravityCenterBox": { "size": [4, 4, 4], "m_Force": 7, "m_MagneticLayers": "all" } })");
    Frames(1);
    EXPECT_THAT(stone.GravityForce(), LiesAt(Vec3(0, -7, 0)));
}

TEST_F(Senses, StonesGetRandomMovementValues) {
    const auto stone = []() -> auto& {
        return Put(R"({ "Body": {}, "GravityMotor": { "baseMaxMoveSpeed": 9 }, "CustomGravityRigidbody": { "rotationSpeed": 9 },
                        "StoneRandomForm": { "motor": ".", "gravityRate": { "enable": true, "min": 2, "max": 3 },
                                             "maxSpeed": { "enable": true, "min": 4, "max": 5 }, "rotationSpeed": { "max": 1 } } })")
            .Need<CustomGravityRigidbody>();
    };
    const CustomGravityRigidbody &one = stone(), &other = stone();
    // The two stones draw their own values, so the ranges are not shared between them.
    EXPECT_NE(one.GravityRate(), other.GravityRate());
    EXPECT_THAT(one.GravityRate(), testing::AllOf(testing::Ge(2), testing::Le(3)));
    EXPECT_THAT(one.Motor()->baseMaxMoveSpeed, testing::AllOf(testing::Ge(4), testing::Le(5)));
    // The entry for the rotation speed has a maximum but is not enabled, so the stone keeps its 9.
    EXPECT_EQ(one.rotationSpeed, 9);
}

TEST_F(Senses, ABodyWithALockedAxisTurnsAboutThatAlone) {
    for (const auto& [axis, angles] : {std::pair("LockX", Vec3(30, 0, 0)), {"LockY", Vec3(0, 40, 0)}, {"None", Vec3(30, 40, 0)}}) {
        // The doubled braces are literal ones for Format, and only {0} is replaced.
        auto& stone = Put(Format(R"({{ "CustomGravityRigidbody": {{ "vectorType": "{0}" }} }})", axis)).Need<CustomGravityRigidbody>();
        // The same turn of 30 about X and 40 about Y is asked for each time. A lock keeps the part
        // about its named axis and drops the other.
        stone.RotationNowPublic(FromAngles({30, 40, 0}));
        EXPECT_THAT(stone.GetObject().Angles(), LiesAt(angles)) << axis;
    }
}

TEST_F(Senses, RoundSceneryKeepsItsPlaceAndTurnOnACircle) {
    const SceneObject& moon = *Put(R"({ "children": [ { "name": "Moon", "RoundAngleFollower": { "centerPoint": ".." },
        "RoundTransMoverTween": { "centerPoint": "..", "radius": 2, "speed": 90, "pointAngle1": 90 } } ] })")
                                   .Child("Moon");
    Frames(60);
    // After one second the moon is at 180 degrees on a circle of radius 2.
    EXPECT_THAT(moon.Position(), LiesAt(Vec3(-2, 0, 0)));
    // The moon covers 1.5 degrees in a frame, so the tolerance of 2 allows a turn that is one
    // frame off.
    EXPECT_NEAR(moon.Angles().z, 90, 2);
    Frames(60);
    // The mover swings back: after another second it is at 90 degrees again and not at 270, which
    // would be (0, -2, 0).
    EXPECT_THAT(moon.Position(), LiesAt(Vec3(0, 2, 0)));
}

}  // namespace

}  // namespace tallivar
