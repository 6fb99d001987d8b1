// Tests the heroes' special attacks in a real run.
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "tests/game/battle/skills/CasterTest.h"

namespace tallivar {
namespace {

class SpecialAttacks : public ActionTest {
protected:
    static constexpr std::array all{"neva 101", "neva 102", "neva 103", "odo 201", "odo 202",
                                    "odo 203",  "wick 301", "wick 302", "wick 303"};

    // The two added rules do nothing themselves. They only make the release and the end of a
    // special attack visible to a listener, under the numbers 9901 and 9902.
    SpecialAttacks()
        : ActionTest({{"rules/9901-released.json", R"({ "on": ["OnTotalReleaseSpecialSkill"], "do": [] })"},
                      {"rules/9902-cast.json", R"({ "on": ["OnTotalReleaseSpecialSkillEnd"], "do": [] })"}}) {}

    // Starts a new run and waits until the attack can be used. Critical hits are switched off so
    // that the damage is the same every time, and each hit goes into the trace as a rounded
    // number. Assigning hits_ replaces the subscription to the hero of the run before.
    void BeginReady(std::string_view special) {
        BeginWith(special);
        Hero().status->GetStatusByType(CharacterStatusType::critRate)->SetBaseValue(0);
        hits_ =
            Hero().battleObjectManager->onDamageOver.Add([this](BeHurtInfo& hit) { trace(Format("{0}", RoundToInt(hit.TotalValue()))); });
        EXPECT_TRUE(Special().IsSkillCD()) << "not in the first seconds of a run";
        EXPECT_TRUE(GetsReady());
        Pass(0.1f);
    }

    // Gives up one second after the longest wait that the cooldown allows, and then returns false.
    bool GetsReady() {
        return RunUntil([] { return !Special().IsSkillCD(); }, Special().CDTime + 1);
    }

    Character& Target(std::string_view creature, float x, float z) {
        Character& target = Puppet(creature, x, z);
        MakeTough(target);
        return target;
    }

    static HAtkSkillBase& Special() { return *Hero().hAtkManager->hAtkBase; }

