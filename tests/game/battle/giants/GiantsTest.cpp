// The order in which elites and bosses attack, and that creatures leave nothing behind, no matter how an attack or a life ends.

#include "engine/animation/machines/MachinePlan.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/common/ObjectLayers.h"
#include "tests/game/battle/giants/CreatureTest.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

// Follows creatures from outside, through the labels of their animation states and the session's
// list of creatures, so that attack orders can be compared as plain lists of names.
class Giants : public CreatureTest {
protected:
    Giants() { BeginWith("odo 201"); }

    // Translates the path of the current state into its label. Only the first layer is read, so
    // states of the second layer, such as Wounded, never appear here.
    static std::string StateOf(const Character& who) {
        const MachineLayerPlan& plan = who.Animator()->Controller()->layers.front();
        return plan.states.at(plan.Find(who.Animator()->Main().path)).label;
    }
    // Returns the next states that a creature enters, except standing and walking.
    std::vector<std::string> Round(const Character& who, size_t count) {
        std::vector<std::string> states;
        std::string last = StateOf(who);
        RunUntil(
            [&] {
                // Refills the hero's health at each check, so that the hero outlives long rounds.
                Hero().status->SetHP(Hero().status->MaxHP());
                const std::string now = StateOf(who);
                // The exchange comes first because it must also record the states that are
                // skipped. Two Hops with idle between them thus count as two, while a Hop that
                // lasts many frames counts once. The state in which the creature is at the start
                // isn't counted. If time runs out, the list is too short and the caller's
                // comparison fails.
                if (std::exchange(last, now) != now && now != "idle" && now != "Walk" && now != "Entrance") states.push_back(now);
                return states.size() >= count;
            },
            90);
        return states;
    }
    // Sets the health directly to 45 percent, without a hit. The bosses answer with Rage or Vigil
    // once their current state is over.
    static void Wound(Character& boss) { boss.status->SetHP(boss.status->MaxHP() * 0.45f); }
    // Compares only the beginning of the object name. The result holds plain pointers, which don't
    // become null when a creature is removed as a Loan does, so use them before that can happen.
    static std::vector<Character*> Living(std::string_view name) {
        std::vector<Character*> found;
        for (const Loan<Character>& creature : Session().Total->totalList) {
            if (creature && !creature->IsDead() && creature->ObjectName().starts_with(name)) found.push_back(creature.Get());
        }
        return found;
    }
};

TEST_F(Giants, TheLetterAttacksInItsFixedOrder) {
    Character& letter = Spawn("unsent_letter", 5, -3);
    EXPECT_THAT(Round(letter, 4), ElementsAre("Jump", "Winded", "Post", "Jump"));
    Wound(letter);
    // The first round ended as the second Jump began, so the letter is wounded in mid-attack. It
    // still finishes with Winded before Rage begins.
    EXPECT_THAT(Round(letter, 8), ElementsAre("Winded", "Rage", "Hop", "Hop", "Postscript", "Spent", "Mailshot", "Hop"));
    EXPECT_TRUE(IsIn("Wounded", letter, 1));
}

TEST_F(Giants, TheFerryAttacksInItsFixedOrder) {
    Character& ferry = Spawn("last_ferry", 5, -3);
    EXPECT_THAT(Round(ferry, 5), ElementsAre("Charge", "Aground", "Spent", "Shell", "Winded"));
    Wound(ferry);
    // The ferry was already Winded when it was wounded, so Rage comes at once. It then charges
    // three times in a row instead of once.
    EXPECT_THAT(Round(ferry, 10),
                ElementsAre("Rage", "Charge", "Aground", "Charge", "Aground", "Charge", "Aground", "Spent", "Salvo", "Winded"));
}

TEST_F(Giants, TheChairAttacksInItsFixedOrderAndCallsAtMostSixSighs) {
    Character& chair = Spawn("empty_chair", 4, -3);
    EXPECT_THAT(Round(chair, 7), ElementsAre("Call", "Draw", "Winded", "Slam", "Winded", "Call", "Draw"));
    // The chair has called twice by now. The count includes the chair itself.
    EXPECT_EQ(Report().alive, 1 + 6);
    Wound(chair);
    EXPECT_THAT(Round(chair, 10), ElementsAre("Winded", "Vigil", "Torn", "Spent", "Call", "Draw", "Slam", "Slam", "Spent", "Call"));
    // Vigil makes the chair invincible, and this must have ended with it.
    EXPECT_FALSE(chair.battleObjectManager->IsAllInvincible());
}

