#pragma once

#include <array>
#include <span>

#include "game/battle/feedback/numbers/NumShowSettting.h"

namespace tallivar {

class Painter;

// The digits and signs of a floating number, in order from the last one to the first one.
class NumImageController {
public:
    struct Glyph {
        const Sprite* sprite;  // picture of the glyph, which NumShowSettting keeps in memory
        Vec2 right;            // direction and length of the glyph's x axis, for its tilt and scale
        float centre;          // distance of the glyph's middle from that of the number, in drawing units (pixels of the SVG file)
    };

    void SetContext(const NumShowSettting& setting, const NumShowFields& look, int number, bool needSymbol);
    // Width and height of the whole number, in drawing units.
    Vec2 Size() const { return size_; }
    std::span<const Glyph> Glyphs() const { return {glyphs_.data(), count_}; }
    // Returns the scale of a digit or sign, from 0 to 1. They grow one after another, in reading order.
    float ScaleOf(size_t glyph, float age) const;

    void Paint(Painter& painter, Vec2 centre, float size, float age) const;

private:
    void Add(const NumShowSettting& setting, const std::vector<AssetRef<Sprite>>& list, size_t index, float sizeRate);
    void LayOut(float spacing);

    std::array<Glyph, 11> glyphs_;  // an int has at most 10 digits and a sign
    size_t count_ = 0;
    Vec2 size_;
    float scaleSpeed_ = 0;
};

// A floating number on the screen.
struct NumShowForm {
    int context = 0;
    ObjectId healed{};  // the character that was healed; empty for other numbers
    Vec3 worldPos;
    NumShowFields look;
    float age = 0;
    NumImageController imageController;
};

}  // namespace tallivar
