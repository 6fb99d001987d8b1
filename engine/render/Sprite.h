#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/render/Vertex.h"

namespace tallivar {

class Json;
class Page;
class Texture;

// A drawing's units are the pixels of its SVG, however finely it was baked.
constexpr float drawingUnitsPerMetre = 100;

// One named group of a drawing, which can be shown and moved by itself.
struct SpritePart {
    std::string name;
    Area box;             // its place in the drawing, with a clear margin
    Vec2 pivot;           // the mark NAME.pivot, else the drawing's
    bool hidden = false;  // waits for its moment, and isn't shown with the whole
    Quad quad;            // the box, ready to be drawn

    // The vertex that shows this point of the drawing, which must lie in the box.
    Vertex At(Vec2 point) const;
    // The piece of it that lies in this area of the drawing, stretched over another. None if nothing of it lies there.
    std::optional<Quad> Cut(const Area& from, const Area& to) const;
};

// A baked drawing: "props/lamp", "icon/12.png", "skeletons/neva". All its measures are drawing units from its pivot, y up. The pivot
// is the mark named after the file, "lamp.pivot", else the SVG's origin.
class Sprite : public Asset {
public:
    Sprite();
    ~Sprite() override;
    void Read(const AssetFile& file, std::string bytes) override;

    // The rectangle of the object that it shows: the mark ".rect", else the whole SVG. Line and shadow may lie outside.
    const Area& Frame() const { return frame_; }
    Vec2 Size() const { return frame_.Size(); }
    // What stretches when it is sliced into nine: the mark ".middle".
    const std::optional<Area>& Middle() const { return middle_; }
    // Any other mark: "lantern.light".
    std::optional<Vec2> Point(std::string_view name) const;

    // Its parts, back to front.
    std::span<const SpritePart> Parts() const { return parts_; }
    const SpritePart* FindPart(std::string_view name) const;

    // Shown whole: the parts that aren't hidden, and the area that they cover.
    std::span<const Quad> Quads() const { return quads_; }
    const Area& Covers() const { return covers_; }
    // 0 to 1. The first question about a page unpacks it, which takes some hundredths of a second.
    float AlphaAt(Vec2 point) const;
    // Its frame in so many pixels, for what the engine doesn't draw itself: r, g, b and a, not premultiplied, rows from the top.
    // Each call unpacks its page.
    std::vector<std::uint8_t> Pixels(Vec2Int size) const;

    // The name of the folder it lies in.
    const std::string& TextureName() const { return textureName_; }
    // What repeats has a texture of its own, to be drawn with the shader "tile" and not through its parts. Null for all others.
    const Texture* Tile() const;
    bool Repeats() const { return repeats_; }

private:
    struct Mark {
        std::string name;
        Area area;
    };

    void ReadMarks(const Json& marks);
    void ReadPart(const Json& part);

    Area frame_, covers_;
    std::optional<Area> middle_;
    std::vector<Mark> marks_;
    std::vector<SpritePart> parts_;
    std::vector<AssetRef<Page>> pages_;  // one for each part
    std::vector<Quad> quads_;
    std::string textureName_;
    bool repeats_ = false;
};

}  // namespace tallivar
