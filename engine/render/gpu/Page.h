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

// A baked picture file that contains sprites. It is uploaded to the graphics card in the first drawn frame after loading, even if none of
// its sprites is visible. So the loading screen hides the delay, and without a display no pixels are ever unpacked.
class Page : public Asset {
public:
    static constexpr int fullSize = 2048;

    void Read(const AssetFile& file, std::string bytes) override;

    // The page's index in the texture array. It is assigned on the first call.
    std::uint8_t Layer();
    // The page as a texture outside the array. For repeating drawings, each of which has a page of its own.
    const Texture& AsTile();

    // The page's size in pixels.
    Vec2Int Size() const { return size_; }
    float AlphaAt(Vec2Int pixel);
    // The colours of all pixels, premultiplied. Each call unpacks them again.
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

// The loaded pages as layers of one texture array, so that sprites of different pages can share a draw call.
class PageStack {
public:
    // Adds a page and returns the number of its layer. Layers of pages that were unloaded are reused.
    int Add(Page& page);
    // The pages that are loaded now, and the largest number that ever were at once
    std::vector<std::string> Names() const;
    int MostAtOnce() const { return static_cast<int>(layers_.size()); }
    // Binds the texture array to a texture unit. Pages that were added since the last call are uploaded first.
    void Bind(int unit);

private:
    struct Layer {
        Ref<Page> page;
        // The unpacked pixels of all mip levels, until they are uploaded. Pages that are loaded together are unpacked in parallel, each on
        // its own thread.
        std::future<std::vector<std::vector<Page::Pixel>>> levels;
    };

    void Grow(int pages);
    void Send(const Page& page, int layer, const std::vector<std::vector<Page::Pixel>>& levels);

    std::vector<Layer> layers_;
    std::unique_ptr<TextureArray> texture_;
};

}  // namespace tallivar
