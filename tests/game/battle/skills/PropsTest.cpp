// Tests props and battle items, their charges, and special attacks that no hero has.
#include "engine/core/fields/JsonFields.h"
#include "engine/render/effects/GroundSign.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/UIComponentShowManager.h"
#include "game/battle/skills/abilities/tethers/RaidSkillAbility.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/battle/skills/props/BattleItemManager.h"
#include "game/battle/skills/specials/HAtkManager_Chargable.h"
#include "game/battle/skills/specials/HAtkSkill_ReleaseActiveProp.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/pickups/TokenItem.h"
#include "tests/game/battle/skills/CasterTest.h"
#include "tests/screens/run/LootTest.h"

namespace tallivar {
namespace {

// The JSON is read as an owned T, so an "is" field can pick a subclass such as
// HAtkSkill_SwtichShape. The tests that leave the field out work with T itself.
template <class T>
std::shared_ptr<T> MadeFrom(std::string_view json) {
    return FromJson<std::unique_ptr<T>>(Json::Parse(json));
}

class Props : public ActionTest {
protected:
    // The run begins in the constructor, so the constructors and member initialisers of derived
    // fixtures can already use Hero().
    Props() { BeginWith(); }
    static void SetTokens(int count) { Session().Shop->SetCurrentTokenValue(count); }
    static int Tokens() { return Session().Shop->CurrentTokenValue(); }
};

TEST_F(Props, SpareStepIsReadyWhenFoundAndThenCoolsDown) {
    Qa("/adde 2001 1");
    // The uses come at once, after 11 seconds and 1.1 seconds later, so the cooldown has to end
    // between the last two. The false also requires that the buff of the first use has run out by
    // then.
    for (const auto& [wait, works] : {std::pair(0.f, true), {11.f, false}, {1.1f, true}}) {
        Pass(wait);
        Tap(PadControl::LeftBumper);
        EXPECT_EQ(Hero().buffManager->HasBuffEntity(20), works) << wait;
    }
}

TEST_F(Props, BrassThumbNeedsATargetKillsSixEnemiesAndDoublesTheirRewardsOnce) {
    Hero().status->ExpExtraAddRate.SetBaseValue(0);
    const auto experience = [&](const auto& act) {
        int sum = 0;
        // The subscription ends with the lambda, so only pickups created during act and the three
        // seconds after it are counted. Pickups of other kinds fail the cast and add nothing.
        const Subscription summing = Session().Reward->onCreatedReward.Add([&](BeInteractiveForTake& pickup) {
            if (const auto* orb = dynamic_cast<ExpItem*>(&pickup)) sum += orb->addTokenNum;
        });
        act();
        Pass(3);
        return sum;
    };
    Qa("/adde 2002 1");
    Tap(PadControl::LeftBumper);
    EXPECT_FALSE(Hero().activePropManager->FindActiveProp(2002)->IsCD()) << "nobody is in reach";
    // Two rows of four stand at x = 3, 4.5, 6 and 7.5. Only four enemies are left as they are, so
    // six kills must include at least two of the tough ones.
    for (int index = 0; index < 8; ++index) {
        Character& sigh = Puppet("sigh", 3.f + index % 4 * 1.5f, index / 4 * 2.f);
        if (index % 2) MakeTough(sigh);
    }
    // An ordinary drop is worth 2, as the last check shows, so six doubled drops make 6 * 4 = 24.
    EXPECT_EQ(experience([&] { Tap(PadControl::LeftBumper); }), 6 * 4);
    EXPECT_EQ(Report().alive, 2);
    EXPECT_EQ(Report().kills, 6);
    EXPECT_EQ(AchievementManager::Instance()->GetProgressValue(1), 6);
    EXPECT_EQ(experience([&] { Puppet("sigh", 5, -4).Eliminate(); }), 2) << "a next life drops as ever";
}

TEST_F(Props, ChargesRefillOneByOneAndNothingIsPaidWithoutACharge) {
    const auto prop = MadeFrom<ActivePropBase>(R"({ "cdTime": 2, "maxCharges": 3, "useCostEnergy": 1 })");
    prop->Init(Hero());
    SetTokens(10);
    // The first use starts a cooldown of 2 seconds and leaves 2 charges. One second later half of
    // it remains; two of the three uses find a charge, while the third is refused and costs
    // nothing, so 7 tokens remain. During the next 3.5 seconds charges return after 1 and 3
    // seconds, and 1.5 of 2 seconds are still to wait, which is 0.75. The last step brings the
    // third charge, and a full prop has no cooldown.
    const struct {
        float wait;
        int uses, charges, tokens;
        float share;
    } steps[] = {{0, 1, 2, 9, 1}, {1, 3, 0, 7, 0.5f}, {3.5f, 0, 2, 7, 0.75f}, {2, 0, 3, 7, 0}};
    for (const auto& step : steps) {
        Pass(step.wait);
        for (int use = 0; use < step.uses; ++use) prop->UseProp();
        EXPECT_NEAR(prop->CDPercent(), step.share, 0.02f);
        EXPECT_EQ(std::pair(prop->CurrentCharges(), Tokens()), std::pair(step.charges, step.tokens));
        EXPECT_EQ(prop->IsCD(), step.charges == 0);
    }
}

TEST_F(Props, AuthoredCooldownsCostsAndBlockingBuffsApply) {
    // The buff and the 2 tokens matter to the last two cases: a cost of 3 can't be paid, and buff
    // 20 is on the list that forbids the use. A refused use starts no cooldown.
    Hero().buffManager->AddBuff(20, &Hero());
    SetTokens(2);
    // With startWithCD even a prop for two charges begins with none, so its first use is refused
    // and it goes on cooling. With a cdTime of 0 there is nothing to wait for.
    const struct {
        const char* fields;
        bool isCoolingAtFirst, isCoolingAfterAUse;
    } cases[] = {{R"("cdTime": 5)", false, true},
                 {R"("cdTime": 5, "startWithCD": true)", true, true},
                 {R"("cdTime": 5, "startWithCD": true, "maxCharges": 2)", true, true},
                 {R"("cdTime": 0)", false, false},
                 {R"("cdTime": 0, "startWithCD": true, "maxCharges": 2)", false, false},
                 {R"("cdTime": 5, "useCostEnergy": 3)", false, false},
                 {R"("cdTime": 5, "disableUseBuffIDList": [0, 20])", false, false}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.fields);
        const auto prop = MadeFrom<ActivePropBase>(Format("{{ {0} }}", each.fields));
        prop->Init(Hero());
        EXPECT_EQ(prop->IsCD(), each.isCoolingAtFirst);
        prop->UseProp();
        EXPECT_EQ(prop->IsCD(), each.isCoolingAfterAUse);
        prop->FillImmediateUseOnce();
        EXPECT_FALSE(prop->IsCD());
    }
}

TEST_F(Props, TextsOfPropsAndSpecialAttacksShowTheValuesOfRules) {
    const std::string texts = R"("stringFormatDatas": [{ "FormatStrings": ["{1202##none:3} left"] }])";
    EXPECT_THAT(MadeFrom<ActivePropBase>("{ " + texts + " }")->GetFormattedStrings({}), testing::ElementsAre("3 left"));
    const auto special = MadeFrom<HAtkSkillBase>("{ " + texts + R"(, "addEffects": [
        { "is": "EnhanceTemplateEffect_AddAffixesEffect", "affixesEffectID": [1202] }] })");
    special->Init(Hero());
    EXPECT_THAT(special->GetFormattedStrings({}), testing::ElementsAre("3 left"));
    EXPECT_THAT(HAtkSkillBase().GetFormattedStrings({}), testing::IsEmpty());
}

