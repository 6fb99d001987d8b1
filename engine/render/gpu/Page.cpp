/*
 * Keeps each page as its compressed file and unpacks it only when its pixels are needed.
 * Page::Layer registers the page with the PageStack, which starts a thread that decodes it and
 * computes its smaller mip levels. PageStack::Bind later collects the results, makes the texture
 * array large enough and uploads them. AsTile and AlphaAt bypass the stack: they unpack the file
 * on the calling thread and keep what they made.
 */
#include "engine/render/gpu/Page.h"

#include <stb_image.h>

#include "engine/assets/AssetKind.h"
#include "engine/core/Log.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/render/Vertex.h"

namespace tallivar {
namespace {

using Pixels = std::vector<Page::Pixel>;

// Sprites on a page are four pixels apart. A fourth mip level would mix neighbours.
constexpr int mipLevels = 3;
// The number of pages needed by the interface with one place, and with the two rooms of a run.
constexpr int usualPages = 8, pagesOfRun = 12;

const stbi_uc* BytesOf(const std::string& text) { return reinterpret_cast<const stbi_uc*>(text.data()); }

// Premultiplied; empty if the file is damaged. This function and the next two also run on other threads, so they must not use the engine.
Pixels Decoded(const std::string& packed, Vec2Int size) {
    int width = 0, height = 0;
    stbi_uc* bytes = stbi_load_from_memory(BytesOf(packed), static_cast<int>(packed.size()), &width, &height, nullptr, 4);
    if (!bytes) return {};

    // Pixels with alpha 0 are skipped below, as premultiplying would make them zero anyway. For
    // the others, adding 127 before the division by 255 rounds to the nearest number: 200 with
    // alpha 128 gives 25727 / 255 = 100.
    Pixels pixels(size.x * size.y);
    const stbi_uc* from = bytes;
    for (Page::Pixel& pixel : pixels) {
        if (const unsigned alpha = from[3]; alpha > 0)
            pixel = Page::Pixel((glm::uvec3(from[0], from[1], from[2]) * alpha + 127u) / 255u, alpha);
        from += 4;
    }
    stbi_image_free(bytes);
    return pixels;
}

// Averages blocks of 2 x 2 pixels, which is correct for transparent edges only because the colours
// are premultiplied. The sums need more than 8 bits, as four times 255 is 1020; the added 2
// rounds. With an odd size the last column or row is dropped: a width of 5 becomes 2.
Pixels Halved(const Pixels& pixels, Vec2Int size) {
    const Vec2Int half = size / 2;
    Pixels halved(half.x * half.y);
    Page::Pixel* to = halved.data();
    for (int y = 0; y < half.y; ++y) {
        const Page::Pixel *upper = pixels.data() + 2 * y * size.x, *lower = upper + size.x;
        for (int x = 0; x < 2 * half.x; x += 2)
            *to++ = (glm::uvec4(upper[x]) + glm::uvec4(upper[x + 1]) + glm::uvec4(lower[x]) + glm::uvec4(lower[x + 1]) + 2u) / 4u;
    }
    return halved;
}

std::vector<Pixels> DecodedWithMipLevels(const std::string& packed, Vec2Int size) {
    std::vector<Pixels> levels;
    if (levels.emplace_back(Decoded(packed, size)).empty()) return {};
    // Each level is made from the one before it, so the size passed is that of the previous level:
    // for a page of 2048 pixels, 2048 at level 1 and 1024 at level 2.
    for (int level = 1; level < mipLevels; ++level) levels.push_back(Halved(levels.back(), size >> (level - 1)));
    return levels;
}

// Called by Unpack and Send instead of Decoded, because Decoded may run on another thread, where
// the log must not be used.
void LogDamaged(const Page& page) { Log::Error("pages/{0}.png is damaged", page.Name()); }

}  // namespace

REGISTER_ASSET(Page, .folder = "pages", .endings = {".png"});

void Page::Read(const AssetFile&, std::string bytes) {
    packed_ = std::move(bytes);
    // Reads only the picture's header. The size is therefore known right after loading, while
    // damaged pixel data is noticed only when unpacking.
    if (!stbi_info_from_memory(BytesOf(packed_), static_cast<int>(packed_.size()), &size_.x, &size_.y, nullptr) ||
        std::max(size_.x, size_.y) > fullSize)
        throw std::runtime_error("expected a picture of at most 2048 x 2048 pixels");
}

std::vector<Page::Pixel> Page::Unpack() const {
    Pixels pixels = Decoded(packed_, size_);
    if (!pixels.empty()) return pixels;
    LogDamaged(*this);
    // A damaged page still yields the full number of pixels, because AsTile and AlphaAt rely on
    // one for each position within size_.
    return Pixels(size_.x * size_.y);
}

std::uint8_t Page::Layer() {
    if (layer_ < 0) layer_ = The<PageStack>().Add(*this);
    return static_cast<std::uint8_t>(layer_);
}

const Texture& Page::AsTile() {
    if (!tile_) tile_ = std::make_unique<Texture>(size_, Unpack().data());
    return *tile_;
}

float Page::AlphaAt(Vec2Int pixel) {
    // The first call unpacks the whole page, and later ones only read the stored alpha. Positions
    // outside the page get the value of the nearest edge pixel.
    if (alpha_.empty()) {
        alpha_.resize(size_.x * size_.y);
        std::ranges::transform(Unpack(), alpha_.begin(), [](Pixel unpacked) { return unpacked.a; });
    }
    pixel = glm::clamp(pixel, Vec2Int(0), size_ - 1);
    return alpha_[pixel.y * size_.x + pixel.x] / 255.f;
}

int PageStack::Add(Page& page) {
    auto layer = std::ranges::find_if(layers_, [](const Layer& each) { return !each.page; });
    if (layer == layers_.end()) {
        // Layer numbers stay below PagePoint::plain, which is therefore never given to a page.
        if (layers_.size() == PagePoint::plain) throw std::length_error("Too many pages are loaded at once.");
        layer = layers_.emplace(layers_.end());
    }
    *layer = {&page};
    // std::async copies the packed bytes and the size, so the thread doesn't depend on the page,
    // which may be unloaded meanwhile. Without a display "levels" stays invalid and Bind has
    // nothing to send.
    if (The<Screen>().CanDraw()) layer->levels = std::async(std::launch::async, DecodedWithMipLevels, page.packed_, page.size_);
    return static_cast<int>(layer - layers_.begin());
}

std::vector<std::string> PageStack::Names() const {
    std::vector<std::string> names;
    for (const Layer& layer : layers_) {
        if (layer.page) names.push_back(layer.page->Name());
    }
    return names;
}

void PageStack::Bind(int unit) {
    const int count = static_cast<int>(layers_.size());
    // The first picture doesn't wait for layers that it doesn't need. Growing copies all pages, so more layers than necessary are added.
    if (!texture_) texture_ = std::make_unique<TextureArray>(TextureArray::Holds::Colours, Page::fullSize, std::max(count, 1), mipLevels);
    // With 5 layers the array grows to 8 pages, with 9 to 12, and with 14 to exactly 14.
    if (texture_->Pages() < count) Grow(count <= usualPages ? usualPages : std::max(count, pagesOfRun));

    for (int i = 0; i < count; ++i) {
        // get() waits for the thread if necessary and leaves the future invalid, so each page is
        // uploaded once. A page that was unloaded before its upload is skipped.
        if (Layer& layer = layers_[i]; layer.levels.valid() && layer.page) Send(*layer.page, i, layer.levels.get());
    }
    texture_->Bind(unit);
}

void PageStack::Grow(int pages) {
    Log::Info("The pages of sprites grow from {0} to {1}.", texture_->Pages(), pages);
    texture_->Grow(pages);
}

void PageStack::Send(const Page& page, int layer, const std::vector<Pixels>& levels) {
    if (levels.empty()) return LogDamaged(page);
    for (int level = 0; level < mipLevels; ++level) texture_->Write(layer, {0, 0}, page.Size() >> level, levels[level].data(), level);
}

}  // namespace tallivar
