/*
 * Fills two shapes with a stretched sprite or plain white: a fan of triangles for the chart and a
 * strip of quads for the ribbon. Both painters get their corners from VertexOf, which also finds
 * the matching point on the sprite's page. The chart is computed from its values at each painting,
 * whereas the ribbon's points are kept in posArr_, which CreatePosArr refreshes late in the frame
 * and Paint only reads.
 */
#include "game/spare/ui/components/charts/MeshPictures.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Painter.h"
#include "game/spare/ui/components/motion/BezierGenerate.h"

namespace tallivar {
namespace {

// Shows the point of the picture's sprite at this share of its width and height, or plain white without a sprite.
Vertex VertexOf(const Picture& picture, Vec2 position, Vec2 share) {
    const AssetRef<Sprite>& sprite = picture.GetSprite();
    if (!sprite || sprite->Parts().empty()) return {position};
    const Quad& drawing = sprite->Parts().front().quad;
    const Area onPage{drawing[0].place.Share(), drawing[2].place.Share()};
    return {.position = position, .place = PagePoint::FromShare(onPage.At(share)), .page = drawing[0].page};
}

}  // namespace

// ---- Radar chart

void DimensionImage::Describe(Fields<DimensionImage>& f) {
    f.Base<Picture>();
    f("dimensionList", &DimensionImage::dimensionList);
}
REGISTER(DimensionImage);

Vec2 DimensionImage::Corner(int index) const {
    // With four values, index 1 is a quarter turn, so sine 1 and cosine 0 put the corner straight
    // to the right. The index must be below the list's size.
    const float angle = 2 * pi * index / dimensionList.size();
    return Vec2(std::sin(angle), std::cos(angle)) * dimensionList[index];
}

void DimensionImage::Paint(Painter& painter) {
    if (dimensionList.empty()) return Log::WarningOnce("The radar chart {0} has no values.", ObjectName());
    const int count = std::ssize(dimensionList);
    const auto corner = [&](int index) { return VertexOf(*this, Corner(index), index == 0 ? Vec2(0.5f, 1) : Vec2(0)); };
    for (int index = 0; index < count; ++index) {
        painter.AddTriangle(VertexOf(*this, Vec2(0), Vec2(0.5f)), corner(index), corner((index + 1) % count));
    }
}

// ---- Ribbon

void GraphicLine::Describe(Fields<GraphicLine>& f) {
    f.Base<Picture>();
    f("begin", &GraphicLine::begin);
    f("middle", &GraphicLine::middle);
    f("end", &GraphicLine::end);
    f("lerpSpeed", &GraphicLine::lerpSpeed);
    f("width", &GraphicLine::width);
    f("num", &GraphicLine::num);
}
REGISTER(GraphicLine);

void GraphicLine::CreatePosArr() {
    if (!begin || !middle || !end) return;
    const Vec3 from = GetObject().ToLocal(begin->Position()), to = GetObject().ToLocal(end->Position());
    // The ends are compared in local space, so nothing is recomputed while this object and both
    // ends move together. A changed `num` therefore takes effect when an end next moves, but
    // `width` at the next painting.
    if (Equal(from, lastBeginPos_) && Equal(to, lastEndPos_)) return;
    lastBeginPos_ = from;
    lastEndPos_ = to;

    middle->SetPosition(Lerp(middle->Position(), (begin->Position() + end->Position()) / 2.f, lerpSpeed));
    posArr_.resize(std::max(num, 0));
    BezierGenerate::GeneratePosArr(posArr_, {from, GetObject().ToLocal(middle->Position()), to});
}

void GraphicLine::Paint(Painter& painter) {
    const int last = std::ssize(posArr_) - 1;
    const auto edge = [&](int index, float side) {
        // The last point has no stretch after it and borrows the heading of the one before. With a
        // heading of (1, 0) and a width of 5, sides 0 and 1 lie 2.5 below and above the point.
        const int stretch = std::min(index, last - 1);
        const Vec2 heading = Normalised(Vec2(posArr_[stretch + 1] - posArr_[stretch]));
        const Vec2 position = Vec2(posArr_[index]) + Vec2(-heading.y, heading.x) * (side - 0.5f) * width;
        return VertexOf(*this, position, {side, static_cast<float>(index) / last});
    };
    for (int index = 0; index < last; ++index) painter.Add(Quad{edge(index, 0), edge(index + 1, 0), edge(index + 1, 1), edge(index, 1)});
}

}  // namespace tallivar
