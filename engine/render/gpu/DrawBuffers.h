#pragma once

#include "engine/render/DrawList.h"

namespace tallivar {

// The buffers of a draw list on the graphics card. Each list has its own, so that none has to wait until the card has finished another.
class DrawBuffers {
public:
    DrawBuffers();
    DrawBuffers(const DrawBuffers&) = delete;
    ~DrawBuffers();

    // Draws the list. Afterwards blending, scissor, depth and stencil tests are off.
    void Draw(const DrawList& list);

private:
    void SendQuads(std::span<const Quad> quads);
    void SendRows(std::span<const DrawRow> rows);

    unsigned layout_ = 0, vertices_ = 0, indices_ = 0, rows_ = 0;
    size_t indexedQuads_ = 0;
    int rowLines_ = 0;
};

}  // namespace tallivar
