#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/fields/Asset.h"
#include "engine/render/materials/Texture.h"

namespace tallivar {

// A baked picture file that sprites lie on. It is sent to the card in the first frame that is drawn after it was loaded, whether that
// shows it or not: so the wait lies behind a loading screen, and a game without a screen never pays for pixels.
class Page : public Asset {
public:
    static constexpr int fullSize = 2048;

    void Read(const AssetFile& file, std::string bytes) override;

    // Its place among the pages in use, which it takes at the first call.
    std::uint8_t Layer();
    // Or it is a texture by itself.
    const Texture& AsTile();

    // Rows are counted from the top.
    Vec2Int Size() const { return size_; }
    float AlphaAt(Vec2Int pixel);
    // All of it, premultiplied. Nothing of this is kept.
    using Pixel = glm::u8vec4;
    std::vector<Pixel> Unpack() const;

private:
    friend class PageStack;

    std::string packed_;
    Vec2Int size_;
    int layer_ = -1;
    std::unique_ptr<Texture> tile_;
    std::vector<std::uint8_t> alpha_;
};

// The pages in use, as the layers of one texture: a star between two lamps doesn't end a draw call.
class PageStack {
public:
    // A page that is gone leaves its layer to the next.
    int Add(Page& page);
    // The pages that are loaded now, and the most that ever were at once
    std::vector<std::string> Names() const;
    int MostAtOnce() const { return static_cast<int>(layers_.size()); }
    // First sends what has been added since the last time.
    void Bind(int unit);

private:
    struct Layer {
        Ref<Page> page;
        // Until they are sent. Pages that are loaded together are unpacked side by side, each on a thread of its own.
        std::future<std::vector<std::vector<Page::Pixel>>> levels;
    };

    void Send(const Page& page, int layer, const std::vector<std::vector<Page::Pixel>>& levels);

    std::vector<Layer> layers_;
    std::unique_ptr<TextureArray> texture_;
};

}  // namespace tallivar
