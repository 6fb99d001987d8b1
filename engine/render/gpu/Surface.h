#pragma once

#include <memory>

#include "engine/core/Colour.h"
#include "engine/render/materials/Texture.h"

namespace tallivar {

// Where drawing goes: the frame buffer of the screen, or a surface. Needs a screen that can draw.
struct DrawTarget {
    unsigned frameBuffer = 0;
    Vec2Int size;

    static DrawTarget Current();
    void Use() const;
    // Also makes it the one in use.
    void Clear(Colour colour) const;
};

// A texture that is drawn into, to be used as a picture afterwards. Its rows are counted from the bottom.
class Surface {
public:
    Surface() = default;
    Surface(const Surface&) = delete;
    ~Surface() { Release(); }

    // Makes it this large and empty, and sends all drawing here.
    void Begin(Vec2Int size, Colour background = Colour::clear);
    const Texture& Picture() const { return *picture_; }

private:
    void Allocate(Vec2Int size);
    void Release();

    std::unique_ptr<Texture> picture_;
    unsigned frameBuffer_ = 0, depthAndStencil_ = 0;
};

}  // namespace tallivar
