#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/render/FlatVisual.h"
#include "engine/render/Sprite.h"

namespace tallivar {

// One drawing on the stage, its pivot at its object, 100 pixels a metre. A _BaseMap is shown instead, in the drawing's frame if it has one.
// Drawings that repeat are for Tiles.
class Cutout : public FlatVisual {
public:
    static void Describe(Fields<Cutout>& f);

    const AssetRef<Sprite>& Picture() const { return picture_; }
    // Its parts are shown as it is drawn again.
    void SetPicture(AssetRef<Sprite> picture);
    // Lets one pool of light go out, or a waiting face appear.
    void ShowPart(std::string_view name, bool shown);

protected:
    std::span<const Quad> Quads() const override;
    Area Extent() const override;
    Vec2 MetresPerUnit() const override { return Vec2(1 / drawingUnitsPerMetre); }

private:
    bool Shows(const Sprite& sprite, size_t part) const;
    bool IsAsDrawn() const;
    bool IsRemapped() const;
    std::span<const Quad> Arrange() const;

    AssetRef<Sprite> picture_;
    std::vector<bool> shownParts_;  // empty until one differs from the drawing
    mutable std::vector<Quad> arranged_;
};

}  // namespace tallivar
