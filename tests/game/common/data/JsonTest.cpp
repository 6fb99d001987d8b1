/*
 * Checks how described structs travel to JSON and back, and how loose JSON documents are read,
 * edited, printed and loaded. Ledger and Prototype list their fields in Describe, and the fixture
 * tests convert them through JsonUtil, JsonSerialize and DeepCopyByJson. The JsonDocuments tests
 * work on Json values or on text from the asset catalogue instead. Failures are observed through
 * LogTrace as well as through the exception or empty result.
 */
#include "game/common/data/JsonUtil.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/core/Engine.h"
#include "game/common/Numerics.h"
#include "game/spare/common/Copy.h"
#include "game/spare/common/data/JsonDocuments.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::StartsWith;

enum class LedgerMood { Calm, Rough };

// Most defaults differ from zero or empty on purpose of the checks below: they show whether an
// absent field was zeroed or kept its initialiser.
struct Ledger {
    static void Describe(Fields<Ledger>& f) {
        f("coins", &Ledger::coins);
        f("list", &Ledger::list);
        f("array", &Ledger::array);
        f("byId", &Ledger::byId);
        f("mood", &Ledger::mood);
        f("next", &Ledger::next);
    }

    int coins = 5;
    std::vector<int> list{1, 2};
    std::array<int, 1> array{1};
    std::map<int, bool> byId;
    LedgerMood mood = LedgerMood::Rough;
    std::shared_ptr<Ledger> next;
};
REGISTER(Ledger);

struct Prototype {
    static void Describe(Fields<Prototype>& f) {
        f("effects", &Prototype::effects);
        f("reach", &Prototype::reach);
    }

    std::vector<std::shared_ptr<Ledger>> effects;
    FloatNumeric reach;
};

}  // namespace

// With these names "Rough" can be read from text, though ToJson writes the mood as its number, 1.
ENUM_NAMES(LedgerMood, Calm, Rough);

namespace {

class JsonUtilTest : public testing::Test {
protected:
    Engine engine;
    LogTrace log;
};

TEST_F(JsonUtilTest, ReadsAndWritesByTheRulesForSaves) {
    // Unknown keys are skipped and absent fields become zero or empty, so coins is 0 and not 5. A
    // list that is present is appended to its default, {1, 2} plus 3 giving [1,2,3], while the
    // fixed array is overwritten in place.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"unknown": 1})", R"({"coins":0,"list":[],"array":[0],"byId":{},"mood":0,"next":null})"},
        {R"({"list": [3], "array": [3], "byId": {"7": false}, "mood": "Rough"})",
         R"({"coins":0,"list":[1,2,3],"array":[3],"byId":{"7":false},"mood":1,"next":null})"},
    };
    for (const auto& [read, written] : cases) EXPECT_EQ(JsonUtil::ToJson(*JsonUtil::FromJson<Ledger>(read)), written);
    // Empty text and a JSON null give an empty pointer, not an error, so callers have to test the
    // result.
    EXPECT_FALSE(JsonUtil::FromJson<Ledger>(""));
    EXPECT_FALSE(JsonUtil::FromJson<Ledger>("null"));
    // JsonSerialize differs from FromJson here: an absent field keeps its initialiser.
    EXPECT_EQ(JsonSerialize<Ledger>(R"({"unknown": 1})").coins, 5);
}

TEST_F(JsonUtilTest, AnErrorIsLoggedInOneLineAndThrown) {
    const auto circle = std::make_shared<Ledger>();
    // An object that holds itself has no finite JSON form, so writing it must fail instead of
    // recursing without end.
    circle->next = circle;
    EXPECT_THROW(JsonUtil::ToJson(*circle), JsonError);
    EXPECT_THROW(JsonUtil::FromJson<Ledger>("{"), JsonError);
    EXPECT_THROW(JsonUtil::FromJson<Ledger>(R"({"coins": []})"), JsonError);
    EXPECT_THAT(log.errors, ElementsAre(StartsWith("[Error]"), StartsWith("[Error]"), StartsWith("[Error]")));
    // Breaks the ownership cycle, without which the shared pointer would keep the Ledger alive
    // after the test.
    circle->next = nullptr;
}