class BattleItems : public Props {
protected:
    // The manager is built from JSON and hung below the hero. The second item starts with a
    // currentTime equal to its cdTime of 60, so it is ready at once; for the first, whose cdTime
    // is 1, the tests wait 1.2 seconds.
    BattleItems() {
        SceneObject& bag = Scenes::Adopt(ReadTree(Json::Parse(R"({ "BattleItemManager": { "itemlist": [
            { "is": "AddHPBattleItem", "itemID": 1, "cdTime": 1, "addHP": { "baseValue": 10 } },
            { "is": "ResurrectionBattleItem", "itemID": 2, "cdTime": 60, "currentTime": 60 } ] } })")));
        bag.SetParent(&Hero().GetObject());
        items = bag.Need<BattleItemManager>();
    }
    Ref<BattleItemManager> items;
    CharacterStatus& status = *Hero().status;
};

TEST_F(BattleItems, HealAndResurrect) {
    Pass(1.2f);
    // The refusal mustn't use the item up, because the same item has to heal right after the
    // resurrection.
    EXPECT_FALSE(items->ReleaseItem(1)) << "at full health";

    status.SetHP(0);
    EXPECT_EQ(status.HPRATE(), 0.5f);
    EXPECT_TRUE(items->ReleaseItem(1));
    EXPECT_EQ(status.HP(), status.MaxHP() / 2 + 10);
    // Item 1 has just been used, item 2 was spent on the resurrection, and the bag has no item 3.
    for (const int id : {1, 2, 3}) EXPECT_FALSE(items->ReleaseItem(id));
    status.SetHP(0);
    EXPECT_TRUE(status.IsDead());
}

