/*
 * Checks how text from data is turned into numbers, flags, parts of names and I18n values, mostly
 * through tables of inputs and expected results that include malformed ones.
 */
#include "game/common/Text.h"

#include <gtest/gtest.h>

#include "game/common/I18n.h"

namespace tallivar {
namespace {

// Text that isn't wholly a number gives 0 and no partial value. 2147483648 is one more than an int
// can hold and gives 0 too. For floats, commas are accepted before the decimal point but not after
// it.
TEST(Text, NumbersAreReadLeniently) {
    const std::pair<const char*, int> wholes[] = {{" +12 ", 12}, {"-7", -7}, {"", 0},          {"1.5", 0},
                                                  {"12x", 0},    {"+-3", 0}, {"2147483648", 0}};
    for (const auto& [text, expected] : wholes) EXPECT_EQ(ToInt32(text), expected) << text;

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
    EXPECT_EQ(GetNamePart("Enemy_Boss_01", 1), "Boss");
    EXPECT_EQ(GetNamePart("A__B", 1), "");
    EXPECT_EQ(GetNamePart("A__B", 2), "B");
    EXPECT_EQ(GetNamePart("A__B", 3), "");
    EXPECT_EQ(GetNamePart("A__B", -1), "");
}

// A colon alone makes an empty parameter list, which differs from having none. A final comma adds
// nothing, but a space after it adds an empty parameter. Commas within brackets belong to the
// nested value.
TEST(I18n, ParsesItsTextForm) {
    using Parameters = std::vector<I18n::Parameter>;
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

}  // namespace
}  // namespace tallivar
