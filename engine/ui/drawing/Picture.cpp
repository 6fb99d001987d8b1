/*
 * Turns a drawing, a texture or a plain box into quads that fill a rectangle. Paint() hands a
 * texture or tile straight to the painter. Everything else goes through PaintAt(), which cuts each
 * part at the edges of the drawing's middle, one axis at a time, and crops the result if the
 * picture is partly filled. IsSolidAt() runs the same mapping backwards, so the pointer is tested
 * against the drawing as it is stretched.
 */
#include "engine/ui/drawing/Picture.h"

#include "engine/core/fields/Fields.h"
#include "engine/render/QuadCuts.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/drawing/Slices.h"

namespace tallivar {
namespace {

// How a drawing is stretched over a rectangle along one axis. Its borders keep their width if there is space for both, and the middle takes
// the rest. A drawing without a middle is stretched evenly.
class Stretching {
public:
    // Borders that don't fit shrink together until the middle has no width: two borders of 10 in a
    // box of 15 get the scale 15 / 20 = 0.75, and both cuts land at 7.5. Without a middle the
    // whole frame takes its place, the borders are 0 wide, and the scale matters only for what
    // lies outside the frame.
    Stretching(const Sprite& sprite, const Area& box, Axis axis) : axis_(axis) {
        const Area &frame = sprite.Frame(), &middle = sprite.Middle() ? *sprite.Middle() : frame;
        const float before = middle.min[axis] - frame.min[axis], after = frame.max[axis] - middle.max[axis];
        const float size = box.Size()[axis];
        borderScale_ = sprite.Middle() ? (size < before + after ? size / (before + after) : 1) : size / frame.Size()[axis];
        drawn_ = {middle.min[axis], middle.max[axis]};
        shown_ = {box.min[axis] + before * borderScale_, box.max[axis] - after * borderScale_};
        sliced_ = sprite.Middle().has_value();
    }

    float ToBox(float inDrawing) const { return Map(inDrawing, drawn_, shown_, borderScale_); }
    float ToDrawing(float inBox) const { return Map(inBox, shown_, drawn_, 1 / borderScale_); }

    // Adds at most four seams, which is all that Seams can hold: both edges of the part, and the
    // middle's two cuts if they lie strictly inside it. If a part from 0 to 100 has the page
    // places 1000 to 3000, a cut at 10 gets the place 1200.
    void Slice(const SpritePart& part, Seams& seams) const {
        const float from = part.box.min[axis_], to = part.box.max[axis_];
        const PagePoint &first = part.quad[0].place, &last = part.quad[2].place;
        const std::uint16_t start = axis_ == Horizontal ? first.u : first.v, end = axis_ == Horizontal ? last.u : last.v;
        const float pageUnits = static_cast<float>(end - start) / (to - from);

        seams.Add(ToBox(from), start);
        for (int i = 0; sliced_ && i < 2; ++i) {
            if (drawn_[i] > from && drawn_[i] < to)
                seams.Add(shown_[i], static_cast<std::uint16_t>(start + (drawn_[i] - from) * pageUnits + 0.5f));
        }
        seams.Add(ToBox(to), end);
    }

private:
    // An empty range, such as a squeezed middle, is caught by the first two cases, so that the
    // last line doesn't divide by 0.
    static float Map(float value, Vec2 from, Vec2 to, float borderScale) {
        if (value <= from.x) return to.x + (value - from.x) * borderScale;
        if (value >= from.y) return to.y + (value - from.y) * borderScale;
        return to.x + (to.y - to.x) * (value - from.x) / (from.y - from.x);
    }