TEST_F(BattleItems, DoNothingOnceTheyAreCleared) {
    Pass(1.2f);
    items->ClearItem();
    status.SetHP(1);
    EXPECT_FALSE(items->ReleaseItem(1));
    status.SetHP(0);
    EXPECT_TRUE(status.IsDead());
}

TEST_F(Props, ASpecialAttackReportsItsCooldownSinceTheLastCast) {
    const auto special = MadeFrom<HAtkSkillBase>(R"({ "CDTime": 8 })");
    special->Init(Hero());
    special->ReleaseEnd();
    // CastCDPercent is the share still to wait: after 2 of 8 seconds it is 6 / 8 = 0.75. The last
    // step, 10 seconds after ReleaseEnd, checks that it stops at 0.
    for (const float share : {0.75f, 0.5f, 0.25f, 0.f, 0.f}) {
        Pass(2);
        EXPECT_NEAR(special->CastCDPercent(), share, 0.01f);
    }
}

TEST_F(Props, AShapeSwitchIsPaidForOnReleaseAndEndsAfterItsTime) {
    const auto special = MadeFrom<HAtkSkillBase>(
        R"({ "is": "HAtkSkill_SwtichShape", "switchShapeSkillName": "WeighAnchor", "totalTime": 2, "useCostEnergy": 3 })");
    auto& hero = dynamic_cast<EmotionCharacterTotalController&>(Hero());
    hero.hAtkManager->SetCurrentSkill(special);
    special->Init(hero);
    SetTokens(5);
    Tap(specialButton);
    // The tap itself costs nothing. The 3 tokens are taken within the following second, and the 2
    // that remain are too few for another cast.
    EXPECT_EQ(Tokens(), 5);
    Pass(1);
    EXPECT_EQ(Tokens(), 2);
    EXPECT_FALSE(special->CanCast());

    // Only 1.8 seconds follow this call, less than the totalTime of 2, so the time must already
    // have been running before it.
    hero.SetSwitchState(true, false);
    Pass(1.4f);
    EXPECT_TRUE(hero.TargetSwitchState());
    Pass(0.4f);
    EXPECT_FALSE(hero.TargetSwitchState());
}

class PropsOfACaster : public CasterTest {
protected:
    void Use(std::string_view prop) {
        prop_ = MadeFrom<ActivePropBase>(prop);
        prop_->Init(*caster);
        prop_->UseProp();
    }

private:
    // A member, because the skill that the prop starts runs on after Use has returned, while the
    // test watches.
    std::shared_ptr<ActivePropBase> prop_;
};

TEST_F(PropsOfACaster, ReleaseASkillAndPayOnce) {
    SetUpCaster(R"("ReleaseFlyPropSkillAbility": { "skillID": "Plain", "entityID": "trial_blast" })");
    Session().Shop->SetCurrentTokenValue(10);
    Use(R"({ "is": "ActiveProp_ReleaseSkill", "skillID": "Plain", "buffID": 10, "useCostEnergy": 3 })");
    Watch(1);
    EXPECT_EQ(trace.Take(), "+blast@0,0 -blast@0,0");
    EXPECT_TRUE(caster->buffManager->HasBuffEntity(10));
    EXPECT_EQ(Session().Shop->CurrentTokenValue(), 7);
}

TEST_F(PropsOfACaster, RaidTheFarthestEnemyAheadWithinRange) {
    // An index of -1 stands for no target. The farthest dummy within range has to win: a range of
    // 7 reaches the second one, 4 only the first, and 2 none.
    for (const auto& [range, dummy] : {std::pair(7, 1), {4, 0}, {2, -1}}) {
        SetUpCaster(Format(R"("RaidSkillAbility": {{ "skillID": "Raid", "entityID": "trial_chain", "maxRange": {0} }})", range));
        Put(*dummies[2], -6.5f, 0);
        Frames(2);
        Use(R"({ "is": "ActiveProp_Raid" })");
        EXPECT_EQ(skill.As<RaidSkillAbility>()->TargetTotal, dummy < 0 ? nullptr : dummies[dummy].Get()) << range;
        Watch(2);
    }
}

