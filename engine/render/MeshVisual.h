#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/render/FlatVisual.h"

namespace tallivar {

// Quads that change over time, such as a figure in its current pose. Positions are in metres, y up.
class Mesh {
public:
    std::span<const Quad> Quads() const { return quads_; }
    // Returns the quads for changing them. Call it again for each change, because it also marks the bounds as outdated.
    std::vector<Quad>& Edit() {
        ++version_;
        return quads_;
    }

private:
    friend class MeshVisual;

    std::vector<Quad> quads_;
    std::uint32_t version_ = 1;
};

// Draws a range of a mesh's quads. Several visuals may show the same mesh. A ghost image, which stays behind a figure and fades, shows a
// copy.
class MeshVisual : public FlatVisual {
public:
    static constexpr size_t all = std::dynamic_extent;

    // Shows this range of the mesh's quads. If the mesh has fewer quads, the missing ones are skipped.
    void Show(std::shared_ptr<const Mesh> mesh, size_t firstQuad = 0, size_t quads = all);
    const std::shared_ptr<const Mesh>& GetMesh() const { return mesh_; }

    std::span<const Quad> Quads() const override;

protected:
    Area Extent() const override;
    Area WholeExtent() const override;

private:
    std::shared_ptr<const Mesh> mesh_;
    size_t firstQuad_ = 0, quads_ = all;
    mutable Area extent_;
    mutable std::uint32_t measuredVersion_ = 0;
};

}  // namespace tallivar