    Axis axis_;
    Vec2 drawn_, shown_;  // where the middle begins and ends
    float borderScale_;
    bool sliced_;
};

}  // namespace

void Picture::SetSprite(AssetRef<Sprite> sprite) {
    if (sprite == sprite_) return;
    sprite_ = std::move(sprite);
    // This must read the member, as the parameter has been moved from.
    toned_ = sprite_ && sprite_->TextureName() == "ui";
    AskForLayout();
}

void Picture::SetNativeSize() {
    if (!sprite_) return;
    Rect& rect = GetRect();
    rect.SetAnchorMax(rect.AnchorMin());
    rect.SetSizeDelta(sprite_->Size());
}

// A sliced drawing fits any size, so it has no preferred one.
LayoutSizes Picture::WantedSizes(Axis axis) const { return {.preferred = sprite_ && !sprite_->Middle() ? sprite_->Size()[axis] : 0}; }

bool Picture::IsSolidAt(Vec2 point) const {
    if (hitThreshold <= 0 || !sprite_) return true;
    const Area box = GetRect().Box();
    const Vec2 inDrawing(Stretching(*sprite_, box, Horizontal).ToDrawing(point.x), Stretching(*sprite_, box, Vertical).ToDrawing(point.y));
    return !box.Empty() && sprite_->AlphaAt(inDrawing) >= hitThreshold;
}

void Picture::Paint(Painter& painter) {
    const Rect& rect = GetRect();
    const Area box = rect.Box();
    if (box.Empty() || Alpha() <= 0) return;

    // A texture from SetTexture() wins over the sprite's tile. For a tile the window is flipped: a
    // range of y from 0 to 0.5 becomes 1 to 0.5.
    if (const Texture* texture = texture_ || !sprite_ ? texture_.get() : sprite_->Tile()) {
        // Texture rows are counted from the top.
        painter.UseTexture(*texture, texture_ ? window : Area{{window.min.x, 1 - window.min.y}, {window.max.x, 1 - window.max.y}});
        painter.Add(PlainQuad(box));
        return;
    }
    // The four shifted silhouettes go in first, so that the picture covers them. SetColour()
    // replaces the graphic's colour including its alpha, so Alpha() is multiplied in here, and the
    // colour is set again afterwards.
    if (const Outline* outline = rect.beside.outline) {
        painter.SetColour(outline->colour.WithAlpha(outline->colour.a * Alpha()));
        for (const Vec2& side : {Vec2(1, 1), Vec2(1, -1), Vec2(-1, 1), Vec2(-1, -1)}) {
            PaintAt(painter, {box.min + outline->distance * side, box.max + outline->distance * side}, paint::silhouette);
        }
        painter.SetColour(GetColour());
    }
    PaintAt(painter, box, toned_ ? paint::toned : paint::picture);
}

void Picture::PaintAt(Painter& painter, const Area& box, std::uint8_t way) const {
    if (!sprite_) return painter.Add(Slices::Plain(box));
    if (fill_ <= 0) return;

    const Stretching across(*sprite_, box, Horizontal), up(*sprite_, box, Vertical);
    for (const SpritePart& part : sprite_->Parts()) {
        if (part.hidden) continue;
        Slices slices{.page = part.quad[0].page, .way = way};
        across.Slice(part, slices.across);
        up.Slice(part, slices.up);
        fill_ < 1 ? PaintFilled(painter, box, slices) : painter.Add(slices);
    }
}

void Picture::PaintFilled(Painter& painter, const Area& box, Slices& slices) const {
    if (fillWay == FillWay::Round) {
        // The quads are cut one by one, since a round cut doesn't run along the seams. A fill of
        // 0.25 keeps the upper right quarter, or the upper left one if reversed.
        const auto add = [&](const Quad& piece) { painter.Add(piece); };
        return slices.ForEachQuad([&](const Quad& quad) { CutRound(quad, box.Centre(), fillReversed ? -fill_ : fill_, add); });
    }
    // On its other three sides the picture isn't cut, so that its line and shadow stay visible.
    constexpr float endless = std::numeric_limits<float>::infinity();
    const Axis axis = fillWay == FillWay::Horizontal ? Horizontal : Vertical;
    // In a box from 0 to 200, a fill of 0.3 keeps what is below 60, or what is above 140 if
    // reversed.
    const float edge = box.At(Vec2(fillReversed ? 1 - fill_ : fill_))[axis];
    (axis == Horizontal ? slices.across : slices.up).Cut(fillReversed ? edge : -endless, fillReversed ? endless : edge);
    painter.Add(slices);
}

void Picture::Describe(Fields<Picture>& f) {
    f.Base<Graphic>();
    f("sprite", &Picture::GetSprite, &Picture::SetSprite);
    f("window", &Picture::window);
    f("fill", &Picture::Fill, &Picture::SetFill);
    f("fillWay", &Picture::fillWay);
    f("fillReversed", &Picture::fillReversed);
    f("hitThreshold", &Picture::hitThreshold);
}
REGISTER(Picture);

}  // namespace tallivar
