/*
 * Drives single hits and heals through the real battle components and checks the damage, the hit
 * type, the numbers shown and the order of events. Most tests build a Duel, change one side's
 * stats, body or listeners, call ManualDamage and then read the returned hurt info or the health
 * lost. The figures rest on a plain hit that takes 10 health, so the other expected losses can be
 * derived from it. Listeners write words into a shared trace, and taking the trace empties it for
 * the next case.
 */
#include <limits>

#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/battle/hit/damage/HealingBattleComponent.h"
#include "tests/game/battle/hit/HitArena.h"
#include "tests/support/Trace.h"

namespace tallivar {

namespace {

class OneHitTest : public HitArena {
protected:
    // Members are initialized in the order written, and blow, body and both managers are built
    // from hero and foe, so those two must stay first. Each Duel puts a new pair of characters
    // into the arena.
    struct Duel {
        Character& hero = Hero();
        Character& foe = Foe({3, 0, 0});
        DamageBattleComponent& blow = *Volume(hero, R"("DamageBattleComponent": {})").Get<DamageBattleComponent>();
        BeDamagedBattleComponent& body = *FirstHurtBody(foe);
        BattleObjectManager& attacker = *hero.battleObjectManager;
        BattleObjectManager& target = *foe.battleObjectManager;
    };

    // Every listener is owned by the hero, so all of them belong to one character. The number
    // listener keeps a reference to the duel, which therefore has to outlive it.
    void Listen(Duel& duel) {
        const auto say = [this](const char* word) { return [this, word] { trace(word); }; };
        const Object* owner = &duel.hero;
        duel.body.onHurting.Add(owner, say("hurting"));
        // The critical roll is already decided when the attacker's listeners run, which is why the
        // word can differ here.
        duel.attacker.onDamageAmending.AddListener(0, owner, [this](BeHurtInfo& info) { trace(info.IsCrit() ? "amend(crit)" : "amend"); });
        duel.target.onBeDamagedAmending.AddListener(0, owner,
                                                    [this](BeHurtInfo& info) { trace(Format("amended({0})", NameOfMember(info.type))); });
        duel.target.onBeDamagedFinalAmending.AddListener(0, owner, [this](BeHurtInfo&) { trace("final"); });
        // This queue is shared by all characters, so numbers for anyone but the foe are dropped.
        // Damage arrives as a negative amount.
        NumberShowManager::EnqueueDamage().Add(owner, [this, &duel](const Character* who, Vec3, int amount, NumType type) {
            if (who == &duel.foe) trace(Format("{0}({1})", NameOfMember(type), amount));
        });
        duel.body.onHurted.Add(owner, say("hurted"));
        duel.target.onBeDamageDead.Add(owner, say("died"));
        duel.target.onBeDamagedOver.Add(owner, say("taken"));
        duel.blow.onAttackOver.Add(owner, say("attacked"));
        duel.attacker.onDamageOver.Add(owner, say("over"));
        duel.attacker.onDamageDead.Add(owner, say("killed"));
        duel.attacker.onEnemyDead.Add(owner, say("enemyDead"));
        duel.attacker.onDamageHit.Add(owner, say("hit"));
        duel.blow.onKill.Add(owner, say("kill"));
    }