class ChargingSlots : public CasterTest {
protected:
    // The extra fields follow ValueManager and the children follow the whole component, so either
    // string must begin with a comma unless it is empty. The slot gets its caster before Prepare,
    // and Prepare has to come before the Charge calls of Hold.
    HAtkManager_Chargable& Slot(std::string_view kind, std::string_view fields, std::string_view children = "") {
        SetUpCaster(R"("ReleaseFlyPropSkillAbility": { "skillID": "Plain", "entityID": "trial_yoyo" })");
        const std::string json =
            Format(R"({{ "{0}": {{ "ValueManager": {{ "ChargeSpeed": {{ "baseValue": 25000 }} }}{1} }}{2} }})", kind, fields, children);
        auto& slot = Scenes::Adopt(ReadTree(Json::Parse(json))).Need<HAtkManager_Chargable>();
        slot.ManagerBase::Init(*caster);
        caster->hAtkManager = slot;
        slot.Prepare();
        return slot;
    }
    void Hold(HAtkManager_Chargable& slot, int frames) {
        while (frames-- > 0) Frames(1), slot.Charge();
    }

    // Holds the button until the charge is slightly more than half full, which is two and a half layers.
    HAtkManager_Chargable& Charged(std::string_view kind, std::string_view fields) {
        HAtkManager_Chargable& slot = Slot(kind, fields);
        Hold(slot, 60);
        slot.Release();
        EXPECT_NEAR(slot.ChargePercent(), 0.625f, 0.001f);
        return slot;
    }
};

TEST_F(ChargingSlots, ASlapSpendsItsCompleteLayers) {
    HAtkManager_Chargable& slot = Charged("HAtkManager_ChargeSlap", "");
    // Of the two and a half layers, Cast returns the 2 complete ones and leaves none for another
    // cast.
    EXPECT_EQ(slot.Cast(), 2);
    EXPECT_EQ(slot.ChargeLayer(), 0);
}

TEST_F(ChargingSlots, APropFliesAsFarAsItWasChargedAndNeedsACharge) {
    HAtkManager_Chargable& slot = Charged("HAtkManager_ChargeShuRiKen", R"(, "maxRange": 8, "pointID": "Plain")");
    Release();
    Watch(1.2f);
    // 0.625 of the maxRange of 8 is 5.
    EXPECT_NEAR(skill->skillEntity->GetObject().Position().x, 5, 0.2f);
    Watch(1.5f);
    EXPECT_THAT(trace.Take(), testing::HasSubstr("A -yoyo"));

    slot.Cast();
    Release();
    Watch(0.3f);
    EXPECT_THAT(LentEntities(), testing::IsEmpty());
}

TEST_F(ChargingSlots, TheLineOnTheGroundGrowsWithTheChargeAndTurnsWithTheStick) {
    HAtkManager_Chargable& slot = Slot("HAtkManager_ChargeDash", R"(, "maxRange": 8, "pointID": "Plain", "targetDirShow": "Line")",
                                       R"(, "children": [{ "name": "Line", "active": false, "RangeSignLine": {}, "GroundSign": {} }])");
    const SceneObject& line = *slot.GetObject().Child("Line");
    Hold(slot, 18);
    EXPECT_FALSE(line.IsActive()) << "below the threshold";
    Hold(slot, 30);
    EXPECT_TRUE(line.IsActive());
    EXPECT_NEAR(line.Need<GroundSign>().length, 8 * slot.ChargePercent(), 0.001f);
    EXPECT_NEAR(line.LocalAngles().y, 0, 0.1f);

    caster->Motor()->SetPushVe({0, 1});
    dynamic_cast<HAtkManager_ShowChargeRange&>(slot).UpdateDir();
    Hold(slot, 1);
    // The stick now points up, and the line follows in the charging frame after UpdateDir. The
    // remainder brings the angle between -180 and 180, so 270 passes as -90 too.
    EXPECT_NEAR(std::remainder(line.LocalAngles().y, 360), -90, 0.1f);
    slot.Release();
    EXPECT_FALSE(line.IsActive());
}

