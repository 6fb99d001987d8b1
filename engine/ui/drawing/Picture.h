#pragma once

#include <memory>

#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

struct Slices;

// The side from which a partly filled picture is filled: from the left, from the bottom, or clockwise from the top.
enum class FillWay { Horizontal, Vertical, Round };
template <>
inline constexpr EnumName EnumNames<FillWay>[] = {
    {FillWay::Horizontal, "horizontal"}, {FillWay::Vertical, "vertical"}, {FillWay::Round, "round"}};

// Shows a drawing, stretched over the rectangle, or sliced into nine parts if the drawing defines a middle. Without a drawing it is a plain
// rectangle. Drawings in the folder "ui" are grey, and take the colour as their tone. All others are multiplied by the colour.
class Picture : public Graphic, public SizeSource {
public:
    const AssetRef<Sprite>& GetSprite() const { return sprite_; }
    void SetSprite(AssetRef<Sprite> sprite);
    // Gives the rectangle the size of the drawing. If its anchors differ, they are joined into one point.
    void SetNativeSize();

    // Shows a texture instead, such as a camera's picture. The window is the visible part, from (0, 0) to (1, 1) for the whole texture.
    void SetTexture(std::shared_ptr<const Texture> texture) { texture_ = std::move(texture); }
    Area window{{0, 0}, {1, 1}};

    // How much of the picture is visible, from 0 to 1, for progress bars. The pointer still hits the whole picture. Without a drawing this
    // has no effect.
    float Fill() const { return fill_; }
    void SetFill(float fill) { fill_ = Clamp01(fill); }
    FillWay fillWay = FillWay::Horizontal;
    bool fillReversed = false;

    // Where the drawing's alpha is below this value, the pointer passes through.
    float hitThreshold = 0;

    bool IsSolidAt(Vec2 point) const override;
    void Paint(Painter& painter) override;
    LayoutSizes WantedSizes(Axis axis) const override;
    static void Describe(Fields<Picture>& f);

private:
    void PaintAt(Painter& painter, const Area& box, std::uint8_t way) const;
    void PaintFilled(Painter& painter, const Area& box, Slices& slices) const;

    AssetRef<Sprite> sprite_;
    std::shared_ptr<const Texture> texture_;
    float fill_ = 1;
    bool toned_ = false;
};

}  // namespace tallivar
