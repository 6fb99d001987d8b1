#include "engine/render/gpu/Page.h"

#include <stb_image.h>

#include "engine/assets/AssetKind.h"
#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/render/Vertex.h"

namespace tallivar {
namespace {

// Four pixels lie between neighbours on a page; a fourth level would mix them.
constexpr int mipLevels = 3;

const stbi_uc* BytesOf(const std::string& text) { return reinterpret_cast<const stbi_uc*>(text.data()); }

// In place: what is written has been read already.
void Halve(std::vector<glm::u8vec4>& pixels, Vec2Int& size) {
    const int width = size.x;
    size /= 2;
    glm::u8vec4* to = pixels.data();
    for (int y = 0; y < size.y; ++y) {
        const glm::u8vec4 *upper = pixels.data() + 2 * y * width, *lower = upper + width;
        for (int x = 0; x < 2 * size.x; x += 2)
            *to++ = (glm::uvec4(upper[x]) + glm::uvec4(upper[x + 1]) + glm::uvec4(lower[x]) + glm::uvec4(lower[x + 1]) + 2u) / 4u;
    }
}

}  // namespace

REGISTER_ASSET(Page, .folder = "pages", .endings = {".png"});

void Page::Read(const AssetFile&, std::string bytes) {
    packed_ = std::move(bytes);
    if (!stbi_info_from_memory(BytesOf(packed_), static_cast<int>(packed_.size()), &size_.x, &size_.y, nullptr) ||
        std::max(size_.x, size_.y) > fullSize)
        throw std::runtime_error("expected a picture of at most 2048 x 2048 pixels");
}

std::vector<Page::Pixel> Page::Unpack() const {
    std::vector<Pixel> pixels(size_.x * size_.y);
    int width = 0, height = 0;
    stbi_uc* bytes = stbi_load_from_memory(BytesOf(packed_), static_cast<int>(packed_.size()), &width, &height, nullptr, 4);
    if (!bytes) {
        Log::Error("pages/{0}.png is damaged: {1}", Name(), stbi_failure_reason());
        return pixels;
    }
    const stbi_uc* from = bytes;
    for (Pixel& pixel : pixels) {
        if (const unsigned alpha = from[3]; alpha > 0) pixel = Pixel((glm::uvec3(from[0], from[1], from[2]) * alpha + 127u) / 255u, alpha);
        from += 4;
    }
    stbi_image_free(bytes);
    return pixels;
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
        if (layers_.size() == PagePoint::plain) throw std::length_error("Too many pages are loaded at once.");
        layer = layers_.emplace(layers_.end());
    }
    *layer = {&page};
    return static_cast<int>(layer - layers_.begin());
}

void PageStack::Bind(int unit) {
    const int count = static_cast<int>(layers_.size());
    // Growing copies all that is there, so there is room for one more.
    if (!texture_) texture_ = std::make_unique<TextureArray>(TextureArray::Holds::Colours, Page::fullSize, count + 1, mipLevels);
    if (texture_->Pages() < count) texture_->Grow(count + 1);

    for (int i = 0; i < count; ++i) {
        if (!std::exchange(layers_[i].sent, true) && layers_[i].page) Send(*layers_[i].page, i);
    }
    texture_->Bind(unit);
}

void PageStack::Send(const Page& page, int layer) {
    std::vector<Page::Pixel> pixels = page.Unpack();
    Vec2Int size = page.Size();
    for (int level = 0; level < mipLevels; ++level) {
        if (level > 0) Halve(pixels, size);
        texture_->Write(layer, {0, 0}, size, pixels.data(), level);
    }
}

}  // namespace tallivar
