/*
 * Tests how shields change an incoming hit, how they break, and how they follow health and refill.
 * Wear puts a shield on the hero, and Take passes a recorded hit from the enemy through the hero's
 * amending event and returns it as the shield left it. No damage is dealt, so the hero's health
 * stays out of the results. State gives access to the stun that a broken shield may cause, which
 * outlasts the shield and must be ended between cases.
 */
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "tests/game/battle/passives/PassiveArena.h"

namespace tallivar {
namespace {

class Shields : public PassiveArena {
protected:
    // Gives the hero a shield of size 30.
    ShieldAbilityBase& Wear(std::string_view kind, std::string_view fields = "") {
        // The extra fields are appended directly after the rate, so they must begin with a comma.
        return static_cast<ShieldAbilityBase&>(Add(kind, Format(R"("extraMaxHPRate": {{ "baseValue": 0.3 }}{0})", fields)));
    }
    BeHurtInfo Take(float damage, float shieldRate = 1) {
        BeHurtInfo hit = Record(*foe, *hero, damage);
        // The rate is written to the damage data of the enemy's own attack, where it stays after
        // the call. That is why each call sets it, even to the default of 1.
        hit.damage->extraHPRate.SetBaseValue(shieldRate);
        Hub().onBeDamagedAmending.Invoke(hit);
        return hit;
    }
    PassiveStateAction& State() const { return *hero->actionManager->FindAction<PassiveStateAction>(); }
};

TEST_F(Shields, AbsorbAHitCompletelyOrUpToTheirRemainingHealth) {
    const struct {
        bool isBoss;
        float damage, shieldRate, piercing, left, passes;
        // A creature's shield of 30 takes all 50 and ends at -20, while a boss's stops at 0 and
        // lets 20 through. A rate of 2 doubles the loss for creatures (10 costs 20) but not for
        // bosses (20 costs 20). With piercing 0.5, a hit of 21 still costs the shield 21 and lets
        // 10 through, which is 10.5 rounded down.
        HurtType type;
    } cases[] = {{false, 50, 1, 0, -20, 0, HurtType::SuperArmor},   {true, 50, 1, 0, 0, 20, HurtType::BeHurt},
                 {true, 20, 2, 0, 10, 0, HurtType::SuperArmor},     {false, 10, 2, 0, 10, 0, HurtType::SuperArmor},
                 {false, 21, 1, 0.5f, 9, 10, HurtType::SuperArmor}, {true, 21, 1, 0.5f, 9, 10, HurtType::BeHurt}};
    for (const auto& each : cases) {
        SCOPED_TRACE(Format("{0} damage to {1}, shield rate {2}, piercing {3}", each.damage, each.isBoss ? "a boss" : "a creature",
                            each.shieldRate, each.piercing));
        ShieldAbilityBase& shield =
            each.isBoss ? Wear("BOSSExtraHPSkillAbility") : Wear("ExtraHPSkillAbility", R"(, "brokenThumbleTime": 2)");
        int breaks = 0;
        shield.onExtraHPRunOut.Add(this, [&] { ++breaks; });
        shield.AddIgnoreObj(Ref(foe), each.piercing);

        const BeHurtInfo hit = Take(each.damage, each.shieldRate);
        EXPECT_NEAR(shield.CurrentExtraHP(), each.left, 1e-3);
        EXPECT_NEAR(hit.damageInfo.FinalDamage(), each.passes, 1e-3);
        EXPECT_EQ(hit.type, each.type);
        EXPECT_EQ(State().CurrentState().has_value(), each.left <= 0 && !each.isBoss);
        if (each.left <= 0) {
            // A broken shield no longer absorbs anything. This hit also must not announce the
            // break again, which the count below would show.
            EXPECT_EQ(Take(7).damageInfo.FinalDamage(), 7);
        }
        EXPECT_EQ(breaks, each.left <= 0);
        // A stun or shield left over from this case would distort the next one, as the hero is
        // shared.
        State().ExitState();
        hero->skillManager->RemoveSkill(shield);
    }
}

TEST_F(Shields, LetDamageThroughWhileAPiercerIsListed) {
    ShieldAbilityBase& shield = Wear("ExtraHPSkillAbility");
    // The same enemy is listed twice. The first share stays in force, so 5 of 10 pass and not 10,
    // and a single removal is enough to end the piercing.
    for (const float share : {0.5f, 1.f}) shield.AddIgnoreObj(Ref(foe), share);
    EXPECT_EQ(Take(10).damageInfo.FinalDamage(), 5);
    shield.RemoveIgnoreObj(Ref(foe));
    EXPECT_EQ(Take(10).damageInfo.FinalDamage(), 0);
}

TEST_F(Shields, FollowTheMaximumHealthUntilTheFirstHit) {
    const ShieldAbilityBase& shield = Wear("ExtraHPSkillAbility");
    Set(*hero, Stat::maxHP, 200);
    Take(15);
    Set(*hero, Stat::maxHP, 1000);
    // The shield grows to 60 with a maximum health of 200, and the hit leaves 45, so 45 / 60 is
    // 0.75. Growing again to 300 after the hit would change this share.
    EXPECT_FLOAT_EQ(shield.ExtraHPRate(), 0.75f);
}

TEST_F(Shields, ARecoverableShieldShowsItsProgressAndRefills) {
    auto& shield =
        static_cast<ExtraHPRecoverableSkillAbility&>(Wear("ExtraHPRecoverableSkillAbility", R"(, "recoverTime": { "baseValue": 3 })"));
    shield.onExtraHPRecover.Add(this, [&] { trace("full"); });
    for (int twice = 0; twice < 2; ++twice) {
        Take(99);
        // Each tick adds 1.2 / 3 = 0.4, and the third is capped at 1. The event is raised inside
        // the update, so "full" is written before the share. The second round shows that a
        // refilled shield can break and recover again.
        for (int tick = 0; tick < 3; ++tick) hero->skillManager->UpdateAction(1.2f), trace(Format("{0:0.#}", shield.ExtraHPRate()));
        EXPECT_EQ(trace.Take(), "0.4 0.8 full 1");
    }
}

}  // namespace
}  // namespace tallivar
