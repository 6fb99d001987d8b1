// After any sequence of hits, actions and deaths, a hero and a creature return to their initial state.
#include "engine/core/Random.h"
#include "game/assets/Loan.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/actions/buttons/HAttackAction.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/common/ObjectLayers.h"
#include "tests/game/battle/actions/ActionTest.h"

namespace tallivar {
namespace {

class NothingSticks : public ActionTest {
protected:
    NothingSticks() { BeginWith(); }

    void Shake(Character& who) {
        const Vec3 way = AngleToDirection(dice.Range(0.f, 360.f));
        switch (dice.Range(0, 12)) {
            case 0: Action<BePushAction>(who).SetPushSpeed(way, 8, 0.1f); break;
            case 1: Action<BeRepelledAction>(who).EnterBeRepelled(nullptr, dice.Range(0.f, 3.f), nullptr, way); break;
            case 2:
                Action<PassiveStateAction>(who).EnterState(PassiveStateType::Shock, dice.Range(0.f, 0.3f), true, dice.Range(0, 2));
                break;
            case 3: who.Extra()->FrozenFrame(dice.Range(1, 9), true, dice.Range(0, 2)); break;
            case 4: who.Extra()->FrozenMotorFrame(dice.Range(1, 9)); break;
            case 5: who.Extra()->TimeScale(0.1f, 0.5f); break;
            case 6: who.Animator()->SetInt("Hurt", 1); break;
            case 7: Action<MoveAction>(who).Push({way.x, way.z}, 0); break;
            case 8: SkillStateBehaviour::OnSkillInterrupts(who); break;
            default: Press(who);
        }
    }

    void Press(Character& who) {
        if (&who != &Hero()) {
            Action<AttackAction>(who).Down(0);
        } else if (dice.Range(0, 2) == 0) {
            Action<DodgeAction>().Down(0);
        } else {
            Action<HAttackAction>().Down(0);
        }
    }

    // Revives the hero before the timeline of the death opens a window.
    void EndALife() {
        switch (dice.Range(0, 4)) {
            case 0: return sigh->Eliminate();
            case 1: return sigh->IsDead() ? void() : sigh->ReviveHandle();
            case 2: return Hero().ReviveHandle();
            default:
                Hero().onDeadAction1.ClearEvent();
                Hero().Eliminate();
                Frames(dice.Range(1, 8));
                EXPECT_FALSE(CanBeHit());
                Hero().ReviveHandle();
        }
    }

    static void ExpectAtRest(const Character& who) {
        SCOPED_TRACE(who.ObjectName());
        EXPECT_TRUE(IsIn("idle", who));
        EXPECT_FALSE(IsAttackingOnAnyLayer(*who.Animator()));
        EXPECT_EQ(who.GetObject().Layer(), who.Need<ChangeLayer>().DefaultLayer());
        EXPECT_EQ(who.Animator()->speed, 1);
        EXPECT_TRUE(CanBeHit(who));
        EXPECT_FALSE(HasOpenVolume(who));
        EXPECT_TRUE(who.motor->needFriction);
        EXPECT_LT(glm::length(who.motor->WorldVelocity()), 0.01);
        EXPECT_FALSE(Action<MoveAction>(who).IsFrozen());
    }

    Random dice{7};
    Loan<Character> sigh;
};

TEST_F(NothingSticks, AfterThousandsOfRandomActionsAndHits) {
    Hero().dodgeManager->NoCost = true;
    Hero().status->ExpExtraAddRate.SetBaseValue(0);  // a level-up would open a window
    for (int round = 0; round < 100 && !HasFailure(); ++round) {
        SCOPED_TRACE(round);
        if (!sigh) sigh = Puppet("sigh", 4, 0);
        Put(Hero(), 0, -2);
        Put(*sigh, 2, -2);
        MakeTough(Hero());
        MakeTough(*sigh);
        AllowShots(true);
        for (int step = 0; step < 100; ++step) {
            if (dice.Range(0, 4) == 0) Shake(Hero());
            if (sigh && dice.Range(0, 4) == 0) Shake(*sigh);
            if (sigh && dice.Range(0, 60) == 0) EndALife();
            Frames(1);
        }
        AllowShots(false);
        Pass(1.7f);
        ExpectAtRest(Hero());
        if (sigh) ExpectAtRest(*sigh);
    }
}

}  // namespace
}  // namespace tallivar
