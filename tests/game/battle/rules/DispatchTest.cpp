// Tests which rules run when an event is raised and in what order, and how rules are added and removed meanwhile.
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/run/VSTimer.h"
#include "tests/game/battle/rules/RuleArena.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class Dispatch : public RuleArena {
protected:
    // Sets the run's clock to an absolute time. Cooldowns are measured on this clock, so tests can
    // jump to just before and exactly to their end.
    static void SetClock(float seconds) { Session().Timer->RestoreTime(seconds, 0); }
};

TEST_F(Dispatch, ChecksCooldownChanceAndConditionsBeforeStartingTheCooldown) {
    // Loud writes its first argument to the trace and yields the second, so the trace shows which
    // expressions were evaluated and in what order.
    Context* rule =
        Listen(R"json("variables": { "chance": 1.0, "holds": false }, "chance": "Loud('chance', chance)", "cooldown": "Loud(cooldown, 2)",
                              "if": ["Loud(first, 1) > 0 and holds", "Loud(second, 1) > 0"], "do": ["Say(acts)"])json");
    int announced = 0;
    const Object listener;
    // Counts the announcements for this rule alone, since other rules may be announced through the
    // same event.
    Visitor::EventCenter()->AddListener(AFFIXEEFFECT_TRIGGER, &listener, [&](Context* fired) { announced += fired == rule; });

    SetClock(10);
    // The first condition fails, so the second is not evaluated and no cooldown starts. The rule
    // can therefore fire in the next line at the same clock time.
    EXPECT_THAT(Fire(), ElementsAre("chance", "first"));
    rule->Trigger->GetLocalVariable("holds")->value = true;
    EXPECT_THAT(Fire(), ElementsAre("chance", "first", "second", "cooldown", "acts"));
    SetClock(11.9f);
    // The cooldown began at 10 and lasts 2, so it still has 0.1 to go. It is checked before the
    // chance, which is why the trace stays empty.
    EXPECT_THAT(Fire(), IsEmpty());
    EXPECT_NEAR(rule->Trigger->RemainingCD(), 0.1f, 1e-4f);
    SetClock(12);
    // A negative chance cannot succeed, and the conditions are then skipped. The cooldown ended
    // exactly at 12, or the chance would not have been evaluated at all.
    rule->Trigger->GetLocalVariable("chance")->value = -1.f;
    EXPECT_THAT(Fire(), ElementsAre("chance"));
    EXPECT_EQ(announced, 1);
}

TEST_F(Dispatch, ANewRuleMayStartInCooldown) {
    // The clock must be set before the rule is added, as its starting cooldown counts from that
    // moment: 12 + 5 = 17.
    SetClock(12);
    Listen(R"json("cooldown": 1, "startCooldown": 5, "do": ["Say(acts)"])json");
    SetClock(16.9f);
    EXPECT_THAT(Fire(), IsEmpty());
    SetClock(17);
    EXPECT_THAT(Fire(), ElementsAre("acts"));
}

TEST_F(Dispatch, ASingleUseRuleFiresOnceAndIsRemovedAtTheEndOfTheFrame) {
    Attach(Write(R"json({ "on": ["OnTotalRemoveAffixes"], "if": ["mine"], "do": ["Say(removed)"] })json"));
    // FireAgain raises the same event while the rule is running. The rule must already count as
    // used by then, or it would say "acts" twice.
    Context* rule = Listen(R"json("once": true, "do": ["Say(acts)", "FireAgain"])json");
    const int id = rule->Trigger->ID();
    EXPECT_THAT(Fire(), ElementsAre("acts"));
    EXPECT_THAT(Fire(), IsEmpty());
    // The used rule stays attached until the frame ends. Only then is the removal event raised, to
    // which the rule above replies, and the context goes back to the pool.
    EXPECT_TRUE(Hero().affixesManager->HasAffixesEffect(id));

    app.Step();
    EXPECT_THAT(Said(), ElementsAre("removed"));
    EXPECT_FALSE(Hero().affixesManager->HasAffixesEffect(id));
    EXPECT_TRUE(rule->IsInPool());
}

