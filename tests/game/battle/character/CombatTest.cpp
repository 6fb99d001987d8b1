#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/combat/TagDamageAmpManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/ProjectileTag.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "tests/game/battle/character/CharacterTest.h"

namespace tallivar {
namespace {

using Combat = CharacterTest;

TEST_F(Combat, DodgeChargesRefillAfterAPause) {
    DodgeValueManager charges;
    charges.castCD = 0.5f;
    const Subscription heard =
        charges.OnChargeChanged.Add([&](int count, int, float partial) { trace(Format("{0}+{1}", count, partial)); });
    EXPECT_FALSE(charges.SpendOne(false));
    charges.Update(1);
    EXPECT_EQ(charges.LayerProgress01(), 0.5f);
    charges.Update(5.5f);
    EXPECT_EQ(trace.Take(), "1+22500 2+12500 3+2500 3+0");

    EXPECT_TRUE(charges.SpendOne(false));
    charges.Update(10);  // only counts towards the pause
    EXPECT_EQ(trace.Take(), "2+0");
    EXPECT_TRUE(charges.SpendOne(true));
    charges.maxChargeCount.SetBaseValue(1.9f);
    charges.Update(0.1f);
    EXPECT_EQ(trace.Take(), "1+0");
}

TEST_F(Combat, AFreezeLastsItsFramesInUnslowedTime) {
    for (const float rate : {1.f, 0.5f, 0.f}) {
        const Character& sigh = Make();
        sigh.customAnimator->SetTimeScale(rate, 3);
        sigh.extra->FrozenFrame(8, true, true);
        sigh.customAnimator->SetNormalSpeed(2);
        Frames(8);
        EXPECT_EQ(sigh.Animator()->speed, 0) << rate;
        EXPECT_NE(sigh.customAnimator->MeshTrans().LocalPosition(), Vec3()) << rate;
        Frames(1);
        EXPECT_FALSE(sigh.extra->IsAnimFrozen() || sigh.extra->IsCloseCmd()) << rate;
        EXPECT_EQ(sigh.Animator()->speed, 2 * rate);
        EXPECT_EQ(sigh.customAnimator->MeshTrans().LocalPosition(), Vec3());
    }
}

TEST_F(Combat, SlowMotionIsMeasuredInSlowedTime) {
    const Character& sigh = Make();
    sigh.extra->TimeScale(0.5f, 0.5f);
    Frames(58);
    EXPECT_EQ(sigh.motor->CurrentTimeRate(), 0.5f);
    EXPECT_FLOAT_EQ(sigh.CurrentDelta(), 0.5f / 60);
    Frames(3);
    EXPECT_EQ(sigh.motor->CurrentTimeRate() * sigh.Animator()->speed, 1);
}

TEST_F(Combat, SwitchesCountTheirRequestsAndIgnoreExtraReleases) {
    using Hub = BattleObjectManager;
    const struct {
        void (Hub::*request)(), (Hub::*release)();
        bool (*holds)(const Character&);
    } switches[] = {
        {&Hub::OpenAllBodyInvincible, &Hub::CloseAllBodyInvincible,
         [](const Character& c) { return c.battleObjectManager->IsAllInvincible(); }},
        {&Hub::OpenAllBodyBlockControlBuff, &Hub::CloseAllBodyBlockControlBuff,
         [](const Character& c) { return c.battleObjectManager->CanBlockControlBuff(); }},
        {&Hub::CloseGameBodyCollider, &Hub::OpenGameBodyCollider, [](const Character& c) { return !c.BodyCollider()->Enabled(); }},
        {&Hub::OpenRigidbodyKinematic, &Hub::CloseRigidbodyKinematic, [](const Character& c) { return c.Get<Body>()->IsKinematic(); }},
    };
    const Character& sigh = Make();
    for (const auto& [request, release, holds] : switches) {
        for (const char step : std::string_view("++---+-")) {
            (*sigh.battleObjectManager.*(step == '+' ? request : release))();
            trace(holds(sigh) ? "on" : "off");
        }
        EXPECT_EQ(trace.Take(), "on on on off off on off");
    }
}

TEST_F(Combat, AnAttackVolumeKeepsTheTargetTagsOfItsTemplate) {
    Character& sigh = Make();
    SceneObject& claw = SceneObject::Make("Claw", &sigh.GetObject());
    claw.Add<Collider>();
    auto& trigger = claw.Add<BattleObjectTrigger>();
    trigger.validList = {EntityTag::Item};
    sigh.battleObjectManager->attacklist.emplace_back().battleTrigger = trigger;
    for (int twice = 0; twice < 2; ++twice) sigh.battleObjectManager->Init();
    EXPECT_THAT(trigger.validList, testing::UnorderedElementsAre(EntityTag::Item, EntityTag::Player, EntityTag::Enemy));
    EXPECT_FALSE(trigger.Enabled());

    trigger.selfTrans = nullptr;
    sigh.battleObjectManager->BattleObjectTrans();
    EXPECT_EQ(trigger.selfTrans, &sigh.GetObject());
}

TEST_F(Combat, EachTimedInvincibilityEndsByItself) {
    BattleObjectManager& hub = *Make().battleObjectManager;
    hub.OpenAllBodyInvincible(1);
    hub.OpenAllBodyInvincible(0.25f);
    hub.OpenAllBodyInvincible();
    engine.Run(0.5);
    hub.CloseAllBodyInvincible();
    EXPECT_TRUE(hub.IsAllInvincible());
    engine.Run(0.55);
    EXPECT_FALSE(hub.IsAllInvincible());
}

TEST_F(Combat, OnlyTargetsInTheAttackListTakeCriticalHits) {
    Character& attacker = Make();
    Set(attacker, Stat::critRate, 101);
    Set(attacker, Stat::critAddition, 0.5f);
    attacker.battleObjectManager->onDamageAmending.AddListener(0,
                                                               [&](BeHurtInfo& hit) { trace(Format("{0}", hit.damageInfo.DamageRate())); });
    for (const char* tags : {R"(["Player"])", R"(["Neutral"])", R"(["Enemy", "BeBroken"])"}) {
        BeHurtInfo hit{.attacker = attacker, .target = Make({.tags = tags}), .showType = ShowType::Special};
        attacker.battleObjectManager->AmendHandle(hit, true);
        trace(NameOfMember(hit.showType));
    }
    EXPECT_EQ(trace.Take(), "1.5 CritAmend 1 Normal 1 Special");
}

TEST_F(Combat, TagsAmplifyDamageByEntriesAndDeltas) {
    TagDamageAmpManager amplifier;
    amplifier.entries = {{ProjectileTag::Fire, 0.2f, 0.5f}};
    amplifier.Reset();
    amplifier.AddMulDelta(ProjectileTag::Burn, 1);
    const ProjectileTag twiceFire[] = {ProjectileTag::Fire, ProjectileTag::Fire}, burn[] = {ProjectileTag::Burn};
    EXPECT_FLOAT_EQ(amplifier.ComputeMultiplier(twiceFire), 2.8f);
    DamageInfo damage;
    amplifier.ApplyToDamageInfo(damage, burn);
    EXPECT_EQ(damage.DamageRate(), 2);
    amplifier.RemoveMulDelta(ProjectileTag::Burn, 1);
    EXPECT_EQ(amplifier.ComputeMultiplier(burn), 1);
    amplifier.AddAddDelta(ProjectileTag::Burn, 0.5f);
    EXPECT_EQ(amplifier.ComputeMultiplier(burn), 1.5f);
    amplifier.RemoveAddDelta(ProjectileTag::Burn, 0.5f);
    EXPECT_EQ(amplifier.ComputeMultiplier(burn), 1);
}

TEST_F(Combat, AShapeChangeKeepsTheBlockOfTheAutomaticAttack) {
    const auto shape = [](const std::string& name) {
        return R"({ "name": ")" + name + R"(", "EmotionShapeForm": {}, "children": [{ "name": "Hand",
            "CharacterCastProjectileManager": { "MainComponent": "." }, "CharacterCastProjectileComponent": {} }, )" +
               BodyParts("neva") + "] }";
    };
    SceneObject& object = Put(R"({ "EmotionCharacterTotalController": { "entityTags": ["Player"], "switchShapeList": ["Angry"],
        "switchShape": "Angry", "normalShape": "Calm" }, "CharacterStatus": { "statusID": 10001 }, "children": [)" +
                              shape("Calm") + "," + shape("Angry") + "] }");
    auto& hero = object.Need<EmotionCharacterTotalController>();
    const Ref<CharacterCastProjectileManager> first = hero.castProjectileManager;
    ASSERT_TRUE(first);
    first->OpenCantAutoAttack();
    hero.SetSwitchState(true, true);
    hero.CheckToEmotionShape();
    EXPECT_NE(hero.castProjectileManager, first);
    EXPECT_EQ(hero.castProjectileManager->CantAutoAttackCount(), 1);
}

