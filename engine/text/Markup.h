#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/text/Fonts.h"

namespace tallivar {

// The format of a text outside all tags.
struct TextFormat {
    Typeface face = Typeface::Body;
    float size = 30;
    bool bold = false;
    bool markup = true;  // if false, tags are shown as text

    bool operator==(const TextFormat&) const = default;
};

// The effect of the open tags on a letter. Lengths are in canvas units.
struct LetterStyle {
    float size = 0;
    bool bold = false;
    bool italic = false;
    bool underlined = false;
    bool struck = false;
    std::optional<Colour> colour;  // empty: the label's colour
    float alpha = 1;
    float lift = 0;
    float turn = 0;  // degrees anticlockwise around the letter's middle

    // The following values apply to the whole line that begins with this letter. Only the line height also applies if the letter is
    // elsewhere in the line.
    std::optional<float> lineHeight;
    std::optional<float> alignment;  // 0 left, 0.5 centre, 1 right
    float indent = 0;
    float firstIndent = 0;  // more indent, in canvas units, for the first line and for each one after a line feed
};

// A picture within a text, one em high.
struct InlineSprite {
    int handle = -1;  // its meaning is known only to the MarkupNames that returned it
    float aspect = 1;
};

// Finds the colours and pictures that tags name.
class MarkupNames {
public:
    virtual std::optional<Colour> FindColour(std::string_view name) = 0;

    // Finds a picture by the name of its set and its own name. An empty set means the default one. With an empty name, the picture is found
    // by its number.
    virtual std::optional<InlineSprite> FindSprite(std::string_view set, std::string_view name, int number) = 0;

protected:
    ~MarkupNames() = default;
};

// A text with its tags parsed. A letter is a code point or a sprite. Tags aren't included.
struct StyledText {
    static constexpr char32_t spriteLetter = U'\uFFFC';

    struct Detail {
        uint16_t style = 0;
        float gapBefore = 0;
        InlineSprite sprite;
    };

    std::vector<char32_t> letters;
    std::vector<Detail> details;  // one for each letter
    std::vector<LetterStyle> styles;

    const LetterStyle& StyleOf(int letter) const { return styles[details[static_cast<size_t>(letter)].style]; }
};

// Parses the tags b i u s br size color alpha sprite voffset line-height line-indent indent rotate space align noparse. Plain numbers are
// in canvas units; % and em are relative. Tags can be nested, and closing one restores the previous state. Names are case-insensitive, and
// values may be quoted. Unknown tags stay visible as text. `names` may be null.
void ReadMarkup(std::string_view text, const TextFormat& format, MarkupNames* names, StyledText& result);

}  // namespace tallivar
