/*
 * Checks which events reach the rules during hits, casts, level-ups and movement, and in which
 * order. Each test first registers rules on the hero that write the names of their events into a
 * shared trace, then triggers the action and compares the complete text of the trace. The
 * comparison therefore also fails on a missing, repeated or misplaced event. Taking the text
 * starts a new record, so one test can check several actions in turn.
 */
#include "engine/core/The.h"
#include "engine/core/fields/Json.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/Trace.h"

// The mocking library defines a macro with the same name.
#undef ACTION
#include "game/battle/rules/language/Access.h"

namespace tallivar {

namespace rules {
// Makes the trace callable from the text of a rule, which is how the rules built in Hear report
// back.
ACTION(TraceEvent, "", "", In<String> name) { The<Trace>()(name()); }
}  // namespace rules

namespace {

// The events that characters raise for the rules, and their order.
class RuleEvents : public RunTest {
protected:
    RuleEvents() {
        Begin();
        Hero().castProjectileManager->OpenCantAutoAttack();
    }

    // Adds one rule per event, all to the hero. For OnTotalDead the text becomes {"on":
    // ["OnTotalDead"], "do": ["TraceEvent('OnTotalDead')"]}, because doubled braces stand for
    // single ones in the format.
    void Hear(std::initializer_list<const char*> events) {
        for (const char* event : events) {
            const Json rule = Json::Parse(Format(R"json({{ "on": ["{0}"], "do": ["TraceEvent('{0}')"] }})json", event));
            Hero().affixesManager->AddAffixesEffect(AffixesEffectDataManager::instance()->AddTrigger(++lastId_, rule).ID);
        }
    }

    static void Set(CharacterTotalController& who, CharacterStatusType type, float value) {
        who.status->GetStatusByType(type)->SetBaseValue(value);
    }

    Trace& trace = The<Trace>();

private:
    // Incremented before use, so the first rule of a test gets 900001 and no two rules of a test
    // share an ID.
    int lastId_ = 900000;
};

TEST_F(RuleEvents, OfAHitAreRaisedBetweenTheStagesThatChangeIt) {
    Hear({"BeforeOnTotalDamage", "BeforeTotalBeDamage", "OnDamageCritical", "OnTotalDamage", "OnTotalBeDamage", "OnDamageDodged",
          "OnTotalAttack", "OnTotalBeAttack", "OnTotalDead"});
    CharacterTotalController& sigh = Spawn("sigh", 6, 0);
    // These listeners write to the same trace as the rules, so the bracketed stages show between
    // which events the hit can be changed.
    Hero().battleObjectManager->onDamageAmending.AddListener(0, [&] { trace("[attacker]"); });
    sigh.battleObjectManager->onBeDamagedAmending.AddListener(0, [&] { trace("[target]"); });
    sigh.battleObjectManager->onBeDamagedFinalAmending.AddListener(0, [&] { trace("[final]"); });
    sigh.battleObjectManager->onBeDamageDead.Add(&sigh, [&] { trace("[killed]"); });
    DamageBattleComponent& blow = *Hero().battleObjectManager->attacklist[0].damage;
    blow.attackRate.SetBaseValue(9);

    // A certain dodge leaves out both damage events, but the attack events and the final stage
    // still follow.
    Set(sigh, CharacterStatusType::dodgeRate, 100);
    blow.ManualDamage(sigh);
    EXPECT_EQ(trace.Take(),
              "[attacker] BeforeOnTotalDamage BeforeTotalBeDamage [target] OnDamageDodged OnTotalAttack OnTotalBeAttack [final]");

    Set(sigh, CharacterStatusType::dodgeRate, 0);
    // Forces the critical hit instead of leaving it to chance. This blow must also kill, or the
    // last two entries would be missing.
    blow.fixedCriticle = true;
    blow.ManualDamage(sigh);
    EXPECT_EQ(trace.Take(),
              "[attacker] BeforeOnTotalDamage BeforeTotalBeDamage OnDamageCritical [target] OnTotalDamage OnTotalBeDamage "
              "OnTotalAttack OnTotalBeAttack [final] OnTotalDead [killed]");
}

TEST_F(RuleEvents, OfACastAreRaisedForTheMainWeaponAndThenForEachOther) {
    Hear({"OnPreCastMainProjectile", "OnCastMainProjectile", "OnCastAnyProjectile", "OnCreateProjectile"});
    CharacterCastProjectileManager& casting = *Hero().castProjectileManager;
    // Gives CastAll a second component to cast. The first cast raises all four events, the second
    // only the last two.
    casting.components.push_back(casting.MainComponent);
    casting.CastAll(0);
    EXPECT_EQ(trace.Take(),
              "OnPreCastMainProjectile OnCastMainProjectile OnCastAnyProjectile OnCreateProjectile OnCastAnyProjectile OnCreateProjectile");
}

TEST_F(RuleEvents, OfALevelUpEndWithTheAttributesInTheLateUpdate) {
    Hear({"OnCharacterAddExp", "OnCharacterLevelUp", "OnCharacterMainAttributeChanged", "OnTotalRecoverHp"});
    Hero().status->AddExp(25);
    EXPECT_EQ(trace.Take(), "OnCharacterAddExp OnCharacterLevelUp");
    // The attribute events aren't raised by AddExp itself but only once the game runs on.
    app.Run(0.1);
    EXPECT_EQ(trace.Take(),
              "OnTotalRecoverHp OnCharacterMainAttributeChanged OnCharacterMainAttributeChanged OnCharacterMainAttributeChanged");
}

TEST_F(RuleEvents, OfMovementAreRaisedOnceSmallStepsHaveAddedUp) {
    Hear({"OnParentGameObjectMoveDelta"});
    Hero().triggerMove = true;
    // The steps add up to 0.004, 0.008 and 0.012, and only the third is reported. The sum then
    // starts again, so the fourth step is silent.
    for (const char* told : {"", "", "OnParentGameObjectMoveDelta", ""}) {
        Hero().GetObject().SetPosition(Hero().Position() + Vec3(0.004f, 0, 0));
        app.Run(0.2);
        EXPECT_EQ(trace.Take(), told);
    }
}

}  // namespace

}  // namespace tallivar
