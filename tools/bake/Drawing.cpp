/*
 * Turns an SVG text into named pixel parts. libxml2 lists what stands on the drawing's top level,
 * then librsvg paints onto cairo surfaces, either the whole drawing as one part or each named
 * group as its own. Draw checks the marks before it creates the Painter, so a wrong name fails
 * before any pixel is drawn. The positions of the parts count from the drawing's origin, so that
 * they fit together again.
 */
#include "tools/bake/Drawing.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <libxml/parser.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <set>
#include <sstream>
#include <stdexcept>

namespace tallivar::bake {
namespace {

// Raise this when the same source gives other pixels or another sprite file, so that everything is baked again.
constexpr std::string_view bakerVersion = "3";

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

[[noreturn]] void Fail(const Source& source, const std::string& problem) {
    throw std::runtime_error(source.file.string() + ": " + problem);
}

// Copies and frees a text that libxml2 has allocated. A missing attribute comes as null and ends
// as an empty text, which callers can't tell from an empty attribute.
std::string Take(xmlChar* text) {
    std::string copy = text ? reinterpret_cast<const char*>(text) : "";
    xmlFree(text);
    return copy;
}

std::string Attribute(xmlNode* node, const char* name) { return Take(xmlGetProp(node, reinterpret_cast<const xmlChar*>(name))); }
// A missing attribute counts as 0, and a unit is passed over: "24px" gives 24.
double Number(xmlNode* node, const char* name) { return std::atof(Attribute(node, name).c_str()); }

Area FrameOf(xmlNode* root) {
    std::string viewBox = Attribute(root, "viewBox");
    // SVG lets commas or spaces part the four numbers, but the stream below skips whitespace
    // alone. "0,0,64,32" is read as "0 0 64 32".
    std::ranges::replace(viewBox, ',', ' ');
    double left = 0, top = 0, width = Number(root, "width"), height = Number(root, "height");
    if (!viewBox.empty()) std::istringstream(viewBox) >> left >> top >> width >> height;
    return {left, top, left + width, top + height};
}

// A rectangle marks its area, every other shape its centre.
Area AreaOf(xmlNode* mark, std::string_view tag) {
    if (tag != "rect") return {Number(mark, "cx"), Number(mark, "cy"), Number(mark, "cx"), Number(mark, "cy")};
    const double left = Number(mark, "x"), top = Number(mark, "y");
    return {left, top, left + Number(mark, "width"), top + Number(mark, "height")};
}

// librsvg passes over "@media screen { #a, #b { display: none } }", and so can still draw such parts for us.
bool Hides(const std::string& style, const std::string& id) {
    for (size_t at = style.find('#' + id); at != std::string::npos; at = style.find('#' + id, at + 1)) {
        const size_t after = at + 1 + id.size();
        // The id must end here, so that "#bar" isn't found in "#bar2".
        if (style.find_first_of(", \t\n{", after) != after) continue;
        const size_t rule = style.find('{', after);
        if (rule != std::string::npos && style.find("display", rule) < style.find('}', rule)) return true;
    }
    return false;
}

// What stands on the top level of a drawing.
struct Outline {
    Area frame;
    std::vector<std::string> groups;
    std::vector<Mark> marks;
    std::string style;
    bool onlyGroups = true;
};

Outline ReadOutline(const Source& source) {
    static const std::set<std::string_view> unseen = {"defs", "title",  "desc",           "metadata",       "clipPath",
                                                      "mask", "filter", "linearGradient", "radialGradient", "namedview"};
    const int quietly = XML_PARSE_NONET | XML_PARSE_NOERROR | XML_PARSE_NOWARNING;
    const Owned<xmlDoc> document(xmlReadMemory(source.text.data(), static_cast<int>(source.text.size()), nullptr, nullptr, quietly),
                                 xmlFreeDoc);
    if (!document) Fail(source, "is no well-formed SVG");

    xmlNode* root = xmlDocGetRootElement(document.get());
    Outline outline{.frame = FrameOf(root)};
    for (xmlNode* node = xmlFirstElementChild(root); node; node = xmlNextElementSibling(node)) {
        const std::string_view tag = reinterpret_cast<const char*>(node->name);
        const std::string id = Attribute(node, "id");
        // Skipped before the tests below, or a mere "defs" would count as a loose shape and turn a
        // drawing of groups into one part.
        if (unseen.contains(tag)) continue;
        if (tag == "style") {
            outline.style += Take(xmlNodeGetContent(node));
        } else if (tag == "g" && !id.empty()) {
            // Groups come before marks: one with a dot in its id is still a part. Their order here
            // becomes the order of the parts.
            outline.groups.push_back(id);
        } else if (id.find('.') != std::string::npos) {
            outline.marks.push_back({id, AreaOf(node, tag)});
        } else {
            outline.onlyGroups = false;
        }
    }
    if (outline.frame.right <= outline.frame.left || outline.frame.bottom <= outline.frame.top) Fail(source, "has no viewBox and no size");
    return outline;
}

void CheckMarks(const Source& source, const Outline& outline) {
    for (const Mark& mark : outline.marks) {
        // "lantern.light" belongs to "lantern". The file's own name is allowed too, since Whole
        // gives it to its part.
        const std::string owner = mark.name.substr(0, mark.name.find('.'));
        if (owner != source.file.stem() && std::ranges::count(outline.groups, owner) == 0)
            Fail(source, "the mark \"" + mark.name + "\" has no part");
    }
}

// Cuts away the clear pixels around a part.
void Trim(Part& part) {
    // The bounds begin inside out, so that the first coloured pixel sets all four; right and
    // bottom lie one past the last. Pixels at (1, 1) and (2, 1) give left 1, right 3, top 1 and
    // bottom 2, which keeps 2 by 1 pixels.
    int left = part.width, right = 0, top = part.height, bottom = 0;
    for (int y = 0; y < part.height; ++y) {
        for (int x = 0; x < part.width; ++x) {
            if (part.pixels[y * part.width + x] == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = y + 1;
        }
    }
    // Without a coloured pixel the bounds are still inside out and would give a negative size.
    // This makes the part 0 by 0.
    if (bottom == 0) left = top = 0;

    std::vector<std::uint32_t> kept;
    for (int y = top; y < bottom; ++y) {
        const auto line = part.pixels.begin() + y * part.width;
        kept.insert(kept.end(), line + left, line + right);
    }
    part.left += left;
    part.top += top;
    part.width = right - left;
    part.height = bottom - top;
    part.pixels = std::move(kept);
}

// The pixels are premultiplied, so the lift counts by their alpha.
void Recolour(const Source& source, Part& part) {
    if (source.gain == Source().gain && source.lift == Source().lift) return;
    for (std::uint32_t& pixel : part.pixels) {
        const double alpha = pixel >> 24;
        std::uint32_t recoloured = pixel & 0xff000000;
        for (int channel = 0; channel < 3; ++channel) {
            const int shift = 16 - 8 * channel;
            // No premultiplied channel may exceed its alpha, hence the clamp. With alpha 128, a
            // channel of 64, gain 0.5 and lift 0.25, the result is 32 + 32 = 64, and a clear pixel
            // stays clear whatever the lift.
            const double value = (pixel >> shift & 255) * source.gain[channel] + alpha * source.lift[channel];
            recoloured |= std::lround(std::clamp(value, 0.0, alpha)) << shift;
        }
        pixel = recoloured;
    }
}

// Draws a source, whole or one group of it, so that the drawing's origin lies on a corner of the pixel grid.
class Painter {
public:
    Painter(const Source& source, const Area& frame)
        : source_(source),
          viewport_{frame.left * source.scale, frame.top * source.scale, (frame.right - frame.left) * source.scale,
                    (frame.bottom - frame.top) * source.scale} {
        svg_.reset(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(source.text.data()), source.text.size(), nullptr));
        if (!svg_) Fail(source, "is no SVG that can be drawn");
    }

    Part Whole() const { return Paint(source_.file.stem(), nullptr, viewport_); }

    Part Group(const std::string& name) const {
        const std::string id = '#' + name;
        // librsvg measures translucent groups from the viewport's corner, all others from (0, 0): here both are the same.
        // And it measures unscaled, because a drawing that states its width and height is measured at those in any viewport.
        const double scale = source_.scale;
        const RsvgRectangle viewport{0, 0, viewport_.width / scale, viewport_.height / scale};
        RsvgRectangle ink{};
        rsvg_handle_get_geometry_for_layer(svg_.get(), id.c_str(), &viewport, &ink, nullptr, nullptr);
        // The ink is measured from the frame's corner, so it is scaled and then moved by the
        // viewport's corner. With scale 2 and a viewport at x -20, ink at 4 lands at 8 - 20 = -12.
        return Paint(name, id.c_str(), {ink.x * scale + viewport_.x, ink.y * scale + viewport_.y, ink.width * scale, ink.height * scale});
    }

private:
    Part Paint(const std::string& name, const char* id, const RsvgRectangle& area) const {
        // What is measured can be far more than what is left of it after clipping, so only the absurd is refused here.
        if (std::max(area.width, area.height) > 4 * pageSize) FailToFit(name);

        // Rounds outwards to whole pixels so that no edge is cut: x -12.5 and width 5 reach to
        // -7.5, which gives left -13, right -7 and a width of 6.
        Part part{.name = name, .left = static_cast<int>(std::floor(area.x)), .top = static_cast<int>(std::floor(area.y))};
        part.width = static_cast<int>(std::ceil(area.x + area.width)) - part.left;
        part.height = static_cast<int>(std::ceil(area.y + area.height)) - part.top;
        part.pixels.resize(part.width * part.height);
        // A group without ink has nothing to draw on, but stays in the drawing as an empty part.
        if (part.pixels.empty()) return part;

        Render(id, part);
        Recolour(source_, part);
        // A repeating drawing keeps its clear edges, as they are part of the distance at which it
        // repeats.
        if (!source_.repeats) Trim(part);
        // Measured after trimming. Pack adds a margin of 2 on each side, which leaves 2044 of 2048
        // pixels, while PackAlone adds none.
        if (std::max(part.width, part.height) > (source_.repeats ? pageSize : pageSize - 2 * partMargin)) FailToFit(name);
        return part;
    }

    void Render(const char* id, Part& part) const {
        auto* bytes = reinterpret_cast<unsigned char*>(part.pixels.data());
        const Owned<cairo_surface_t> surface(
            cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, part.width, part.height, part.width * 4),
            cairo_surface_destroy);
        const Owned<cairo_t> pen(cairo_create(surface.get()), cairo_destroy);
        // Moving the pen instead would cut translucent groups, which librsvg draws on a sheet of their own.
        const RsvgRectangle viewport{viewport_.x - part.left, viewport_.y - part.top, viewport_.width, viewport_.height};
        if (!rsvg_handle_render_layer(svg_.get(), pen.get(), id, &viewport, nullptr)) Fail(source_, '"' + part.name + "\" can't be drawn");
        // Cairo may hold drawing back until the flush, and Recolour and Trim read the pixels
        // directly.
        cairo_surface_flush(surface.get());
    }

