// What the hero can do during other actions.
#include <functional>

#include "game/battle/actions/buttons/HAttackAction.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/actions/states/StateTags.h"
#include "tests/game/battle/actions/ActionTest.h"

namespace tallivar {
namespace {

class Cancels : public ActionTest {
protected:
    Cancels() { BeginWith(); }

    // Long enough for the special attack to be ready again after an earlier use.
    void ReadySpecial() { Pass(7.5f); }
    // Found by exclusion: the hero is busy, but neither dodging nor overpowered. A new kind of
    // busy state would count as a special attack until it is excluded here too.
    static bool IsInSpecial() { return !IsIdle(*Hero().Animator()) && !IsIn("Dodge") && !IsOverpowered(*Hero().Animator()); }
    // Presses the action directly, without the gamepad. The result says whether it starts now;
    // false can still mean that the press is kept for later.
    static bool Special() { return Action<HAttackAction>().Down(Time::step); }
    static bool Dodge() { return Action<DodgeAction>().Down(Time::step); }
    static void Stun(float seconds) { Action<PassiveStateAction>().EnterState(PassiveStateType::Shock, seconds, true, true); }
};

TEST_F(Cancels, EachSituationAllowsTheRightActions) {
    Character& target = Puppet("grudge", 6, 0);
    MakeTough(target);
    // The target gives the hero something to shoot at and can't be hurt, so it lasts through all
    // situations.
    target.battleObjectManager->OpenAllBodyInvincible();

    struct Situation {
        std::string name;
        std::function<void()> begin;
        // Walking speed as a share of the hero's maximum, so 0 means that he can't walk and 0.35
        // that he is slowed down.
        float pace;
        bool shoots, dodges, special;
    };
    const auto specialUntil = [&](bool afterHit) {
        ASSERT_TRUE(Special());
        // The hero can be hit again once the special attack has struck, which marks the point from
        // which a dodge may cancel it.
        if (afterHit) RunUntil([] { return CanBeHit(); });
    };
    const Situation situations[] = {{"flinching", [] { Hero().Animator()->SetInt("Hurt", 1); }, 1, true, true, true},
                                    {"pushed",
                                     [] {
                                         // A push along x leaves the hero in control, unlike the
                                         // knock back further down.
                                         Action<BePushAction>().SetPushSpeed({1, 0, 0}, 5, 0.1f);
                                     },
                                     1, true, true, true},
                                    {"shooting", [&] { AllowShots(true), Frames(2); }, 1, true, true, true},
                                    {"hit-stop", [] { Hero().Extra()->FrozenFrame(20, true, false); }, 0, false, true, true},
                                    {"dodging", [] { Dodge(); }, 0, false, false, false},
                                    {"special before its hit", [&] { specialUntil(false); }, 0.35f, false, false, false},
                                    {"special after its hit", [&] { specialUntil(true); }, 0.35f, false, true, false},
                                    {"knocked back",
                                     [] {
                                         Action<BeRepelledAction>().EnterBeRepelled(nullptr, 3, nullptr, {1, 0, 0});
                                     },
                                     0, false, false, false},
                                    {"dazed", [] { Stun(1); }, 0, false, false, false}};

    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.name);
        // Sets the situation up afresh for each of the four questions, so that the action tried
        // for one can't change the answer to the next. The special attack is made ready before the
        // hero is centred, since the wait could move him.
        const auto begin = [&] {
            AllowShots(false);
            ReadySpecial();
            Put(Hero(), 0, 0);
            situation.begin();
        };

        // Walks along z, because some situations move the hero along x.
        begin();
        Frames(1);
        const float z = Hero().Position().z;
        Action<MoveAction>().Push({0, -1}, 0);
        Frames(1);
        // Turns the way of a single frame into a speed and divides it by the maximum, which gives
        // the share in the table.
        EXPECT_NEAR((z - Hero().Position().z) / Time::step / Hero().motor->MaxMoveSpeed(), situation.pace, 0.02);
        Pass(1.5f);
        Action<MoveAction>().Push({1, 0}, 0);

        begin();
        AllowShots(true);
        Frames(3);
        const StateInfo arms = Hero().Animator()->Main(1);
        // Layer 1 holds the arms. The time must be above zero because a hit-stop can enter the
        // state without letting it run.
        EXPECT_EQ(arms.IsNamed("Shoot") && arms.normalisedTime > 0, situation.shoots);

        begin();
        const int charges = Charges();
        EXPECT_EQ(Dodge(), situation.dodges);
        Pass(0.2f);
        // A dodge costs one charge and a refused one costs none, as the bool counts as 1 or 0.
        EXPECT_EQ(Charges(), charges - situation.dodges);

