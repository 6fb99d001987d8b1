/*
 * Turns the placed glyphs of a text into quads for the painter. Both passes, outline and letters,
 * go through ForEachGlyph, which sets the painter's colour and computes a Run whenever the style
 * changes. A letter's image is then looked up in the glyph pages, at a size in pixels, and placed
 * back in canvas units. Plain letters take a short way as a patch, while italic or turned ones,
 * sprites and lines are added as quads with moved corners.
 */
#include "engine/ui/drawing/LetterPainter.h"

#include "engine/core/The.h"
#include "engine/text/GlyphPages.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/drawing/Slices.h"
#include "engine/ui/drawing/TextSprites.h"

namespace tallivar {
namespace {

// In ems.
constexpr float italicSlant = 0.2f, ruleThickness = 0.06f, underlineHeight = -0.14f, strikeHeight = 0.3f;

Patch PatchOf(const GlyphImage& image, Vec2 pen, float unitsPerPixel) {
    const auto onPage = [](int pixel) {
        // The division comes first and is in whole numbers, so the page size must divide
        // PagePoint::across evenly.
        return static_cast<std::uint16_t>(pixel * (static_cast<int>(PagePoint::across) / GlyphPages::pageSize));
    };
    // The image's top is measured from the baseline: with a top of 10 and a height of 13, it
    // reaches 3 pixels below the pen.
    const Vec2 min = pen + Vec2(image.left, image.top - image.height) * unitsPerPixel;
    const Vec2 max = pen + Vec2(image.left + image.width, image.top) * unitsPerPixel;
    return {.box = {min, max},
            .lowerLeft = {onPage(image.x), onPage(image.y + image.height)},
            .upperRight = {onPage(image.x + image.width), onPage(image.y)},
            .page = static_cast<std::uint8_t>(image.page),
            .way = paint::letter};
}

// Halves are rounded up. Called twice for each letter, and std::floor is several times slower.
int Nearest(float value) {
    const int towardsZero = static_cast<int>(value + 0.5f);
    // The cast cuts towards zero, which is one too high for negative fractions: -1.7 becomes -1.2,
    // is cut to -1 and corrected to -2.
    return towardsZero - (value + 0.5f < towardsZero);
}

// Serves both as the pivot of turned letters and as the centre of sprites.
Vec2 MiddleOf(const PlacedGlyph& glyph, const LetterStyle& style) {
    return glyph.pen + Vec2(glyph.advance, style.size * Fonts::capitalHeight) * 0.5f;
}

}  // namespace

LetterPainter::LetterPainter(Painter& painter, const TextBlock& text, Vec2 corner, float scale, int visibleLetters)
    : painter_(painter), text_(text), pages_(The<GlyphPages>()), corner_(corner), scale_(scale), visibleLetters_(visibleLetters) {
    // Fails while a label is being scaled, since its letters then have another scale than the
    // painter. Snapping would make them jitter.
    meetsPixels_ = painter.IsUpright() && glm::length(painter.PixelsPerUnit() - scale) < scale * 1e-4f;
}

LetterPainter::Run LetterPainter::RunOf(const LetterStyle& style, float outline) const {
    // Beyond the largest stored size, the image stays at that size and unitsPerPixel grows
    // instead, so the letter still has its full size on the screen.
    const float scale = style.size * scale_ <= GlyphPages::largestSize ? scale_ : GlyphPages::largestSize / style.size;
    return {&style, style.size * scale, outline * scale, 1 / scale, meetsPixels_ && scale == scale_ && style.turn == 0};
}

template <class ColourOf, class Visit>
void LetterPainter::ForEachGlyph(float outline, ColourOf colourOf, Visit visit) const {
    Run run;
    for (const PlacedGlyph& glyph : text_.Glyphs()) {
        // Leaving at the first hidden letter relies on the glyphs being in the order of their
        // letters.
        if (glyph.letter >= visibleLetters_) return;
        const LetterStyle& style = text_.Styled().StyleOf(glyph.letter);
        // Styles are compared by address, which is enough to find where a run of letters sharing
        // one style ends.
        if (&style != run.style) {
            run = RunOf(style, outline);
            painter_.SetColour(colourOf(style));
        }
        if (style.size > 0) visit(glyph, run);
    }
}

// All outlines are drawn below all letters, otherwise a wide one would cover its neighbour.
void LetterPainter::PaintOutline(Colour colour, float width) const {
    if (width <= 0) return;
    const auto colourOf = [&](const LetterStyle& style) {
        return colour.WithAlpha(colour.a * style.alpha * style.colour.value_or(Colour()).a);
    };
    ForEachGlyph(width, colourOf, [&](const PlacedGlyph& glyph, const Run& run) {
        if (!IsSprite(glyph)) PaintShape(glyph, run);
    });
}

void LetterPainter::Paint(Colour colour) const {
    const auto colourOf = [&](const LetterStyle& style) {
        // The label's alpha is removed here because the next line applies it. Otherwise an alpha
        // of 0.5 would count twice and give 0.25.
        const Colour own = style.colour.value_or(colour.WithAlpha(1));
        return own.WithAlpha(own.a * style.alpha * colour.a);
    };
    ForEachGlyph(0, colourOf, [&](const PlacedGlyph& glyph, const Run& run) {
        const LetterStyle& style = *run.style;
        if (IsSprite(glyph)) {
            painter_.SetColour(Colour::white.WithAlpha(colourOf(style).a));
            PaintSprite(glyph, style);
            // The colour is set only once for each run, so it must be restored for the lines below
            // and for the letters that follow.
            painter_.SetColour(colourOf(style));
        } else {
            PaintShape(glyph, run);
        }
        if (style.underlined) PaintRule(glyph, style, underlineHeight);
        if (style.struck) PaintRule(glyph, style, strikeHeight);
    });
}

void LetterPainter::PaintShape(const PlacedGlyph& glyph, const Run& run) const {
    if (run.size < 1) return;
    GlyphRequest request{glyph.font, glyph.id, run.size, run.outline};

    Vec2 pen = corner_ + glyph.pen;
    if (run.meetsPixels) {
        const Vec2 onScreen = painter_.ToScreen(pen);
        // At x = 10.3 there are 41 quarters: the image for quarter 1 is placed at pixel 10. A wide
        // glyph gives 40, so quarter 0. The mask and the shift also suit negative positions: -1 is
        // quarter 3 of pixel -1.
        const int quarters = glyph.wide ? Nearest(onScreen.x) * 4 : Nearest(onScreen.x * 4);
        request.quarter = quarters & 3;
        pen += (Vec2(quarters >> 2, Nearest(onScreen.y)) - onScreen) * run.unitsPerPixel;
    }
    const GlyphImage& image = pages_.Find(request);
    if (image.width == 0) return;

    const Patch shape = PatchOf(image, pen, run.unitsPerPixel);
    if (!run.style->italic && run.style->turn == 0) return painter_.Add(shape);
    PaintSlanted(shape, pen.y, glyph, *run.style);
}

void LetterPainter::PaintSlanted(const Patch& shape, float baseline, const PlacedGlyph& glyph, const LetterStyle& style) const {
    shape.AsSlices().ForEachQuad([&](Quad quad) {
        // A corner 10 above the baseline moves 2 to the right, one 5 below it moves 1 to the left.
        // This comes before turning, so that the slant turns along with the letter.
        for (Vertex& corner : quad) corner.position.x += style.italic ? (corner.position.y - baseline) * italicSlant : 0;
        AddTurned(quad, glyph, style);
    });
}

void LetterPainter::PaintSprite(const PlacedGlyph& glyph, const LetterStyle& style) const {
    const Sprite& sprite = The<TextSprites>().SpriteOf(text_.Styled().details[glyph.letter].sprite);
    const Vec2 middle = corner_ + MiddleOf(glyph, style);
    for (Quad quad : sprite.Quads()) {
        // Scales the sprite so that its height matches the text size: one of height 64 is halved
        // for size 32.
        for (Vertex& corner : quad) corner.position = middle + (corner.position - sprite.Frame().Centre()) * (style.size / sprite.Size().y);
        AddTurned(quad, glyph, style);
    }
}

void LetterPainter::PaintRule(const PlacedGlyph& glyph, const LetterStyle& style, float height) const {
    const Vec2 start = corner_ + glyph.pen + Vec2(0, style.size * height);
    // At least one pixel thick, or the line could vanish in small text: size 10 gives 0.6 units,
    // which is raised to 1 at a scale of 1.
    AddTurned(PlainQuad({start, start + Vec2(glyph.advance, std::max(style.size * ruleThickness, 1 / scale_))}), glyph, style);
}

void LetterPainter::AddTurned(Quad quad, const PlacedGlyph& glyph, const LetterStyle& style) const {
    if (style.turn != 0) {
        const Vec2 middle = corner_ + MiddleOf(glyph, style);
        const float cosine = std::cos(Radians(style.turn)), sine = std::sin(Radians(style.turn));
        // With y pointing up, positive angles turn counterclockwise.
        for (Vertex& corner : quad) corner.position = middle + glm::mat2(cosine, sine, -sine, cosine) * (corner.position - middle);
    }
    painter_.Add(quad);
}

}  // namespace tallivar
