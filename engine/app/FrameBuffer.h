#pragma once

#include "engine/app/Snapshot.h"
#include "engine/core/Math.h"

namespace tallivar {

// What a frame is drawn into: colour, depth and stencil. It isn't the window's own surface, because that of an offscreen window keeps
// its first size for ever, and because a full screen may show a smaller picture.
class FrameBuffer {
public:
    FrameBuffer();
    FrameBuffer(const FrameBuffer&) = delete;
    ~FrameBuffer();

    // Binds it with the viewport over all of it, and clears it to black.
    void Begin(Vec2Int size);

    // Getting the picture out. The corner is the lower left one, in the window's pixels; around the picture is black.
    Snapshot Read() const { return Read(buffer_, {}, size_); }
    static Snapshot Read(unsigned buffer, Vec2Int corner, Vec2Int size);
    // What the texture holds that is bound to the first unit.
    static Snapshot ReadBoundTexture(Vec2Int size);
    void CopyToWindow(Vec2Int corner, Vec2Int size) const;

private:
    void Resize(Vec2Int size);

    unsigned buffer_ = 0, colour_ = 0, depthAndStencil_ = 0;
    Vec2Int size_;
};

}  // namespace tallivar
