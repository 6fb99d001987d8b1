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

// The scale of drawings. A drawing unit is a pixel of the SVG file, whatever the resolution of the baked picture.
constexpr float drawingUnitsPerMetre = 100;

// A named group of a drawing that can be shown and moved separately.
struct SpritePart {
    std::string name;
    // The rectangle that this part covers, with a transparent margin, in drawing units from the drawing's pivot.
    Area box;
    // The point around which this part turns, in drawing units from the drawing's pivot: the SVG's mark NAME.pivot, otherwise (0, 0).
    Vec2 pivot;
    bool hidden = false;  // not shown until code shows it
    Quad quad;            // draws the part at its place in the drawing

    // Creates a vertex for a point of the drawing, given in drawing units from its pivot. The point must be inside this part's box.
    Vertex At(Vec2 point) const;
    // The section of this part that is inside the area "from", stretched so that "from" fills the area "to". Empty if nothing is inside.
    // Both areas are in drawing units from the drawing's pivot.
    std::optional<Quad> Cut(const Area& from, const Area& to) const;
};

// A baked drawing, such as "props/lamp", "icon/12.png" or "skeletons/neva". All measurements are drawing units from its pivot, y up. The
// pivot is the mark named after the file, "lamp.pivot", otherwise the SVG's origin.
class Sprite : public Asset {
public:
    Sprite();
    ~Sprite() override;
    void Read(const AssetFile& file, std::string bytes) override;

    // The rectangle of the drawn object, in drawing units from the pivot: that of the SVG's mark ".rect", otherwise the whole SVG. Outlines
    // and shadows may be outside.
    const Area& Frame() const { return frame_; }
    Vec2 Size() const { return frame_.Size(); }
    // The area that stretches when the drawing is sliced into nine parts, in drawing units from the pivot: that of the SVG's mark
    // ".middle". Empty if there is none.
    const std::optional<Area>& Middle() const { return middle_; }
    // The position of any other mark in the drawing, such as "lantern.light", in drawing units from the pivot. Empty if there is no such
    // mark.
    std::optional<Vec2> Point(std::string_view name) const;

    // The parts from back to front.
    std::span<const SpritePart> Parts() const { return parts_; }
    const SpritePart* FindPart(std::string_view name) const;

    // The quads of all parts that aren't hidden, and their extent.
    std::span<const Quad> Quads() const { return quads_; }
    const Area& Covers() const { return covers_; }
    // The alpha of the drawing, from 0 to 1, at a point in drawing units from the pivot. The first call for each baked picture file unpacks
    // it, which takes some hundredths of a second.
    float AlphaAt(Vec2 point) const;
    // The picture inside Frame(), scaled to this size in pixels, for code outside the engine's drawing. Pixels are r, g, b, a, not
    // premultiplied, in rows from the top. Each call unpacks the baked picture file, which is slow.
    std::vector<std::uint8_t> Pixels(Vec2Int size) const;

    // Despite its name, this is the name of the folder that contains the drawing, such as "props".
    const std::string& TextureName() const { return textureName_; }
    // The texture of a repeating drawing, for the shader "tile". Null for all others, which are drawn through their parts.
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
    std::vector<AssetRef<Page>> pages_;  // for each part the baked picture file that contains it
    std::vector<Quad> quads_;
    std::string textureName_;
    bool repeats_ = false;
};

}  // namespace tallivar