    Trace trace;

private:
    Subscription hits_;
};

TEST_F(SpecialAttacks, DealTheirDamageToAGrudge) {
    const struct {
        const char* special;
        float distance;
        const char* damage;
    } cases[] = {{"neva 101", 2.5f, "17"}, {"neva 102", 2.5f, "2 2 2 2 2"}, {"odo 201", 6, "8 8"},   {"odo 202", 2.5f, "29"},
                 {"wick 301", 7, "6"},     {"neva 103", 2.5f, "5 5 5 5 5"}, {"odo 203", 3, "10 10"}, {"wick 303", 4, "6 6 6 6 6 6"}};
    for (const auto& each : cases) {
        BeginReady(each.special);
        Target("grudge", each.distance, 0);
        Tap(specialButton);
        Pass(6);
        // The trace has one number for each hit, so it fixes how many hits there are as well as
        // their strength, and an additional hit would fail the test.
        EXPECT_EQ(trace.Take(), each.damage) << each.special;
        EXPECT_THAT(LentEntities(), testing::IsEmpty());
    }
}

TEST_F(SpecialAttacks, HitExactlyAsFarAsTheirRingsShow) {
    constexpr float hurtRadius = 0.6f;
    const struct {
        const char* special;
        float ahead, radius;
    } cases[] = {{"neva 101", 0, 2.6f}, {"neva 102", 1, 2.5f}, {"odo 202", 0, 3}};
    for (const auto& each : cases) {
        BeginReady(each.special);
        // A ring touches an enemy whose edge reaches into it, so the limit is the radius plus 0.6.
        // For "neva 101" that is 3.2: one enemy stands at 3.1 on one side and must be hit, the
        // other at 3.3 on the opposite side and must not.
        const Character& inside = Target("hearsay", each.ahead, each.radius + hurtRadius - 0.1f);
        const Character& outside = Target("hearsay", each.ahead, -each.radius - hurtRadius - 0.1f);
        Tap(specialButton);
        Pass(1);
        EXPECT_LT(inside.status->HPRATE(), 1) << each.special;
        EXPECT_EQ(outside.status->HPRATE(), 1) << each.special;
    }
}

TEST_F(SpecialAttacks, TheAnchorAndThePrompterThrowBackTheLampShrinksAndTheWeightStuns) {
    const auto after = [&](const char* special, float seconds) -> Character& {
        BeginReady(special);
        Character& target = Target("hearsay", 2, 0);
        Tap(specialButton);
        Pass(seconds);
        return target;
    };
    EXPECT_NEAR(WayFrom(middle, after("neva 101", 1.5f)), 4, 0.5f);
    EXPECT_NEAR(WayFrom(middle, after("wick 302", 0.5f)), 3.8f, 0.3f);
    EXPECT_TRUE(IsIn("Dazed", after("odo 202", 1.2f)));

    const SceneObject& lit = after("neva 102", 0.4f).GetObject();
    // RunUntil is expected to fail here: in 4.8 seconds the scale must never leave 0.8. If one
    // dose ended before the next began, the enemy would grow for a moment and the condition would
    // come true.
    EXPECT_FALSE(RunUntil([&] { return !Approximately(lit.LocalScale().x, 0.8f); }, 4.8f)) << "without a gap between two doses";
    Pass(1);
    EXPECT_FLOAT_EQ(lit.LocalScale().x, 1);
}

TEST_F(SpecialAttacks, TheAnchorThrowsTheDeadAsFarAsTheLiving) {
    BeginReady("neva 101");
    // This one isn't made tough, so the hit itself kills it and it has to fly as a dead body. The
    // other survives the hit and is killed once it has passed 2.2 on its way out.
    const Character& killed = Puppet("sigh", 2, 0);
    Character& dyingOnTheWay = Target("sigh", -2, 0);
    Tap(specialButton);
    ASSERT_TRUE(RunUntil([&] { return WayFrom(middle, dyingOnTheWay) > 2.2f; }));
    dyingOnTheWay.Eliminate();
    Pass(0.35f);
    ASSERT_TRUE(killed.IsDead());
    EXPECT_NEAR(WayFrom(middle, killed), 4, 0.5f);
    EXPECT_NEAR(WayFrom(middle, dyingOnTheWay), 4, 0.5f);
}

TEST_F(SpecialAttacks, HaulPullsEnemiesFromAllSidesButNotBosses) {
    BeginReady("odo 201");
    middle = {0, 0, -3};
    Character& hearsay = Target("hearsay", 7, 0);
    for (int side = 0; side < 8; ++side) {
        const Vec3 place = RotateAroundYAxis({7, 0, 0}, 45.f * side);
        Put(Hero(), 0, 0);
        Put(hearsay, place.x, place.z);
        Frames(2);
        Tap(specialButton);
        // Has to outlast the cooldown as well as the pull. If the next tap came too early, the
        // enemy would stay 7 away and fail the check for the next side.
        Pass(7.5f);
        EXPECT_THAT(WayFrom(Hero().Position(), hearsay), testing::AllOf(testing::Ge(1.5f), testing::Le(3))) << side;
    }

    hearsay.Eliminate();
    const Character& boss = Target("last_ferry", 6, 0);
    Pass(0.5f);
    const Vec3 stand = boss.Position();
    Tap(specialButton);
    Pass(1.5f);
    EXPECT_LT(boss.status->HPRATE(), 1);
    EXPECT_LT(WayFrom(stand, boss), 0.05f);
}

TEST_F(SpecialAttacks, PrompterDoublesTheNumberOfDarts) {
    for (const bool hasUmbrella : {false, true}) {
        BeginReady("wick 302");
        if (hasUmbrella) Qa("/adde 403 1");
        const auto darts = [] { return 1 + Hero().status->FinalValue(CharacterStatusType::split); };
        // Read after the umbrella has been added, so the doubling is measured against the number
        // of darts that the hero has with it.
        const float before = darts();
        Tap(specialButton);
        Pass(3);
        EXPECT_FLOAT_EQ(darts(), 2 * before);
        Pass(0.5f);
        EXPECT_FLOAT_EQ(darts(), before);
    }
}

TEST_F(SpecialAttacks, ArePaidForOnceWhateverInterruptsThem) {
    const auto pause = [&] {
        Play("open UI_Win_Option");
        Pass(8);
        Play("close UI_Win_Option");
    };
    // Does to a skill what death and revive do, without the timeline and the window between them.
    const auto dieAndRevive = [&] {
        SkillStateBehaviour::OnSkillInterrupts(Hero());
        Hero().ReviveHandle();
    };
    // The last entry does nothing, like the first. It comes after the death to check that the
    // attack works as usual in the life that follows. The order of the entries therefore matters,
    // as all of them share one run.
    const std::pair<const char*, std::function<void()>> mishaps[] = {
        {"nothing", [] {}}, {"a dodge", [&] { Tap(dodgeButton); }}, {"a pause", pause}, {"a death", dieAndRevive}, {"a next life", [] {}}};

    for (const char* special : all) {
        BeginReady(special);
        const Object listener;
        Trace events;
        std::optional<float> paidAt;
        Hero().affixesManager->AddAffixesEffect(9901);
        Hero().affixesManager->AddAffixesEffect(9902);
        Visitor::EventCenter()->AddListener(AFFIXEEFFECT_TRIGGER, &listener, [&](AffixesEffectTriggerContext* rule) {
            // The moment of release is noted as the time of payment. The second condition keeps
            // out any rules of the run with lower numbers.
            if (rule->Trigger->ID() == 9901) paidAt = Charges::Now();
            if (rule->Trigger->ID() > 9900) events(rule->Trigger->ID() == 9901 ? "released" : "cast");
        });

        for (const auto& [name, mishap] : mishaps) {
            SCOPED_TRACE(Format("{0}, {1}", special, name));
            paidAt.reset();
            Tap(specialButton);
            ASSERT_TRUE(RunUntil([&] { return paidAt; }, 1));
            mishap();
            Pass(1);
            // A tap during the cooldown must have no effect. If it released the attack again, the
            // events below would hold a second pair.
            Tap(specialButton);
            ASSERT_TRUE(GetsReady());
            // The cooldown runs from the release, not from the end of the attack, and no mishap
            // may shorten or restart it. An interrupted attack also has to report its end once, as
            // the events show.
            EXPECT_NEAR(Charges::Now() - *paidAt, Special().CDTime, 0.05f);
            EXPECT_EQ(events.Take(), "released cast");
            EXPECT_THAT(LentEntities(), testing::IsEmpty());
            EXPECT_TRUE(CanBeHit());
        }
    }
}

TEST_F(SpecialAttacks, ADodgeAfterTheFirstLanternOrLightCostsNoneOfTheOthers) {
    for (const auto& [special, count] : {std::pair("neva 103", 3), {"wick 303", 6}}) {
        BeginReady(special);
        Tap(specialButton);
        // The size is checked first because the list is empty until the attack has lent its first
        // entity. The dodge then comes while the first one is releasing, and the others must
        // appear all the same.
        ASSERT_TRUE(RunUntil([] { return LentEntities().size() > 0 && LentEntities()[0]->Releasing(); }, 1));
        Tap(dodgeButton);
        Pass(0.1f);
        EXPECT_TRUE(IsIn("Dodge")) << special;
        EXPECT_EQ(LentEntities().size(), count) << special;
    }
}

TEST_F(SpecialAttacks, ThreeLanternsCircleNevaWhereverSheGoes) {
    BeginReady("neva 103");
    Tap(specialButton);
    Pass(0.8f);
    Stick({1, 0});
    Tap(dodgeButton);
    for (int look = 0; look < 5; ++look) {
        Pass(0.5f);
        EXPECT_EQ(LentEntities().size(), 3);
        Vec3 sum;
        for (const Loan<SkillEntityBase>& lantern : LentEntities()) {
            const Vec3 way = RemoveY(lantern->GetObject().Position() - Hero().Position());
            EXPECT_NEAR(glm::length(way), 2.2f, 0.3f);
            sum += way;
        }
        // Three arrows of equal length, a third of a round apart, add up to zero. Two lanterns on
        // the same side would leave a sum of about the radius or more.
        EXPECT_LT(glm::length(sum), 0.5f) << "a third of a round apart";
        if (look == 3) Session().Wave->JumpToWave(4);  // in the next room
    }
}

TEST_F(SpecialAttacks, OdoChargesWhereTheStickPointsBehindHisBowWaveAndComesBack) {
    BeginReady("odo 203");
    constexpr float waveAhead = 1.5f;
    const struct {
        const char* name;
        Vec2 stick;
        Vec3 way;
        float slower;
    } cases[] = {{"without a push", {}, {1, 0, 0}, 1},
                 {"left", {-1, 0}, {-1, 0, 0}, 1},
                 {"up", {0, 1}, {0, 0, 1}, 1},
                 {"down", {0, -1}, {0, 0, -1}, 1},
                 {"slowed", {1, 0}, {1, 0, 0}, 0.5f}};
    middle = {0, 0, -3};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        Put(Hero(), 0, 0);
        // The base value is multiplied in place and never restored, so a slower hero stays slow
        // for the rows after it. That is why the slowed case comes last.
        Hero().motor->maxMoveSpeedBase.SetBaseValue(Hero().motor->maxMoveSpeedBase.BaseValue() * each.slower);
        Stick(each.stick);
        Tap(specialButton);
        Pass(0.4f);
        const SceneObject& wave = *LentEntities().at(0)->GetObject().Child("Art");
        // The wave keeps its distance of 1.5 on the side to which Odo is moving: on the way out
        // that is along the push, and on the way back against it, hence the minus sign in the
        // later check.
        EXPECT_LT(glm::distance(RemoveY(wave.Position()), RemoveY(Hero().Position()) + each.way * waveAhead), 0.1f);
        Pass(0.1f);
        EXPECT_NEAR(glm::dot(Hero().Position() - middle, each.way), 5 * each.slower, 1);
        Pass(0.35f);
        EXPECT_LT(glm::distance(RemoveY(wave.Position()), RemoveY(Hero().Position()) - each.way * waveAhead), 0.1f) << "on the way back";
        // Let go before the charge ends, or Odo would walk off as soon as he can move again and
        // miss the check at the middle.
        Stick({});
        Pass(0.4f);
        EXPECT_LT(WayFrom(middle), 0.5f);
        ASSERT_TRUE(GetsReady());
    }
}

TEST_F(SpecialAttacks, OdoCanStayWhereHisChargeHasLedHimAndAWallStopsHim) {
    BeginReady("odo 203");
    Tap(specialButton);
    Pass(0.52f);
    // By now the charge has reached its far end, about 5 away, and would lead him back. The dodge
    // cancels the return and has to take the wave away too.
    Tap(dodgeButton);
    Pass(0.6f);
    EXPECT_GT(WayFrom(middle), 1);
    EXPECT_THAT(LentEntities(), testing::IsEmpty());
    ASSERT_TRUE(GetsReady());

    Hero().GetObject().SetPosition({9, 0, -3});
    Stick({1, 0});
    Tap(specialButton);
    Pass(0.5f);
    // Without the wall, a charge of about 5 from x = 9 would end near 14.
    EXPECT_LT(Hero().Position().x, 10);
    Stick({});
    Pass(0.7f);
    EXPECT_TRUE(CanBeHit());
}

TEST_F(SpecialAttacks, ALampIsPausedWithTheRunAndEndsWithIt) {
    BeginReady("neva 102");
    Tap(specialButton);
    Pass(1);
    const SceneObject& moths = *LentEntities().at(0)->GetObject().Child("Art/Moths");
    Play("open UI_Win_Option");
    // Read once the window is open, so that any change during the following 8 seconds would have
    // happened in the pause.
    const Quat turn = moths.LocalRotation();
    Pass(8);
    EXPECT_EQ(LentEntities().size(), 1);
    EXPECT_TRUE(moths.LocalRotation() == turn) << "its clip would flicker and end too early";
    Play("close UI_Win_Option");
    // A new run begins while the lamp is still lit, so the lamp has to be given back by the change
    // of run and not by its own end.
    Begin();
    EXPECT_THAT(LentEntities(), testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
