/*
 * Groups quads into batches, each of which can be drawn in one call. Changes of material or
 * scissor only alter the wanted state; a batch is chosen when the next quads arrive. Draw then
 * hands the whole list to the buffers.
 */
#include "engine/render/DrawList.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/render/gpu/DrawBuffers.h"
#include "engine/render/gpu/ShaderSource.h"

namespace tallivar {

DrawList::DrawList() {
    // Reserved at once, so that the list needn't be copied when a window opens. Memory that is never used costs nothing.
    constexpr size_t crowdedScreen = 8192;
    quads_.reserve(crowdedScreen);
    Clear({1, 1});
}

// Defined here because destroying buffers_ needs the complete type DrawBuffers, which the header
// only declares.
DrawList::~DrawList() = default;

void DrawList::Clear(Vec2 pixels) {
    count_ = 0;
    rowCount_ = 0;
    // Must follow the reset of rowCount_, so that this becomes row 0, the one that UsePixels
    // returns to.
    UseRow(DrawRow::Pixels(pixels));
    batches_.clear();
    uniforms_.clear();
    needsDepth_ = false;
    state_ = {};
    wantedUniforms_.clear();
    lastBatchFits_ = false;
}

void DrawList::ChangeState(const Material& material, const Values* covered, const Texture* tile) {
    lastBatchFits_ = false;
    state_.shader = material.shader.Get();
    state_.tile = tile;
    state_.stencil = material.StencilUnder(covered);
    wantedUniforms_.clear();
    if (!state_.shader) return;
    for (const Shader::Uniform& uniform : state_.shader->Uniforms())
        wantedUniforms_.push_back(material.Value(uniform.name, covered).vector);
}

void DrawList::SetScissor(const std::optional<Area>& pixels) {
    lastBatchFits_ = false;
    state_.scissor = pixels;
}

void DrawList::MakeRoomForRow() {
    // Vertices store the row as a 16-bit number, so 65535 is the last one possible.
    if (rows_.size() > std::numeric_limits<std::uint16_t>::max()) throw std::length_error("A draw list has run out of rows.");
    rows_.emplace_back();
}

void DrawList::CountRowOnce() {
    // Depends on the quads added so far, so a later group gets a smaller depth: after 9 quads it
    // is 1 - 10 * depthStep.
    rows_[row_].sharedDepth = 1 - static_cast<float>(count_ + 1) * shaderSource::depthStep;
    needsDepth_ = true;
}

void DrawList::ChooseBatch() {
    // Compares with the last batch itself, so a scissor that was set and taken back before any
    // quad was added doesn't split the batch.
    if (batches_.empty() || batches_.back().state != state_ || !std::ranges::equal(UniformsOf(batches_.back()), wantedUniforms_)) {
        batches_.push_back({state_, uniforms_.size(), count_});
        uniforms_.insert(uniforms_.end(), wantedUniforms_.begin(), wantedUniforms_.end());
    }
    lastBatchFits_ = true;
}

std::span<const Vec4> DrawList::UniformsOf(const Batch& batch) const {
    // Batches store an index instead of a pointer, because uniforms_ may move when it grows.
    return {uniforms_.data() + batch.firstUniform, batch.state.shader ? batch.state.shader->Uniforms().size() : 0};
}

int DrawList::Calls() const { return static_cast<int>(batches_.size()); }

void DrawList::Draw() {
    if (batches_.empty() || !The<Screen>().CanDraw()) return;
    // Created at the first real drawing, so a list can be filled without a display.
    if (!buffers_) buffers_ = std::make_unique<DrawBuffers>();
    buffers_->Draw(*this);
}

}  // namespace tallivar
