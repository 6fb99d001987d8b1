#pragma once

#include <cstring>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/render/Vertex.h"
#include "engine/render/materials/Material.h"

namespace tallivar {

class DrawBuffers;
class Texture;
class TextureArray;

// The position, colour and light that several quads share, usually those of one visual. A vertex at (x, y) is drawn at origin + x * right +
// y * up, which is x, y and w in clip space.
struct DrawRow {
    Vec3 origin{0, 0, 1};
    float sharedDepth = 0;  // the depth that the quads of UseRowOnce have in common; set by DrawList
    Vec3 right;
    float light = 1;
    Vec3 up;
    float fade = 0;  // the alpha of a vertex at y = 1 minus that of one at y = 0
    Colour colour;
    Vec4 values;  // their meaning depends on the shader

    // For quads whose positions are pixels from the lower left of a picture of this size. With a size of (1, 1), positions are fractions of
    // the picture.
    static DrawRow Pixels(Vec2 size) { return {.origin = {-1, -1, 1}, .right = {2 / size.x, 0, 0}, .up = {0, 2 / size.y, 0}}; }
};

// Collects quads in drawing order. It is filled anew each frame. Consecutive quads are drawn in one call unless they differ in shader,
// shader uniforms, the texture passed to Use, stencil or scissor. Reuse the list in the next frame: then it allocates nothing.
//
//     list.Clear(screenSize);
//     list.Use(*material);
//     list.Add(sprite.Quads());
//     list.Draw();
class DrawList {
public:
    DrawList();
    ~DrawList();

    // Starts a new picture of this size: without material and scissor, and with positions in pixels.
    void Clear(Vec2 pixels);

    // Sets the material for the following quads, the values that a visual overrides in it ("covered"), and the texture of a repeating
    // drawing ("tile"). Shader and texture must exist until Draw.
    void Use(const Material& material, const Values* covered = nullptr, const Texture* tile = nullptr) {
        // Usually consecutive calls ask for the same, and the current batch continues.
        const bool isSame = material.shader.Get() == state_.shader && tile == state_.tile && wantedUniforms_.empty() &&
                            material.IsBare(covered) && material.stencil == state_.stencil;
        if (!isSame) ChangeState(material, covered, tile);
    }
    void SetScissor(const std::optional<Area>& pixels);
    bool MarksStencil() const { return state_.stencil.writes; }
    // Sets the texture array that shaders read as "own", such as the glyphs of texts. It applies to the whole list until it is set again.
    void SetOwnPages(const TextureArray* pages) { ownPages_ = pages; }

    // Sets the position, colour and light of the following quads.
    void UseRow(const DrawRow& row) {
        if (rowCount_ == rows_.size()) MakeRoomForRow();
        rows_[rowCount_] = row;
        row_ = static_cast<std::uint16_t>(rowCount_++);
    }
    void UsePixels() { row_ = 0; }
    // Sets the position, colour and light of the following quads. Where these overlap, only the first one is drawn, so that a figure's
    // shadow darkens the ground only once. The quads must face the camera.
    void UseRowOnce(const DrawRow& row) {
        UseRow(row);
        CountRowOnce();
    }

    // Add quads and return the copies in the list. The copies may be changed until more is added, except for Vertex::row.
    Quad& Add(const Quad& quad) { return Add(std::span(&quad, 1))[0]; }
    std::span<Quad> Add(std::span<const Quad> quads) {
        const std::span<Quad> copies = Extend(quads.size());
        Quad* to = copies.data();
        for (const std::uint16_t row = row_; const Quad& quad : quads) Copy(quad, *to++, row);
        return copies;
    }
    std::span<Quad> AddReversed(std::span<const Quad> quads) {
        const std::span<Quad> copies = Extend(quads.size());
        Quad* to = copies.data() + copies.size();
        for (const std::uint16_t row = row_; const Quad& quad : quads) Copy(quad, *--to, row);
        return copies;
    }
    // Adds uninitialised quads, which the caller must fill completely. If Vertex::row is 0, positions are in pixels.
    std::span<Quad> Extend(size_t count) {
        if (count == 0) return {};
        if (!lastBatchFits_) ChooseBatch();
        batches_.back().quads += count;
        count_ += count;
        if (quads_.size() < count_) quads_.resize(count_);
        return {quads_.data() + count_ - count, count};
    }

    // Draws the collected quads into the current frame buffer. Does nothing without a display.
    void Draw();

    std::span<const Quad> Quads() const { return {quads_.data(), count_}; }
    std::span<const DrawRow> Rows() const { return {rows_.data(), rowCount_}; }
    int Calls() const;

private:
    friend class DrawBuffers;

    struct State {
        const Shader* shader = nullptr;
        const Texture* tile = nullptr;
        Stencil stencil;
        std::optional<Area> scissor;

        bool operator==(const State&) const = default;
    };
    struct Batch {
        State state;
        size_t firstUniform = 0;
        size_t firstQuad = 0, quads = 0;
    };

    // Copies a quad and sets the number of its DrawRow. This is faster than an assignment, which would copy each field separately.
    static void Copy(const Quad& from, Quad& to, std::uint16_t row) {
        std::memcpy(static_cast<void*>(&to), &from, sizeof(Quad));
        to[0].row = to[1].row = to[2].row = to[3].row = row;
    }

    void ChangeState(const Material& material, const Values* covered, const Texture* tile);
    void ChooseBatch();
    void MakeRoomForRow();
    void CountRowOnce();
    std::span<const Vec4> UniformsOf(const Batch& batch) const;

    // The following two lists never shrink, to avoid initialising elements that are overwritten anyway.
    std::vector<Quad> quads_;
    std::vector<DrawRow> rows_;
    size_t count_ = 0, rowCount_ = 0;
    std::vector<Batch> batches_;
    std::vector<Vec4> uniforms_;
    const TextureArray* ownPages_ = nullptr;
    bool needsDepth_ = false;

    // The shader, texture, stencil and scissor for the next quads.
    State state_;
    std::vector<Vec4> wantedUniforms_;
    std::uint16_t row_ = 0;
    bool lastBatchFits_ = false;  // whether the next quads can be drawn in one call with the last ones

    std::unique_ptr<DrawBuffers> buffers_;
};

}  // namespace tallivar