TEST_F(JsonUtilTest, ACopyKeepsSharingAndLeavesItsPrototypeAlone) {
    const auto effect = std::make_shared<Ledger>();
    // Both entries point to one Ledger. The copy must hold one new Ledger twice, so a change
    // through its first entry shows in its second but not in the prototype.
    Prototype prototype{{effect, effect}, FloatNumeric(3)};
    FloatModifierAdd bonus{1};
    prototype.reach.AddModifier(bonus);

    const Prototype copy = DeepCopyByJson(prototype);
    copy.effects[0]->list.push_back(9);
    EXPECT_THAT(copy.effects[1]->list, ElementsAre(1, 2, 9));
    EXPECT_THAT(effect->list, ElementsAre(1, 2));
    // The attached bonus is not copied: the copy reads its base of 3, where the prototype would
    // read 4.
    EXPECT_EQ(copy.reach.FinalValue(), 3);
}

TEST(JsonDocuments, ValuesAreConvertedFromText) {
    const Json record = Json::Parse(R"({"text": "7", "real": 1.5, "flag": true, "nothing": null, "0": 0, "1": 0, "3": 0})");
    EXPECT_EQ(TryGetValueInt(record, "text", -1), 7);
    // A fraction, a null and an absent key all fall back to the given default; 1.5 is not
    // truncated to 1.
    for (const char* key : {"real", "nothing", "absent"}) EXPECT_EQ(TryGetValueInt(record, key, -1), -1) << key;
    EXPECT_TRUE(TryGetValueBoolean(record, "flag", false));
    EXPECT_EQ(TryGetValueString(record, "flag", ""), "True");
    // Keys 0, 1 and 3 are taken, so the first free number from 0 is 2.
    EXPECT_EQ(GetNullIntKey(record, 0), 2);
    EXPECT_EQ(JsonToStringDic(record).at("text"), "7");
}

TEST(JsonDocuments, AreEditedByIndexOrKey) {
    using enum JsonChange;
    const char* const ab = R"({"a":1,"b":2})";
    // An index adds in front of that member, the size itself appends, and anything beyond changes
    // nothing. A key adds behind its member, and an empty key at the very front. Change renames
    // the key but keeps value and place, so it has no effect on an array, and null turns into a
    // record on adding.
    const struct {
        const char* before;
        std::variant<int, const char*> where;
        JsonChange change;
        const char* after;
    } cases[] = {
        {ab, 1, AddDic, R"({"a":1,"x":{},"b":2})"},
        {ab, 2, AddString, R"({"a":1,"b":2,"x":""})"},
        {ab, 3, AddString, ab},
        {ab, 0, Change, R"({"x":1,"b":2})"},
        {ab, "a", AddDic, R"({"a":1,"x":{},"b":2})"},
        {ab, "", AddString, R"({"x":"","a":1,"b":2})"},
        {ab, "b", Delete, R"({"a":1})"},
        {"[1,2]", 0, Delete, "[2]"},
        {"[1,2]", 0, Change, "[1,2]"},
        {"null", "a", AddString, R"({"x":""})"},
    };
    for (const auto& c : cases) {
        Json node = Json::Parse(c.before);
        const bool changed = std::visit([&](auto where) { return ChangeJsondataCount(node, where, "x", c.change); }, c.where);
        EXPECT_EQ(node.Dump(), c.after);
        // Comparing with the input text works because the rows are written in the compact form
        // that Dump produces.
        EXPECT_EQ(changed, node.Dump() != c.before) << c.after;
    }
}

TEST(JsonDocuments, PrintAsATable) {
    // Numbers and booleans are printed as quoted text, and a nested array opens on its own line
    // below its key.
    EXPECT_EQ(JsonToStringTable(Json::Parse(R"({"a": 1, "b": [true]})")), "{\n\t\"a\":\"1\",\n\t\"b\":\n\t[\n\t\t\"True\"\n\t]\n}");
    EXPECT_EQ(JsonToStringTable(Json::Record()), "{\n}");
}

TEST(JsonDocuments, ComeFromTheCatalogue) {
    // Declared ahead of the engine, so it is destroyed after it.
    const ContentRoot content{{"tides/ebb.json", "1"}, {"tides/flood.json", "2"}};
    Engine engine;
    LogTrace log;
    The<Assets>().AddRoot(content.Path());
    EXPECT_EQ(JsonReadFromResourse("tides/flood"), "2");
    EXPECT_THAT(TextAssetFromResourseAll("tides"), testing::ElementsAre("1", "2"));
    // Both calls return nothing for an absent file, but JsonResourcesRead stays silent, which is
    // why the log holds just the line for "spring".
    EXPECT_EQ(JsonResourcesRead("tides/neap"), std::nullopt);
    EXPECT_EQ(JsonReadFromResourse("tides/spring"), std::nullopt);
    EXPECT_THAT(log.lines, testing::ElementsAre("没有找到文件：tides/spring"));
}

}  // namespace
}  // namespace tallivar
