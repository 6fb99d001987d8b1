/*
 * Checks how a character's attributes are computed, limited, reset and inherited, and how health,
 * experience and levels follow them. Many changes, such as the effect of strength or extra
 * attributes, are only worked out late in the frame, so the tests run a frame between a change and
 * its check. Being the main character matters too: limits and achievement progress apply to the
 * hero but not to others. Modifiers are added, and in several tests taken away again, to see that
 * values return to where they were.
 */
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/spare/battle/character/status/StatusBootsManager.h"
#include "tests/game/battle/character/CharacterTest.h"

namespace tallivar {
namespace {

class Attributes : public CharacterTest {
protected:
    // Creates a hero with 100 health, which includes the effect of her strength.
    Character& MakeNeva() {
        Character& neva = Make({.tags = R"(["Player"])", .row = nevaRow, .components = R"("DodgeManager": {},)"});
        // Makes her the player's character, which the limits on attributes depend on.
        RoleAssetManager::instance()->SetMainTotalController(&neva);
        neva.Need<CharacterTicker>().SetEnabled(false);
        // The late part of this frame turns strength into health: 5 points at 3 each raise 85 to
        // 100. It happens although her ticker is off.
        Frames(1);
        return neva;
    }
};

TEST_F(Attributes, CombatValuesFollowTheirFormulas) {
    const struct {
        Stat stat;
        float value;
        float (*read)(const CharacterStatus&);
        float expected;
    } cases[] = {
        {Stat::attackValue, 10, [](const CharacterStatus& s) { return s.ATK(1.5f); }, 15},
        {Stat::defenseValue, -20, [](const CharacterStatus& s) { return s.DEF(1); }, 1},
        {Stat::defenseValue, 50, [](const CharacterStatus& s) { return s.DEF(2); }, 1.f / 3},
        {Stat::hitValue, 50, [](const CharacterStatus& s) { return s.HIT(2); }, 3},
        {Stat::recoveryValue, 150, [](const CharacterStatus& s) { return s.RECOVERYTR(); }, 1.75f},
    };
    // Negative defence brings no penalty: -20 gives the same factor of 1 as having none.
    const Character& sigh = Make();
    for (const auto& [stat, value, read, expected] : cases) {
        Set(sigh, stat, value);
        EXPECT_FLOAT_EQ(read(*sigh.status), expected) << NameOfMember(stat);
    }
    EXPECT_EQ(sigh.status->GetStatusByType(Stat::maxHPGrow), nullptr);

    // This row provides no attributes, so lookups return null and the formulas must yield 0. The
    // health rate in particular must not become 0 / 0, since a NaN would fail the comparison.
    const CharacterStatus& rowless = *Make({.row = 1}).status;
    EXPECT_EQ(rowless.GetStatusByType(Stat::maxHP), nullptr);
    EXPECT_EQ(rowless.ATK(1) + rowless.HPRATE(), 0);
    EXPECT_FALSE(rowless.IsBoss() || rowless.IsDead());
}

TEST_F(Attributes, OnlyThePlayersCharacterHasLimits) {
    Character& neva = MakeNeva();
    Character& sigh = Make();
    Set(neva, Stat::dodgeRate, 90);
    Set(sigh, Stat::dodgeRate, 90);
    EXPECT_EQ(neva.status->DODGE(), 60);
    EXPECT_EQ(sigh.status->DODGE(), 90);

    // The limit of 60 applies on reading and the stored 90 stays, so changing the main character
    // swaps the two results without setting anything again.
    RoleAssetManager::instance()->SetMainTotalController(&sigh);
    EXPECT_EQ(neva.status->DODGE(), 90);
    EXPECT_EQ(sigh.status->DODGE(), 60);
}

TEST_F(Attributes, AResetKeepsTheNumericsButRemovesTheirModifiers) {
    Character& sigh = Make();
    FloatNumeric& scale = Numeric(sigh, Stat::scale);
    FloatModifierAdd growth(1), haste(1);
    scale.AddModifier(growth);
    Numeric(sigh, Stat::speedValue).AddModifier(haste);
    EXPECT_THAT(sigh.GetObject().LocalScale(), LiesAt(Vec3(2)));
    EXPECT_FLOAT_EQ(sigh.Radius(), 0.8f);
    EXPECT_FLOAT_EQ(sigh.motor->MaxMoveSpeed(), 2.5f);

    sigh.ResetStatus();
    // The numeric must remain the same object, because references to it, such as the one above,
    // outlive a reset. Only the modifiers go: scale falls from 1 + 1 to 1 and speed from 1.5 + 1
    // to 1.5.
    EXPECT_EQ(&Numeric(sigh, Stat::scale), &scale);
    EXPECT_THAT(sigh.GetObject().LocalScale(), LiesAt(Vec3(1)));
    EXPECT_FLOAT_EQ(sigh.motor->MaxMoveSpeed(), 1.5f);
}

TEST_F(Attributes, ACloneInheritsAFractionOfSomeAttributes) {
    const Character& neva = MakeNeva();
    CharacterStatus& clone = *Make().status;
    // The fraction halves health, 100 to 50, and attack, while speed passes on whole. The argument
    // of ATK is a factor, so ATK(0.5f) is half of the hero's attack.
    clone.InitStatusDictionary(*neva.status, 0.5f);
    EXPECT_EQ(clone.HP(), 50);
    EXPECT_EQ(clone.ATK(1), neva.status->ATK(0.5f));
    EXPECT_EQ(clone.FinalValue(Stat::speedValue), neva.status->FinalValue(Stat::speedValue));
}

TEST_F(Attributes, SetHPHasAnUpperLimitButNoLowerOne) {
    CharacterStatus& status = *MakeNeva().status;
    status.SetHP(80);
    const Subscription heard = status.onHPChange.Add([&] { trace(Format("{0}", status.HP())); });
    // Going from 80 to 150 is told twice, first with the old 80 and then with the maximum of 100.
    // Asking for 150 at full health is told once, and setting the present value not at all. Values
    // below zero are stored as they are.
    for (const auto& [value, told] : {std::pair(150.f, "80 100"), {150.f, "100"}, {100.f, ""}, {-30.f, "-30"}}) {
        status.SetHP(value);
        EXPECT_EQ(trace.Take(), told) << value;
    }
    // Health is -30 by now, and healing is refused.
    EXPECT_FALSE(status.AddHP(50));
}

TEST_F(Attributes, HealthFollowsItsMaximumAndListenersCanChangeHeals) {
    CharacterStatus& status = *MakeNeva().status;
    FloatModifierAdd sickness(-40);
    status.SetHP(80);
    status.AddMaxHP(sickness);
    // The maximum falls from 100 to 60 and pulls health of 80 down with it.
    EXPECT_EQ(status.HP(), 60);

    status.SetHP(10);
    status.GainHPRecoverRate.SetBaseValue(0.5f);
    status.onAddHPAmend.AddListener(0, [](HPRecoverInfo& heal) { heal.recoverRate = 0.5f; });
    status.ReduceMaxHP(sickness);
    // Removing the sickness raises the maximum by 40, and that gain counts as a heal. The two
    // rates of 0.5 act as factors of 0.5 and 1.5, so 30 of the 40 arrive and health becomes 40.
    EXPECT_EQ(status.HP(), 10 + 40 * 0.5f * 1.5f);
}

TEST_F(Attributes, InitialHealthFromStrengthIsNotReportedAsHealing) {
    const Object listener;
    // Has to listen before the hero is made, or healing reported during her creation would be
    // missed.
    NumberShowManager::EnqueueAddHP().Add(&listener, [&](const Character*, Vec3, int amount) { trace(Format("+{0}", amount)); });
    const Character& neva = MakeNeva();
    EXPECT_EQ(neva.status->HP(), 100);
    EXPECT_EQ(trace.Take(), "");

    FloatModifierAdd strength(2);
    Numeric(neva, Stat::strength).AddModifier(strength);
    Frames(1);
    // Two points of strength at 3 health each give 6, and this later gain is reported.
    EXPECT_EQ(neva.status->HP(), 106);
    EXPECT_EQ(trace.Take(), "+6");
}

TEST_F(Attributes, RegenerationComesInStepsOfAtLeastATenthOfASecond) {
    // At 20 per second a step of 0.1 s gives 2 points. The first tick of 0.24 s holds two steps,
    // so 1 becomes 5, and the remaining 0.04 s is kept. The second gives 9, and by the third the
    // remainders make up a third step, which brings 15, the maximum. A negative rate takes no
    // health away.
    for (const auto& [perSecond, healths] : {std::pair(2.f, "1 1 2 2 3"), {20.f, "5 9 15 15 15"}, {-2.f, "1 1 1 1 1"}}) {
        const Character& sigh = Make();
        Set(sigh, Stat::HPRecoverValue, perSecond);
        sigh.status->SetHP(1);
        for (int frame = 0; frame < 5; ++frame) {
            sigh.status->UpdateAction(perSecond == 20 ? 0.24f : 0.25f);
            trace(Format("{0:0}", sigh.status->HP()));
        }
        EXPECT_EQ(trace.Take(), healths) << perSecond;
    }
}

TEST_F(Attributes, ThreeLevelsAtOnceGrowTheHeroByTheNextLateTick) {
    CharacterStatus& status = *MakeNeva().status;
    const Object listener;
    Visitor::EventCenter()->AddListener(CHARACTER_LEVEL_UP, &listener, [&] { trace("level"); });
    Visitor::EventCenter()->AddListener(CHARACTER_ADD_EXP, &listener, [&] { trace("exp"); });
    const float healthAtFirst = status.HP(), strengthAtFirst = status.FinalValue(Stat::strength);

    const auto need = [](int level) { return LevelUpNeedCfg::Instance().GetData(level)->needExp; };
    // Exactly the experience of three levels, so nothing is left over. The level events come first
    // and a single experience event follows.
    status.AddExp(need(1) + need(2) + need(3));
    EXPECT_EQ(trace.Take(), "level level level exp");
    EXPECT_EQ(status.Lv, 4);
    EXPECT_EQ(status.exp, 0);
    Frames(1);
    constexpr float healthAStrength = 3;
    // Each of the three levels adds the strength of the first growth row, and the health gained is
    // three times that.
    const float gained = 3 * LevelGrowCfg::Instance().ConfigList().front()->strengthGrow;
    EXPECT_FLOAT_EQ(status.FinalValue(Stat::strength), strengthAtFirst + gained);
    EXPECT_FLOAT_EQ(status.HP(), healthAtFirst + gained * healthAStrength);
}

TEST_F(Attributes, ALevelThatNeedsNoExperienceStopsFurtherLevels) {
    const LogTrace log;
    // Without a stop, a level that costs nothing could be passed again and again. The 1000 points
    // therefore lead from level 1 to 2, where levelling ends with one logged error.
    const_cast<LevelUpNeedVO*>(LevelUpNeedCfg::Instance().GetData(2))->needExp = 0;
    CharacterStatus& status = *MakeNeva().status;
    status.AddExp(1000);
    EXPECT_EQ(status.Lv, 2);
    EXPECT_EQ(log.errors.size(), 1);
}

TEST_F(Attributes, AchievementsCountWholePointsOfTheHerosExperience) {
    CharacterStatus& status = *MakeNeva().status;
    const Object listener;
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_UPDATE_PROGRESS, &listener,
                                        [&](const AchievementContext& progress) { trace(Format("{0}", progress.amount)); });
    Make().status->AddExp(5);
    // Fractions add up until they make a whole point: three gains of 0.4 reach 1.2 and report 1,
    // then 2 more report 2. The 5 points of the other character above are not counted.
    for (const float gain : {0.4f, 0.4f, 0.4f, 2.f}) status.AddExp(gain);
    EXPECT_EQ(trace.Take(), "1 2");
}

TEST_F(Attributes, NegativeStrengthLowersAttributesUnlessItIsReversed) {
    const Character& neva = MakeNeva();
    FloatModifierAdd weakness(-10);
    Numeric(neva, Stat::strength).AddModifier(weakness);
    Frames(1);
    // Strength falls from 5 to -5, which at 3 health a point takes 15 from the 85 she has without
    // strength. Reversed, the same -5 adds 15.
    EXPECT_EQ(neva.status->HP(), 85 - 15);
    neva.status->SetReverseNegativeMainAttributeTransform(true);
    Frames(1);
    EXPECT_EQ(neva.status->MaxHP(), 85 + 15);
}

TEST_F(Attributes, ExtraAttributesApplyLateInTheFrameAndEndWithTheirHandles) {
    // Each modifier is applied twice, so the charges go from 3 to 5 and the experience rate from 1
    // to 1.5. Two rates of -2 would make that rate negative, but it stops at 0.01. Slots are whole
    // numbers: 6 + 0.85 + 0.85 is 7.7 and counts as 7.
    const struct {
        ExtraAttrType type;
        ModifierType modifier;
        float value;
        float (*read)(const Character&);
        float before, after;
    } cases[] = {
        {ExtraAttrType::DodgeMaxCharges, ModifierType::Add, 1,
         [](const Character& c) { return c.dodgeManager->ValueManager.maxChargeCount.FinalValue(); }, 3, 5},
        {ExtraAttrType::EXPAddRate, ModifierType::Rate, 0.25f,
         [](const Character& c) { return c.extraStatus->GetFinalFloat(ExtraAttrType::EXPAddRate); }, 1, 1.5f},
        {ExtraAttrType::EXPAddRate, ModifierType::Rate, -2, [](const Character& c) { return c.status->ExpExtraAddRate.FinalValue(); }, 1,
         0.01f},
        {ExtraAttrType::EnhanceSlotCount, ModifierType::Add, 0.85f, [](const Character& c) { return 1.f * c.status->EnhanceSlotCount(); },
         6, 7},
        {ExtraAttrType::EnhanceSlotCount, ModifierType::Rate, 0.45f, [](const Character& c) { return 1.f * c.status->EnhanceSlotCount(); },
         6, 6},
    };
    const Character& neva = MakeNeva();
    for (const auto& [type, modifier, value, read, before, after] : cases) {
        SCOPED_TRACE(NameOfMember(type));
        std::vector<ExtraHandle> handles;
        for (int twice = 0; twice < 2; ++twice) handles.push_back(neva.extraStatus->Modify(type, modifier, value));
        // Still the old value, since modifiers wait for the late part of the frame; the same goes
        // for their removal.
        EXPECT_EQ(read(neva), before);
        Frames(1);
        EXPECT_NEAR(read(neva), after, 1e-5f);
        // One handle is disposed of by hand and then destroyed with the others, which must not
        // take its modifier away twice.
        handles[0].Dispose();
        handles.clear();
        Frames(1);
        EXPECT_EQ(read(neva), before);
    }

    const ExtraHandle dodge = neva.extraStatus->Modify(ExtraAttrType::DodgeMaxCharges, ModifierType::Add, 1.f);
    // Applies the waiting modifiers at once, without a frame: 3 + 1 charges.
    neva.extraStatus->ApplyAll();
    EXPECT_EQ(neva.dodgeManager->ValueManager.maxChargeCount.FinalValue(), 4);

    const ExtraHandle withoutTarget = neva.extraStatus->Modify(ExtraAttrType::AdsorbDistance, ModifierType::Add, 2.f);
    Frames(1);
    // The value can be read from the extra attributes themselves; it starts from 0 here, so the
    // result is just the 2 added.
    EXPECT_EQ(neva.extraStatus->GetFinalFloat(ExtraAttrType::AdsorbDistance), 2);
}

TEST_F(Attributes, ABoostProviderCountsWhileItIsRegistered) {
    struct Provider : StatusBootsComponentBase {
        std::span<StatusBoots> StatusBootsEnumerable() override { return boosts; }
        // The sum comes before the factor: (15 + 5) * 1.5 is 30. The second boost is for an
        // attribute that the character lacks and must be passed over.
        StatusBoots boosts[2]{{Stat::maxHP, FloatModifierAdd(5), FloatModifierMulti(1.5f)}, {Stat::maxHPGrow, FloatModifierAdd(1)}};
    } provider;
    Character& sigh = Make({.components = R"("StatusBootsManager": {},)"});
    auto& boosts = sigh.Need<StatusBootsManager>();
    boosts.Init(sigh);
    boosts.AddComponent(provider);
    EXPECT_EQ(sigh.status->MaxHP(), 30);
    boosts.RemoveComponent(provider);
    EXPECT_EQ(sigh.status->MaxHP(), 15);
}

}  // namespace

}  // namespace tallivar
