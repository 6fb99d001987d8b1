/*
 * Draws the mirror images of the stage's visuals into a half-size surface, then blurs that into a
 * second one, which becomes the picture. A second surface is needed because OpenGL can't reliably
 * read a texture while drawing into it.
 */
#include "engine/render/stage/MirrorImages.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/render/Visual.h"

namespace tallivar {
namespace {

// As a fraction of the picture's height. Rendering at half size and enlarging already blurs a little.
const Vec2 blurWidth = Vec2(1.2f, 3.8f) / 1080.f;

}  // namespace

void MirrorImages::Paint(std::span<const Visual* const> visuals, const Viewpoint& view) {
    images_.Clear(view.pixels);
    for (const Visual* visual : visuals) {
        if (visual->layer == DrawLayer::Stage && visual->HasMirrorImage()) visual->WriteMirrorImage(images_, view);
    }
    // The list is written even without a display, so QuadCount() still works.
    if (!The<Screen>().CanDraw()) return;

    // Rounds up: 1081 pixels become 541.
    const Vec2Int halfSize = (Vec2Int(view.pixels) + 1) / 2;
    sharp_.Begin(halfSize);
    images_.Draw();

    DrawRow row = DrawRow::Pixels({1, 1});
    // Converts fractions of the height into fractions of each side. At 1920 by 1080 pixels, 1.2 /
    // 1080 becomes 1.2 / 1920 across, and 3.8 / 1080 stays as it is.
    row.values = Vec4(blurWidth * view.pixels.y / view.pixels, 0, 0);
    blur_.Clear(halfSize);
    blur_.Use(*blurMaterial_, nullptr, &sharp_.Picture());
    blur_.UseRow(row);
    blur_.Add(PlainQuad({{0, 0}, {1, 1}}));
    blurred_.Begin(halfSize);
    blur_.Draw();
    picture_ = &blurred_.Picture();
}

}  // namespace tallivar
