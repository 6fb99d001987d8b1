/*
 * Checks how text with markup becomes styled letters, lines and placed glyphs, and how glyph
 * images are collected on pages. Set parses a text, Arrange breaks and places it in a box, and
 * Lines and Glyphs then tell the outcome; Measure works from Set alone. Most widths are not
 * written as numbers but measured from a sample text, so they follow the fonts. Where numbers do
 * appear, they rest on the default size of 30, at which a Chinese letter is 30 wide.
 */
#include "engine/text/TextBlock.h"

#include <gmock/gmock.h>

#include "engine/core/Engine.h"
#include "engine/text/GlyphPages.h"
#include "engine/text/Utf8.h"

namespace tallivar {
namespace {

using Texts = std::vector<std::string>;

class Names : public MarkupNames {
public:
    std::optional<Colour> FindColour(std::string_view name) override {
        // Differs from pure red, so a test can tell whether these names are asked before the
        // built-in ones.
        return name == "red" ? std::optional(Colour::Hex(0xff4b4b)) : std::nullopt;
    }
    std::optional<InlineSprite> FindSprite(std::string_view set, std::string_view name, int number) override {
        // The second number is the width in units of the letter size: 2 makes 60 at size 30.
        if (set == "keys" && name == "wide one") return InlineSprite{1, 2};
        if (set.empty() && (name == "coin" || number == 3)) return InlineSprite{0, 1};
        return std::nullopt;
    }
};

class Text : public testing::Test {
protected:
    TextBlock& Set(std::string_view text, TextFormat format = {}) {
        block.Set(text, format, &names);
        return block;
    }
    float Width(std::string_view text) { return Set(text).Measure().x; }

    // From first up to but not including end, counted in letters and not in bytes.
    std::string Letters(int first, int end) const {
        return ToUtf8({block.Styled().letters.data() + first, static_cast<size_t>(end - first)});
    }
    Texts Lines(std::string_view text, float width) {
        // The height leaves ample room, so only the width decides where lines end.
        Set(text).Arrange({.size = {width, 1000}});
        Texts lines;
        for (const TextLine& line : block.Lines()) lines.push_back(Letters(line.first, line.end));
        return lines;
    }

