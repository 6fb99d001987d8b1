#pragma once

#include "engine/render/Vertex.h"
#include "engine/text/TextBlock.h"

namespace tallivar {

class GlyphPages;
class Painter;
struct Patch;

// Draws an arranged text. Upright text that doesn't move is aligned to pixels: the baseline to a whole one, letters to a quarter for Latin
// and to a whole one for Chinese.
class LetterPainter {
public:
    // `corner` is the upper left corner of the text's box in the graphic's space. `scale` is the number of pixels for each canvas unit.
    LetterPainter(Painter& painter, const TextBlock& text, Vec2 corner, float scale, int visibleLetters);

    void PaintOutline(Colour colour, float width) const;
    void Paint(Colour colour) const;

private:
    // Values shared by all letters of the same style.
    struct Run {
        const LetterStyle* style = nullptr;
        float size = 0, outline = 0;  // in pixels of the letters' stored images, which are stretched for very large letters
        float unitsPerPixel = 1;
        bool meetsPixels = false;
    };

    Run RunOf(const LetterStyle& style, float outline) const;
    template <class ColourOf, class Visit>
    void ForEachGlyph(float outline, ColourOf colourOf, Visit visit) const;
    void PaintShape(const PlacedGlyph& glyph, const Run& run) const;
    void PaintSlanted(const Patch& shape, float baseline, const PlacedGlyph& glyph, const LetterStyle& style) const;
    void PaintSprite(const PlacedGlyph& glyph, const LetterStyle& style) const;
    void PaintRule(const PlacedGlyph& glyph, const LetterStyle& style, float height) const;
    void AddTurned(Quad quad, const PlacedGlyph& glyph, const LetterStyle& style) const;
    bool IsSprite(const PlacedGlyph& glyph) const { return glyph.id == 0 && text_.Styled().details[glyph.letter].sprite.handle >= 0; }

    Painter& painter_;
    const TextBlock& text_;
    GlyphPages& pages_;
    Vec2 corner_;
    float scale_;
    int visibleLetters_;
    bool meetsPixels_;
};

}  // namespace tallivar
