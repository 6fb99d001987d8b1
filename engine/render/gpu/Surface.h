#pragma once

#include <memory>

#include "engine/core/Colour.h"
#include "engine/render/materials/Texture.h"

namespace tallivar {

// The target of drawing: the screen's frame buffer or a surface. Needs a display.
struct DrawTarget {
    unsigned frameBuffer = 0;
    Vec2Int size;

    static DrawTarget Current();
    void Use() const;
    // Binds the target and fills it with this colour.
    void Clear(Colour colour) const;
};

// A texture to draw into, for use as a picture afterwards. Its rows are counted from the bottom.
class Surface {
public:
    Surface() = default;
    Surface(const Surface&) = delete;
    ~Surface() { Release(); }

    // Resizes and clears the surface, and directs all drawing into it.
    void Begin(Vec2Int size, Colour background = Colour::clear);
    const Texture& Picture() const { return *picture_; }

private:
    void Allocate(Vec2Int size);
    void Release();

    std::unique_ptr<Texture> picture_;
    unsigned frameBuffer_ = 0, depthAndStencil_ = 0;
};

}  // namespace tallivar