        begin();
        // Taken before the press: a refused press must leave a special attack that is already
        // under way running.
        const bool wasInSpecial = IsInSpecial();
        EXPECT_EQ(Special(), situation.special);
        EXPECT_EQ(IsInSpecial(), situation.special || wasInSpecial);
        Action<HAttackAction>().ResetAction();  // A press during a dodge would still take effect after it.
        Pass(2);
        // Two seconds don't make a used special attack ready again. It is therefore available just
        // when neither the situation nor the press has spent it.
        EXPECT_EQ(Special(), !situation.special && !wasInSpecial) << "a refused press costs nothing";
    }
}

TEST_F(Cancels, APressThatComesALittleTooEarlyIsKeptAndThatOfAnotherButtonAtAnyTime) {
    const struct {
        std::string name;
        // Plain function pointers, so the lambdas in the table can't capture anything.
        bool (*first)(), (*second)(), (*isFree)(), (*isInSecond)();
        bool isOther;
    } cases[] = {{"dodge, dodge", Dodge, Dodge, [] { return IsIdle(*Hero().Animator()); }, [] { return IsIn("Dodge"); }, false},
                 {"dodge, special", Dodge, Special, [] { return IsIdle(*Hero().Animator()); }, IsInSpecial, true},
                 {"special, dodge", Special, Dodge, [] { return CanBeHit(); }, [] { return IsIn("Dodge"); }, true}};
    for (const auto& [name, first, second, isFree, isInSecond, isOther] : cases) {
        ReadySpecial();
        ASSERT_TRUE(first());
        int busy = 0;
        // Counts the frames until the hero is free. The minimum of 2 keeps the loop from ending
        // before the first action has visibly begun.
        for (; busy < 2 || !isFree(); ++busy) Frames(1);

        // For the same button, a press 7 frames early is kept and one 11 frames early is lost.
        // With `busy` frames it comes right after the first action has started, which another
        // button survives too.
        for (const int framesEarly : {7, 11, busy}) {
            SCOPED_TRACE(name + std::to_string(framesEarly));
            ReadySpecial();
            ASSERT_TRUE(first());
            Frames(busy - framesEarly);
            EXPECT_FALSE(second());
            // Two frames past the moment of freedom, so a kept press has had time to start its
            // action.
            Frames(framesEarly + 2);
            EXPECT_EQ(isInSecond(), framesEarly == 7 || isOther);
        }

        ReadySpecial();
        ASSERT_TRUE(first());
        Frames(busy - 7);
        EXPECT_FALSE(second());
        // The press came 7 frames early and would have been kept, as shown above, but opening a
        // window discards it.
        Play("open UI_Win_Option\nrun 0.3s\nclose UI_Win_Option");
        Frames(9);
        EXPECT_FALSE(isInSecond()) << name << ": a window forgets it";
    }
}

TEST_F(Cancels, AButtonWorksFromTheFirstFreeFrame) {
    ASSERT_TRUE(Dodge());
    while (!IsIdle(*Hero().Animator())) Frames(1);
    // One of the two charges from BeginWith is left. The second dodge spends it, so the third
    // press is refused although the hero is idle.
    EXPECT_EQ(Charges(), 1);
    EXPECT_TRUE(Dodge());
    EXPECT_FALSE(CanBeHit());
    Pass(0.4f);
    EXPECT_TRUE(IsIn("idle"));
    EXPECT_EQ(Charges(), 0);
    EXPECT_FALSE(Dodge());

    // Long enough for one charge to return, but not for both.
    Pass(1.4f);
    EXPECT_EQ(Charges(), 1);
}

TEST_F(Cancels, HoldingTheButtonStartsOneSpecialAttack) {
    ReadySpecial();
    The<ScriptPad>().Set(specialButton, true);
    int specials = 0;
    for (int frame = 0; frame < 180; ++frame) {
        const bool wasInSpecial = IsInSpecial();
        Frames(1);
        // Counts entries into the special attack and not the frames spent in it, so one long
        // attack adds 1.
        specials += IsInSpecial() && !wasInSpecial;
    }
    EXPECT_EQ(specials, 1);
}

TEST_F(Cancels, AnInterruptedShotIsFiredAsSoonAsTheHeroIsFree) {
    MakeTough(Puppet("grudge", 7, 0));
    int shots = 0;
    // The subscription has to stay in scope, since the count depends on it until the end of the
    // test.
    const Subscription counting = Hero().castProjectileManager->onCreateProjectile.Add([&] { ++shots; });
    AllowShots(true);
    Frames(5);
    ASSERT_TRUE(IsIn("Shoot", Hero(), 1));
    ASSERT_TRUE(Dodge());
    // The dodge has interrupted the shot before its projectile was created. None may appear in
    // these 16 frames, and exactly one within the next 14.
    Frames(16);
    EXPECT_EQ(shots, 0);
    Frames(14);
    EXPECT_EQ(shots, 1);
}

}  // namespace
}  // namespace tallivar
