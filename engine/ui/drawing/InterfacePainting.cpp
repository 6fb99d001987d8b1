/*
 * Turns the current draw order into one draw list each frame. First each scope gets its combined
 * opacity and clip, then the entries are written using them, so the covers must be found before
 * the entries. Drawing also uploads new letter images, after writing has requested them and before
 * the list that shows them is drawn.
 */
#include "engine/ui/drawing/InterfacePainting.h"

#include "engine/core/Screen.h"
#include "engine/core/time/Time.h"
#include "engine/render/Visual.h"
#include "engine/text/GlyphPages.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/places/DrawOrder.h"

namespace tallivar {

const DrawList& InterfacePainting::Write() {
    // True only if the previous call was in the frame just before: 41, then 42. After a gap, or
    // for a second call in the same frame, it is false.
    const bool followsLastFrame = std::exchange(lastFrame_, Time::Frame()) == Time::Frame() - 1;
    FindCovers();
    WriteEntries(followsLastFrame);

    // Letters that are no longer shown are removed only when the pages are full.
    if (GlyphPages* letters = TheIfAny<GlyphPages>(); letters && letters->Full()) {
        // The entries already written refer to places in the pages that are now cleared, so all of
        // them are written again.
        letters->Clear();
        WriteEntries(followsLastFrame);
    }
    return list_;
}

void InterfacePainting::Draw() {
    Write();
    SendFreshLetters();
    list_.Draw();
}

void InterfacePainting::FindCovers() {
    covers_.clear();
    for (const DrawOrder::Scope& scope : The<DrawOrder>().Scopes()) {
        Cover& cover = covers_.emplace_back();
        // Copied after the new element exists, so a scope may name itself as its parent and start
        // from the defaults. Otherwise the parent must come earlier in the list.
        cover = covers_[scope.parent];
        if (scope.group) cover.alpha = scope.group->Alpha() * (scope.group->EndsChain() ? 1 : cover.alpha);
        // Must precede the scope's own clip, which would otherwise be lost too.
        if (scope.leavesClips) cover.clip.reset();
        if (scope.clip) cover.clip = cover.clip ? cover.clip->Within(scope.clip->ScreenBox()) : scope.clip->ScreenBox();
    }
}

void InterfacePainting::WriteEntries(bool followsLastFrame) {
    const Vec2 pixels = The<Screen>().Size();
    list_.Clear(pixels);
    const std::span<const DrawOrder::Entry> entries = The<DrawOrder>().Entries();
    if (entries.empty()) return;
    if (!plain_) {
        plain_ = Material::Plain("interface");
        textured_ = Material::Plain("tile");
    }

    Painter painter(list_, *plain_, textured_.Get(), followsLastFrame);
    for (const DrawOrder::Entry& entry : entries) {
        const Cover& cover = covers_[entry.scope];
        // An empty clip hides the entry, while a missing one doesn't restrict it.
        if (cover.alpha <= 0 || (cover.clip && cover.clip->Empty())) continue;
        if (entry.graphic) {
            painter.Paint(*entry.graphic, cover.alpha, cover.clip);
        } else if (entry.visual->IsActiveAndEnabled()) {
            list_.SetScissor(cover.clip);
            entry.visual->WriteTo(list_, Viewpoint::Flat(pixels), Colour::white.WithAlpha(cover.alpha));
            // A visual may leave the list in another state than the painter's next quads expect.
            painter.BackToPixels();
        }
    }
}

void InterfacePainting::SendFreshLetters() {
    GlyphPages* letters = TheIfAny<GlyphPages>();
    if (!letters) return;
    if (!letterPages_) {
        letterPages_.emplace(TextureArray::Holds::Coverage, GlyphPages::pageSize, GlyphPages::pageCount);
        list_.SetOwnPages(&*letterPages_);
    }
    letters->TakeFresh([&](const GlyphImage& image, const std::uint8_t* coverage) {
        letterPages_->Write(image.page, {image.x, image.y}, {image.width, image.height}, coverage);
    });
}

}  // namespace tallivar
