/*
 * Places what a graphic adds on the screen, tints it and appends it to the draw list. Paint stores
 * the graphic's matrix, colour and clip before calling it, and all methods that add quads depend
 * on these. Normally points are converted to pixels and clipped here, so that graphics can share
 * draw calls. With a material or texture of its own, a graphic switches to its own space until
 * BackToPixels restores the common state.
 */
#include "engine/ui/drawing/Painter.h"

#include "engine/core/Log.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/render/DrawList.h"
#include "engine/render/QuadCuts.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Slices.h"

namespace tallivar {
namespace {

std::uint32_t Multiplied(std::uint32_t colour, std::uint32_t tint) {
    // White has all bits set, so the bitwise "and" yields the other colour unchanged.
    if (colour == 0xffffffff || tint == 0xffffffff) return colour & tint;
    std::uint32_t product = 0;
    // Each channel is multiplied as a fraction of 255 and rounded: 128 times 128 gives 64.
    for (int shift = 0; shift < 32; shift += 8) product |= ((colour >> shift & 255) * (tint >> shift & 255) + 127) / 255 << shift;
    return product;
}

std::uint32_t Faded(std::uint32_t colour, float alpha) {
    // Only the top byte, the alpha, changes: 255 at 0.5 becomes 128.
    return (colour & 0xffffff) | static_cast<std::uint32_t>((colour >> 24) * Clamp01(alpha) + 0.5f) << 24;
}

}  // namespace

Painter::Painter(DrawList& list, const Material& plain, const Material* textured, bool followsLastFrame)
    : list_(list), plain_(plain), textured_(textured), followsLastFrame_(followsLastFrame) {
    BackToPixels();
}

// ---- Beginning a graphic

void Painter::Paint(Graphic& graphic, float alpha, const std::optional<Area>& clip) {
    const Mat4& matrix = graphic.GetObject().Matrix();
    graphic_ = &graphic;
    origin_ = matrix[3];
    right_ = matrix[0];
    up_ = matrix[1];
    // Neither rotated nor mirrored, so a box stays a box with its minimum at the lower left. The
    // faster ways below depend on this.
    upright_ = right_.y == 0 && up_.x == 0 && right_.x > 0 && up_.y > 0;
    alpha_ = alpha;
    clip_ = clip;
    SetColour(graphic.GetColour());
    if (graphic.material) {
        const Area box = graphic.GetRect().Box();
        UseOwnSpace(*graphic.material, {box.min, box.max}, nullptr);
    }
    Guarded("Paint", [&] { graphic.Paint(*this); });
    // Without this, the next graphic's pixel positions would be drawn with this one's material and
    // matrix.
    if (inOwnSpace_) BackToPixels();
}

void Painter::UseTexture(const Texture& texture, const Area& window) {
    const Material* material = graphic_->material ? graphic_->material.Get() : textured_;
    const Area box = graphic_->GetRect().Box();
    // An empty box would lead to a division by zero below.
    if (!material || box.Empty()) return;
    const Vec2 factor = window.Size() / box.Size();
    // A point times the factor plus the offset gives its place in the window. For a box from -50
    // to 50 and a window from 0 to 4, the factor is 0.04 and the offset 2, so -50 maps to 0 and 50
    // to 4.
    UseOwnSpace(*material, {factor, window.min - box.min * factor}, &texture);
}

// Other shaders expect the points in the graphic's own space, so the graphics card transforms and clips them.
void Painter::UseOwnSpace(const Material& material, Vec4 values, const Texture* texture) {
    // Converts pixels to the range from -1 to 1: on a screen 1920 wide, 960 becomes 0. The axes
    // are directions, so only the origin is shifted by -1.
    const Vec2 pixel = 2.f / Vec2(The<Screen>().Size());
    list_.Use(material, &graphic_->values, texture);
    list_.UseRow({.origin = {origin_ * pixel - 1.f, 1},
                  .right = {right_ * pixel, 0},
                  .up = {up_ * pixel, 0},
                  .colour = material.Value(values::colour, &graphic_->values).AsColour(),
                  .values = values});
    list_.SetScissor(clip_);
    inOwnSpace_ = true;
}

void Painter::BackToPixels() {
    list_.Use(plain_);
    list_.UsePixels();
    list_.SetScissor(std::nullopt);
    inOwnSpace_ = false;
}

// ---- Quads

void Painter::Add(std::span<const Quad> quads) {
    if (clip_ && !inOwnSpace_) {
        for (const Quad& quad : quads) AddClipped(quad);
    } else {
        // The quads are copied whole first, because Transform writes only positions and colours.
        Quad* copy = list_.Add(quads).data();
        for (const Quad& quad : quads) Transform(quad, *copy++);
    }
}

void Painter::AddPiece(const Quad& piece, Vec2 shift, float alpha, float size) {
    if (alpha <= 0) return;
    const auto write = [&](Quad& quad, Vec2 origin, Vec2 right, Vec2 up, std::uint32_t colour) {
        for (size_t i = 0; i < quad.size(); ++i) {
            const Vertex& corner = piece[i];
            quad[i] = {origin + right * corner.position.x + up * corner.position.y, corner.place, colour, 0, corner.page, corner.free};
        }
    };
    // With no clip and no own space, the corners go straight to the screen in one step, without a
    // temporary quad. The piece's own colours are replaced by the tint.
    if (!clip_ && !inOwnSpace_) return write(list_.Extend(1)[0], ToScreen(shift), right_ * size, up_ * size, Faded(tint_, alpha));

    Quad placed;
    // White except for the alpha, because Add applies the tint, which would otherwise count twice.
    write(placed, shift, {size, 0}, {0, size}, Faded(0xffffffff, alpha));
    Add(placed);
}

void Painter::Add(const Patch& patch) {
    if (!upright_ || inOwnSpace_ || clip_) return Add(patch.AsSlices());

    const Vec2 scale(right_.x, up_.y), min = origin_ + patch.box.min * scale, max = origin_ + patch.box.max * scale;
    const PagePoint first = patch.lowerLeft, last = patch.upperRight;
    // The corners run from the lower left over the upper left and upper right to the lower right.
    Quad& quad = list_.Extend(1)[0];
    quad[0] = {min, first, tint_, 0, patch.page, patch.way};
    quad[1] = {{min.x, max.y}, {first.u, last.v}, tint_, 0, patch.page, patch.way};
    quad[2] = {max, last, tint_, 0, patch.page, patch.way};
    quad[3] = {{max.x, min.y}, {last.u, first.v}, tint_, 0, patch.page, patch.way};
}

// Upright pictures are clipped here, so that a list doesn't need a draw call of its own.
void Painter::Add(Slices slices) {
    if (!upright_ || inOwnSpace_) return slices.ForEachQuad([this](const Quad& quad) { Add(quad); });

    // The slices are a copy, so they can be changed in place. They must be in pixels before the
    // cuts, because the clip is.
    for (int i = 0; i < slices.across.count; ++i) slices.across.at[i] = origin_.x + right_.x * slices.across.at[i];
    for (int i = 0; i < slices.up.count; ++i) slices.up.at[i] = origin_.y + up_.y * slices.up.at[i];
    if (clip_) {
        slices.across.Cut(clip_->min.x, clip_->max.x);
        slices.up.Cut(clip_->min.y, clip_->max.y);
    }
    // Counted after the cuts, so that no space is reserved for quads that were cut away.
    Quad* next = list_.Extend(slices.QuadCount()).data();
    slices.Write(tint_, [&]() -> Quad& { return *next++; });
}

void Painter::Transform(const Quad& from, Quad& to) const {
    for (size_t i = 0; i < from.size(); ++i) {
        // In its own space, a quad keeps its positions, as the row given to the list already holds
        // the matrix.
        if (!inOwnSpace_) to[i].position = ToScreen(from[i].position);
        to[i].colour = Multiplied(from[i].colour, tint_);
    }
}

// Only a quad that crosses the clip's edge needs the scissor, and with it a separate draw call.
void Painter::AddClipped(const Quad& unplaced) {
    Quad quad = unplaced;
    Transform(unplaced, quad);
    // With a clip from 0 to 100, a quad from 10 to 20 is added as it is, one from 110 to 120 is
    // dropped, and one from 95 to 105 gets the scissor.
    const Area box = BoxOf(quad), seen = box.Within(*clip_);
    if (seen.Empty()) return;
    if (seen == box) {
        list_.Add(quad);
        return;
    }
    list_.SetScissor(clip_);
    list_.Add(quad);
    // Later quads count on there being no scissor, since they are clipped here one by one.
    list_.SetScissor(std::nullopt);
}

}  // namespace tallivar