TEST_F(Giants, ABossPausesAfterEachRoundOnlyWhileAnotherOneStands) {
    // Bosses whose AI is off still count as standing, and they don't disturb the measurement with
    // attacks of their own.
    const std::initializer_list<Character*> others{&Stilled("empty_chair"), &Stilled("last_ferry")};
    const Character& letter = Spawn("unsent_letter", 5, -3);
    const auto pause = [&] {
        const auto passes = [&](std::string_view state, bool isIn) {
            // Comparing with isIn lets the same helper wait until a state is entered or until it
            // is left.
            EXPECT_TRUE(RunUntil([&] { return (StateOf(letter) == state) == isIn; }, 30)) << state;
        };
        passes("Post", true);
        passes("Post", false);
        const double start = Time::Now();
        passes("Jump", true);
        return Time::Now() - start;
    };
    // Measures first with two other bosses standing, then with one, and after the loop with none.
    // Each pause runs from the end of Post, the last attack of the round, to the next Jump.
    for (Character* other : others) {
        EXPECT_GT(pause(), 5);
        DealDamage(directDamageID, *Hero().battleObjectManager->attacklist.front().battleTrigger, *other, 1e6f);
        EXPECT_TRUE(other->IsDead());
    }
    EXPECT_LT(pause(), 3);
}

TEST_F(Giants, TheChairAppearsWhereTheFirstBossOfADoubleFeatureDied) {
    // The plain letter is the counterexample: it dies in the same way, but no chair may follow.
    for (const std::string_view name : {"unsent_letter", "letter_first_act"}) {
        Character& letter = Spawn(name, 5, -3);
        letter.status->SetHP(1);
        AllowShots(true);
        EXPECT_TRUE(RunUntil([&] { return letter.IsDead(); }, 20));
        AllowShots(false);
        // Read right after the death, because the letter is a plain reference and its creature is
        // removed some time later.
        const Vec3 place = letter.Position();
        Pass(2);
        // The chair must not come at once: there is none after 2 seconds, but one after 2.7.
        EXPECT_THAT(Living("empty_chair"), testing::IsEmpty());
        Pass(0.7f);
        const std::vector<Character*> chairs = Living("empty_chair");
        ASSERT_EQ(chairs.size(), name == "letter_first_act" ? 1 : 0);
        for (const Character* chair : chairs) EXPECT_LT(WayFrom(place, *chair), 1.5f);
    }
}

TEST_F(Giants, TheChairIsInvincibleUntilItsLastMournerDies) {
    Character& chair = Stilled("empty_chair");
    Press(chair, "Vigil");
    Pass(1);
    ASSERT_EQ(Living("mourner").size(), 5);
    // The list is made once, before the first mourner dies. Each check comes before the next
    // death, so the fifth still finds the chair invincible with a single mourner left.
    for (Character* mourner : Living("mourner")) {
        EXPECT_TRUE(chair.battleObjectManager->IsAllInvincible());
        mourner->Eliminate();
        Pass(0.2f);
    }
    EXPECT_FALSE(chair.battleObjectManager->IsAllInvincible());
    EXPECT_EQ(Report().alive, 1);
}

TEST_F(Giants, TheChairPullsTheHeroTowardsItUntilItIsStunned) {
    Character& chair = Stilled("empty_chair");
    Put(chair, -5, -3);
    Put(Hero(), 3, -3);
    Press(chair, "Draw");
    Pass(1.4f);
    // The hero started at 3 and the chair at -5, so the pull has covered about 3 of the 8 units
    // between them.
    EXPECT_NEAR(Hero().Position().x - middle.x, 0, 0.3);

    Action<PassiveStateAction>(chair).EnterState(PassiveStateType::Shock, 3, true, true);
    // Gives the stun time to take effect before the position is recorded. From then on the hero
    // may hardly move.
    Pass(0.2f);
    const Vec3 place = Hero().Position();
    Pass(0.5f);
    EXPECT_LT(WayFrom(place), 0.05);
}

TEST_F(Giants, UndertowSlowsTheHeroNearItselfAndWhereItsThrowLands) {
    // Measured before the undertow exists, as the reference for both kinds of slowing.
    const float dry = Hero().motor->MaxMoveSpeed();
    Character& undertow = Stilled("undertow");
    // At 3.2 units the hero keeps 60 percent of the speed, at 6 units all of it.
    for (const auto& [distance, share] : {std::pair(3.2f, 0.6f), std::pair(6.f, 1.f)}) {
        Put(Hero(), 0, -3);
        Put(undertow, distance, -3);
        Pass(0.8f);
        EXPECT_NEAR(Hero().motor->MaxMoveSpeed(), dry * share, 0.01);
    }
    // The hero still stands 6 units away, where the undertow itself doesn't slow, so any loss of
    // speed must come from the throw.
    Press(undertow, "Throw");
    Pass(2);
    EXPECT_NEAR(Hero().motor->MaxMoveSpeed(), dry * 0.6f, 0.01);
    Pass(6.5f);
    EXPECT_NEAR(Hero().motor->MaxMoveSpeed(), dry, 0.01);
}

