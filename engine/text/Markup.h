#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/text/Fonts.h"

namespace tallivar {

// What a text looks like before any tag has spoken.
struct TextFormat {
    Typeface face = Typeface::Body;
    float size = 30;
    bool bold = false;
    bool markup = true;  // off: tags are letters like any other

    bool operator==(const TextFormat&) const = default;
};

// What the open tags say about a letter. Lengths are canvas units.
struct LetterStyle {
    float size = 0;
    bool bold = false;
    bool italic = false;
    bool underlined = false;
    bool struck = false;
    std::optional<Colour> colour;  // none: that of the label
    float alpha = 1;
    float lift = 0;
    float turn = 0;  // degrees anticlockwise, about the letter's middle

    // These count for the line that the letter begins; the line height for the line it stands in.
    std::optional<float> lineHeight;
    std::optional<float> alignment;  // 0 left, 0.5 centre, 1 right
    float indent = 0;
    float firstIndent = 0;  // only after a line feed and at the very start
};

// A picture among the letters, one em high.
struct InlineSprite {
    int handle = -1;  // means something only to the code that gave it out
    float aspect = 1;
};

// Knows the colours and pictures that tags may name.
class MarkupNames {
public:
    virtual std::optional<Colour> FindColour(std::string_view name) = 0;

    // An empty set is the default one; an empty name asks by number.
    virtual std::optional<InlineSprite> FindSprite(std::string_view set, std::string_view name, int number) = 0;

protected:
    ~MarkupNames() = default;
};

// A text with its tags read. A letter is a code point or a sprite; tags take no place.
struct StyledText {
    static constexpr char32_t spriteLetter = U'\uFFFC';

    struct Detail {
        uint16_t style = 0;
        float gapBefore = 0;
        InlineSprite sprite;
    };

    std::vector<char32_t> letters;
    std::vector<Detail> details;  // one a letter
    std::vector<LetterStyle> styles;

    const LetterStyle& StyleOf(int letter) const { return styles[details[static_cast<size_t>(letter)].style]; }
};

// Reads b i u s br size color alpha sprite voffset line-height line-indent indent rotate space align noparse.
// Plain numbers are canvas units, % and em relative. Tags nest, and closing one restores what was before it; names ignore case,
// values may be quoted. What isn't understood stays visible as text. `names` may be null.
void ReadMarkup(std::string_view text, const TextFormat& format, MarkupNames* names, StyledText& result);

}  // namespace tallivar
