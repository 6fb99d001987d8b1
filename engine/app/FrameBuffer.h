#pragma once

#include "engine/app/Snapshot.h"
#include "engine/core/Math.h"

namespace tallivar {

// The target that frames are drawn into: colour, depth and stencil. The window's own surface isn't used, because that of an offscreen
// window can't change its size, and because a full-screen window may show a smaller picture.
class FrameBuffer {
public:
    FrameBuffer();
    FrameBuffer(const FrameBuffer&) = delete;
    ~FrameBuffer();

    // Binds the buffer, sets the viewport to its full size, and clears it to black.
    void Begin(Vec2Int size);

    // Reads the whole picture, or a rectangle of it. The rectangle's corner is the lower left one, in pixels of the window. Everything
    // outside the picture is black.
    Snapshot Read() const { return Read(buffer_, {}, size_); }
    static Snapshot Read(unsigned buffer, Vec2Int corner, Vec2Int size);
    // Reads back the OpenGL texture that is bound to texture unit 0.
    static Snapshot ReadBoundTexture(Vec2Int size);
    void CopyToWindow(Vec2Int corner, Vec2Int size) const;

private:
    void DrawToWindow(Vec2Int corner, Vec2Int size) const;
    void Resize(Vec2Int size);

    unsigned buffer_ = 0, colour_ = 0, depthAndStencil_ = 0;
    Vec2Int size_;
};

}  // namespace tallivar