TEST_F(Giants, OldFlamesTrailBurnsForTenSeconds) {
    Character& flame = Stilled("old_flame");
    Put(flame, -6, -3);
    Put(Hero(), 0, -3);
    Press(flame, "Charge");
    // The charge has already been aimed along the lane at -3, so stepping aside now spares the
    // hero without changing the attack.
    Put(Hero(), 0, -6);
    Pass(3);
    EXPECT_NEAR(flame.Position().x - middle.x, 5.2, 0.3);

    const float whole = Health();
    // Steps onto the middle of the lane that the charge has crossed. Losing health here proves
    // that the trail is still burning.
    Put(Hero(), 0, -3);
    Pass(0.3f);
    EXPECT_LT(Health(), whole);
    Pass(9);
    // About 12.3 seconds have passed since the button was pressed, so even the last part of the
    // trail must have gone out.
    EXPECT_TRUE(IsFloorSafe());
}

TEST_F(Giants, AQualmThatOthersPushAsideReturnsToItsLane) {
    Character& qualm = Stilled("qualm");
    qualm.GetObject().SetPosition(Hero().Position() - Vec3(4, 0, 0));
    Press(qualm, "");
    Pass(0.3f);
    // Shifts the qualm sideways during its attack, as a push by another creature would. It must be
    // back in the hero's lane by the time it passes the hero.
    qualm.GetObject().SetPosition(qualm.Position() + Vec3(0, 0, 0.6f));
    ASSERT_TRUE(RunUntil([&] { return qualm.Position().x > Hero().Position().x; }, 1));
    EXPECT_NEAR(qualm.Position().z, middle.z, 0.1f);
}

TEST_F(Giants, OldFlameReturnsToHisLaneNoFasterThanHeCharges) {
    Character& flame = Stilled("old_flame");
    Put(flame, -6, -3);
    Put(Hero(), 0, -3);
    Press(flame, "Charge");
    const Vec3 start = flame.Position();
    Pass(0.5f);
    flame.GetObject().SetPosition(start + Vec3(0, 0, 2.5f));
    float ahead = 0, aside = 0;
    // Taken after the shift, so that the jump of 2.5 units doesn't count as a step.
    Vec3 last = flame.Position();
    const auto hasPassed = [&] {
        // Compares single steps, not whole distances. The flame was shifted towards positive z, so
        // the way back is negative and its sign is turned. The largest sideways step may exceed
        // the largest forward step by 1 percent at most, which leaves room for rounding.
        const Vec3 way = flame.Position() - std::exchange(last, flame.Position());
        ahead = std::max(ahead, way.x);
        aside = std::max(aside, -way.z);
        return flame.Position().x > Hero().Position().x;
    };
    ASSERT_TRUE(RunUntil(hasPassed, 3));
    EXPECT_GT(aside, 0);
    EXPECT_LE(aside, ahead * 1.01f);
    EXPECT_NEAR(flame.Position().z, start.z, 0.1f);
}

TEST_F(Giants, FlyingAttacksStopDuringAPause) {
    // Collects the positions of all active skill entities, in the order of their pools, so that
    // two lists can be compared directly.
    const auto places = [] {
        std::vector<Vec3> all;
        for (const auto& pool : SkillEntityLoadManager::instance()->AssetCache()) {
            for (const auto& object : pool->ActiveObjects()) all.push_back(object->Position());
        }
        return all;
    };
    // The seconds are chosen so that something is in the air when the window opens. An empty list
    // would make the comparison during the pause meaningless, which is why it is ruled out below.
    for (const auto& [creature, skillID, seconds] : {std::tuple("unsent_letter", "Jump", 1.6f), std::tuple("unsent_letter", "Post", 1.2f),
                                                     std::tuple("last_ferry", "Shell", 1.f), std::tuple("undertow", "Throw", 1.f)}) {
        SCOPED_TRACE(skillID);
        Press(Stilled(creature), skillID);
        Pass(seconds);
        Play("open UI_Win_Option");
        // Lets the pause take hold before the positions are recorded, because they are compared
        // exactly afterwards.
        Frames(2);
        const std::vector<Vec3> before = places();
        EXPECT_FALSE(before.empty());
        Pass(4);
        EXPECT_EQ(places(), before);
        Play("close UI_Win_Option");
        Pass(0.8f);
        // Shows that the entities were really on the move, and not just lying still during the
        // pause.
        EXPECT_NE(places(), before);
        ClearFloor();
    }
}

