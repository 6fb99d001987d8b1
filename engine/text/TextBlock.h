#pragma once

#include <limits>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/text/Markup.h"

namespace tallivar {

// What happens to the part of a text that its box has no room for. The first line always stays.
enum class TextOverflow { Show, Cut, Dots };

inline constexpr float anyWidth = std::numeric_limits<float>::infinity();

// The room a text is set into.
struct TextBox {
    Vec2 size{0};
    Vec2 alignment{0, 1};  // where the text goes if there is room to spare: (0, 0) lower left, (1, 1) upper right
    bool wrap = true;
    TextOverflow overflow = TextOverflow::Show;

    bool operator==(const TextBox&) const = default;
};

// Places count from the upper left of the box, y up.
struct TextLine {
    int first = 0;  // letters; `end` is one past the last, spaces and the line feed included
    int end = 0;
    float left = 0;
    float width = 0;  // without the spaces at its end
    float top = 0;
    float height = 0;
    float baseline = 0;
};

// A shape of a font, or a sprite, at its place in the box.
struct PlacedGlyph {
    uint32_t id = 0;
    Font font = Font::Body;
    bool wide = false;  // Chinese and its punctuation, which want to start on a whole pixel
    int letter = 0;
    Vec2 pen{0};  // on the baseline
    float advance = 0;
};

// A text, shaped once, that can be measured at any width and set into a box. All lengths are canvas units.
// It keeps its memory, so a number that changes every frame allocates nothing.
class TextBlock {
public:
    void Set(std::string_view text, const TextFormat& format, MarkupNames* names = nullptr);
    const StyledText& Styled() const { return text_; }
    int LetterCount() const { return static_cast<int>(text_.letters.size()); }

    // The size it needs if lines end at `width`. A box that wide never wraps any further. Empty text is 0 × 0.
    Vec2 Measure(float width = anyWidth) const;

    // Sets the text into a box; the answers below are those of the last call.
    void Arrange(const TextBox& box);
    std::span<const PlacedGlyph> Glyphs() const { return placed_; }
    std::span<const TextLine> Lines() const { return lines_; }
    Vec2 RenderedSize() const { return renderedSize_; }

    // For carets in a text of one line: how far from its start a letter begins, and which such place is nearest to x.
    float OffsetOf(int letter) const;
    int LetterNear(float x) const;

private:
    void Shape();
    void ShapeRun(int first, int end, Font font);

    TextLine NextLine(int first, float width) const;
    int WrapPoint(int first, int tooFar) const;
    float InkWidth(int first, int end) const;
    template <class Visit>
    Vec2 ForEachLine(float width, Visit visit) const;

    bool DropLinesBelow(float height);
    int Shorten(TextLine& line, float width) const;
    void Place(const TextLine& line, int end);
    PlacedGlyph Dots(int letter) const;

    TextFormat format_;
    StyledText text_;
    std::vector<PlacedGlyph> shaped_;     // as if all stood in one endless line
    std::vector<float> offsets_{0};       // where each letter begins in that line, and where the last one ends
    mutable std::vector<bool> mayBegin_;  // found when a line is first too long: most texts never are

    std::vector<TextLine> lines_;
    std::vector<PlacedGlyph> placed_;
    Vec2 renderedSize_{0};
};

}  // namespace tallivar