TEST_F(Combat, AShapeChangeKeepsListenersFacingAndInvincibility) {
    const auto shape = [](const std::string& name, const std::string& fields, std::string_view skeleton) {
        return R"({ "name": ")" + name + R"(", "EmotionShapeForm": )" + fields + R"(, "children": [)" + BodyParts(skeleton) + "] }";
    };
    SceneObject& object =
        Put(R"({ "EmotionCharacterTotalController": { "entityTags": ["Player"], "switchShapeList": ["Angry"], "switchShape": "Angry" },
        "CharacterStatus": { "statusID": 10001 }, "Collider": { "shape": "Capsule", "radius": 0.4, "height": 2 },
        "children": [)" +
            shape("Calm", "{}", "neva") + "," + shape("Angry", R"({ "radius": 0.9 })", "odo") + "] }");
    object.Add<CharacterTicker>();
    auto& hero = object.Need<EmotionCharacterTotalController>();
    const Object listener;
    hero.AddOnSwitchShape(&listener, [&](bool angry) { trace(angry ? "angry" : "calm"); });
    const Ref<BattleObjectManager> firstHub = hero.battleObjectManager;
    firstHub->onBeDamagedAmending.AddListener(0, [&] { trace("amended"); });
    firstHub->OpenAllBodyInvincible(0.5f);
    hero.skeletonAnimator->GetObject().SetLocalRotation(facingLeft);

    hero.Animator()->Play("Attack");
    Frames(1);
    hero.SetSwitchState(true, false);
    hero.CheckToEmotionShape();
    EXPECT_EQ(trace.Take(), "calm");
    hero.SetSwitchState(true, true);
    hero.CheckToEmotionShape();

    BeHurtInfo hit;
    firstHub->BeDamageAmendHandle(hit);
    hero.battleObjectManager->BeDamageAmendHandle(hit);
    EXPECT_EQ(trace.Take(), "angry amended");
    EXPECT_FALSE(firstHub->GetObject().IsActive());
    EXPECT_EQ(hero.Radius(), 0.9f);
    EXPECT_EQ(hero.Facing(), -1);
    EXPECT_TRUE(hero.battleObjectManager->IsAllInvincible());
    engine.Run(0.6);
    EXPECT_FALSE(hero.battleObjectManager->IsAllInvincible());

    hero.ReviveHandle();
    hero.CheckToEmotionShape();
    EXPECT_EQ(hero.battleObjectManager, firstHub);
    EXPECT_FALSE(firstHub->IsAllInvincible());
}

}  // namespace

}  // namespace tallivar
