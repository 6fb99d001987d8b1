#pragma once

#include <memory>

#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

struct Slices;

// From the left, from the bottom, or clockwise from the top.
enum class FillWay { Horizontal, Vertical, Round };
template <>
inline constexpr EnumName EnumNames<FillWay>[] = {
    {FillWay::Horizontal, "horizontal"}, {FillWay::Vertical, "vertical"}, {FillWay::Round, "round"}};

// A drawing stretched over its rectangle, sliced into nine if the drawing marks a middle; without one, a plain rectangle.
// The drawings in the folder "ui" are the skin's: they are grey and take the colour as their tone. All others are multiplied by it.
class Picture : public Graphic, public SizeSource {
public:
    const AssetRef<Sprite>& GetSprite() const { return sprite_; }
    void SetSprite(AssetRef<Sprite> sprite);
    // Writes the drawing's size as the size delta and joins the anchors.
    void SetNativeSize();

    // Shows any texture instead, such as a camera's picture. The window counts from (0, 0) to (1, 1) over the whole of it.
    void SetTexture(std::shared_ptr<const Texture> texture) { texture_ = std::move(texture); }
    Area window{{0, 0}, {1, 1}};

    // The share that is shown, cut from the finished picture; all of it is still hit. Without a sprite the fill is ignored.
    float Fill() const { return fill_; }
    void SetFill(float fill) { fill_ = Clamp01(fill); }
    FillWay fillWay = FillWay::Horizontal;
    bool fillReversed = false;

    // Places where the drawing's alpha is less than this let the pointer through.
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
