#pragma once

#include <limits>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/text/Markup.h"

namespace tallivar {

// What to do with text that doesn't fit into its box. The first line is always shown.
enum class TextOverflow { Show, Cut, Dots };

inline constexpr float anyWidth = std::numeric_limits<float>::infinity();

// The area into which a text is laid out.
struct TextBox {
    Vec2 size{0};
    Vec2 alignment{0, 1};  // where a text is placed that is smaller than the box: (0, 0) lower left, (1, 1) upper right
    bool wrap = true;
    TextOverflow overflow = TextOverflow::Show;

    bool operator==(const TextBox&) const = default;
};

// One line of an arranged text. Positions are relative to the upper left corner of the text's box, with y up.
struct TextLine {
    int first = 0;  // letter indices; `end` is one past the last, including spaces and the line feed
    int end = 0;
    float left = 0;
    float width = 0;  // without trailing spaces
    float top = 0;
    float height = 0;
    float baseline = 0;
};

// A glyph or a sprite at its position in the box.
struct PlacedGlyph {
    uint32_t id = 0;
    Font font = Font::Body;
    bool wide = false;  // Chinese letters and punctuation, which start on a whole pixel
    int letter = 0;
    Vec2 pen{0};  // on the baseline
    float advance = 0;
};

// A text that is shaped once, and can then be measured at any width and laid out in a box. All lengths are in canvas units. Its memory is
// reused, so a number that changes every frame allocates nothing.
class TextBlock {
public:
    void Set(std::string_view text, const TextFormat& format, MarkupNames* names = nullptr);
    const StyledText& Styled() const { return text_; }
    int LetterCount() const { return static_cast<int>(text_.letters.size()); }

    // The size of the text when wrapped at `width`. It also fits into a box of exactly the returned width. An empty text is 0 × 0.
    Vec2 Measure(float width = anyWidth) const;

    // Lays out the text in a box. The functions below return the result of the last call.
    void Arrange(const TextBox& box);
    std::span<const PlacedGlyph> Glyphs() const { return placed_; }
    std::span<const TextLine> Lines() const { return lines_; }
    Vec2 RenderedSize() const { return renderedSize_; }

    // For carets in a text of one line: the distance of a letter from the start, and the letter whose start is nearest to x.
    float OffsetOf(int letter) const;
    int LetterNear(float x) const;

private:
    void Shape();
    void ShapeRun(int first, int end, Font font);

    // With `atPauses`, lines end only after Chinese punctuation.
    TextLine NextLine(int first, float width, bool atPauses) const;
    bool MayBegin(int letter, bool atPauses) const;
    int WrapPoint(int first, int tooFar, bool atPauses) const;
    float InkWidth(int first, int end) const;
    template <class Visit>
    Vec2 ForEachLine(float width, bool atPauses, Visit visit) const;

    bool DropLinesBelow(float height);
    int Shorten(TextLine& line, float width) const;
    void Place(const TextLine& line, int end);
    PlacedGlyph Dots(int letter) const;

    TextFormat format_;
    StyledText text_;
    bool chinese_ = false;                // whether it contains Chinese letters
    std::vector<PlacedGlyph> shaped_;     // the glyphs as if everything were in a single line
    std::vector<float> offsets_{0};       // the start of each letter if everything were in a single line, and the end of the last one
    mutable std::vector<bool> mayBegin_;  // whether a line may begin with each letter; computed when a line is first too long

    std::vector<TextLine> lines_;
    std::vector<PlacedGlyph> placed_;
    Vec2 renderedSize_{0};
};

}  // namespace tallivar
