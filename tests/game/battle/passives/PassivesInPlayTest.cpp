/*
 * Tests passive skills inside a running game session, with spawned enemies, the wave controller,
 * rooms and coins, instead of a bare arena. The fixture begins a run, and each test then spawns
 * creatures or hangs skills built from JSON on a character's skill manager. Damage takes two
 * paths: Hit goes through DealDamage and costs health, while the coin test raises the amending
 * event on a hand-made hit record and reads back what the passives changed in it. Waves and rooms
 * are not played through; the tests raise their events directly.
 */
#include "engine/core/scene/Scenes.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/battle/passives/defence/DeadSkillAbility.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "game/run/spawning/VSMoleController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/spare/battle/passives/events/RunEventPassives.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/scenes/ISceneMapInitter.h"
#include "tests/game/battle/passives/PassiveArena.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

// Counts how often the accumulating base class decides to act. It is registered because the test
// creates it by class name from JSON.
class WaveEndProbe : public BattleOverAccumulateAbility {
public:
    void Act() override { ++acts; }
    int acts = 0;
};
REGISTER(WaveEndProbe);

namespace {

class PassivesInPlay : public RunTest {
protected:
    // The tests compare health and buffs after single hits, so the hero's own automatic attacks
    // are switched off to keep them from adding damage in between.
    PassivesInPlay() {
        Begin();
        Hero().castProjectileManager->OpenCantAutoAttack();
    }

