// The files of content/rules: that they can be read, that all they name exists, and that a slip is told with its place.
#include <gmock/gmock.h>

#include <set>
#include <sstream>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "engine/core/files/Disk.h"
#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/battle/rules/events/AffixesEffectEventContext.h"
#include "game/battle/rules/language/Row.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/Prototypes.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// Gives each test its own Engine, since a fixture is built anew for every TEST_F. A test with
// planted files adds its root first and then asks for the faults or reads the variables.
class RuleFiles : public testing::Test {
protected:
    // Going through the rules and following their names adds to the complaints of Assets, so the
    // list must be taken after the loop.
    static std::vector<std::string> Faults() {
        const AffixesEffectDataManager& rules = *AffixesEffectDataManager::instance();
        for (const auto& [id, rule] : rules.TriggerList()) FollowMentions(*rule);
        std::vector<std::string> faults = The<Assets>().Complaints();
        // Assets keeps complaints about other content too. A line such as "rules/9001-node.json:
        // ..." stays, while one that begins with "buffs/" goes.
        std::erase_if(faults, [](const std::string& line) { return !line.starts_with("rules/") && !line.starts_with("settings/Affixes"); });
        return faults;
    }

    Engine engine;
    LogTrace quiet;

private:
    // A prototype keeps a separate list for each kind of thing its text names, and each list is
    // paired here with the lookup that can answer for it.
    static void FollowMentions(const AffixesEffectPrototype& rule) {
        // The result of exists is only tested for truth, so a lookup may return a pointer, a count
        // or a bool. For the buff 4242 the line ends in "there is no buff 4242".
        const auto follow = [&](const auto& names, std::string_view what, const auto& exists) {
            for (const auto& name : names) {
                if (!exists(name)) ComplainOfPrototype("rules", rule.ID, Format("there is no {0} {1}", what, name));
            }
        };
        const auto isTemplate = [](const std::string& name) { return The<Assets>().Files().At(typeid(Template), name); };
        follow(rule.projectiles, "projectile", isTemplate);
        follow(rule.effects, "effect", isTemplate);
        follow(rule.skillEntities, "skill entity", isTemplate);
        follow(rule.roles, "creature", isTemplate);
        // A sound isn't looked up as a file: its id must be among the parameters in the audio
        // settings.
        follow(rule.sounds, "sound", [](const std::string& id) {
            return std::ranges::count(AudioSystemSetting::instance()->audioParams, id, &AudioParam::audioId);
        });
        follow(rule.buffs, "buff", [](int id) { return BuffDataManager::instance()->Find(id); });
        follow(rule.ruleIds, "rule", [](int id) { return AffixesEffectDataManager::instance()->FindAffixesEffectByID(id); });
        follow(rule.ruleGroups, "affix", [](int id) { return AffixesCfg::Instance().GetData(id); });
        follow(rule.enhancements, "enhancement", [](int id) { return EnhanceTemplateCfg::Instance().GetData(id); });
        // A draw pool of 0 passes without a lookup. Another id needs at least one row with that
        // tag.
        follow(rule.randomTags, "draw pool", [](int id) { return id == 0 || !RandomTagDataCfg::Instance().GetTagDataById(id).empty(); });
    }
};

TEST_F(RuleFiles, NameOnlyWhatExists) {
    EXPECT_THAT(Faults(), testing::IsEmpty());
    for (const AffixesVO* row : AffixesCfg::Instance().ConfigList()) {
        for (const int id : row->EffectList) {
            EXPECT_TRUE(AffixesEffectDataManager::instance()->FindAffixesEffectByID(id))
                << "Affixes.csv: " << row->id << ": no rule " << id;
        }
    }
}

// The page has a line for each, such as "| `UnitHP(unit)` | a number | health |" and "| `KillUnit(unit)` | ends it, without a hit |".
TEST(RuleLanguage, IsListedOnItsPageAsItIs) {
    // Starts with the beginning of every line the page should have. Lines found on the page are
    // struck out, so what remains at the end is what the page lacks.
    std::set<std::string> missing;
    for (const rules::Row* row : rules::Row::All()) {
        // A row with a family gives "| `UnitHP(unit)` | a number | ", and one without gives "|
        // `KillUnit(unit)` | ". The description after that is free, as only the beginning is
        // compared.
        missing.insert(Format("| `{0}` | {1}", row->Signature(), row->family ? Format("{0} | ", row->family->name) : ""));
    }
    std::istringstream page(Disk::Real().Read(ContentFolder() / "rules/README.md").value());
    bool isInList = false;
    for (std::string line; std::getline(page, line);) {
        // Tables above this heading may also have lines that begin with a backtick, and they
        // aren't part of the list. Once set, the flag stays set to the end of the page.
        if (line.starts_with("| Characters |")) isInList = true;
        if (!isInList || !line.starts_with("| `")) continue;
        // The bracket and backtick that close the signature are part of the beginning, so a name
        // can't match a longer one that starts alike.
        const auto entry = std::ranges::find_if(missing, [&](const std::string& start) { return line.starts_with(start); });
        EXPECT_NE(entry, missing.end()) << "There is no such node or action, or it stands there twice: " << line;
        // Striking the entry out makes a second line for it fail. The test for the end is needed
        // because EXPECT_NE goes on after a failure, and erasing end() is undefined.
        if (entry != missing.end()) missing.erase(entry);
    }
    EXPECT_THAT(missing, testing::IsEmpty());
}

