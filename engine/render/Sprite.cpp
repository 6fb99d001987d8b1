/*
 * Loads a baked drawing and answers questions about its parts, marks and pixels. Read fills
 * everything from JSON; the other methods only look things up. Entry i of pages_ belongs to entry
 * i of parts_, hidden or not, while quads_ holds just the visible parts. Positions are in drawing
 * units with y up, but page rows run downwards, so loading and Pixels flip y.
 */
#include "engine/render/Sprite.h"

#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/core/Screen.h"
#include "engine/core/fields/Json.h"
#include "engine/render/gpu/Page.h"

namespace tallivar {
namespace {

Vec2 ReadPoint(const Json& numbers) { return {numbers[size_t{0}].Float(), numbers[1].Float()}; }
Area ReadArea(const Json& box) { return {ReadPoint(box["min"]), ReadPoint(box["max"])}; }

}  // namespace

REGISTER_ASSET(Sprite, .folder = "art", .endings = {".sprite"}, .addressing = Addressing::ByPath, .addressEnding = ".png");

Vertex SpritePart::At(Vec2 point) const {
    // The corners 0 and 2 are opposite each other, so they span the part's rectangle on the page.
    // A point halfway across the box lands halfway between them.
    const Area onPage{quad[0].place.Share(), quad[2].place.Share()};
    return {.position = point, .place = PagePoint::FromShare(onPage.At(box.ShareAt(point))), .page = quad[0].page};
}

std::optional<Quad> SpritePart::Cut(const Area& from, const Area& to) const {
    // Sorted here only for clipping: a "from" with swapped corners still mirrors the result below.
    // Clipping to the box also meets the condition of At.
    const Area piece = box.Within({glm::min(from.min, from.max), glm::max(from.min, from.max)});
    if (piece.Empty()) return std::nullopt;

    Quad cut = PlainQuad(piece);
    for (Vertex& corner : cut) {
        // The place on the page must be found before the position is stretched. If "from" is 0 to
        // 100, "to" is 0 to 200 and the box ends at 40, the piece ends at 80.
        corner = At(corner.position);
        corner.position = to.At(from.ShareAt(corner.position));
    }
    return cut;
}

Sprite::Sprite() = default;
Sprite::~Sprite() = default;

void Sprite::Read(const AssetFile&, std::string bytes) {
    const Json json = Json::Parse(bytes);
    textureName_ = json["folder"].Text();
    repeats_ = json["repeats"].Flag();
    frame_ = ReadArea(json["frame"]);
    // Marks come after the frame, which a ".rect" mark replaces, and before the parts, which look
    // up their pivots among them.
    if (const Json* marks = json.Find("marks")) ReadMarks(*marks);
    for (const Json& part : json["parts"].Items()) ReadPart(part);
}

void Sprite::ReadMarks(const Json& marks) {
    for (const Json& json : marks.Items()) {
        const Mark& mark = marks_.emplace_back(Mark{json["name"].Text(), ReadArea(json["box"])});
        if (mark.name.ends_with(".rect")) frame_ = mark.area;
        if (mark.name.ends_with(".middle")) middle_ = mark.area;
    }
}

void Sprite::ReadPart(const Json& json) {
    const AssetRef<Page>& page = pages_.emplace_back(The<Assets>().Load<Page>(json["page"].Text()));
    if (!page) json["page"].Expected("the name of a page");
    // Uploaded while loading, so that a room's first frame isn't delayed.
    if (repeats_ && The<Screen>().CanDraw()) page->AsTile();

    SpritePart& part = parts_.emplace_back(SpritePart{.name = json["name"].Text(), .box = ReadArea(json["box"])});
    part.pivot = Point(part.name + ".pivot").value_or(Vec2());
    part.hidden = json["hidden"].Flag();

    // Page rows are counted from the top.
    const Vec2 corner = ReadPoint(json["pixel"]), size = ReadPoint(json["pixels"]);
    // The lower edge gets the larger row: a corner at row 128 and a height of 48 put it at 176.
    const Quad pixels = PlainQuad({{corner.x, corner.y + size.y}, {corner.x + size.x, corner.y}});
    part.quad = PlainQuad(part.box);
    for (size_t i = 0; i < pixels.size(); ++i) {
        part.quad[i].place = PagePoint::FromShare(pixels[i].position / static_cast<float>(Page::fullSize));
        if (!repeats_) part.quad[i].page = page->Layer();
    }

    if (part.hidden) return;
    // The first visible part sets the extent alone, so that the initial empty area isn't joined
    // in.
    covers_ = quads_.empty() ? part.box : covers_.Joined(part.box);
    quads_.push_back(part.quad);
}

std::optional<Vec2> Sprite::Point(std::string_view name) const {
    const auto mark = std::ranges::find(marks_, name, &Mark::name);
    return mark == marks_.end() ? std::nullopt : std::optional(mark->area.Centre());
}

const SpritePart* Sprite::FindPart(std::string_view name) const {
    const auto part = std::ranges::find(parts_, name, &SpritePart::name);
    return part == parts_.end() ? nullptr : &*part;
}

float Sprite::AlphaAt(Vec2 point) const {
    float clear = 1;
    for (size_t i = 0; i < parts_.size(); ++i) {
        if (parts_[i].hidden || !parts_[i].box.Contains(point)) continue;
        // Multiplies what each part lets through: two parts with alpha 0.5 leave 0.25 clear, so
        // the result is 0.75.
        clear *= 1 - pages_[i]->AlphaAt(parts_[i].At(point).place.Share() * static_cast<float>(Page::fullSize));
    }
    return 1 - clear;
}

std::vector<std::uint8_t> Sprite::Pixels(Vec2Int size) const {
    constexpr int samples = 4;  // per pixel, along each axis
    std::vector<Vec4> colours(size.x * size.y);
    for (size_t i = 0; i < parts_.size(); ++i) {
        if (parts_[i].hidden) continue;
        const std::vector<Page::Pixel> page = pages_[i]->Unpack();
        const auto colourAt = [&](Vec2 pixel) {
            const Vec2 point = frame_.At({pixel.x / size.x, 1 - pixel.y / size.y});
            if (!parts_[i].box.Contains(point)) return Vec4(0);
            // A point on the box's edge can fall one pixel past the page's last row or column,
            // hence the limit.
            const Vec2Int place = glm::min(Vec2Int(parts_[i].At(point).place.Share() * float{Page::fullSize}), pages_[i]->Size() - 1);
            return Vec4(page[place.y * pages_[i]->Size().x + place.x]) / 255.f;
        };
        for (int n = 0; n < std::ssize(colours); ++n) {
            Vec4 above(0);
            for (int s = 0; s < samples * samples; ++s) {
                above += colourAt(Vec2(n % size.x, n / size.x) + (Vec2(s % samples, s / samples) + 0.5f) / float{samples});
            }
            above /= samples * samples;
            // The colours are premultiplied, so each part, from back to front, just covers a share
            // of what is below.
            colours[n] = above + colours[n] * (1 - above.a);
        }
    }

    std::vector<std::uint8_t> bytes;
    for (const Vec4& colour : colours) {
        // Undoes the premultiplication: 0.25 at alpha 0.5 becomes 0.5. Alpha 0 would divide by
        // zero.
        const Vec4 straight = colour.a > 0 ? Vec4(Vec3(colour) / colour.a, colour.a) : Vec4(0);
        for (int channel = 0; channel < 4; ++channel) bytes.push_back(RoundToInt(Clamp01(straight[channel]) * 255));
    }
    return bytes;
}

// A repeating drawing needs at least one part, and only the first one's page is used.
const Texture* Sprite::Tile() const { return repeats_ ? &pages_.front()->AsTile() : nullptr; }

}  // namespace tallivar