    // Strikes with the trigger of the hero's first attack, so the hero counts as the source. The
    // attack list must not be empty.
    static void Hit(CharacterTotalController& target, float damage) {
        DealDamage(directDamageID, *Hero().battleObjectManager->attacklist.front().battleTrigger, target, damage);
    }
    // The single key of the JSON names the class to create. The new object is placed under the
    // owner's skill manager before it is added as a skill. Callers cast the returned reference to
    // the class they named, so key and cast must agree.
    static SkillAbility& Give(CharacterTotalController& owner, std::string_view json) {
        auto& ability = Scenes::Adopt(ReadTree(Json::Parse(json)), &owner.skillManager->GetObject()).Need<SkillAbility>();
        owner.skillManager->AddSkill(ability);
        return ability;
    }
};

TEST_F(PassivesInPlay, UndertowsShieldIsHalfItsHealthAndStunsItWhenItBreaks) {
    float lastSize = 0;
    const CharacterTotalController* lastLife = nullptr;
    for (const int wave : {2, 10}) {
        Session().Wave->CurrentWave = wave;
        CharacterTotalController& undertow = Spawn("undertow", 9, 4);
        // The first pass compares with null. The second pass requires the same address as before,
        // so the creature of wave 10 is the reused object of wave 2 and its shield has to be sized
        // anew for its second life.
        EXPECT_THAT(std::exchange(lastLife, &undertow), testing::AnyOf(nullptr, &undertow));
        const auto& shield = dynamic_cast<ExtraHPSkillAbility&>(*undertow.skillManager->FindSkillAbilty("Shield"));
        const float health = undertow.status->MaxHP();
        EXPECT_EQ(shield.CurrentExtraHP(), health / 2);
        // The first pass compares with 0, the second with the shield of wave 2, so the shield must
        // grow with the creature's health.
        EXPECT_GT(health / 2, std::exchange(lastSize, health / 2));

        app.Run(1);
        // The hit is twice the size of the shield, yet no health is lost: the shield that breaks
        // swallows the excess as well.
        Hit(undertow, health);
        EXPECT_EQ(undertow.status->HP(), health);
        const PassiveStateAction& state = *undertow.actionManager->FindAction<PassiveStateAction>();
        // The two checks at 1.3 and 1.7 seconds after the hit bracket the end of the stun without
        // demanding an exact frame.
        app.Run(1.3f);
        EXPECT_EQ(state.CurrentState(), PassiveStateType::Shock);
        app.Run(0.4f);
        EXPECT_FALSE(state.CurrentState());
        // Without this reset the next pass would not start from a creature that has been given
        // back for reuse.
        Session().Total->Reset();
    }
}

TEST_F(PassivesInPlay, StolenJoyGetsABuffRunsAwayAndDropsNoMoreThanItHas) {
    CharacterTotalController& thief = Spawn("stolen_joy", 9, 4);
    // Lists the ids of the carried buffs in the order of the entity list, separated by spaces, so
    // one comparison checks both presence and order.
    const auto carried = [&] {
        Trace ids;
        for (const auto& buff : thief.buffManager->EntityList()) ids(std::to_string(buff->buffID));
        return ids.Take();
    };
    Session().Mole->expStorageValue = 90;
    Play("buff 2 creatures");
    Hit(thief, 20);
    EXPECT_EQ(carried(), "200");
    // The stored experience follows the thief's remaining share of health: at 80% health, for
    // example, 72 of the 90 would remain. The tolerance of 1 allows for rounding.
    EXPECT_NEAR(Session().Mole->expStorageValue, 90 * thief.status->HPRATE(), 1);
    Hit(thief, 10);
    EXPECT_EQ(carried(), "200 201");
    app.Run(0.6f);
    Hit(thief, 20);
    // After 0.6 seconds buff 200 has run out while 201 is still carried, and this third hit does
    // not bring 200 back.
    EXPECT_EQ(carried(), "201");

    // Reviving starts a new life on the same object. The buffs are cleared so that the 200 seen
    // next can only come from the next hit.
    thief.ReviveHandle();
    thief.buffManager->ClearBuff();
    Hit(thief, 20);
    EXPECT_EQ(carried(), "200") << "the count begins anew";
    // The damage far exceeds the remaining health, so a loss computed from the raw damage would
    // push the storage below zero.
    Hit(thief, 9999);
    EXPECT_EQ(Session().Mole->expStorageValue, 0);
}

TEST_F(PassivesInPlay, DamageByFireRemovesTheFireFromStolenJoy) {
    // This has to come before GetEnhance(102) below, which supplies the source of the buff.
    Qa("/adde 102 1");
    CharacterTotalController& thief = Spawn("stolen_joy", 9, 4);
    thief.buffManager->AddBuff(1, &Hero(), Hero().enhanceManager->GetEnhance(102));
    // The buff must hurt at least once, since its own damage is what triggers the removal. The
    // later checks would mean nothing without that, hence the assertion that ends the test.
    ASSERT_TRUE(RunUntil([&] { return thief.status->HP() < thief.status->MaxHP(); }, 2));
    EXPECT_FALSE(thief.buffManager->HasBuffEntity(1));
    const float health = thief.status->HP();
    app.Run(2.5f);
    EXPECT_EQ(thief.status->HP(), health);
}

TEST_F(PassivesInPlay, CoinsAbsorbHitsAndAreLostToHitsFromBehind) {
    CharacterTotalController& sigh = Spawn("sigh", -9, 0);
    const auto hitFromBehind = [&] {
        BeHurtInfo hit = PassiveArena::Record(sigh, Hero());
        // The sign is taken from the hero's facing, so the hit comes from behind whichever way she
        // looks.
        hit.damageDir.x = -Hero().Facing();
        Hero().battleObjectManager->onBeDamagedAmending.Invoke(hit);
        return std::tuple(hit.damageInfo.FinalDamage(), hit.type, BattleViewCoinNum());
    };
    Give(Hero(), R"({ "BeDamagedAmendFixedNumUseCoinSkillAbility": { "skillID": "Pays" } })");
    Give(Hero(), R"({ "BeDamagedBackReduceCoinNumSkillAbility": { "skillID": "Loses", "reduceCoinRate": -0.25 } })");
    SetBattleViewCoinNum(90);
    EXPECT_EQ(hitFromBehind(), std::tuple(1, HurtType::NoHurt, 30));
    // The 30 coins left are too few to pay, so the damage stays 10 and the hit hurts. It still
    // costs a quarter of the coins: 30 less 7.5 is shown as 23.
    EXPECT_EQ(hitFromBehind(), std::tuple(10, HurtType::BeHurt, 23));
}

TEST_F(PassivesInPlay, PassivesReactToWavesAndRooms) {
    const auto& counter =
        static_cast<WaveEndProbe&>(Give(Hero(), R"({ "WaveEndProbe": { "skillID": "Waves", "needAccumulateTime": { "baseValue": 2 } } })"));
    for (int wave = 0; wave < 3; ++wave) Session().Wave->onWaveEnd.Raise();
    // With a threshold of 2, the second and the third wave end both act. A count that started
    // again after acting would give 1 here.
    EXPECT_EQ(counter.acts, 2);

    auto& healer = dynamic_cast<Reaction<>&>(Give(Hero(), R"({
        "ReboundBORecoverHPRefreshWithBattleSkillAbility": { "skillID": "Heals", "hasLimit": true, "maxLimitTime": { "baseValue": 1 } } })"));
    // Uses up the single reaction that the limit allows. The next wave start has to make it
    // available again.
    healer.React();
    EXPECT_FALSE(healer.Check());
    Session().Wave->onWaveStart.Raise();
    EXPECT_TRUE(healer.Check());

    RoomCreateForm* room = VSBattleManager::currentRoom();
    // The crate hangs under the room's object and gets its tag before the room is entered, so it
    // is in place when the event is raised.
    auto& crate = CopyTemplate("stolen_joy", &room->GetObject())->Need<CharacterTotalController>();
    crate.GetObject().SetTag(TallivarGameConfigSetting::instance()->beBrokenTag);
    const auto& drop =
        static_cast<DeadReleaseSkillAbility&>(Give(crate, R"({ "DeadReleaseSkillAbility": { "skillID": "DeadReleaseCoin" } })"));
    SkillAbility& finder =
        Give(Hero(), R"({ "EnterRoomChangeDropRateAbility": { "skillID": "Finds", "addValue": 0.1, "multiValue": 1.5 } })");
    for (int entry = 0; entry < 3; ++entry) {
        // The first two entries happen with the skill and the third without it, so the third must
        // not raise the probability further.
        if (entry == 2) Hero().skillManager->RemoveSkill(finder);
        VSBattleManager::sceneMapInitter()->OnEnterRoom.Raise(room);
    }
    EXPECT_FLOAT_EQ(drop.releaseProbability.FinalValue(), 0.4f);
}

}  // namespace
}  // namespace tallivar
