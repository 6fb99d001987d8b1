/*
 * Checks what happens to rewards that enemies drop: how they land, fly to a taker, are taken once
 * and return to their pool. Tests create pickups through the run's reward controller, which keeps
 * the list of those still lying, and then compare that list with the hero's coins and experience.
 * Walking tests are stepped frame by frame at two frame rates, because a fast orb or hero could
 * otherwise miss the other between frames. Other tests cover modules, deaths without a reward, and
 * the absorbers, portal and mole that collect pickups.
 */
#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/input/ScriptPad.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/spawning/VSMoleController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/loaders/RoleLoadManager.h"
#include "game/world/pickups/AbsorbTrajectoryController.h"
#include "game/world/pickups/Absorbers.h"
#include "game/world/pickups/EnhanceItem.h"
#include "game/world/pickups/InteractObjectLoadManager.h"
#include "game/world/pickups/TokenItem.h"
#include "tests/screens/run/LootTest.h"

namespace tallivar {
namespace {

class Pickups : public LootTest {
protected:
    static VSEnemyRewardController& Drops() { return *Session().Reward; }
    static int Lying() { return static_cast<int>(Drops().RewardList().size()); }
    // Drops a pickup at this distance to the hero's right.
    static Loan<BeInteractiveForTake> Drop(RewardInfoType type, int count, float distance = 7, int id = 1) {
        // The new pickup is read from the back of the list, which holds only the last one if a
        // reward is split into several. Coins and experience come as one pickup that carries the
        // whole count.
        Drops().CreateRewardObjectAt(type, id, count, Hero().Position() + Vec3(distance, 0, 0));
        return Drops().RewardList().back();
    }
    static float Experience() { return Hero().status->exp; }
    static SceneObject& Make(std::string_view json, Vec3 position) {
        SceneObject& object = Scenes::Adopt(ReadTree(Json::Parse(json)));
        object.SetPosition(position);
        return object;
    }
};

// The parameter is the number of frames per second.
class PickupsAtAnyRate : public Pickups, public testing::WithParamInterface<int> {};

TEST_P(PickupsAtAnyRate, AHeroWhoWalksThroughThirtyOrbsTakesEachOnce) {
    // Level-up windows would interrupt the walk, so they are held back and counted at the end.
    Queue().SetCanShow(false);
    // The mole swallows experience, so it must not appear and take orbs that the hero should get.
    Session().Mole->SetAutoAppearEnabled(false);
    int taken = 0;
    // Hooks into each orb as it is created and copies its worth at that moment. An orb taken twice
    // would add its worth twice and push the sum above 60.
    const Subscription counting = Drops().onCreatedReward.Add([&](BeInteractiveForTake& pickup) {
        if (const auto* orb = pickup.Get<ExpItem>()) pickup.afterTakeCallBack = [&, worth = orb->addTokenNum] { taken += worth; };
    });
    Play("spawn sigh 30 5 0\nqa \"/killall\"");
    // Walks along three parallel lines, a stride apart.
    for (const auto& [stick, seconds] :
         {std::pair(Vec2(0), 1.5), {{1, 0}, 1.8}, {{0, 1}, 0.5}, {{-1, 0}, 1.6}, {{0, -1}, 1.0}, {{1, 0}, 1.6}, {{0, 0}, 1.0}}) {
        // Needed in the first pass only, since the pad stays plugged in for the rest of the walk.
        if (!The<ScriptPad>().IsPluggedIn()) The<ScriptPad>().PlugIn();
        The<ScriptPad>().Push(PadStick::LeftStick, stick);
        // A part of a frame counts as a whole one: 1.8 s at 144 frames per second is 259.2, so 260
        // steps are made.
        for (int frame = 0; frame < seconds * GetParam(); ++frame) app.Step(1.0 / GetParam());
    }
    // Thirty orbs worth 2 each.
    EXPECT_EQ(taken, 60);
    EXPECT_EQ(Lying(), 0);
    // The 60 points give one level, and its window is still waiting because showing was switched
    // off.
    EXPECT_EQ(std::pair(Hero().status->Lv, Queue().PendingCount()), std::pair(2, 1));
}

TEST_P(PickupsAtAnyRate, AnOrbCatchesAHeroWhoWalksAway) {
    const Loan<BeInteractiveForTake> orb = Drop(RewardInfoType::Experience, 2);
    app.Run(1);
    // The orb has landed by now. It is put 2 units to the right while the hero walks left, so it
    // has to catch up within 0.6 s.
    orb->GetObject().SetPosition(Hero().Position() + Vec3(2, 0, 0));
    The<ScriptPad>().PlugIn();
    The<ScriptPad>().Push(PadStick::LeftStick, {-1, 0});
    for (int frame = 0; frame < 0.6 * GetParam(); ++frame) app.Step(1.0 / GetParam());
    // The loan becomes empty when the pickup has been taken and given back.
    EXPECT_FALSE(orb);
    EXPECT_EQ(Experience(), 2);
}

INSTANTIATE_TEST_SUITE_P(, PickupsAtAnyRate, testing::Values(30, 144));

TEST_F(Pickups, ADropLandsBeforeItCanBeTakenAndThenSettles) {
    const Loan<BeInteractiveForTake> coin = Drop(RewardInfoType::Coin, 3);
    const Vec3 from = coin->GetObject().Position();
    app.Run(0.4);
    // After 0.4 s the coin is still landing and can't be taken. After a full second it must be
    // both on the ground and ready.
    EXPECT_FALSE(coin->Interactable());
    app.Run(0.6);
    EXPECT_TRUE(coin->Interactable() && coin->IsGrounded());
    // Allows a landing place between 0.8 and 1.8 units from where the drop began.
    EXPECT_NEAR(glm::distance(from, coin->GetObject().Position()), 1.3, 0.5);

    coin->GetObject().SetPosition(Hero().Position());
    app.Run(0.1);
    EXPECT_EQ(std::pair(Report().coin, Lying()), std::pair(3, 0));
    // A pickup that is gone must not remain among the things the hero could use.
    EXPECT_FALSE(Hero().interactionManager->HasCanInteractObject());
}

TEST_F(Pickups, AFlyingPickupPausesForAWindowAndFallsIfItsTargetIsDestroyed) {
    const Loan<BeInteractiveForTake> orb = Drop(RewardInfoType::Experience, 2);
    app.Run(1);
    SceneObject& lamp = SceneObject::Make("Lamp");
    lamp.SetPosition(orb->GetObject().Position() + Vec3(0, 9, 0));
    // The lamp hangs 9 units above the orb, within the reach of 10, so exactly one pickup starts
    // to fly.
    ASSERT_EQ(PullPickups(lamp, 10, 12, PickupFilter::Experience), 1);
    app.Run(0.3);
    // Removes the target in mid-flight. The orb must not hang in the air, but fall and settle.
    Destroy(lamp);
    app.Run(1.5);
    EXPECT_TRUE(orb->IsGrounded());

    PullPickups(Hero().GetObject(), 30, 12, PickupFilter::All);
    app.Run(0.2);
    Queue().Show(RewardOf(RewardWindowKind::LevelUp, {1302}));
    // Waits until the window has loaded, so that the position noted next belongs to the pause.
    app.RunWhileLoading();
    const Vec3 inFlight = orb->GetObject().Position();
    app.Run(1);
    // Compared exactly, because a paused orb may not move at all during the second.
    EXPECT_EQ(orb->GetObject().Position(), inFlight);
    // Holding A picks the reward and closes the window. The orb then finishes its flight and pays
    // its 2 points.
    Play("pad A 0.6s\nrun 1s");
    EXPECT_EQ(Experience(), 2);
}

TEST_F(Pickups, TheMoleAndItsOrbCanBeCreatedFromTheirGroups) {
    using Setting = TallivarGameConfigSetting;
    const std::string &mole = Setting::instance()->molePrefabName, &experience = Setting::instance()->moleExpPrefabName;
    EXPECT_TRUE(RoleLoadManager::instance()->CreateAsset(mole, &Hero(), std::string_view(Setting::MoleGroupName())));
    EXPECT_TRUE(InteractObjectLoadManager::instance()->CreateAsset(experience, &Hero(), std::string_view(Setting::MoleExpGroupName())));
}

TEST_F(Pickups, AReusedPickupKeepsNothingOfItsLastUse) {
    const Loan<BeInteractiveForTake> first = Drop(RewardInfoType::Coin, 5);
    // The plain reference outlives the loan, which works because a taken pickup goes back to the
    // pool and isn't destroyed.
    BeInteractiveForTake& pooled = *first;
    int callbacks = 0, completions = 0;
    pooled.beforeTakeCheck = [] { return false; };
    pooled.afterTakeCallBack = [&] { ++callbacks; };
    pooled.Interact(Hero().GetObject(), [&] { ++completions; });
    // The check refuses the take, so no coins are paid, but the completion still runs and the user
    // isn't left waiting.
    EXPECT_EQ(std::pair(Report().coin, completions), std::pair(0, 1));

    app.Run(0.3);
    pooled.OnEnterTrigger();
    // The second trigger finds the pickup already taken: 5 coins and one callback, not 10 and two.
    pooled.OnEnterTrigger();
    EXPECT_EQ(std::tuple(Report().coin, Lying(), callbacks), std::tuple(5, 0, 1));

    // Keeps dropping coins until the pool hands out the very same object again.
    Loan<BeInteractiveForTake> again;
    while (again != &pooled) again = Drop(RewardInfoType::Coin, 1);
    app.Run(0.3);
    // It is landing anew, so readiness from its former use must be gone.
    EXPECT_FALSE(pooled.Interactable());
    pooled.Interact(Hero().GetObject());
    // The old check no longer refuses and the old callback no longer counts: 5 + 1 = 6 coins,
    // still one callback.
    EXPECT_EQ(std::pair(Report().coin, callbacks), std::pair(6, 1));
}

TEST_F(Pickups, ModulesAreDrawnOneByOneAndReturnedIfNotTaken) {
    Own(sixModules);
    Drops().CreateRewardObjectAt(RewardData(RewardInfoType::EnhanceModule, 1002, 3), Hero().Position() + Vec3(7, 0, 0));
    std::set<const BaseEnhanceTemplate*> drawn;
    for (const Loan<BeInteractiveForTake>& gift : Drops().RewardList()) drawn.insert(gift->Need<EnhanceItem>().Enhancement().get());
    // A count of 3 draws three separate gifts, and the set shows that no two hold the same module.
    EXPECT_EQ(drawn.size(), 3);

    Drops().RewardList().front()->Interact(Hero().GetObject());
    // Six owned modules and the one just taken. Reset must then give back the two that are left.
    EXPECT_EQ(Modules().size(), 7);
    Drops().Reset();
    EXPECT_FALSE(Scenes::Find<EnhanceItem>());
    EXPECT_TRUE(BooksBalance());
}

TEST_F(Pickups, SomeDeathsDropNothing) {
    // Starts from an empty list, kills a fresh enemy in the given way and counts what lies there
    // 1.5 s later.
    const auto dropsOf = [&](const auto& kill) {
        Drops().Reset();
        kill(Spawn("sigh", 9, -9));
        app.Run(1.5);
        return Lying();
    };
    const auto plainly = [](CharacterTotalController& sigh) { sigh.status->SetHP(0); };
    EXPECT_EQ(dropsOf([](CharacterTotalController& sigh) { Drops().ForceKillNoReward(sigh); }), 0);
    // An ordinary death has to drop something, or the zeros around it would prove nothing.
    EXPECT_GE(dropsOf(plainly), 1);
    Hero().status->GainCreateItemRate.SetBaseValue(-101);
    EXPECT_EQ(dropsOf(plainly), 0);
    // Restored so that the last case depends on the state of the wave alone.
    Hero().status->GainCreateItemRate.SetBaseValue(0);
    EXPECT_EQ(dropsOf([&](CharacterTotalController& sigh) {
                  Session().Wave->state = VSBattleWaveState::WaveInterval;
                  plainly(sigh);
              }),
              0);
}

TEST_F(Pickups, AbsorbersAndCollectorsTakeOnlyTheirKind) {
    // The same spot that Drop uses by default, 7 units to the hero's right, so all three pickups
    // lie within the taker's reach.
    const Vec3 heap = Hero().Position() + Vec3(7, 0, 0);
    const struct {
        std::string component;
        // Pickups still lying, points gained by the hero and points stored by the mole. The plain
        // orb is worth 1 and the stolen one 2, so 3 means both were taken and 1 only the plain
        // one.
        int left, experience, swallowed;
    } takers[] = {
        {R"("AbsorbCoinItemBehaviour": { "adsorbRadius": { "baseValue": 3 } })", 0, 3, 0},
        {R"("AbsorbCoinItemBehaviour": { "adsorbRadius": { "baseValue": 3 }, "onlyAbsorbExp": true })", 1, 3, 0},
        {R"("AbsorbExpItemBehaviour": { "adsorbRadius": { "baseValue": 3 } })", 2, 1, 0},
        {R"("PortalHandleExpInteractManager": {})", 0, 3, 0},
        {R"("MoleHandleTakeItemAction": {})", 2, 0, 1},
    };
    for (const auto& [component, left, experience, swallowed] : takers) {
        Drops().Reset();
        Hero().status->exp = 0;
        Session().Mole->expStorageValue = 0;
        Drop(RewardInfoType::Experience, 1);
        Drop(RewardInfoType::Coin, 1);
        auto& stolen = InteractObjectLoadManager::instance()->CreateAsset("stolen_orb")->Need<ExpItem>();
        stolen.addTokenNum = 2;
        // The stolen orb doesn't come from the reward controller, so it is placed and added to the
        // list by hand.
        stolen.OnCreate(heap);
        Drops().AddReward(stolen);

        SceneObject& taker = Make("{" + component + "}", heap);
        // A taker that is an action has to be updated by hand here. The others work by themselves
        // during the run.
        if (auto* action = taker.Get<ActionBase>()) action->UpdateAction(0.1f);
        app.Run(1.5);
        EXPECT_EQ(std::tuple(Lying(), Experience(), Session().Mole->expStorageValue), std::tuple(left, experience, swallowed)) << component;
        DestroyNow(taker);
    }
}

}  // namespace
}  // namespace tallivar
