/*
 * Checks how text becomes numbers, flags, enums and references, and how references become
 * localized text. The plain conversions run on their own. The localized tests put small tables in
 * use for the fixture's lifetime, from which a text id is looked up and its placeholders filled. A
 * text id that cannot be found shows as ^-^, which keeps it apart from a text that is empty.
 */
#include "game/common/text/Text.h"

#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "game/common/Logger.h"
#include "game/common/text/I18n.h"
#include "game/config/table/TableSet.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

// The EnumToLocalization row below and the expected log line contain this type's name, so a rename
// has to reach both.
enum class TideOfTheTest { Ebb, Flood, Spring };
ENUM_NAMES(TideOfTheTest, Ebb, Flood, Spring);

namespace {

TEST(Text, NumbersAreReadLeniently) {
    // Text that isn't entirely a whole number in range gives 0. 2147483648 is one past the largest
    // int and is neither wrapped nor clamped.
    const std::pair<const char*, int> wholes[] = {{" +12 ", 12}, {"-7", -7}, {"", 0},          {"1.5", 0},
                                                  {"12x", 0},    {"+-3", 0}, {"2147483648", 0}};
    for (const auto& [text, expected] : wholes) EXPECT_EQ(ToInt32(text), expected) << text;

    // Commas are accepted as separators before the decimal point but not after it.
    const std::pair<const char*, float> floats[] = {{" 1.5 ", 1.5f}, {"-.5", -0.5f}, {"+2e3", 2000}, {"1,234.5", 1234.5f},
                                                    {"1.2,3", 0},    {"", 0},        {"nan", 0},     {"5%", 0}};
    for (const auto& [text, expected] : floats) EXPECT_EQ(ToFloat(text), expected) << text;
}

TEST(Text, FlagsAreReadStrictly) {
    EXPECT_TRUE(ToBool(" TRUE "));
    EXPECT_FALSE(ToBool("False"));
    EXPECT_FALSE(ToBool(""));
    EXPECT_THROW(ToBool("1"), std::invalid_argument);
}

TEST(Text, NamesAreCutAtEveryUnderscore) {
    // Two underscores in a row enclose an empty part that counts, so "B" has index 2. An index
    // outside the parts gives an empty text.
    EXPECT_EQ(GetNamePart("Enemy_Boss_01", 1), "Boss");
    EXPECT_EQ(GetNamePart("A__B", 1), "");
    EXPECT_EQ(GetNamePart("A__B", 2), "B");
    EXPECT_EQ(GetNamePart("A__B", 3), "");
    EXPECT_EQ(GetNamePart("A__B", -1), "");
}

TEST(I18n, ParsesItsTextForm) {
    using Parameters = std::vector<I18n::Parameter>;
    // "id" has no parameter list while "id:" has an empty one, and the two differ. Only the first
    // colon separates the id. A final comma adds nothing unless something follows it, even a
    // space. Commas inside brackets belong to the nested reference.
    const std::pair<const char*, I18n> cases[] = {
        {"", {}},
        {"id", {"id"}},
        {"id:", {"id", Parameters{}}},
        {"id:a,, b:c ", {"id", Parameters{"a", "", "b:c"}}},
        {"id:a,", {"id", Parameters{"a"}}},
        {"id:a, ", {"id", Parameters{"a", ""}}},
        {"id:[]", {"id", Parameters{I18n{}}}},
        {"skill:3,[fire],[damage:12,30]", {"skill", Parameters{"3", I18n{"fire"}, I18n{"damage", Parameters{"12", "30"}}}}},
    };
    for (const auto& [text, expected] : cases) EXPECT_TRUE(I18n::Parse(text) == expected) << text;
}

TEST(Text, EnumsAreReadByNameOrNumber) {
    EXPECT_EQ(ToEnum<TideOfTheTest>("Flood"), TideOfTheTest::Flood);
    EXPECT_EQ(ToEnum<TideOfTheTest>("2"), TideOfTheTest::Spring);
    EXPECT_EQ(ToEnum<TideOfTheTest>(""), TideOfTheTest::Ebb);
    EXPECT_THROW(ToEnum<TideOfTheTest>("flood"), std::invalid_argument);
}

class LocalizedTextTest : public testing::Test {
protected:
    // The members below are built before this body runs, so the engine and the tables are in place
    // for Init.
    LocalizedTextTest() { LocalizationManager::Instance()->Init(LanguageId::English); }

    Engine engine;
    TableSet tables{TableFiles()
                        .Put("Config/language", "id,file\n#key,\n!\nEnglish,text_en\n")
                        .Put("Config/text_en", "id,text\n#key,\n!\nfire,Fire\nof,{0} of {1}\nreach,{0:0.0} m\nblank,\" \"\n")
                        .Put("Config/EnumToLocalization", "enumTypeName,text\n#key,\n!\nTideOfTheTest,fire;none\n")};
    // Comes after the tables, so it ends its use of them before they are destroyed.
    TableSet::Use inUse{tables};
};

TEST_F(LocalizedTextTest, I18nAndToLocalizeStrFillInParametersDifferently) {
    // The reference form trims parameters, resolves nested ones and fills the placeholders it has
    // values for. It fills them in turn, so a {1} brought in by the first parameter is filled too.
    // The light form splits at every comma, keeps spaces and brackets, and leaves the whole text
    // as it is when a parameter is lacking: "of:[of:1,2],3" yields "[of:1" and "2]", and 3 goes
    // unused.
    const struct {
        const char *written, *asReference, *asLightForm;
    } cases[] = {
        {"", "^-^", "^-^"},
        {"none:1", "^-^", "^-^"},
        {"of:", "{0} of {1}", "{0} of {1}"},
        {"of:a, b", "a of b", "a of  b"},
        {"of:5", "5 of {1}", "{0} of {1}"},
        {"of:{1},b", "b of b", "{1} of b"},
        {"of:[fire],[]", "Fire of ^-^", "[fire] of []"},
        {"of:[of:1,2],3", "1 of 2 of 3", "[of:1 of 2]"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(I18n::Parse(c.written).ToLocalization(), c.asReference) << c.written;
        EXPECT_EQ(ToLocalizeStr(c.written), c.asLightForm) << c.written;
    }
    EXPECT_EQ(ToLocalizeStr("reach", 2.54f), "2.5 m");
    // Empty entries and texts of mere spaces are left out, but an unknown id keeps its line.
    EXPECT_EQ(JoinAll(std::vector<std::string>{"", "fire", "blank", "none", "of:1,2"}), "Fire\n^-^\n1 of 2");
}

TEST_F(LocalizedTextTest, AnEnumValueBeyondItsRowHasAnEmptyText) {
    // The row lists "fire;none" by enum value: Ebb finds a text, Flood an id without one, and
    // Spring, at index 2, lies past the end.
    EXPECT_EQ(EnumText(TideOfTheTest::Ebb), "Fire");
    EXPECT_EQ(EnumText(TideOfTheTest::Flood), "^-^");
    EXPECT_EQ(EnumText(LogLevel::Info), "") << "an enum without a row";

    LogTrace log;
    EXPECT_EQ(EnumText(TideOfTheTest::Spring), "");
    EXPECT_TRUE(log.lines.empty()) << "the logger is off";
    Logger::SetLogable(true);
    EnumText(TideOfTheTest::Spring);
    EXPECT_EQ(log.errors,
              std::vector<std::string>{"TideOfTheTest的在enumToLocalization表中对应位置的多语言为空，TideOfTheTest的值为:Spring,索引为2"});
}

}  // namespace
}  // namespace tallivar