TEST_F(Dispatch, EachInstanceHasItsOwnUnitAndVariables) {
    Character& sigh = Target(3);
    const int id = Write(R"json({ "on": ["OnTakeRewardItem"], "variables": { "count": 0 }, "if": ["mine"],
                              "do": ["SayWhole(IntVariableModify(count, Add, 1))"] })json");
    Attach(id);
    Attach(id, sigh);
    // Both characters carry the same rule id, but "mine" limits each instance to events of its own
    // unit. A shared counter would give 3 for the last event instead of 1.
    EXPECT_THAT(Fire(Hero()), ElementsAre("1"));
    EXPECT_THAT(Fire(Hero()), ElementsAre("2"));
    EXPECT_THAT(Fire(sigh), ElementsAre("1"));

    // The rule is removed together with its character.
    const int before = Dispatcher().ActiveTriggerCount();
    DestroyNow(sigh.GetObject());
    EXPECT_EQ(Dispatcher().ActiveTriggerCount(), before - 1);
}

TEST_F(Dispatch, ARuleAddedDuringAnEventDoesNotReceiveItEvenInAReusedContext) {
    Listen(R"json("once": true, "do": ["Say(first)", "Hook(0)"])json");
    Context* second = Listen(R"json("do": ["Say(second)"])json");
    Listen(R"json("do": ["Say(third)"])json");
    // Removing the second rule frees its context at once, and the new rule receives that same
    // context. The event still under way has the context in its list, so it must notice that the
    // rule inside has changed and skip it.
    The<RuleProbe>().hook = [&](int) {
        Hero().affixesManager->RemoveAffixesEffect(second->Trigger->ID());
        EXPECT_EQ(Listen(R"json("do": ["Say(newcomer)"])json"), second);
    };
    EXPECT_THAT(Fire(), ElementsAre("first", "third"));
    // The first rule was for single use and is gone. The newcomer comes last, in the order of
    // adding, and not in the place its context had before.
    EXPECT_THAT(Fire(), ElementsAre("third", "newcomer"));
}

TEST_F(Dispatch, ARuleDisposedWhileRunningKeepsItsVariablesUntilItEnds) {
    Context* rule = Listen(R"json("variables": { "word": "still" }, "do": ["Hook(0)", "Say(word)"])json");
    // The rule removes itself between its two actions. Its variables must survive until the second
    // one has read "word".
    The<RuleProbe>().hook = [&](int) { Hero().affixesManager->RemoveAffixesEffect(rule->Trigger->ID()); };
    EXPECT_THAT(Fire(), ElementsAre("still"));
    // The rule stops being active at once, but its context returns to the pool only with the next
    // step, since it was still running when disposed.
    EXPECT_FALSE(Dispatcher().HasActiveTriggers(On::OnTakeRewardItem));
    EXPECT_FALSE(rule->IsInPool());
    app.Step();
    EXPECT_TRUE(rule->IsInPool());
}

TEST_F(Dispatch, AnErrorStopsOnlyItsRuleAndIsLoggedOnce) {
    Listen(R"json("do": [{ "ForeachIntListControl": { "list": [1, 2, 3], "actions": [
                      { "ForeachIntListControl": { "list": [7], "actions": ["SayWhole(Int_CurrentForeachValue)"] } },
                      "SayWhole(Int_CurrentForeachValue)",
                      { "IfElseControl": { "condition": "Int_CurrentForeachValue == 2", "ifActions": ["FailNow"] } } ] } },
                     "Say(never)"])json");
    Listen(R"json("do": ["SayWhole(Int_CurrentForeachValue)"])json");
    // The inner loop says 7 and then gives the outer value back, so 1 and 2 follow. The failure at
    // 2 skips the 3 and the last action. The second rule still runs and reads 0, so the
    // interrupted loops leave no value behind.
    EXPECT_THAT(Fire(), ElementsAre("7", "1", "7", "2", "0"));
    Fire();
    EXPECT_THAT(TakeError(), testing::AllOf(HasSubstr("Trigger ID=900001 Type=OnTakeRewardItem"), HasSubstr("there is no luck")));
}

