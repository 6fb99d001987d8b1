#include "engine/physics/Collider.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/spare/battle/hit/reactions/AccessBattleComponent.h"
#include "game/spare/battle/hit/volumes/EventsTrigger.h"
#include "tests/game/battle/hit/HitArena.h"
#include "tests/support/Trace.h"

namespace tallivar {

namespace {

class VolumeTest : public HitArena {
protected:
    static constexpr std::string_view twiceASecond = R"("DamageBattleComponent": { "openDamageInterval": true, "intervalTime": 0.5 })";

    void Pause(double seconds) {
        BattleFlags::Now().isRunning = false;
        engine.Run(seconds);
        BattleFlags::Now().isRunning = true;
    }

    Character& hero = Hero({-9, 0, 0});
    Character& foe = Foe();
    Trace trace;
};

TEST_F(VolumeTest, AnAreaHitsAtEachIntervalButNotDuringAPause) {
    Character& ally = Hero({0.5f, 0, 0});
    Volume(hero, twiceASecond);
    engine.Run(1);
    EXPECT_EQ(Lost(foe), 20);
    engine.Step();
    EXPECT_EQ(Lost(foe), 30);
    Pause(3);
    engine.Run(0.4);
    EXPECT_EQ(Lost(foe), 30);
    engine.Run(0.1);
    EXPECT_EQ(Lost(foe), 40);
    EXPECT_EQ(Lost(ally), 0);
}

TEST_F(VolumeTest, TheIntervalOfACharactersOwnVolumeStopsDuringItsHitStop) {
    BattleObjectTrigger& own =
        *Put(R"({ "layer": "Volume", "Collider": { "volume": true }, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })", {9, 1, 0},
             &hero.GetObject())
             .Get<BattleObjectTrigger>();
    own.Arm(hero);
    hero.extra->FrozenFrame(1, false, false);
    engine.Run(3);
    EXPECT_EQ(Lost(foe), 10);
    hero.extra->StopFrozenFrame();
    engine.Run(1.1);
    EXPECT_EQ(Lost(foe), 20);
}

TEST_F(VolumeTest, ANewWindowCanHitATargetAgainButAReenabledColliderCannot) {
    hero.battleObjectManager->onAttackCheckStart.Add(&hero, [&] { trace("start"); });
    hero.battleObjectManager->onAttackCheckEnd.Add(&hero, [&] { trace("end"); });
    foe.battleObjectManager->onBeDamagedOver.Add(&hero, [&] { trace("hit"); });
    BattleObjectTrigger& volume = Volume(hero, twiceASecond);
    volume.OnValidCommonEnter.Add(&hero, [&] { trace("enter"); });
    engine.Run(0.1);
    EXPECT_EQ(trace.Take(), "start hit enter");

    for (const bool on : {false, true}) {
        volume.GetCollier()->SetEnabled(on);
        engine.Run(0.1);
    }
    EXPECT_EQ(trace.Take(), "");
    volume.Reopen();
    engine.Run(0.1);
    EXPECT_EQ(trace.Take(), "end start hit enter");
}

TEST_F(VolumeTest, AContactDuringAPauseBecomesValidAfterIt) {
    auto& wire =
        *Put(R"({ "layer": "Volume", "Collider": { "volume": true }, "EventsTrigger": { "validList": ["Enemy"] } })").Get<EventsTrigger>();
    wire.validEnterEvent.Add(&hero, [&] { trace("enter"); });
    Pause(0.2);
    EXPECT_EQ(trace.Take(), "");
    for (const float x : {0, 5, 0}) {
        foe.GetObject().SetPosition({x, 0, 0});
        engine.Run(0.1);
    }
    EXPECT_EQ(trace.Take(), "enter enter");
}

TEST_F(VolumeTest, TagsDetermineWhichContactsAreValid) {
    Wall(0.5f);
    Volume(foe, twiceASecond, {0, 0, 1.5f}).GetObject().SetParent(&foe.GetObject());
    BattleObjectTrigger& volume = Volume(hero, twiceASecond);
    volume.OnValidCommonEnter.Add(&hero, [&](Collider& other) { trace(other.Get<BattleObjectTrigger>() ? "volume" : "wall"); });
    engine.Step();
    EXPECT_EQ(trace.Take(), "volume");

    volume.extraValidList = {EntityTag::Wall};
    volume.eliminateValidList = {EntityTag::Enemy};
    volume.Reopen();
    engine.Step();
    EXPECT_EQ(trace.Take(), "wall");
}

TEST_F(VolumeTest, ContactDamageNeedsAnUninterruptedContact) {
    Put(R"({ "include": "Contact" })", {}, &foe.GetObject());
    const auto stay = [&](float x, double seconds) {
        hero.GetObject().SetPosition({x, 0, 0});
        engine.Run(seconds);
        return Lost(hero);
    };
    EXPECT_EQ(stay(0.9f, 0.3), 0);
    EXPECT_EQ(stay(3, 0.1), 0);
    EXPECT_EQ(stay(0.9f, 0.3), 0);
    EXPECT_EQ(stay(0.9f, 0.1), 5);
    EXPECT_EQ(stay(0.9f, 1), 10);
    foe.extra->FrozenFrame(64, false, false);
    EXPECT_EQ(stay(0.9f, 3), 10);
    foe.extra->StopFrozenFrame();
    EXPECT_EQ(stay(0.9f, 1), 15);
    foe.Eliminate();
    EXPECT_EQ(stay(0.9f, 3), 15);
}

TEST_F(VolumeTest, APitKillsAtOnce) {
    Put(R"({ "layer": "Volume", "Collider": { "volume": true }, "EliminateTrigger": { "validList": ["Enemy"] } })");
    engine.Step();
    EXPECT_TRUE(foe.IsDead());
}

TEST_F(VolumeTest, APickedUpObjectNotifiesItsListenersAndThenItsOwner) {
    auto& thing = *Put(R"({ "layer": "Volume", "Collider": { "volume": true }, "EntityTagHandle": { "entityTags": ["Item"] },
                            "BattleObjectTrigger": {}, "BeAccessedBattleComponent": {} })")
                       .Get<BeAccessedBattleComponent>();
    thing.onBeAccessedAction.Add(&hero, [&] { trace("accessed"); });
    thing.beAccessedHandle = [&](BeAccessedBattleComponent&) { trace("handled"); };
    Volume(hero, R"("AccessBattleComponent": {})").extraValidList = {EntityTag::Item};
    engine.Run(0.1);
    EXPECT_EQ(trace.Take(), "accessed handled");
}

}  // namespace

}  // namespace tallivar
