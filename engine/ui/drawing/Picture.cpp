#include "engine/ui/drawing/Picture.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/drawing/QuadCuts.h"

namespace tallivar {
namespace {

// How a drawing is pulled over a rectangle along one axis: its borders keep their width as long as there is room for both, its middle
// takes the rest. A drawing without a middle is stretched evenly.
class Stretching {
public:
    Stretching(const Sprite& sprite, const Area& box, Axis axis) {
        const Area &frame = sprite.Frame(), middle = sprite.Middle().value_or(frame);
        const float before = middle.min[axis] - frame.min[axis], after = frame.max[axis] - middle.max[axis];
        const float size = box.Size()[axis];
        borderScale_ = sprite.Middle() ? (size < before + after ? size / (before + after) : 1) : size / frame.Size()[axis];
        drawn_ = {middle.min[axis], middle.max[axis]};
        shown_ = {box.min[axis] + before * borderScale_, box.max[axis] - after * borderScale_};
        sliced_ = sprite.Middle().has_value();
    }

    float ToBox(float inDrawing) const { return Map(inDrawing, drawn_, shown_, borderScale_); }
    float ToDrawing(float inBox) const { return Map(inBox, shown_, drawn_, 1 / borderScale_); }

    // Where a stretch of the drawing has to be cut, its two ends included. Answers how many places that are.
    size_t Seams(float from, float to, std::array<float, 4>& seams) const {
        size_t count = 0;
        seams[count++] = from;
        if (sliced_ && drawn_.x > from && drawn_.x < to) seams[count++] = drawn_.x;
        if (sliced_ && drawn_.y > from && drawn_.y < to) seams[count++] = drawn_.y;
        seams[count++] = to;
        return count;
    }

private:
    static float Map(float value, Vec2 from, Vec2 to, float borderScale) {
        if (value <= from.x) return to.x + (value - from.x) * borderScale;
        if (value >= from.y) return to.y + (value - from.y) * borderScale;
        return to.x + (to.y - to.x) * (value - from.x) / (from.y - from.x);
    }

    Vec2 drawn_, shown_;  // where the middle begins and ends
    float borderScale_;
    bool sliced_;
};

// Answers how many of the quads it has filled.
size_t Slice(const SpritePart& part, const Stretching& across, const Stretching& up, std::uint8_t way, std::array<Quad, 9>& quads) {
    std::array<float, 4> xs, ys;
    const size_t columns = across.Seams(part.box.min.x, part.box.max.x, xs), rows = up.Seams(part.box.min.y, part.box.max.y, ys);

    // The vertices along the diagonal hold all that the others are made of.
    std::array<Vertex, 4> diagonal;
    for (size_t i = 0; i < std::max(columns, rows); ++i) {
        const Vec2 point(xs[std::min(i, columns - 1)], ys[std::min(i, rows - 1)]);
        diagonal[i] = part.At(point);
        diagonal[i].position = {across.ToBox(point.x), up.ToBox(point.y)};
    }
    const auto corner = [&](size_t column, size_t row) {
        const Vertex &x = diagonal[column], &y = diagonal[row];
        return Vertex{.position = {x.position.x, y.position.y}, .place = {x.place.u, y.place.v}, .page = x.page, .free = way};
    };
    size_t count = 0;
    for (size_t row = 1; row < rows; ++row) {
        for (size_t column = 1; column < columns; ++column) {
            quads[count++] = {corner(column - 1, row - 1), corner(column - 1, row), corner(column, row), corner(column, row - 1)};
        }
    }
    return count;
}

}  // namespace

void Picture::SetSprite(AssetRef<Sprite> sprite) {
    if (sprite == sprite_) return;
    sprite_ = std::move(sprite);
    toned_ = sprite_ && sprite_->TextureName() == "ui";
    AskForLayout();
}

void Picture::SetNativeSize() {
    if (!sprite_) return;
    Rect& rect = GetRect();
    rect.SetAnchorMax(rect.AnchorMin());
    rect.SetSizeDelta(sprite_->Size());
}

// A sliced drawing fits any size and asks for none.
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

    if (const Texture* texture = texture_ || !sprite_ ? texture_.get() : sprite_->Tile()) {
        // A drawing's rows count from the top.
        painter.UseTexture(*texture, texture_ ? window : Area{{window.min.x, 1 - window.min.y}, {window.max.x, 1 - window.max.y}});
        painter.Add(PlainQuad(box));
        return;
    }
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
    if (!sprite_) return painter.Add(PlainQuad(box));
    if (fill_ <= 0) return;

    const Stretching across(*sprite_, box, Horizontal), up(*sprite_, box, Vertical);
    std::array<Quad, 9> quads;
    for (const SpritePart& part : sprite_->Parts()) {
        if (!part.hidden) PaintFilled(painter, box, std::span(quads).first(Slice(part, across, up, way, quads)));
    }
}

void Picture::PaintFilled(Painter& painter, const Area& box, std::span<Quad> quads) const {
    if (fill_ >= 1) return painter.Add(quads);
    if (fillWay == FillWay::Round) {
        for (const Quad& quad : quads)
            CutRound(quad, box.Centre(), fillReversed ? -fill_ : fill_, [&](const Quad& piece) { painter.Add(piece); });
        return;
    }
    // On its other three sides the picture keeps its line and shadow.
    const Axis axis = fillWay == FillWay::Horizontal ? Horizontal : Vertical;
    Area shown{Vec2(std::numeric_limits<float>::lowest()), Vec2(std::numeric_limits<float>::max())};
    (fillReversed ? shown.min : shown.max)[axis] = box.At(Vec2(fillReversed ? 1 - fill_ : fill_))[axis];
    for (Quad& quad : quads) {
        if (CutUpright(quad, shown)) painter.Add(quad);
    }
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
