#pragma once

#include <array>
#include <span>

#include "game/battle/feedback/numbers/NumShowSettting.h"

namespace tallivar {

class Painter;

// The glyphs of one number, from its last to its first.
class NumImageController {
public:
    struct Glyph {
        const Sprite* sprite;  // kept loaded by the settings
        Vec2 right;            // its x axis: tilt and size rate
        float centre;          // from the middle of the row
    };

    void SetContext(const NumShowSettting& setting, const NumShowFields& look, int number, bool needSymbol);
    std::span<const Glyph> Glyphs() const { return {glyphs_.data(), count_}; }
    // From 0 to 1: the glyphs grow one after another, in reading order.
    float ScaleOf(size_t glyph, float age) const;

    void Paint(Painter& painter, Vec2 centre, float size, float age) const;

private:
    void Add(const NumShowSettting& setting, const std::vector<AssetRef<Sprite>>& list, size_t index, float sizeRate);
    void LayOut(float spacing);

    std::array<Glyph, 11> glyphs_;  // any int, with its sign
    size_t count_ = 0;
    float scaleSpeed_ = 0;
};

// One number on the screen.
struct NumShowForm {
    int context = 0;
    ObjectId healed{};  // the character, if it is a heal
    Vec3 worldPos;
    NumShowFields look;
    float age = 0, lifeTime = 0;
    NumImageController imageController;
};

}  // namespace tallivar
