#include "game/Framework/events/EventName.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/spare/battle/buffs/enhancements/EnhanceSeriesTemplate.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "tests/game/battle/buffs/BuffArena.h"

namespace tallivar {
namespace {

constexpr std::string_view fiveAttack =
    R"({ "is": "EnhanceTemplateEffect_ModifyAttribute", "modifyDataList": [{ "statusType": "attackValue", "value": 5 }] })";
constexpr std::string_view holdingRule = R"({ "is": "EnhanceTemplateEffect_AddAffixesEffect", "affixesEffectID": [9011, 9012] })";

class Enhancements : public BuffArena {
protected:
    // Adds the ids of added and removed enhancements to the trace ("+101", "-101"), "changed" for ON_ENHANCE_CHANGED, and the rule events.
    void HearAll() {
        HearRuleEvents();
        Enhances().onEnhanceAdd.Add(this, [this](BaseEnhanceTemplate& enhance) { trace(Format("+{0}", enhance.ID())); });
        Enhances().onEnhanceRemove.Add(this, [this](BaseEnhanceTemplate& enhance) { trace(Format("-{0}", enhance.ID())); });
        Visitor::EventCenter()->AddListener(ON_ENHANCE_CHANGED, this, [this] { trace("changed"); });
    }
    static std::string Ids(const EnhanceManager::List& list) {
        Trace ids;
        for (const auto& enhance : list) ids(std::to_string(enhance->ID()));
        return ids.Take();
    }
    void Join(int id, int times = 1) {
        while (times-- > 0) Enhances().JoinEnhance(Groups(id, ""));
    }
    AffixVariable& Variable(std::string_view name) {
        return *hero->affixesManager->GetAffixesEffect(9011)->Trigger->GetLocalVariable(name);
    }
};

TEST_F(Enhancements, NotifyListenersInterfaceAndRulesInOrder) {
    for (const int id : {1302, 101, 201, 301, 401}) Join(id);
    HearAll();
    const auto owned = [&](int id) { return Enhances().GetEnhance(id); };
    const struct {
        std::string_view what;
        std::function<void()> act;
        std::string_view trace, modules;
    } steps[] = {
        {"replace one", [&] { Enhances().ReplaceEnhanceAt(Module(302), owned(201)); },
         "-201 changed changed +302 EnhanceAdded changed Replaced", "101 302 301 401"},
        {"raise one", [&] { Join(101); }, "EnhanceAdded", "101 302 301 401"},
        {"add to the highest level", [&] { owned(101)->SetLevel(5), Enhances().TryJoinEnhance(Module(101)); }, "changed",
         "101 302 301 401"},
        {"eat a dish", [&] { Join(1303); }, "+1303 EnhanceAdded", "101 302 301 401"},
        {"join without a row", [&] { Enhances().JoinEnhance(WithEffects(77777, fiveAttack)); }, "", "101 302 301 401"},
        {"remove what isn't there",
         [&] { Enhances().RemoveModuleAtIndex(4), Enhances().RemoveModuleAtIndex(-1), Enhances().RemoveModuleByTemplateId(1302); }, "",
         "101 302 301 401"},
        {"remove the last", [&] { Enhances().RemoveLastModule(); }, "-401 changed", "101 302 301"},
        {"join an extra", [&] { Enhances().TryJoinExtraEnhance(Module(402)); }, "+402 EnhanceAdded", "101 302 301"},
        {"clear", [&] { Enhances().ClearEnhances(); }, "-1302 changed -101 changed -302 changed -301 changed -1303 changed changed", ""},
        {"replace an extra", [&] { Enhances().ReplaceEnhanceAt(Module(201), Enhances().ExtraEnhanceList()[0].get()); },
         "-402 changed changed +201 EnhanceAdded", "201"},
        {"replace all silently",
         [&] {
             Enhances().ReplaceEnhancesSilently({Module(301), Module(302)});
         },
         "changed", "301 302"},
    };
    for (const auto& step : steps) {
        step.act();
        EXPECT_EQ(trace.Take(), step.trace) << step.what;
        EXPECT_EQ(Ids(Enhances().ModuleList()), step.modules) << step.what;
    }
    EXPECT_EQ(Value(Stat::attackValue), 10) << "one without a row applies nothing";
}

TEST_F(Enhancements, ProvideTheNumbersThatTheShopNeeds) {
    for (const int entry : {7, 7, 9, 7}) {
        const auto copy = Module(101);
        copy->fromRandomStuffDataID = entry;
        Enhances().JoinEnhance(copy);
    }
    EXPECT_EQ(Enhances().GetOwnedRandomStuffCount(7, true, true), 3);
    EXPECT_EQ(Enhances().GetOwnedRandomStuffCount(9, true, true), 1);
    EXPECT_EQ(Enhances().CalculateTotalEnergy(), 8);
    EXPECT_TRUE(Enhances().CanUpgrade(*Module(101)) && Module(101)->CheckCanEnhance(*hero));
    EXPECT_FALSE(Enhances().CanUpgrade(*Module(201)));
    Join(101);
    EXPECT_FALSE(Enhances().CanUpgrade(*Module(101)) || Module(101)->CheckCanEnhance(*hero));

    for (const int id : {201, 301, 302, 401, 1301}) Join(id);
    EXPECT_FALSE(Enhances().IsModuleMax());
    Join(402);
    EXPECT_TRUE(Enhances().IsModuleMax());
    EXPECT_THAT(Enhances().EnhanceIDSet(), testing::ElementsAre(101, 201, 301, 302, 401, 402, 1301));
}

TEST_F(Enhancements, RaiseAnEventWhenAnotherPropIsSelected) {
    Enhances().OnCurrentActivePropIndexChange.Add(this, [&](int old, int chosen) { trace(Format("{0}>{1}", old, chosen)); });
    for (const int index : {2, 2, 1}) Enhances().SetCurrentActivePropIndex(index);
    EXPECT_EQ(trace.Take(), "-1>2 2>1");
    EXPECT_EQ(Enhances().CurrentActivePropIndex(), 1);
}

TEST_F(Enhancements, AGroupIsActiveOnlyWhileItsConditionIsMet) {
    Enhances().JoinEnhance(
        Groups(101, Format(R"({{ "needUnlock": true, "unlockStatusType": "maxHP", "unlockStatusValue": 150, "addEffects": [{0}] }},
                                                 {{ "needLevelUnlock": true, "unlockLevel": 3, "addEffects": [{0}] }})",
                           fiveAttack)));
    EXPECT_EQ(Value(Stat::attackValue), 10);
    Set(*hero, Stat::maxHP, 150);
    EXPECT_EQ(Value(Stat::attackValue), 15);
    Set(*hero, Stat::maxHP, 149);
    Join(101);
    EXPECT_EQ(Value(Stat::attackValue), 10);
    Join(101, 2);
    EXPECT_EQ(Value(Stat::attackValue), 25) << "opened at level 3, and told of no later one";
    Enhances().ClearEnhances();
    Set(*hero, Stat::maxHP, 200);
    EXPECT_EQ(Value(Stat::attackValue), 10);
}

TEST_F(Enhancements, AGroupThatBreaksItsOwnConditionStaysInactive) {
    Enhances().JoinEnhance(Groups(101, R"({ "needUnlock": true, "unlockStatusType": "attackValue", "unlockStatusValue": 10, "addEffects": [
        { "is": "EnhanceTemplateEffect_ModifyAttribute", "modifyDataList": [{ "statusType": "attackValue", "value": -5 }] }] })"));
    EXPECT_EQ(Value(Stat::attackValue), 10);
}

