#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/core/Colour.h"
#include "engine/render/Vertex.h"

namespace tallivar {

class DrawList;
class Graphic;
class Material;
struct Patch;
struct Slices;
class Texture;

// Values for Vertex::free, which tells the interface's shader how to colour a quad.
namespace paint {
constexpr std::uint8_t picture = 0;     // the shader draws a picture in its own colours, multiplied by the graphic's colour
constexpr std::uint8_t toned = 1;       // the shader tones a grey drawing: black to ink, middle grey to the graphic's colour, white stays
constexpr std::uint8_t letter = 2;      // the shader draws a letter from the glyph pages, in the graphic's colour
constexpr std::uint8_t silhouette = 3;  // the shader fills the shape of a picture with the graphic's colour
constexpr std::uint8_t light = 255;     // the shader adds a picture as light to what is behind it
}  // namespace paint

// Collects what a graphic draws, cropped by the ClipRects above it. Positions are in the graphic's own space. Vertex colours are multiplied
// by the graphic's colour and the alpha of its groups.
class Painter {
public:
    void Add(const Quad& quad) { Add(std::span(&quad, 1)); }
    void Add(std::span<const Quad> quads);
    void Add(const Patch& patch);
    void Add(Slices slices);
    // Adds one piece of a drawing: scaled around the drawing's pivot, then shifted, and faded. The piece's own colours are ignored.
    void AddPiece(const Quad& piece, Vec2 shift, float alpha = 1, float size = 1);
    void AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c) { Add(Quad{a, b, c, c}); }

    // Replaces the graphic's colour for everything that is added afterwards.
    void SetColour(const Colour& colour) { tint_ = colour.WithAlpha(colour.a * alpha_).Packed(); }
    // Draws everything that is added afterwards with this texture, instead of the sprite pages. The window is the part that covers the
    // graphic's rectangle, from (0, 0) to (1, 1) for the whole texture.
    void UseTexture(const Texture& texture, const Area& window);

    // Converts from the graphic's space to pixels on the screen, so that graphics can align to whole pixels.
    Vec2 ToScreen(Vec2 point) const { return origin_ + right_ * point.x + up_ * point.y; }
    Vec2 PixelsPerUnit() const { return {glm::length(right_), glm::length(up_)}; }
    bool IsUpright() const { return upright_; }
    // Whether the last frame was drawn too, so that movement since then can be seen. False if a script skips frames.
    bool FollowsLastFrame() const { return followsLastFrame_; }

private:
    friend class InterfacePainting;

    Painter(DrawList& list, const Material& plain, const Material* textured, bool followsLastFrame);

    void Paint(Graphic& graphic, float alpha, const std::optional<Area>& clip);
    void UseOwnSpace(const Material& material, Vec4 values, const Texture* texture);
    void BackToPixels();
    void AddClipped(const Quad& quad);
    void Transform(const Quad& from, Quad& to) const;

    DrawList& list_;
    const Material& plain_;
    const Material* textured_;
    bool followsLastFrame_;

    // The following values belong to the graphic that is being drawn.
    Graphic* graphic_ = nullptr;
    Vec2 origin_, right_, up_;
    float alpha_ = 1;
    std::uint32_t tint_ = 0;
    std::optional<Area> clip_;
    bool upright_ = true, inOwnSpace_ = false;
};

}  // namespace tallivar
