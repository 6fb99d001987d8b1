// Pictures in the memory of the graphics card. Without a screen to draw on, they hold nothing and ignore what is written.
#pragma once

#include <cstdint>

#include "engine/core/Math.h"

namespace tallivar {

// Square pages of one size, of which a single draw call can use them all. Rows are counted from the top.
class TextureArray {
public:
    enum class Holds { Coverage, Colours };  // one byte a pixel, read as ".r"; or four, premultiplied

    TextureArray(Holds holds, int size, int pages, int mipLevels = 1);
    TextureArray(const TextureArray&) = delete;
    ~TextureArray();

    int Pages() const { return pages_; }
    void Write(int page, Vec2Int corner, Vec2Int size, const void* pixels, int mipLevel = 0);
    // Keeps what was written; only for colours.
    void Grow(int pages);

    void Bind(int unit) const;

private:
    unsigned Allocate(int pages) const;

    Holds holds_;
    int size_, pages_, mipLevels_;
    unsigned name_ = 0;
};

// One picture of premultiplied colours.
class Texture {
public:
    // With pixels, rows from the top, it repeats and has mip levels. Without, it is there to be drawn into.
    explicit Texture(Vec2Int size, const void* pixels = nullptr);
    Texture(const Texture&) = delete;
    ~Texture();

    Vec2Int Size() const { return size_; }
    void Bind(int unit) const;

private:
    friend class Surface;

    Vec2Int size_;
    unsigned name_ = 0;
};

}  // namespace tallivar
