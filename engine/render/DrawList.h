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

// What the quads of one owner share. A vertex at (x, y) is drawn at origin + x * right + y * up, in clip x, y and w.
struct DrawRow {
    Vec3 origin{0, 0, 1};
    float sharedDepth = 0;  // written by DrawList
    Vec3 right;
    float light = 1;
    Vec3 up;
    float fade = 0;  // alpha gained with each unit of y
    Colour colour;
    Vec4 values;  // mean what the shader says

    // Positions are pixels from the lower left of a picture of this size; with (1, 1), parts of it.
    static DrawRow Pixels(Vec2 size) { return {.origin = {-1, -1, 1}, .right = {2 / size.x, 0, 0}, .up = {0, 2 / size.y, 0}}; }
};

// Quads in the order they are to be drawn, written anew each frame. Neighbours go out in one call unless they differ in shader, the
// shader's own uniforms, tile, stencil or scissor. Keep a list from frame to frame: once warm it allocates nothing.
//
//     list.Clear(screenSize);
//     list.Use(*material);
//     list.Add(sprite.Quads());
//     list.Draw();
class DrawList {
public:
    DrawList();
    ~DrawList();

    // Starts over, for a picture of this many pixels: no material, no scissor, positions in pixels.
    void Clear(Vec2 pixels);

    // How the quads added from now on are drawn. The shader and the tile must live until Draw.
    void Use(const Material& material, const Values* covered = nullptr, const Texture* tile = nullptr) {
        // Neighbours mostly ask for the same, and then the batch goes on.
        const bool isSame = material.shader.Get() == state_.shader && tile == state_.tile && wantedUniforms_.empty() &&
                            material.IsBare(covered) && material.stencil == state_.stencil;
        if (!isSame) ChangeState(material, covered, tile);
    }
    void SetScissor(const std::optional<Area>& pixels);
    bool MarksStencil() const { return state_.stencil.writes; }
    // What shaders read as "own", for the whole list and until it is set again.
    void SetOwnPages(const TextureArray* pages) { ownPages_ = pages; }

    // Where the quads added from now on lie.
    void UseRow(const DrawRow& row) {
        if (rowCount_ == rows_.size()) MakeRoomForRow();
        rows_[rowCount_] = row;
        row_ = static_cast<std::uint16_t>(rowCount_++);
    }
    void UsePixels() { row_ = 0; }
    // Of the quads of this row only the first counts where they overlap: a figure's shadow darkens once. It must face the audience.
    void UseRowOnce(const DrawRow& row) {
        UseRow(row);
        CountRowOnce();
    }

    // These answer the copies, which can be changed until more is added; but not their "row".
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
    // Room for quads that the caller writes whole. With the row 0 their positions are pixels.
    std::span<Quad> Extend(size_t count) {
        if (count == 0) return {};
        if (!lastBatchFits_) ChooseBatch();
        batches_.back().quads += count;
        count_ += count;
        if (quads_.size() < count_) quads_.resize(count_);
        return {quads_.data() + count_ - count, count};
    }

    // Into the frame buffer that is bound. Without a screen to draw on it does nothing.
    void Draw();

    // What has been written.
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

    // An assignment would go corner by corner and field by field.
    static void Copy(const Quad& from, Quad& to, std::uint16_t row) {
        std::memcpy(static_cast<void*>(&to), &from, sizeof(Quad));
        to[0].row = to[1].row = to[2].row = to[3].row = row;
    }

    void ChangeState(const Material& material, const Values* covered, const Texture* tile);
    void ChooseBatch();
    void MakeRoomForRow();
    void CountRowOnce();
    std::span<const Vec4> UniformsOf(const Batch& batch) const;

    // These two never shrink, so that nothing is initialised only to be overwritten.
    std::vector<Quad> quads_;
    std::vector<DrawRow> rows_;
    size_t count_ = 0, rowCount_ = 0;
    std::vector<Batch> batches_;
    std::vector<Vec4> uniforms_;
    const TextureArray* ownPages_ = nullptr;
    bool needsDepth_ = false;

    // What the next quads get.
    State state_;
    std::vector<Vec4> wantedUniforms_;
    std::uint16_t row_ = 0;
    bool lastBatchFits_ = false;  // known since the state was last touched

    std::unique_ptr<DrawBuffers> buffers_;
};

}  // namespace tallivar