TEST_F(RuleFiles, EachSlipIsToldOnceWithItsPlace) {
    // Wraps actions in an otherwise sound rule, so that the slip in them is the only one. The
    // doubled braces come out of Format as single ones, and an empty text gives a valid rule that
    // does nothing.
    const auto doing = [](std::string_view actions) { return Format(R"({{ "on": ["OnWaveEnd"], "do": [{0}] }})", actions); };
    // The delimiters j and json are needed because the rules themselves contain a bracket followed
    // by a quote, as in "KillUnit(me)", which would end a plain raw string. The words echo and
    // answer name each other, and rule 9007 runs into that circle.
    const ContentRoot root{
        {"settings/AffixesEffectDataManager.json",
         R"json({ "words": { "me": "AffixesAttachUnit", "echo": "1 + answer", "answer": "2 * echo" } })json"},
        {"rules/9001-node.json", doing(R"j({ "SetUnitHP": { "unit": "me", "targetValue": "2 * UnitHp(me)" } })j")},
        {"rules/9002-word.json", doing(R"j({ "LoopControl": { "loopTimes": 2, "actions": ["KillUnit(me)", "SetUnitHP(me, atack)"] } })j")},
        {"rules/9003-family.json", doing(R"j("SetUnitHP(me, me)")j")},
        {"rules/9004-input.json", doing(R"j("KillUnit(me)", "RefreshBuffEntityTime(me, 2)")j")},
        {"rules/9005-bracket.json", R"j({ "on": ["OnWaveEnd"], "if": ["(1 + 2 > 2"] })j"},
        {"rules/9006-buff.json", doing(R"j("AddBuffEntity(me, 4242)")j")},
        {"rules/9007-circle.json", doing(R"j("SetUnitHP(me, echo)")j")},
        {"rules/9008-first.json", doing("")},
        {"rules/9008-second.json", doing("")},
        {"rules/9009-float.json", doing(R"j("AddBuffEntity(me, 1.5)")j")},
        {"rules/9010-remainder.json", doing(R"j("SetUnitHP(me, 3.5 % 2)")j")},
        {"rules/9011-member.json", doing(R"j("SetUnitStatus(me, charm, 1)")j")},
        {"rules/9012-event.json", R"j({ "on": ["OnWaveEnds"] })j"},
        {"rules/9013-variable.json", R"j({ "on": ["OnWaveEnd"], "variables": { "n": 0.5 }, "do": ["SetIntVariableValue(n, 1)"] })j"},
    };
    The<Assets>().AddRoot(root.Path());
    std::vector<std::string> faults = Faults();
    // Keeps the planted rules, whose ids begin with 90. What the settings or other rules give rise
    // to isn't compared.
    std::erase_if(faults, [](const std::string& line) { return !line.starts_with("rules/90"); });
    // The whole list has to match, so a slip told twice fails as surely as one not told. Places
    // count from 0: in 9002 do[0].actions[1] is SetUnitHP, the second action inside the loop, and
    // in 9004 the first action is sound, so the fault lies in do[1].
    EXPECT_THAT(faults, testing::UnorderedElementsAreArray({
                            R"(rules/9001-node.json: do[0].targetValue: "UnitHp" is no node)",
                            R"(rules/9002-word.json: do[0].actions[1]: "atack" is no variable, word or node)",
                            R"(rules/9003-family.json: do[0]: expected a number, found a unit)",
                            R"(rules/9004-input.json: do[1]: RefreshBuffEntityTime(unit, buffID, buffTime) lacks buffTime)",
                            R"(rules/9005-bracket.json: if[0]: a bracket stays open in "(1 + 2 > 2")",
                            R"(rules/9006-buff.json: there is no buff 4242)",
                            R"(rules/9007-circle.json: do[0]: the word "echo" contains itself)",
                            R"(rules/9008-second.json: has the same id as rules/9008-first.json)",
                            R"(rules/9009-float.json: do[0]: expected a whole number, found a number)",
                            R"(rules/9010-remainder.json: do[0]: "%" can't take a number and a whole number)",
                            R"(rules/9011-member.json: do[0]: "charm" is no CharacterStatusType)",
                            R"(rules/9012-event.json: on: "OnWaveEnds" is no event)",
                            R"(rules/9013-variable.json: do[0]: "n" must hold a whole number)",
                        }));
    // A rule that can't be read isn't given out half done: its id finds nothing.
    EXPECT_FALSE(AffixesEffectDataManager::instance()->FindAffixesEffectByID(9001));
}

// Spoils two variables after the first Init, one by assignment and one through its shared list,
// and expects the second Init to bring back the values of the file.
TEST_F(RuleFiles, GlobalVariablesAreReadLikeLocalOnesAndBeginEachRunAnew) {
    const ContentRoot root{
        {"settings/AffixesEffectDataManager.json",
         R"({ "GlobalVariable": { "luck": 2.9, "steps": [3, 7], "doors": [true, false], "home": { "Position": [1.5, 0, -2] } } })"}};
    The<Assets>().AddRoot(root.Path());
    AffixesEffectGlobalVariableManager globals;
    globals.Init();
    globals.SetValue("luck", -2.9f);
    // The list is handed out by reference, so this empties the one the variable holds. Init has to
    // build a new list from the file, or "3;7" couldn't come back.
    globals.GetValue<SharedList<int>>("steps")->clear();
    // The fraction is cut off towards zero, so -2.9 becomes -2 and not -3.
    EXPECT_EQ(globals.GetVariable("luck")->ToInt(), -2);

    globals.Init();
    EXPECT_EQ(globals.GetVariable("luck")->ToText(), "2.9");
    EXPECT_EQ(globals.GetVariable("steps")->ToText(), "3;7");
    EXPECT_THAT(*globals.GetValue<SharedList<bool>>("doors"), testing::ElementsAre(true, false));
    EXPECT_EQ(globals.GetValue<Vec3>("home"), Vec3(1.5f, 0, -2));
}

TEST_F(RuleFiles, RulesShareTheGlobalVariables) {
    const ContentRoot root{{"settings/AffixesEffectDataManager.json", R"({ "GlobalVariable": { "luck": 2 } })"}};
    The<Assets>().AddRoot(root.Path());
    AffixesEffectGlobalVariableManager& globals = AffixesEffectGameManager::Instance()->GlobalVariableManager();
    globals.Init();
    // Adds a rule whose only condition is the question and evaluates it at once, with an empty
    // context. Each question takes a new id, so the answers come from different rules.
    const auto ask = [](int id, std::string_view question) {
        const Json file = Json::Parse(Format(R"({{ "on": ["OnWaveEnd"], "if": ["{0}"] }})", question));
        return AffixesEffectDataManager::instance()->AddTrigger(id, file).Conditions[0].Evaluate<bool>({});
    };
    // The node both changes the variable and returns the new value: 2 times 5 is 10. The next rule
    // then reads 10, which it could not if each rule had a copy, so the order of these lines
    // matters.
    EXPECT_TRUE(ask(9001, "IntVariableModify(luck, Multiply, 5) == 10"));
    EXPECT_TRUE(ask(9002, "luck == 10"));
    globals.Init();
    EXPECT_TRUE(ask(9003, "luck == 2"));
}

// Adds two rules under one id and follows which of them the id, the UID and the tip refer to.
TEST_F(RuleFiles, CanBeReplacedAnnotatedAndRemovedWhileTheGameRuns) {
    AffixesEffectDataManager& rules = *AffixesEffectDataManager::instance();
    const Json file = Json::Parse(R"({ "on": ["OnWaveEnd"], "tip": "the first" })");
    // This reference is read again after the second rule has taken over the id, so the manager
    // must keep a replaced prototype alive.
    const AffixesEffectPrototype& first = rules.AddTrigger(9001, file);
    const AffixesEffectPrototype& second = rules.AddTrigger(9001, file);
    EXPECT_EQ(rules.GetAffixesEffectByID(9001), &second);
    EXPECT_EQ(rules.GetAffixesEffectByUID(second.UID), &second);

    // Reaches the rule that the id stands for now, and leaves the replaced one with its own tip.
    rules.SetTip(9001, "the second");
    EXPECT_EQ(rules.GetTip(9001), "the second");
    EXPECT_EQ(first.tip, "the first");

    rules.RemoveTriggerByUID(second.UID);
    // Removing a known rule logs nothing, which makes this the zero from which the errors below
    // are counted.
    EXPECT_TRUE(quiet.errors.empty());
    EXPECT_FALSE(rules.GetAffixesEffectByID(9001));
    EXPECT_FALSE(rules.GetAffixesEffectByUID(second.UID));
    rules.RemoveTriggerByUID(second.UID);
    // The two lookups that found nothing and the second removal of the same UID leave three errors
    // between them.
    EXPECT_THAT(quiet.errors, testing::SizeIs(3));
    EXPECT_EQ(rules.GetTip(9001), "");
}

}  // namespace
}  // namespace tallivar