    Engine engine;
    Names names;
    TextBlock block;
};

TEST_F(Text, LinesBreakWhereAReaderExpects) {
    // roomFor is a text that just fits on a line. A space or line break stays at the end of its
    // line. Chinese words such as 攻击 hold together, a comma never begins a line, and 15 stays with
    // its unit. Only a word longer than the line is torn, and a line takes at least one letter
    // even when there is no room at all.
    const struct {
        const char* text;
        const char* roomFor;
        Texts lines;
    } cases[] = {
        {"the tide is in", "the tide i", {"the tide ", "is in"}},
        {"码头就要淹了", "码头就要", {"码头就要", "淹了"}},
        {"两声钟响，码头", "两声钟响", {"两声", "钟响，", "码头"}},
        {"每级攻击三倍", "每级攻", {"每级", "攻击", "三倍"}},
        {"每级每次多 15 秒", "每级每次多 15", {"每级每次多 ", "15 秒"}},
        {"每级每次多代币。", "每级每次多代", {"每级每次", "多代币。"}},
        {"a 00000000 b", "00000", {"a ", "00000", "000 b"}},
        {"one<br>two\n\nthree", "one two three", {"one\n", "two\n", "\n", "three"}},
        {"ab", "", {"a", "b"}},
        {"", "room", {}},
    };
    for (const auto& c : cases) EXPECT_EQ(Lines(c.text, Width(c.roomFor)), c.lines) << c.text;
}

TEST_F(Text, ABoxAsWideAsMeasuredBreaksNoFurther) {
    const std::string text = "Two bells until the quay is under water. 两声钟响后，码头就要淹了。";
    for (float width = 100; width < 1200; width += 37) {
        const Texts wide = Lines(text, width);
        // The measured width is that of the longest line and leaves nothing to spare, so the
        // smallest rounding difference would push a word down.
        EXPECT_EQ(Lines(text, block.Measure(width).x), wide) << width;
    }
}

TEST_F(Text, HeightsAreWholeLineBoxes) {
    EXPECT_EQ(Set("").Measure(), Vec2(0));
    EXPECT_FLOAT_EQ(Set("a\nb", {.size = 25}).Measure().y, 64);
    // A title line is 1.2 times the size. The sign borrowed from the body font does not raise it
    // to 64.
    EXPECT_FLOAT_EQ(Set("a≤", {.face = Typeface::Title, .size = 50}).Measure().y, 60);
    // The tallest letter sets its line: 64 for size 50, then 32.
    EXPECT_FLOAT_EQ(Set("a<size=200%>b</size>\nc", {.size = 25}).Measure().y, 96);
    // The fixed height holds for the first line only: 10 + 32.
    EXPECT_FLOAT_EQ(Set("<line-height=10>a</line-height><br>b", {.size = 25}).Measure().y, 42);
}

TEST_F(Text, TitleDigitsAreEquallyWideAndMissingSignsAreBorrowed) {
    const TextFormat title{.face = Typeface::Title};
    const float ones = Set("111", title).Measure().x;
    EXPECT_FLOAT_EQ(ones, Set("000", title).Measure().x);

    Set("1≤夜", title).Arrange({.wrap = false});
    // Id 0 is a font's sign for a missing letter.
    EXPECT_THAT(block.Glyphs(), testing::Each(testing::Field(&PlacedGlyph::id, testing::Ne(0u))));
    EXPECT_EQ(block.Glyphs()[1].font, Font::BodyBold);
    EXPECT_EQ(block.Glyphs()[2].font, Font::Title);
}

TEST_F(Text, QuotationMarksAreWideOnlyAmongChinese) {
    // The width that the pair of marks adds around a letter.
    const auto quotes = [&](std::string_view letter) { return Width("“" + std::string(letter) + "”") - Width(letter); };
    EXPECT_LT(quotes("a"), quotes("夜") * 0.6f);
    // The marks also stay narrow when they merely follow a Latin letter with nothing between them.
    EXPECT_FLOAT_EQ(Width("a“”"), Width("a") + quotes("a"));
}

TEST_F(Text, UnknownTagsStayVisible) {
    // Tags count in either case and need no closing. A tag with an unknown name or an unusable
    // value stays as text, while a closing tag with nothing to close disappears. Within noparse
    // only its own end is a tag. A sprite takes the place of one letter, and a broken byte becomes
    // the replacement sign.
    const std::pair<const char*, const char*> cases[] = {
        {"<b>open", "open"},
        {"a < b", "a < b"},
        {"a < b <I>c</i> > d", "a < b c > d"},
        {"<tide>x</tide>", "<tide>x</tide>"},
        {"<size=big>x</size>", "<size=big>x"},
        {"<color=#12>x", "<color=#12>x"},
        {"<noparse><b><noparse></noparse><b>x", "<b><noparse>x"},
        {"<sprite=3><sprite name=\"coin\"><sprite=\"keys\" name='wide one'>", "\uFFFC\uFFFC\uFFFC"},
        {"<sprite=4><sprite =><>", "<sprite=4><sprite =><>"},
        {"a\xff", "a\uFFFD"},
    };
    for (const auto& [text, shown] : cases) {
        Set(text);
        EXPECT_EQ(Letters(0, block.LetterCount()), shown);
    }
    EXPECT_EQ(Set("<b>", {.markup = false}).LetterCount(), 3);
}

TEST_F(Text, ClosingATagRestoresWhatWasBefore) {
    // The bold tag opens inside one colour and closes after it, so colour and weight must each
    // remember their own past. Closing the inner colour brings back red while bold goes on.
    const StyledText& text = Set("<color=red>a<b><COLOR=\"#00ff0080\">b</color>c</color>d</b><color=navy><size=+10>e").Styled();
    EXPECT_EQ(text.StyleOf(0).colour, Colour::Hex(0xff4b4b)) << "the skin's names come first";
    EXPECT_EQ(text.StyleOf(1).colour, Colour::Parse("#00ff0080"));
    EXPECT_EQ(text.StyleOf(2).colour, text.StyleOf(0).colour);
    EXPECT_TRUE(text.StyleOf(3).bold && !text.StyleOf(3).colour);
    EXPECT_EQ(text.StyleOf(4).colour, Colour::Hex(0x000080));
    // The default of 30 plus 10.
    EXPECT_EQ(text.StyleOf(4).size, 40);
}

TEST_F(Text, SpacesIndentsAndSpritesHaveAWidth) {
    const float plain = Width("夜港");
    // Half of the size of 30; the two indents below add up to the same 15.
    EXPECT_FLOAT_EQ(Width("夜<space=0.5em>港"), plain + 15);
    EXPECT_FLOAT_EQ(Width("<indent=10><line-indent=5>夜港"), plain + 15);
    EXPECT_FLOAT_EQ(Width("夜<sprite=\"keys\" name=\"wide one\">港"), plain + 60);

    Set("夜\n<align=right>港").Arrange({.size = {200, 200}, .alignment = {0.5f, 1}});
    // (200 - 30) / 2 in the middle and 200 - 30 at the right. The line break has no glyph, so 港 is
    // number 1.
    EXPECT_FLOAT_EQ(block.Glyphs()[0].pen.x, 85);
    EXPECT_FLOAT_EQ(block.Glyphs()[1].pen.x, 170);
}

TEST_F(Text, CentredLinesAreAboutEquallyLongAndTearNoWord) {
    const auto lines = [&](std::string_view text, float width) {
        Set(text).Arrange({.size = {width, 1000}, .alignment = {0.5f, 1}});
        Texts lines;
        for (const TextLine& line : block.Lines()) lines.push_back(Letters(line.first, line.end));
        return lines;
    };
    // Filling each line in turn would leave "six" alone on the second one.
    const float allButLast = Width("one two three four five");
    EXPECT_EQ(lines("one two three four five six", allButLast), (Texts{"one two three ", "four five six"}));
    EXPECT_EQ(lines("lighthousekeeper a b", Width("lighthousekeeper a")), (Texts{"lighthousekeeper ", "a b"}));
    EXPECT_EQ(lines("one\ntwo three", 1000), (Texts{"one\n", "two three"}));

    const float ten = Width("一二三四五六七八九十");
    // An even split would be 6 and 6, but a break after the comma is preferred, even at 8 and 4.
    EXPECT_EQ(lines("敌人倒下时炸开，造成伤害", ten), (Texts{"敌人倒下时炸开，", "造成伤害"}));
    EXPECT_EQ(lines("好，敌人倒下时都炸开", ten - 1), (Texts{"好，敌人倒下", "时都炸开"})) << "too short for a line";
    // Breaking after the comma would leave 12 letters for lines of 10 and so need a third line; 9
    // and 8 fit into two.
    EXPECT_EQ(lines("敌人倒下，每次命中都点燃三秒钟火焰", ten), (Texts{"敌人倒下，每次命中", "都点燃三秒钟火焰"})) << "no third line";
}

TEST_F(Text, WhatDoesNotFitIsCutOrEndsInDots) {
    Set("一二三四五六七八九十");
    // Four letters of 30 fit into 125, and two lines of 38.4 into 80, which makes eight. The dots
    // are one glyph in place of the last letter that fits and carry the number of the letter
    // before them: seven letters, 0 to 6, and the dots.
    const struct {
        TextOverflow overflow;
        bool wrap;
        size_t glyphs;
        int lastLetter;
    } cases[] = {{TextOverflow::Show, true, 10, 9},
                 {TextOverflow::Cut, true, 8, 7},
                 {TextOverflow::Dots, true, 8, 6},
                 {TextOverflow::Cut, false, 4, 3},
                 {TextOverflow::Dots, false, 4, 2}};
    for (const auto& c : cases) {
        block.Arrange({.size = {125, 80}, .wrap = c.wrap, .overflow = c.overflow});
        ASSERT_EQ(block.Glyphs().size(), c.glyphs);
        EXPECT_EQ(block.Glyphs().back().letter, c.lastLetter);
        EXPECT_LE(block.RenderedSize().x, 125);
    }
}

TEST_F(Text, LettersAreDrawnOnceAndFullPagesSaySo) {
    Set("夜").Arrange({});
    GlyphRequest request{.id = block.Glyphs()[0].id, .size = 30};
    GlyphPages pages;
    const GlyphImage plain = pages.Find(request);
    pages.Find(request);
    request.outline = 4;
    // The outline adds 4 on both sides.
    EXPECT_NEAR(pages.Find(request).width, plain.width + 8, 1);
    int drawn = 0;
    pages.TakeFresh([&](const GlyphImage&, const uint8_t*) { ++drawn; });
    // The repeated request was answered from the page; only the plain and the outlined image are
    // new.
    EXPECT_EQ(drawn, 2);

    // Every size asks for an image of its own. The limit of 400 ends the loop if the pages never
    // report that they are full.
    for (request.size = 380; !pages.Full() && request.size < 400; request.size += 0.25f) pages.Find(request);
    ASSERT_TRUE(pages.Full());
    pages.Clear();
    EXPECT_GT(pages.Find(request).width, 0);
}

}  // namespace
}  // namespace tallivar