TEST_F(Dispatch, ARuleThatRaisesItsOwnEventTwiceIsStopped) {
    Listen(R"json("do": ["Say(again)", "FireAgain", "FireAgain"])json");
    // Each level says "again" once on the way down. The error at the deepest level ends the whole
    // chain; if each level went on to its second FireAgain, there would be far more lines than
    // levels.
    EXPECT_EQ(Fire().size(), AffixesEffectGameManager::deepestNesting);
    EXPECT_THAT(TakeError(), HasSubstr("32 deep"));
    // The same count again shows that the nesting depth is back at zero after the error.
    EXPECT_EQ(Fire().size(), AffixesEffectGameManager::deepestNesting);
}

TEST_F(Dispatch, ClearingAlsoRemovesRulesThatItsEventsAdd) {
    // Starts from an empty list, so that the count of zero at the end speaks for the rules added
    // here.
    Hero().affixesManager->ClearAffixesEffect();
    const int stubborn = Write(R"json({ "on": ["OnTotalRemoveAffixes"], "do": ["Hook(0)"] })json");
    int comebacks = 3;
    The<RuleProbe>().hook = [&](int) {
        // The rule answers removal by attaching itself anew, three times at most. Clearing must go
        // on until none is left, and the limit lets it end.
        if (comebacks-- > 0) Attach(stubborn);
    };
    Context* first = Attach(stubborn);
    // Two equal additions to the same value must both count, 10 + 5 + 5 = 20, and clearing must
    // undo both.
    Do(R"json("ModifyUnitStatusAdd(me, attackValue, 5)", "ModifyUnitStatusAdd(me, attackValue, 5)")json");
    EXPECT_EQ(StatOf(Hero(), Stat::attackValue), 20);

    Hero().affixesManager->ClearAffixesEffect();
    EXPECT_EQ(Dispatcher().ActiveTriggerCount(), 0);
    EXPECT_TRUE(first->IsInPool());
    EXPECT_EQ(StatOf(Hero(), Stat::attackValue), 10);
}

TEST_F(Dispatch, UnregisteringARuleWithoutACharacterDisposesIt) {
    const int id = Write(R"json({ "on": ["OnTakeRewardItem"], "do": ["Say(bare)"] })json");
    // Registered directly with the dispatcher, the rule belongs to no character whose removal
    // could dispose it.
    Context* bare = Dispatcher().RegisterAffixesEffect(Dispatcher().CreateAffixesEffectByID(id));
    EXPECT_THAT(Fire(), ElementsAre("bare"));
    Dispatcher().UnRegisterAffixesEffect(*bare->Trigger);
    EXPECT_THAT(Fire(), IsEmpty());
    EXPECT_TRUE(bare->IsInPool());
    // A second return is refused. Otherwise the pool could hand the same context to two rules.
    EXPECT_FALSE(Dispatcher().ReturnTriggerContextToPool(bare));
}

TEST_F(Dispatch, NoRuleOutlivesItsRun) {
    Listen(R"json("do": ["Say(acts)"])json");
    // The first rule is attached to the hero, this one to nobody, so a new run has to remove it by
    // itself. The null entries in the summary show the missing owner.
    Dispatcher().RegisterAffixesEffect(
        Dispatcher().CreateAffixesEffectByID(Write(R"json({ "on": ["OnTakeRewardItem"], "do": ["Say(bare)"] })json")));
    EXPECT_THAT(Dispatcher().GetActiveTriggerDebugSummary(99), HasSubstr("id=900002,total=null,addTrigger=null"));
    EXPECT_THAT(Fire(), ElementsAre("acts", "bare"));
    BeginQuietly();
    EXPECT_THAT(Fire(), IsEmpty());
}

}  // namespace
}  // namespace tallivar
