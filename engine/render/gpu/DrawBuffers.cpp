/*
 * Sends a DrawList to OpenGL and draws its batches. Quads go into a vertex buffer and rows into a
 * float texture, and each vertex carries a row number. Draw uploads both once and then goes
 * through the batches in the list's order, which matters because they are blended over each other.
 * An OpenGL context has to be current from the constructor to the destructor.
 */
#include "engine/render/gpu/DrawBuffers.h"

#include <epoxy/gl.h>

#include "engine/core/The.h"
#include "engine/render/gpu/Page.h"
#include "engine/render/gpu/ShaderSource.h"
#include "engine/render/materials/Texture.h"

namespace tallivar {
namespace {

// Rows are copied into the texture just as they are in memory, with one Vec4 per texel, so the
// struct must have exactly this size.
static_assert(sizeof(DrawRow) == shaderSource::texelsInRow * sizeof(Vec4));

constexpr std::array<GLuint, 6> cornersOfQuad = {0, 1, 2, 2, 3, 0};

const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

bool Switch(GLenum feature, bool on) {
    on ? glEnable(feature) : glDisable(feature);
    return on;
}

void ApplyStencil(const Stencil& stencil) {
    const bool compares = stencil.comparison != Stencil::Comparison::Off;
    // A stencil that only writes needs the test too, because OpenGL writes no stencil values while
    // it is off. The comparison then always passes.
    if (!Switch(GL_STENCIL_TEST, compares || stencil.writes)) return;
    // OpenGL's constants have the same order as ours.
    glStencilFunc(compares ? GL_NEVER + static_cast<GLenum>(stencil.comparison) - 1 : GL_ALWAYS, stencil.reference, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, stencil.writes ? GL_REPLACE : GL_KEEP);
}

void ApplyScissor(const std::optional<Area>& area) {
    if (!Switch(GL_SCISSOR_TEST, area.has_value())) return;
    // Rounds both edges instead of the size, so that two areas meeting at 10.4 both get their edge
    // at 10, without a gap or an overlap. The 0 is there because OpenGL rejects negative sizes.
    const Vec2Int corner = glm::round(area->min), size = glm::max(Vec2Int(glm::round(area->max)) - corner, 0);
    glScissor(corner.x, corner.y, size.x, size.y);
}

}  // namespace

DrawBuffers::DrawBuffers() {
    glGenVertexArrays(1, &layout_);
    glGenBuffers(1, &vertices_);
    glGenBuffers(1, &indices_);
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    // The vertex array remembers this binding, so SendQuads and Draw reach the index buffer
    // through layout_.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), Offset(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, GL_FALSE, sizeof(Vertex), Offset(offsetof(Vertex, place)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), Offset(offsetof(Vertex, colour)));
    glVertexAttribIPointer(3, 1, GL_UNSIGNED_SHORT, sizeof(Vertex), Offset(offsetof(Vertex, row)));
    glVertexAttribPointer(4, 2, GL_UNSIGNED_BYTE, GL_FALSE, sizeof(Vertex), Offset(offsetof(Vertex, page)));
    for (GLuint attribute = 0; attribute < 5; ++attribute) glEnableVertexAttribArray(attribute);

    glGenTextures(1, &rows_);
    glBindTexture(GL_TEXTURE_2D, rows_);
    // OpenGL's default filter expects mipmaps, which this texture doesn't have, and a linear one
    // could mix neighbouring texels.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

DrawBuffers::~DrawBuffers() {
    glDeleteVertexArrays(1, &layout_);
    glDeleteBuffers(1, &vertices_);
    glDeleteBuffers(1, &indices_);
    glDeleteTextures(1, &rows_);
}

void DrawBuffers::Draw(const DrawList& list) {
    The<PageStack>().Bind(shaderSource::pagesUnit);
    if (list.ownPages_) list.ownPages_->Bind(shaderSource::ownUnit);
    SendQuads(list.Quads());
    SendRows(list.Rows());

    const bool usesStencil = std::ranges::any_of(list.batches_, [](const auto& batch) { return batch.state.stencil != Stencil(); });
    glClear((list.needsDepth_ ? GL_DEPTH_BUFFER_BIT : 0) | (usesStencil ? GL_STENCIL_BUFFER_BIT : 0));
    Switch(GL_DEPTH_TEST, list.needsDepth_);
    glDepthFunc(GL_LESS);
    glEnable(GL_BLEND);
    // This expects colours that are already multiplied by their alpha. An alpha of 0 adds light
    // without covering anything.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    for (const DrawList::Batch& batch : list.batches_) {
        if (!batch.state.shader || !batch.state.shader->Use(list.UniformsOf(batch))) continue;
        if (batch.state.tile) batch.state.tile->Bind(shaderSource::tileUnit);
        ApplyStencil(batch.state.stencil);
        ApplyScissor(batch.state.scissor);
        // OpenGL wants the start in bytes: a quad has 6 indices of 4 bytes each, so quad 10 starts
        // at byte 240.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.quads * cornersOfQuad.size()), GL_UNSIGNED_INT,
                       Offset(batch.firstQuad * sizeof cornersOfQuad));
    }
    // glClear obeys the scissor test, so an area left over from the last batch would limit the
    // clearing in the next Draw.
    for (const GLenum feature : {GL_BLEND, GL_DEPTH_TEST, GL_STENCIL_TEST, GL_SCISSOR_TEST}) glDisable(feature);
}

void DrawBuffers::SendQuads(std::span<const Quad> quads) {
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    glBufferData(GL_ARRAY_BUFFER, quads.size_bytes(), quads.data(), GL_STREAM_DRAW);
    // Indices don't depend on the content of the quads: the third one always has 8, 9, 10, 10, 11,
    // 8. They are rebuilt only when there are more quads than indices for them, and then for twice
    // as many.
    if (quads.size() <= indexedQuads_) return;

    indexedQuads_ = quads.size() * 2;
    std::vector<GLuint> indices;
    for (GLuint quad = 0; quad < indexedQuads_; ++quad)
        for (const GLuint corner : cornersOfQuad) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(GLuint), indices.data(), GL_STATIC_DRAW);
}

void DrawBuffers::SendRows(std::span<const DrawRow> rows) {
    glActiveTexture(GL_TEXTURE0 + shaderSource::rowsUnit);
    glBindTexture(GL_TEXTURE_2D, rows_);
    const int fullLines = static_cast<int>(rows.size()) / shaderSource::rowsInLine,
              rest = static_cast<int>(rows.size()) % shaderSource::rowsInLine;
    // The line after the full ones has to exist even if rest is 0, because the second upload
    // addresses it. With 2 full lines, the texture grows to 5.
    if (rowLines_ <= fullLines) {
        rowLines_ = 2 * fullLines + 1;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, shaderSource::rowsInLine * shaderSource::texelsInRow, rowLines_, 0, GL_RGBA, GL_FLOAT,
                     nullptr);
    }
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, shaderSource::rowsInLine * shaderSource::texelsInRow, fullLines, GL_RGBA, GL_FLOAT,
                    rows.data());
    // An upload has to be a rectangle, so the partly filled last line is sent separately.
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, fullLines, rest * shaderSource::texelsInRow, 1, GL_RGBA, GL_FLOAT,
                    rows.data() + fullLines * shaderSource::rowsInLine);
}

}  // namespace tallivar
