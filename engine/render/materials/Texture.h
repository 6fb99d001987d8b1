// Textures on the graphics card. Without a display they are empty and ignore everything that is written.
#pragma once

#include <cstdint>

#include "engine/core/Math.h"

namespace tallivar {

// Square pages of equal size that can all be used in a single draw call. Rows are counted from the top.
class TextureArray {
public:
    enum class Holds { Coverage, Colours };  // one byte a pixel, read as ".r"; or four, premultiplied

    TextureArray(Holds holds, int size, int pages, int mipLevels = 1);
    TextureArray(const TextureArray&) = delete;
    ~TextureArray();

    int Pages() const { return pages_; }
    void Write(int page, Vec2Int corner, Vec2Int size, const void* pixels, int mipLevel = 0);
    // Increases the number of pages and keeps the contents of the existing ones. Only works if the array holds Colours, not Coverage.
    void Grow(int pages);

    void Bind(int unit) const;

private:
    unsigned Allocate(int pages) const;

    Holds holds_;
    int size_, pages_, mipLevels_;
    unsigned name_ = 0;
};

// A texture with premultiplied colours.
class Texture {
public:
    // If pixels are passed, in rows from the top, the texture repeats and has mip levels. Without them it can be drawn into.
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
