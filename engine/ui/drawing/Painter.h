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

// What Vertex::free means to the interface's shader.
namespace paint {
constexpr std::uint8_t picture = 0;     // multiplied by the colour
constexpr std::uint8_t toned = 1;       // a grey drawing: black is ink, middle grey the colour, white stays white
constexpr std::uint8_t letter = 2;      // from the pages of letters
constexpr std::uint8_t silhouette = 3;  // the picture's shape in the colour
constexpr std::uint8_t light = 255;     // added to what lies below
}  // namespace paint

// What a graphic paints with. Positions are in the graphic's own space. Its colour and the alpha of its groups are multiplied into
// those of the vertices, and clips are seen to.
class Painter {
public:
    void Add(const Quad& quad) { Add(std::span(&quad, 1)); }
    void Add(std::span<const Quad> quads);
    void Add(const Patch& patch);
    void Add(Slices slices);
    // One piece of a drawing by itself: grown about the drawing's pivot, then shifted, and faded. Its own colours don't count.
    void AddPiece(const Quad& piece, Vec2 shift, float alpha = 1, float size = 1);
    void AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c) { Add(Quad{a, b, c, c}); }

    // Takes the place of the graphic's colour for what is added from now on.
    void SetColour(const Colour& colour) { tint_ = colour.WithAlpha(colour.a * alpha_).Packed(); }
    // What is added from now on shows a texture of its own; `window` is the piece of it that the rectangle shows.
    void UseTexture(const Texture& texture, const Area& window);

    // How the graphic's space lies on the screen, for those who want to meet its pixels.
    Vec2 ToScreen(Vec2 point) const { return origin_ + right_ * point.x + up_ * point.y; }
    Vec2 PixelsPerUnit() const { return {glm::length(right_), glm::length(up_)}; }
    bool IsUpright() const { return upright_; }
    // For scripts, which draw only the frames they keep: whether something can be seen moving.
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

    // Those of the graphic whose turn it is.
    Graphic* graphic_ = nullptr;
    Vec2 origin_, right_, up_;
    float alpha_ = 1;
    std::uint32_t tint_ = 0;
    std::optional<Area> clip_;
    bool upright_ = true, inOwnSpace_ = false;
};

}  // namespace tallivar
