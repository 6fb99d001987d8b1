/*
 * Checks small text helpers with tables of inputs and expected results: tags, padding, times,
 * paths, vectors, colours and pages. The functions are called directly, without an engine or
 * fixture, and the rows mostly sit at the edges of what each one accepts.
 */
#include <gmock/gmock.h>

#include "game/common/Lists.h"
#include "game/common/text/Substrings.h"
#include "game/common/text/Text.h"
#include "game/common/text/Times.h"

namespace tallivar {
namespace {

TEST(TextPieces, TextsAreSplitAndFormatted) {
    // Unpaired tags stay, and so does a pair around text with a space. Padding goes in front of a
    // minus sign and never shortens a number. Minutes run past 59 in the MMSS form, where 59.9996
    // rounds up to a full minute. ContainsString returns the first character of its second text
    // that occurs in the first.
    const std::pair<std::string, std::string> rows[] = {
        {RemoveRichTags("<b><color=#ff0>word</color></b>"), "word"},
        {RemoveRichTags("<b>two words</b><i>"), "<b>two words</b><i>"},
        {RemoveRichTags("<b>甲</b>和<br><b>乙</b>"), "甲和<br>乙"},
        {FillZero(7, 3) + FillZero(1234, 2) + FillZero(-5, 4), "007123400-5"},
        {ConvertSeconds(3599) + " " + ConvertSeconds(3600), "59:59 01:00:00"},
        {FormatTime_MMSS_TimeSpan(3725.4f) + " " + FormatTime_MMSS_TimeSpan(59.9996f), "62:05 01:00"},
        {ToHex({1, 0.5f, 0, 1}), "FF8000FF"},
        {std::string(GetFileLastPath("a\\b/c.txt")), "a\\b"},
        {std::string(GetFileName("a/b\\c.txt")), "c.txt"},
        {std::string(GetRemoveLastIndexOf("a.b.c", '.')), "a.b"},
        {std::string(GetRemoveLastPreIndexOf("a::b::c", "::")), "b::c"},
        {std::string(SubstringByLength("夜渡船", 2)), "夜渡"},
        {std::string(ContainsString("夜渡", "x渡夜")), "渡"}};
    for (const auto& [result, expected] : rows) EXPECT_EQ(result, expected);
}

TEST(TextPieces, VectorsAreReadLeniently) {
    // A leading point is skipped, so .5 reads as 5; an exponent and a third number are ignored,
    // and fewer than two numbers give Vec2{}.
    const std::pair<const char*, Vec2> rows[] = {
        {"(3,5)", {3, 5}}, {"1.5, -2", {1.5f, -2}}, {".5,1", {5, 1}}, {"1e3,2,9", {1, 2}}, {"3", {}}, {"a,b", {}}, {"", {}}};
    for (const auto& [text, vector] : rows) EXPECT_EQ(Vector2Parse(text), vector) << text;
    EXPECT_EQ(Vector2IntParse("-1.9,2.9"), Vec2Int(-1, 2));
    // Eight digits including alpha are required from the first character on; what follows them is
    // ignored.
    EXPECT_EQ(HexToColor("ff8000FFjunk"), Colour::Hex(0xff8000));
    for (const char* text : {"#FF8000FF", "FF8000"}) EXPECT_THROW(HexToColor(text), std::invalid_argument);
}

TEST(TextPieces, TimesAndPages) {
    // With the flag, 59 minutes 59 seconds rounds up to 60 minutes, which carries into the hour.
    EXPECT_EQ(SecondsToMinutes(3599, true), (TimeParts{1, 0}));
    EXPECT_EQ(SecondsToMinutes(3599), (TimeParts{0, 59}));
    EXPECT_EQ(SecondsToMinutes(-5, true), TimeParts{});
    EXPECT_EQ(SecondsToTime(3725), (TimeParts{1, 2, 5}));

    const std::vector ten{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    // Pages count from 0, so page 3 starts at item 9. A negative page gives the first one, a page
    // past the end none.
    EXPECT_THAT(GetListFromPage(ten, 3, 3), testing::ElementsAre(9));
    EXPECT_THAT(GetListFromPage(ten, -1, 3), testing::ElementsAre(0, 1, 2));
    EXPECT_TRUE(GetListFromPage(ten, 9, 3).empty());
}

}  // namespace
}  // namespace tallivar