TEST_F(Enhancements, RemovalByARuleDuringALevelUpLeavesNothingBehind) {
    DefineBuff(9000, R"("isEternal": true, "maxLayer": 9)");
    HearRuleEvents();
    for (const std::string_view removedAt : {"EnhanceAdded", "PreAdd", "Added"}) {
        onRuleEvent = nullptr;
        Enhances().JoinEnhance(WithEffects(
            101, Format(R"({{ "is": "EnhanceTemplateEffect_AddBuff", "buffID": [9000] }}, {0}, {1})", fiveAttack, holdingRule)));
        onRuleEvent = [&](std::string_view event) {
            if (event == removedAt) Enhances().RemoveLastModule();
        };
        Join(101);
        EXPECT_EQ(Ids(Enhances().EnhanceList()), "") << removedAt;
        EXPECT_EQ(Value(Stat::attackValue), 10) << removedAt;
        EXPECT_FALSE(Buffs().HasBuffEntity(9000)) << removedAt;
        EXPECT_THAT(hero->affixesManager->CurrentAffixesEffectList(), testing::IsEmpty()) << removedAt;
    }
}

TEST_F(Enhancements, EffectsDependOnTheLevelAndEndWithTheEnhancement) {
    DefineBuff(9000, R"("isEternal": true, "maxLayer": 99)");
    Loan<ProjectileBase> aura;
    hero->castProjectileManager->onCreateProjectile.Add(this, [&](ProjectileBase& made) { aura = made; });
    const auto attack = [&] { return Value(Stat::attackValue); };
    const auto layers = [&] { return Buffs().FindBuff(9000) ? Buffs().FindBuff(9000)->CurrentBufflayer() : 0.f; };
    const struct {
        std::string_view kind, fields;
        std::function<float()> measure;
        float atOne, atThree, afterwards;
    } cases[] = {
        {"ModifyAttribute", R"("modifyDataList": [{ "statusType": "attackValue", "isMulti": true, "value": 1.2 }])", attack, 12, 17.28f,
         10},
        {"ModifyAttribute", R"("modifyDataList": [{ "statusType": "attackValue", "value": 5, "dontMultiByLevel": true }])", attack, 15, 15,
         10},
        {"ModifyAttribute", R"("modifyDataList": [{ "statusType": "attackValue", "value": 5 }], "IsLevelUpNeedEffect": true)", attack, 15,
         15, 10},
        {"ModifyMainAttributeTransformValue",
         R"("type": "maxHP", "mainValue": 10, "thresholdValue": 67, "transType": "attackValue", "transValue": 2)", attack, 16, 16, 10},
        {"ModifyMainAttributeTransformValue",
         R"("type": "maxHP", "mainValue": 10, "transType": "attackValue", "transValue": 2, "transformLimit": 7)", attack, 17, 17, 10},
        {"ModifyExtraAttribute",
         R"("listAddAttributeType": ["DodgeDistance"], "listModifierType": ["Rate"], "listAddAttributeValue": [0.1])",
         [&] { return hero->extraStatus->GetFloat(ExtraAttrType::DodgeDistance, ModifierType::Rate)->FinalValue(); }, 0.1f, 0.3f, 0},
        {"AddBuff", R"("buffID": [9000])", layers, 1, 3, 0},
        {"AddBuffWithLayer", R"("buffAddData": [{ "buffID": 9000, "layer": 2 }])", layers, 2, 6, 4},
        {"AddExp", R"("addExp": 1)", [&] { return hero->status->exp; }, 1, 3, 3},
        {"AddAffixesEffect", R"("affixesEffectID": [9011], "isRepeatAdd": true)", [&] { return hero->affixesManager->GetCount(9011); }, 1,
         3, 0},
        {"AddFollowTransformProjectile", R"("projectileID": "aura")", [&] { return aura ? 1 : 0; }, 1, 1, 0},
        {"DodgeAddVerticalSpeed", R"("verticalSpeedValue": 9)",
         [&] { return static_cast<DodgeSkillAbility*>(hero->skillManager->FindSkillAbilty("Dodge"))->dodgeVerticalSpeed.FinalValue(); }, 9,
         9, 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.fields);
        Enhances().JoinEnhance(WithEffects(101, Format(R"({{ "is": "EnhanceTemplateEffect_{0}", {1} }})", each.kind, each.fields)));
        EXPECT_NEAR(each.measure(), each.atOne, 1e-3);
        Join(101, 2);
        EXPECT_NEAR(each.measure(), each.atThree, 1e-3);
        Enhances().ClearEnhances();
        EXPECT_NEAR(each.measure(), each.afterwards, 1e-3);
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(Enhancements, RulesKnowTheLevelAndChangedVariablesAreRestored) {
    Enhances().JoinEnhance(WithEffects(101, holdingRule));
    Join(101, 2);
    EXPECT_EQ(Variable("等级").ToInt(), 3);
    EXPECT_EQ(Enhances().GetEnhance(101)->MainAffixesEffectID(), 9011);

    Enhances().JoinEnhance(WithEffects(201, R"({ "is": "EnhanceTemplateEffect_ModifyAffixesEffectParamterValue", "modifyOperation": [
        { "affixesEffectID": 9011, "name": "whole", "calculationType": "Divide", "valueInt": 2 },
        { "affixesEffectID": 9011, "name": "wholes", "Type": "ListInt", "calculationType": "Multiply", "valueInt": 2 },
        { "affixesEffectID": 9011, "name": "flag", "Type": "Bool", "valueBool": true }] })"));
    Join(201);
    const auto all = [&] {
        return std::tuple(Variable("whole").ToInt(), Variable("wholes").ToInt(), std::get<bool>(Variable("flag").value));
    };
    EXPECT_EQ(all(), std::tuple(1, 16, true));
    Enhances().RemoveLastModule();
    EXPECT_EQ(all(), std::tuple(7, 4, false));
}

TEST_F(Enhancements, ATemporaryEnhancementOnlyAttachesItsRulesForSales) {
    Enhances().TryJoinEnhanceTemp(WithEffects(
        101,
        Format(R"({0}, {1}, {{ "is": "EnhanceTemplateEffect_AddAffixesEffect", "affixesEffectID": [9013] }})", fiveAttack, holdingRule)));
    EXPECT_EQ(Value(Stat::attackValue), 10);
    EXPECT_TRUE(hero->affixesManager->HasAffixesEffect(9013));
    EXPECT_FALSE(hero->affixesManager->HasAffixesEffect(9011));
    Enhances().ClearTempEnhance();
    EXPECT_THAT(hero->affixesManager->CurrentAffixesEffectList(), testing::IsEmpty());
}

TEST_F(Enhancements, DescriptionsShowTheCurrentValuesOfRules) {
    const struct {
        std::string_view text, before, owned;
    } cases[] = {{"Deals {9011##whole:5} damage", "Deals 5 damage", "Deals 7 damage"},
                 {"{part}{wholes}", "00", "24"},
                 {"{9012##whole:3} {x##y:-2} {9011##flag:8}", "3 -2 8", "1 -2 8"},
                 {"{} } {a{b} {open", "0 } 0 {open", "0 } 0 {open"}};
    for (const auto& each : cases) {
        const auto enhance = WithEffects(101, holdingRule, Format(R"("stringFormatDatas": [{{ "FormatStrings": ["{0}"] }}],)", each.text));
        EXPECT_THAT(enhance->GetFormattedStrings({}), testing::ElementsAre(each.before));
        Enhances().JoinEnhance(enhance);
        EXPECT_THAT(enhance->GetFormattedStrings({}), testing::ElementsAre(each.owned));
        Enhances().ClearEnhances();
        EXPECT_THAT(enhance->GetFormattedStrings({}), testing::ElementsAre(each.before));
    }
}

TEST_F(Enhancements, ADescriptionSelectsItsTextPlaysAnEffectOnChangeAndIsTranslated) {
    const auto enhance = WithEffects(101, holdingRule, R"("stringFormatDatas": [
        { "VariableKey": "whole", "FormatStrings": ["66_1", "66_2", "66_3"], "PlayEffect": true, "EffectName": "blink" }],)");
    Enhances().JoinEnhance(enhance);
    LocalizationManager& languages = *LocalizationManager::Instance();
    languages.Init(LanguageId::English);
    const Localizer localize = [&](std::string_view id) { return std::string(*languages.GetLocalization(id)); };
    const EffectPlayer play = [&](const std::string& name) { trace(name); };
    const auto show = [&] { trace(enhance->GetFormattedStrings(localize, play).at(0)); };
    show();
    Variable("whole").value = -2;
    show();
    show();
    languages.ChangeLanguage(LanguageId::Chinese);
    show();
    EXPECT_EQ(trace.Take(), "Stunned blink Burning Burning 燃烧");

    std::optional<std::string> lastKey;
    const StringFormatData data{"pick:1", {"a", "b{}{n:4}{n:}{"}, true, "blink"};
    for (int twice = 0; twice < 2; ++twice) trace(StringFormatFormatter::Format(data, nullptr, {}, lastKey, play));
    EXPECT_EQ(trace.Take(), "blink b40{ b40{");
}

TEST_F(Enhancements, ASeriesFindsItsEnhancements) {
    const auto series = FromJson<EnhanceSeriesTemplate>(Json::Parse(R"({
        "seriesEnhanceDic": { "module": { "is": "AddEffectEnhanceTemplate", "enhanceTemplateID": 101 } },
        "extraEnhance": [{ "is": "AddEffectEnhanceTemplate", "enhanceTemplateID": 1301 }] })"));
    EXPECT_EQ(series.GetEnhanceFormEnhanceInfo({.slT = EnhanceSlotType::module})->ID(), 101);
    EXPECT_EQ(series.GetEnhanceFormEnhanceInfo({.i = 0})->ID(), 1301);
    EXPECT_FALSE(series.GetEnhanceFormEnhanceInfo({.i = 1}) || series.GetEnhanceFormEnhanceInfo({.i = -1}));
}

}  // namespace
}  // namespace tallivar