    Trace trace;
};

// The table also fixes which events are left out. A dodge skips "attacked" and the number,
// invincibility skips the amending steps and "hit", and damage covered with 0 skips only the
// number. A foe eliminated by a listener in mid-hit still gets the rest of the hit, but nobody is
// credited with a kill.
TEST_F(OneHitTest, ListenersAreNotifiedInAFixedOrder) {
    const struct {
        const char* name;
        void (*arrange)(Duel&);
        const char* heard;
    } cases[] = {
        {"plain", [](Duel&) {}, "hurting amend amended(SAHasPush) final otherDamage(-10) hurted taken attacked over hit"},
        {"crit",
         [](Duel& d) {
             d.blow.fixedCriticle = true;
             d.blow.hitRate = 0.2f;
             // Dividing by the critical factor makes the result independent of the hero's CRIT. If
             // CRIT were 0.5, the rate would be 2 / 1.5 and the critical hit would multiply it by
             // 1.5 again, giving 2 times 10, or 20.
             d.blow.attackRate.SetBaseValue(2 / (1 + d.hero.status->CRIT()));
         },
         "hurting amend(crit) amended(BeHurt) final otherDamageCrit(-20) hurted taken attacked over hit"},
        {"dodged", [](Duel& d) { Set(d.foe, Stat::dodgeRate, 100); }, "hurting amend amended(Dodged) final hurted taken over hit"},
        {"invincible", [](Duel& d) { d.target.OpenAllBodyInvincible(); }, "hurting hurted taken over"},
        {"absorbed",
         [](Duel& d) {
             d.target.onBeDamagedFinalAmending.AddListener(0, &d.foe, [](BeHurtInfo& info) { info.damageInfo.CoverFinalDamage(0); });
         },
         "hurting amend amended(SAHasPush) final hurted taken attacked over hit"},
        {"killing", [](Duel& d) { d.foe.status->SetHP(10); },
         "hurting amend amended(SAHasPush) final otherDamage(-10) hurted died taken attacked over killed enemyDead hit kill"},
        {"killed by a listener",
         [](Duel& d) { d.target.onBeDamagedAmending.AddListener(0, &d.foe, [](BeHurtInfo& info) { info.target->Eliminate(); }); },
         "hurting amend amended(SAHasPush) final otherDamage(-10) hurted taken attacked over hit"},
        {"dead already", [](Duel& d) { d.foe.Eliminate(); }, ""},
    };
    for (const auto& [name, arrange, heard] : cases) {
        Duel duel;
        arrange(duel);
        // Listening starts after the arrangement, so nothing raised by the arrangement itself,
        // such as by Eliminate, gets into the trace.
        Listen(duel);
        duel.blow.ManualDamage(duel.foe);
        EXPECT_EQ(trace.Take(), heard) << name;
        // The hero owns the listeners on the shared number queue, so it is destroyed before the
        // next case adds its own.
        DestroyNow(duel.hero.GetObject());
    }
}

TEST_F(OneHitTest, AnEndlessLoopOfHitsIsStoppedAndLoggedOnce) {
    Duel duel;
    // Each hit of 1 raises this same event again, so the chain would never end by itself.
    duel.target.onBeDamagedOver.Add(&duel.foe, [&] { DealDamage(directDamageID, *duel.blow.battleObject, duel.foe, 1); });
    // The expected loss is cumulative. Each round takes 10 from the outer hit and 15 from nested
    // hits of 1 before the chain is cut, so 25 and then 50.
    for (const float lost : {25, 50}) {
        EXPECT_EQ(duel.blow.ManualDamage(duel.foe).damageInfo.FinalDamage(), 10);
        EXPECT_EQ(Lost(duel.foe), lost);
    }
    // Both rounds were cut short, yet only one error is logged. The exchange also empties the log.
    EXPECT_EQ(std::exchange(log.errors, {}).size(), 1u);
}

TEST_F(OneHitTest, DamageIsReducedByDefenceAndRounded) {
    const struct {
        float attack, defence;
        std::vector<ProjectileTag> tags;
        // Defence 50 halves 10 to 5 unless the tag ignores it. Positive damage never falls below
        // 1, so 0.2 gives 1. Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4.
        // Negative and NaN damage both end as 0.
        float lost;
    } cases[] = {{10, 50, {}, 5}, {10, 50, {ProjectileTag::IgnoreDefense}, 10},       {0.2f, 0, {}, 1}, {2.5f, 0, {}, 2}, {3.5f, 0, {}, 4},
                 {-3, 0, {}, 0},  {std::numeric_limits<float>::quiet_NaN(), 0, {}, 0}};
    for (const auto& [attack, defence, tags, lost] : cases) {
        Duel duel;
        // With an attack value of 1, the attack rate is the raw damage before defence.
        Set(duel.hero, Stat::attackValue, 1);
        Set(duel.foe, Stat::defenseValue, defence);
        duel.blow.attackRate.SetBaseValue(attack);
        duel.blow.tags = tags;
        duel.blow.ManualDamage(duel.foe);
        EXPECT_EQ(Lost(duel.foe), lost) << attack << " against " << defence;
    }
}

TEST_F(OneHitTest, HealthStopsAtZeroAndTheExcessDamageIsRecorded) {
    Duel duel;
    duel.foe.status->SetHP(15);
    duel.blow.SetDamageValue(40);
    // Only 15 health was left, but the hit still reports the full 40.
    EXPECT_EQ(duel.blow.ManualDamage(duel.foe).TotalValue(), 40);
    EXPECT_EQ(duel.foe.status->HP(), 0);

    // The damage value is held as a rate of the attack value, so an attack of 0 has no valid
    // quotient. The rate must then be 0 and not infinity.
    Set(duel.hero, Stat::attackValue, 0);
    duel.blow.SetDamageValue(40);
    EXPECT_EQ(duel.blow.attackRate.FinalValue(), 0);
}

TEST_F(OneHitTest, ADodgedHitDealsNoDamageEvenIfItsRateIsIncreased) {
    Duel duel;
    Set(duel.foe, Stat::dodgeRate, 100);
    // This listener also runs for a dodged hit, so tripling the rate must not bring the damage
    // back. Once dodging is ignored, the same listener turns 10 into 30.
    duel.target.onBeDamagedAmending.AddListener(0, &duel.foe, [](BeHurtInfo& info) { info.damageInfo.SetDamageRate(3); });
    duel.blow.ManualDamage(duel.foe);
    EXPECT_EQ(Lost(duel.foe), 0);
    duel.blow.AddTag(ProjectileTag::IgnoreDodge);
    duel.blow.ManualDamage(duel.foe);
    EXPECT_EQ(Lost(duel.foe), 30);
}

TEST_F(OneHitTest, HitStrengthAboveTheSuperArmorIsTheDurationOfTheFlinch) {
    Duel duel;
    // Equal values are not enough to break the armor. The first two hits stay armored, and hasPush
    // only chooses between the two armored types. At 0.8 against 0.5 the foe flinches for the
    // difference, 0.3.
    duel.body.superArmor = duel.blow.hitRate = 0.5f;
    EXPECT_EQ(duel.blow.ManualDamage(duel.foe).type, HurtType::SAHasPush);
    duel.body.hasPush = false;
    EXPECT_EQ(duel.blow.ManualDamage(duel.foe).type, HurtType::SuperArmor);
    duel.blow.hitRate = 0.8f;
    EXPECT_EQ(duel.blow.ManualDamage(duel.foe).type, HurtType::BeHurt);
    EXPECT_NEAR(duel.body.hurtTime, 0.3f, 1e-5f);
}

TEST_F(OneHitTest, ADamageTemplateCanBeUsedAgainDuringItsOwnHit) {
    Duel duel;
    BattleObjectTrigger& foes = Volume(duel.foe, R"("DamageBattleComponent": {})", {9, 0, 0});
    // The counter-hit uses the same damage ID while the first hit is still running. It strikes the
    // hero's body, not this one, so it does not call this listener again.
    duel.body.onHurting.Add(&duel.foe, [&] { DealDamage(directDamageID, foes, duel.hero, 3); });
    // After the nested hit, whose attacker was the foe, the outer hit must still name the hero as
    // its source.
    duel.attacker.onDamageOver.Add(&duel.foe, [&](BeHurtInfo& info) { EXPECT_EQ(info.damage->HandleTotal(), &duel.hero); });
    DealDamage(directDamageID, *duel.blow.battleObject, duel.foe, 7);
    EXPECT_EQ(Lost(duel.foe), 7);
    EXPECT_EQ(Lost(duel.hero), 3);

    // An unknown ID makes the call return false and log an error.
    EXPECT_FALSE(DealDamage(99, foes, duel.hero, 3));
    EXPECT_FALSE(std::exchange(log.errors, {}).empty());
}

// One heal is 5 plus a tenth of 100 health, shown as a single +15. The invincible character is
// healed as well, while the dead one stays dead.
TEST_F(OneHitTest, AHealAppliesOnceWithOneNumberAndNotToTheDead) {
    Character &healer = Hero({9, 0, 0}), &hurt = Foe(), &dead = Foe({0.5f, 0, 0}), &far = Foe({4, 0, 0});
    for (Character* each : {&hurt, &far}) each->status->SetHP(50);
    dead.Eliminate();
    hurt.battleObjectManager->OpenAllBodyInvincible();
    NumberShowManager::EnqueueAddHP().Add(&healer, [&](const Character*, Vec3, int amount) { trace(Format("+{0}", amount)); });
    hurt.battleObjectManager->onBeHealedOver.Add(&healer, [&] { trace("healed"); });
    healer.battleObjectManager->onHealOver.Add(&healer, [&] { trace("over"); });

    BattleObjectTrigger& pool = Volume(healer, R"("HealingBattleComponent": { "healValue": 5, "healRate": 0.1 })");
    engine.Run(0.5);
    EXPECT_EQ(trace.Take(), "+15 healed over");
    EXPECT_TRUE(dead.IsDead());

    pool.Get<HealingBattleComponent>()->range = 5;
    // Reopening lets the pool heal someone it has already healed. The near character goes from 65
    // to 80, and the wider range now brings the far one from 50 to 65.
    pool.Reopen();
    engine.Run(0.5);
    EXPECT_EQ(hurt.status->HP(), 80);
    EXPECT_EQ(far.status->HP(), 65);
}

TEST_F(OneHitTest, ASummingBodyShowsItsTotalDamage) {
    Duel duel;
    Character& dummy =
        Dummy(R"({ "include": "dummy", "own": ["Enemy"], "children": [ { "name": "Hurt", "SummingBeDamagedBattleComponent": {} } ] })", {});
    // The last body in the list is taken as the summing one, since the included dummy may have
    // bodies of its own.
    BeDamagedBattleComponent& body = *dummy.GetObject().AllInChildren<BeDamagedBattleComponent>().back();
    for (int hit = 0; hit < 3; ++hit) duel.blow.ManualDamage(body, dummy);
    EXPECT_EQ(GetByName(ViewOf(body), "sum"), "30.0");
}

}  // namespace

}  // namespace tallivar
