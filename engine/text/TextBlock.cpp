/*
 * Shapes a text once as a single endless line, then cuts that line to fit a width. Set fills
 * shaped_ with glyphs and offsets_ with the letters' borders, so the width of any range is a
 * difference of two offsets. Measure and Arrange both get their lines from ForEachLine, which
 * calls NextLine until the letters run out. Arrange can be repeated for other boxes without
 * shaping again; it rebuilds lines_ and placed_. Heights point up, so lines start at 0 and go into
 * the negative.
 */
#include "engine/text/TextBlock.h"

#include <algorithm>

#include "engine/core/Engine.h"
#include "engine/text/LineBreaker.h"

namespace tallivar {
namespace {

// Tolerance, because a width that was converted by anchors and layout may be slightly smaller than the measured one.
constexpr float slack = 0.02f;

// Blanks may hang over the end of a line, and don't count towards its width there.
bool IsBlank(char32_t letter) { return letter == ' ' || letter == '\n' || letter == U'\u3000'; }

bool IsWide(char32_t letter) { return letter >= U'\u2E80'; }

bool NeedsNoFont(char32_t letter) { return letter == '\n' || letter == StyledText::spriteLetter; }

bool IsChinesePause(char32_t letter) { return std::u32string_view(U"，。：；！？").find(letter) != std::u32string_view::npos; }

}  // namespace

// ---- Shaping

void TextBlock::Set(std::string_view text, const TextFormat& format, MarkupNames* names) {
    format_ = format;
    ReadMarkup(text, format, names, text_);
    // WrapPoint fills this again when a line first has to be wrapped.
    mayBegin_.clear();
    Shape();
}

void TextBlock::Shape() {
    shaped_.clear();
    shaped_.reserve(LetterCount());
    offsets_.reserve(LetterCount() + 1);
    // There is one offset more than letters: a letter's range, including the gap before it, lies
    // between its own offset and the next.
    offsets_.assign(1, 0);
    // The letter that stands for a sprite is in the wide range too, so it has to be excluded.
    chinese_ = std::ranges::any_of(text_.letters, [](char32_t letter) { return IsWide(letter) && !NeedsNoFont(letter); });
    Fonts& fonts = The<Fonts>();
    const auto fontOf = [&](int i) { return fonts.Choose(format_.face, text_.StyleOf(i).bold, text_.letters[i]); };

    // `end` is always one past `first` at the start of a round, so each run has at least one
    // letter.
    for (int first = 0, end = 1; first < LetterCount(); first = end++) {
        const float size = text_.StyleOf(first).size;
        if (NeedsNoFont(text_.letters[first])) {
            const StyledText::Detail& detail = text_.details[first];
            // A line feed has no sprite, so it gets a width of 0 and no glyph, but still needs its
            // offset.
            const bool sprite = detail.sprite.handle >= 0;
            const float pen = offsets_.back() + detail.gapBefore;
            const float advance = sprite ? size * detail.sprite.aspect : 0;
            if (sprite) shaped_.push_back({.letter = first, .pen = {pen, 0}, .advance = advance});
            offsets_.push_back(pen + advance);
            continue;
        }
        const Font font = fontOf(first);
        // A run is shaped as a whole with one font and size. A gap starts a new run, because
        // ShapeRun adds it only before the first letter.
        const auto continuesRun = [&](int i) {
            const StyledText::Detail& detail = text_.details[i];
            return !NeedsNoFont(text_.letters[i]) && detail.gapBefore == 0 && detail.style == text_.details[first].style &&
                   fontOf(i) == font;
        };
        while (end < LetterCount() && continuesRun(end)) ++end;
        ShapeRun(first, end, font);
    }
}

void TextBlock::ShapeRun(int first, int end, Font font) {
    const float size = text_.StyleOf(first).size;
    const std::span<const ShapedGlyph> glyphs = The<Fonts>().Shape(font, std::span(text_.letters).subspan(first, end - first), chinese_);
    float pen = offsets_.back() + text_.details[first].gapBefore;

    for (size_t i = 0; i < glyphs.size(); ++i) {
        const ShapedGlyph& glyph = glyphs[i];
        // The shaper counts letters from the start of the run.
        const int letter = first + glyph.letter;
        const float advance = glyph.advance * size;
        shaped_.push_back({glyph.id, font, IsWide(text_.letters[letter]), letter, Vec2(pen, 0) + glyph.offset * size, advance});
        pen += advance;

        // The letters of a ligature share its width, so that a caret can be placed between them.
        const int next = i + 1 < glyphs.size() ? first + glyphs[i + 1].letter : end;
        const float start = offsets_.back();
        for (int k = 1; k <= next - letter; ++k) offsets_.push_back(std::lerp(start, pen, static_cast<float>(k) / (next - letter)));
    }
}

float TextBlock::OffsetOf(int letter) const { return offsets_[std::clamp(letter, 0, LetterCount())]; }

int TextBlock::LetterNear(float x) const {
    // The border between two results is the middle of a letter. With offsets 0, 10 and 20, x = 4
    // gives 0, x = 6 gives 1 and x = 16 gives 2.
    int letter = 0;
    while (letter < LetterCount() && x > (offsets_[letter] + offsets_[letter + 1]) / 2) ++letter;
    return letter;
}

// ---- Lines

float TextBlock::InkWidth(int first, int end) const {
    while (end > first && IsBlank(text_.letters[end - 1])) --end;
    return offsets_[end] - offsets_[first];
}

bool TextBlock::MayBegin(int letter, bool atPauses) const {
    // `letter` must be above 0, and mayBegin_ must have been filled.
    return mayBegin_[letter] && (!atPauses || IsChinesePause(text_.letters[letter - 1]));
}

// A word is broken only if it is too long for a whole line.
int TextBlock::WrapPoint(int first, int tooFar, bool atPauses) const {
    if (mayBegin_.empty()) The<LineBreaker>().Find(text_.letters, mayBegin_);
    // Goes back from the first letter that doesn't fit. `first` itself is excluded, as the line
    // would be empty and ForEachLine would never advance.
    for (int letter = tooFar; letter > first; --letter) {
        if (MayBegin(letter, atPauses)) return letter;
    }
    return tooFar;
}

// The line that begins with this letter. Its position isn't final yet: `left` is the indent.
TextLine TextBlock::NextLine(int first, float width, bool atPauses) const {
    const LetterStyle& style = text_.StyleOf(first);
    const bool opensParagraph = first == 0 || text_.letters[first - 1] == '\n';
    TextLine line{.first = first, .end = first, .left = style.indent + (opensParagraph ? style.firstIndent : 0)};

    // The limit is a position on the endless line, so it can be compared with the offsets
    // directly.
    const float limit = offsets_[first] + width - line.left + slack;
    while (line.end < LetterCount()) {
        const char32_t letter = text_.letters[line.end];
        // The first letter is accepted even if it is too wide, so that each line has at least one.
        if (line.end > first && !IsBlank(letter) && offsets_[line.end + 1] > limit) {
            line.end = WrapPoint(first, line.end, atPauses);
            break;
        }
        ++line.end;
        if (letter == '\n') break;
    }
    line.width = InkWidth(first, line.end);
    return line;
}

template <class Visit>
Vec2 TextBlock::ForEachLine(float width, bool atPauses, Visit visit) const {
    Vec2 extent{0};
    float top = 0;
    for (int first = 0; first < LetterCount();) {
        TextLine line = NextLine(first, width, atPauses);
        float size = 0;
        std::optional<float> step;
        for (int letter = line.first; letter < line.end; ++letter) {
            const LetterStyle& style = text_.StyleOf(letter);
            // A line feed affects the height only of an otherwise empty line.
            if (text_.letters[letter] != '\n' || letter == line.first) size = std::max(size, style.size);
            // The last line height in the line wins.
            if (style.lineHeight) step = style.lineHeight;
        }
        line.top = top;
        line.height = size * Fonts::LineBox(format_.face);
        // Centres the capitals in the line. In the body typeface at size 30, the line is 38.4 high
        // and a capital 22.2, so the baseline is 30.3 below the top, with 8.1 free above and
        // below.
        line.baseline = top - (line.height + size * Fonts::capitalHeight) / 2;
        visit(line);

        // Uses the line's own height, since a line height from a tag only moves the lines after
        // it.
        extent = glm::max(extent, Vec2(line.left + line.width, line.height - top));
        top -= step.value_or(line.height);
        first = line.end;
    }
    return extent;
}

Vec2 TextBlock::Measure(float width) const {
    return ForEachLine(width, false, [](const TextLine&) {});
}

// ---- Laying out in a box

void TextBlock::Arrange(const TextBox& box) {
    placed_.clear();
    placed_.reserve(shaped_.size());
    // Replaces lines_ and renderedSize_, so the last call decides the layout.
    const auto setLines = [&](float width, bool atPauses = false) {
        lines_.clear();
        renderedSize_ = ForEachLine(width, atPauses, [&](const TextLine& line) { lines_.push_back(line); });
    };
    setLines(box.wrap ? box.size.x : anyWidth);

    // Centred text is wrapped into lines of similar length, so that no single word is left for the last one. Chinese lines end where a
    // reader pauses, unless that needs a further line or leaves a very short one.
    if (box.wrap && box.alignment.x == 0.5f && lines_.size() > 1) {
        const size_t count = lines_.size();
        bool atPauses = chinese_;
        const auto breaksWell = [&](const TextLine& line) {
            // If the widest line is 300, a line below 100 is too short to end at a pause.
            if (atPauses && line.width < renderedSize_.x / 3) return false;
            // The order matters: a line that ends neither at the end of the text nor at a line
            // feed was wrapped, so mayBegin_ is filled by then.
            return line.end == LetterCount() || text_.letters[line.end - 1] == '\n' || MayBegin(line.end, atPauses);
        };
        const auto suffices = [&](float width) {
            setLines(width, atPauses);
            return lines_.size() == count && std::ranges::all_of(lines_, breaksWell);
        };
        float tooNarrow = 0, wide = box.size.x;
        // If pauses don't work even at the full width, the search goes on with ordinary breaks.
        atPauses = atPauses && suffices(wide);
        // Halves the range between a width that fails and one that keeps the number of lines. From
        // 400, this takes seven tries to get down to 3.125.
        while (wide - tooNarrow > 4) {
            const float middle = (tooNarrow + wide) / 2;
            (suffices(middle) ? wide : tooNarrow) = middle;
        }
        // The last try may have been too narrow, so the chosen width is laid out again.
        setLines(wide, atPauses);
    }

    const bool limited = box.overflow != TextOverflow::Show;
    const bool dropped = limited && DropLinesBelow(box.size.y);
    if (dropped) renderedSize_.y = lines_.back().height - lines_.back().top;
    // The alignment 1 is the top. With a box 100 high, a text 40 high and an alignment of 0.5, the
    // text moves down by 30.
    const float down = (box.size.y - renderedSize_.y) * (1 - box.alignment.y);

    // Recalculated, because lines may be shortened or get dots.
    renderedSize_.x = 0;
    for (TextLine& line : lines_) {
        const bool incomplete = limited && (line.left + line.width > box.size.x + slack || (dropped && &line == &lines_.back()));
        const bool dotted = incomplete && box.overflow == TextOverflow::Dots;
        PlacedGlyph dots = dotted ? Dots(line.first) : PlacedGlyph{};
        // Room for the dots is taken off before shortening, and their width is added afterwards.
        // Without dots, their advance is 0.
        const int end = incomplete ? Shorten(line, box.size.x - line.left - dots.advance) : line.end;
        line.width += dots.advance;
        renderedSize_.x = std::max(renderedSize_.x, line.left + line.width);

        // Distributes the free space: with a width of 100, an indent of 10, a line of 50 and an
        // alignment of 0.5, the line starts at 10 + 20 = 30.
        line.left += (box.size.x - line.left - line.width) * text_.StyleOf(line.first).alignment.value_or(box.alignment.x);
        line.top -= down;
        line.baseline -= down;
        Place(line, end);
        if (dotted) {
            // The dots count as part of the last visible letter, or of the line's first one if
            // none fits.
            dots.letter = std::max(line.first, end - 1);
            dots.pen = {line.left + line.width - dots.advance, line.baseline};
            placed_.push_back(dots);
        }
    }
}

bool TextBlock::DropLinesBelow(float height) {
    const size_t before = lines_.size();
    while (lines_.size() > 1 && lines_.back().height - lines_.back().top > height + slack) lines_.pop_back();
    return lines_.size() < before;
}

// Returns where the letters end that fit into the width.
int TextBlock::Shorten(TextLine& line, float width) const {
    // If the width is negative, this ends with no letters and a width of 0.
    int end = line.end;
    while (end > line.first && InkWidth(line.first, end) > width + slack) --end;
    line.width = InkWidth(line.first, end);
    return end;
}

void TextBlock::Place(const TextLine& line, int end) {
    const Vec2 shift(line.left - offsets_[line.first], line.baseline);
    // The glyphs are in the order of their letters, so a binary search finds the first one of the
    // line.
    auto glyph = std::ranges::lower_bound(shaped_, line.first, {}, &PlacedGlyph::letter);
    for (; glyph != shaped_.end() && glyph->letter < end; ++glyph) {
        placed_.push_back(*glyph);
        placed_.back().pen += shift + Vec2(0, text_.StyleOf(glyph->letter).lift);
    }
}

PlacedGlyph TextBlock::Dots(int letter) const {
    constexpr char32_t dots[] = {U'…'};
    const LetterStyle& style = text_.StyleOf(letter);
    Fonts& fonts = The<Fonts>();
    const Font font = fonts.Choose(format_.face, style.bold, dots[0]);
    // The result of Shape is valid until its next call, so the values are copied out right away.
    const ShapedGlyph& glyph = fonts.Shape(font, dots, chinese_).front();
    return {.id = glyph.id, .font = font, .advance = glyph.advance * style.size};
}

}  // namespace tallivar
