#include "engine/render/camera/VirtualCamera.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/reactions/SkillEntityEndBattleComponent.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/spare/battle/hit/reactions/ReboundTriggerComponent.h"
#include "tests/game/battle/hit/HitArena.h"
#include "tests/support/Near.h"
#include "tests/support/Trace.h"

namespace tallivar {

namespace {

class ReactionTest : public HitArena {
protected:
    // Creates a skill entity that flies along +x at 6 m/s, with additional components on its volume.
    FlyingPropSkillEntity& Throw(Character& caster, std::string_view components) {
        const std::string json = R"({ "Body": { "usesGravity": false }, "GravityMotor": {},
            "ShotBulletSkillEntity": { "validTrigger": "Hit", "speed": { "baseValue": 6 }, "entityTags": ["SkillEntity"] },
            "children": [ { "name": "Hit", "layer": "Volume", "Collider": { "shape": "Sphere", "radius": 0.2, "volume": true },
                            "BattleObjectTrigger": {}, )" +
                                 std::string(components) + "} ] }";
        auto& entity = *Put(json).Get<FlyingPropSkillEntity>();
        entity.Init(nullptr);
        entity.ReleaseFrom(&caster, Put("{}", caster.Position() + Vec3(1, 1, 0)));
        return entity;
    }

    Character& foe = Foe();
    Character& hero = Hero({5, 0, 0});
    Trace trace;
};

TEST_F(ReactionTest, AReflectedBarrageHitsItsCasterAndIsCreditedToTheReflector) {
    BattleObjectTrigger& racket = Volume(hero, R"("ReboundBarrageBattleComponent": {})", {5, 1, 0});
    racket.extraValidList = {EntityTag::SkillEntity};
    hero.battleObjectManager->onReboundOver.AddListener(0, &hero, [&](auto&, auto&) { trace("rebound"); });
    Set(hero, Stat::attackValue, 30);
    const std::string_view barrage = R"("DamageBattleComponent": {}, "BarrageBattleComponent": {})";

    Throw(foe, barrage);
    engine.Run(2);
    EXPECT_EQ(Lost(hero), 10);

    hero.status->damageCanRebound.SetBaseValue(1);
    Throw(foe, barrage);
    engine.Run(2);
    EXPECT_EQ(trace.Take(), "rebound");
    EXPECT_EQ(Lost(hero), 10);
    EXPECT_EQ(Lost(foe), 30);
}

TEST_F(ReactionTest, AnEntityThatEndsOnContactDealsItsDamageAndAddsItsBuff) {
    Character& buffed = Dummy(R"({ "include": "dummy", "own": ["Player"], "BuffManager": {} })", {3, 0, 0});
    FlyingPropSkillEntity& bullet =
        Throw(foe, R"("SkillEntityEndAddBuffBattleComponent": { "BuffID": 2, "methodList": ["OnHit"] }, "DamageBattleComponent": {})");
    auto& end = *bullet.GetObject().InChildren<SkillEntityEndBattleComponent>();
    end.onValidAction.Add(&foe, [&] { trace(Format("ended after {0}", Lost(buffed))); });
    engine.Run(0.9);
    EXPECT_EQ(trace.Take(), "ended after 10");
    EXPECT_TRUE(buffed.buffManager->FindBuff(2));
    EXPECT_EQ(Lost(hero), 0);

    std::vector<std::string> faults;
    end.methodList = {"OnHit", "OnHti"};
    end.Check(faults);
    EXPECT_THAT(faults, testing::ElementsAre(testing::HasSubstr("OnHti")));
}

TEST_F(ReactionTest, ABodyBouncesOffWallsWhileReboundsRemain) {
    Wall(3);
    Wall(-4);
    auto& motor =
        *Put(R"({ "layer": "Volume", "Body": { "usesGravity": false }, "GravityMotor": {}, "Collider": { "shape": "Sphere", "volume": true },
                            "BattleObjectTrigger": { "validList": ["Wall"] }, "ReboundTriggerComponent": { "maxReboundTimes": 1 } })")
             .Get<GravityMotor>();
    motor.SetWorldVelocity({6, 0, 2});
    engine.Run(2);
    EXPECT_THAT(motor.WorldVelocity(), LiesAt(Vec3(-6, 0, 2)));
    EXPECT_LT(motor.GetObject().Position().x, -4);
}

TEST_F(ReactionTest, ADetectionTriggerFindsItsContactsByADetection) {
    auto& volume =
        *Put(R"({ "RangeSensor": { "radius": 2, "layers": ["Hurt"] }, "DetectionRange3DToCustom": { "autoFlip": false, "autoCheck": true },
                             "DetectionTrigger": {}, "DamageBattleComponent": {} })",
             {2, 1, 0})
             .Get<BattleObjectTrigger>();
    volume.Arm(hero);
    engine.Run(0.5);
    EXPECT_EQ(Lost(foe), 10);
}

TEST_F(ReactionTest, ACloseUpActivatesItsOwnersCameraForSomeTime) {
    Character& star =
        Dummy(R"({ "include": "dummy", "foes": ["Enemy"], "CharacterCameraManager": { "allCamera": [ { "id": "Near", "camera": "Near" } ] },
                                 "children": [ { "name": "Near", "VirtualCamera": {} } ] })",
              {9, 0, 0});
    const VirtualCamera& camera = *star.GetObject().InChildren<VirtualCamera>();
    Volume(star, R"("CloseUpBattleComponent": { "cameraID": "Near", "time": 0.5 })");
    engine.Run(0.4);
    EXPECT_GT(camera.priority, 0);
    engine.Run(0.2);
    EXPECT_LT(camera.priority, 0);
}

}  // namespace

}  // namespace tallivar
