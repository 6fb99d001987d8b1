#pragma once

#include "engine/render/DrawList.h"

namespace tallivar {

// A draw list's counterpart on the graphics card. Each list has its own, so that none waits for the card to finish with another.
class DrawBuffers {
public:
    DrawBuffers();
    DrawBuffers(const DrawBuffers&) = delete;
    ~DrawBuffers();

    // Leaves blending, scissor, depth and stencil tests off.
    void Draw(const DrawList& list);

private:
    void SendQuads(std::span<const Quad> quads);
    void SendRows(std::span<const DrawRow> rows);

    unsigned layout_ = 0, vertices_ = 0, indices_ = 0, rows_ = 0;
    size_t indexedQuads_ = 0;
    int rowLines_ = 0;
};

}  // namespace tallivar