class AnyCreature : public Giants, public testing::WithParamInterface<std::string> {
protected:
    // Clamping returns a place inside the room unchanged, so the comparison can be exact. The y of
    // the flat vectors is the z of the world.
    void ExpectOnTheFloor(const Character& who) const {
        const Vec2 place(who.Position().x, who.Position().z);
        EXPECT_EQ(glm::clamp(place, room.floorMin, room.floorMax), place) << who.ObjectName() << " is at " << place.x << " " << place.y;
    }
    // Can be read here because the base class has already entered the run when the members of this
    // class are initialised.
    const Glance room = TakeGlance();
};

TEST_P(AnyCreature, LeavesNothingBehindWhereverItsLifeEnds) {
    // The fixed seed repeats the same pushes, stuns and moments of death in every run, so a
    // failure can be reproduced.
    Random dice(5);
    for (int life = 0; life < 12 && !HasFailure(); ++life) {
        SCOPED_TRACE(life);
        Put(Hero(), 0, -3);
        const Loan<Character> creature = Spawn(GetParam(), 5, -3);
        Pass(1.8f);
        // Each life must start like the first, with no wound, changed layer or invincibility left
        // from the one before. Creatures with a single layer have no Whole state to check.
        EXPECT_TRUE(creature->Animator()->LayerCount() == 1 || IsIn("Whole", *creature, 1));
        EXPECT_EQ(creature->GetObject().Layer(), creature->Need<ChangeLayer>().DefaultLayer());
        EXPECT_TRUE(CanBeHit(*creature));
        EXPECT_FALSE(creature->battleObjectManager->IsAllInvincible());

        // Every other life is lived wounded, so that the attacks of the second phase are
        // interrupted too.
        if (life % 2 == 1) Wound(*creature);
        for (int shakes = dice.Range(1, 6); shakes > 0; --shakes) {
            Pass(dice.Range(0.2f, 5.f));
            if (!creature || creature->IsDead()) break;  // a Grin dies by its own explosion
            Action<BePushAction>(*creature).SetPushSpeed(AngleToDirection(dice.Range(0.f, 360.f)), 8, 0.1f);
            if (dice.Range(0, 2) == 0) Action<PassiveStateAction>(*creature).EnterState(PassiveStateType::Shock, 0.6f, true, true);
        }
        // Another random wait, so that death can come at any point of an attack.
        Pass(dice.Range(0.f, 3.f));
        if (creature && !creature->IsDead()) creature->Eliminate();
        // The Loan becomes null only when the creature has been removed, which is more than being
        // dead.
        EXPECT_TRUE(RunUntil([&] { return !creature; }, 4));
        // Checked after the creature has gone, because an attack cut short by death could leave
        // this set on the hero.
        EXPECT_FALSE(Hero().motor->closeGroundSmooth);
        // Removes helpers that outlived their caller, and fails if warnings or shots remain. Only
        // then can nobody be left alive.
        ClearFloor();
        EXPECT_EQ(Report().alive, 0);
        Hero().status->SetHP(Hero().status->MaxHP());
    }
}

TEST_P(AnyCreature, NeverPressesTheHeroThroughAWall) {
    const Vec2 low = room.floorMin + Hero().Radius(), high = room.floorMax - Hero().Radius(), centre = (low + high) / 2.f;
    const Loan<Character> creature = Spawn(GetParam(), 0, -3);
    MakeTough(*creature);
    // The middles of the four walls, then the four corners. The bounds are narrowed by the hero's
    // radius, so the hero touches the wall without standing in it.
    for (const Vec2& place : {Vec2(low.x, centre.y), Vec2(centre.x, low.y), Vec2(high.x, centre.y), Vec2(centre.x, high.y), low, high,
                              Vec2(low.x, high.y), Vec2(high.x, low.y)}) {
        Hero().GetObject().SetPosition({place.x, 0, place.y});
        const auto isInTheWay = [&](const Glance::Obstacle& prop) { return prop.DistanceTo(place) < Hero().Radius(); };
        // A place inside a prop is skipped, since the hero couldn't stand there.
        if (std::ranges::any_of(TakeGlance().obstacles, isInTheWay)) continue;
        Hero().status->SetHP(Hero().status->MaxHP());
        // Watches each place for 80 times 0.2, or 16 seconds, which leaves time for several
        // attacks. The creature may die meanwhile, so it is checked only while it exists.
        for (int look = 0; look < 80 && !HasFailure(); ++look) {
            Pass(0.2f);
            ExpectOnTheFloor(Hero());
            if (creature) ExpectOnTheFloor(*creature);
        }
    }
}

// The names also serve as test names, so they must be unique and consist of letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, AnyCreature,
                         testing::Values("sigh", "grin", "hearsay", "qualm", "grudge", "stolen_joy", "undertow", "old_flame",
                                         "unsent_letter", "empty_chair", "last_ferry", "bolted_grudge", "sour_grin", "windfall"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace tallivar