TEST_F(ChargingSlots, ASlapShowsItsLayersAboveTheHeroAndAnEffectOnceItIsFull) {
    HAtkManager_Chargable& slot = Slot("HAtkManager_ChargeSlap", R"(, "fxKey": "Dies", "LabelChargeSign": "trial_charge_sign")");
    // Looked up anew for each check, because the sign comes and goes while the slot stays the
    // same.
    const auto sign = [&] { return TallivarEffectManager::instance()->uiComponentShow->GetExitComponent(&slot, "trial_charge_sign"); };
    Hold(slot, 60);
    ASSERT_TRUE(sign());
    std::vector<float> fills;
    for (const Picture* mark : sign()->AllInChildren<Picture>()) fills.push_back(mark->Fill());
    EXPECT_THAT(fills, testing::ElementsAre(1, 1, testing::FloatNear(0.5f, 0.01f)));

    Hold(slot, 60);
    EXPECT_FALSE(sign());
    slot.Release();
    slot.Prepare();
    EXPECT_TRUE(sign());
    slot.Release();
    EXPECT_FALSE(sign());
}

class DrawnProps : public LootTest {
protected:
    // With a target for Brass Thumb.
    void SetUp() override {
        LootTest::SetUp();
        Qa("/tgm 1");
        // One enemy serves the whole test, so it mustn't die of the first use. With nobody in
        // reach, Brass Thumb wouldn't go on cooldown.
        Spawn("grudge", 4, 0).battleObjectManager->OpenAllBodyInvincible();
    }

    static ActivePropBase& Held(int id) { return *Ref(Hero().activePropManager->FindActiveProp(id)); }
};

TEST_F(DrawnProps, WildCardBecomesAnotherPropEachWaveAndReturnsItToTheDrawPool) {
    for (const int other : {2001, 2002}) {
        Own({other, 2003});
        AssetRef<Sprite> last;
        for (int wave = 0; wave < 12; ++wave) {
            // The prop is changing at the start of every turn: first because it is new, later
            // because the turn before ended by raising onWaveStart. After 0.7 seconds it must be
            // ready, although the last use had left it on cooldown.
            EXPECT_TRUE(Held(2003).IsSwitchingCurrentEnhance());
            app.Run(0.7);
            EXPECT_FALSE(Held(2003).IsSwitchingCurrentEnhance() || Held(2003).IsCD());
            // The exchange stores the new icon and returns the previous one, so two turns in a row
            // can't show the same prop. In the first turn the previous icon is still empty.
            EXPECT_FALSE(std::exchange(last, Held(2003).icon) == Held(2003).icon);
            Held(2003).UseProp();
            EXPECT_TRUE(Held(2003).IsCD());
            Session().Wave->onWaveStart.Raise();
        }
        // The first prop is sold while it is still changing.
        if (other == 2002) app.Run(1);
        for (int sold = 0; sold < 2; ++sold) ASSERT_TRUE(Shop().RequestSoldEnhance(HeroEnhancements()->EnhanceList().back()));
        app.Run(1);
        EXPECT_TRUE(BooksBalance());
    }
}

TEST_F(DrawnProps, AnEmptySpecialAttackOffersPropsAndThenUsesTheChosenOne) {
    const auto special = MadeFrom<HAtkSkill_ReleaseActiveProp>(R"({ "randomPool": 1004, "num": 2 })");
    Hero().hAtkManager->SetCurrentSkill(special);
    special->Init(Hero());
    Play("pad X \n run 2s");
    ASSERT_EQ(TopWindow(), "UI_Win_ActivePropReplaceAgentSkill");
    Play("pad left \n pad A 1s \n run 2s");
    ASSERT_TRUE(special->HeldProp());
    EXPECT_THAT(Hero().activePropManager->ActivePropList(), testing::IsEmpty());

    EXPECT_FALSE(special->IsSkillCD());
    Play("pad X \n run 2s");
    // With a prop chosen, the same button uses it directly, and the attack reports the prop's
    // cooldown as its own.
    EXPECT_TRUE(special->HeldProp()->IsCD() && special->IsSkillCD());
    EXPECT_NE(TopWindow(), "UI_Win_ActivePropReplaceAgentSkill");
}

}  // namespace
}  // namespace tallivar
