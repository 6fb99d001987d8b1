#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/render/FlatVisual.h"
#include "engine/render/Sprite.h"

namespace tallivar {

// Shows a drawing in the scene, with its pivot at the object, at 100 pixels a metre. If the shader value _BaseMap is set, that drawing is
// shown instead, and stretched to the frame of the one set with SetPicture, if there is one. For repeating drawings use Tiles.
class Cutout : public FlatVisual {
public:
    static void Describe(Fields<Cutout>& f);

    const AssetRef<Sprite>& Picture() const { return picture_; }
    // Sets the drawing. Parts that were shown or hidden by ShowPart are reset.
    void SetPicture(AssetRef<Sprite> picture);
    // Shows or hides a part of the drawing, such as a pool of light or another face.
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
    std::vector<bool> shownParts_;  // for each part of the drawing; empty while all are as in its file
    mutable std::vector<Quad> arranged_;
};

}  // namespace tallivar