    [[noreturn]] void FailToFit(const std::string& name) const { Fail(source_, "the part \"" + name + "\" doesn't fit on a page"); }

    const Source& source_;
    RsvgRectangle viewport_;
    Owned<RsvgHandle> svg_{nullptr, [](RsvgHandle* svg) { g_object_unref(svg); }};
};

}  // namespace

// Covers the text and the settings that shape its pixels. The sheet is left out, so a drawing that
// moves to another one can still come from the Drawer.
std::uint64_t Source::Fingerprint() const {
    std::string manner = std::string(bakerVersion) + address + std::to_string(scale) + std::to_string(repeats);
    for (int channel = 0; channel < 3; ++channel) manner += std::to_string(gain[channel]) + std::to_string(lift[channel]);
    return bake::Fingerprint(text, bake::Fingerprint(manner));
}

Drawing Draw(const Source& source) {
    const Outline outline = ReadOutline(source);
    CheckMarks(source, outline);

    const Painter painter(source, outline.frame);
    Drawing drawing{outline.frame, outline.marks};
    // PackAlone takes one part, so a repeating drawing is painted whole even if it consists of
    // groups.
    if (source.repeats || !outline.onlyGroups || outline.groups.empty()) {
        drawing.parts.push_back(painter.Whole());
        return drawing;
    }
    for (const std::string& group : outline.groups) {
        drawing.parts.push_back(painter.Group(group));
        drawing.parts.back().hidden = Hides(outline.style, group);
    }
    return drawing;
}

}  // namespace tallivar::bake
