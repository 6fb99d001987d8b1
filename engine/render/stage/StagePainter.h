#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/core/Object.h"
#include "engine/render/DrawList.h"
#include "engine/render/Viewpoint.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {

class Camera;
class ScreenPass;
class Visual;

// Draws what the cameras see into the current frame buffer: reflections, layers from back to front, screen passes and the vignette. Without
// a display it sorts and writes everything, but draws nothing.
class StagePainter {
public:
    // Draws the pictures of all cameras, or that of a single one.
    void Paint(const Camera* only = nullptr);

    // Statistics on the drawing of the last frame.
    int Calls() const { return calls_; }
    size_t QuadCount() const { return quadCount_; }
    // The visuals of the last camera in drawing order. Valid until the end of the frame.
    std::span<const Visual* const> Painted() const { return sorted_; }

private:
    struct Entry {
        std::uint64_t rank;
        ObjectId age;
        std::uint32_t index;  // index in the camera's list of visible visuals

        auto operator<=>(const Entry&) const = default;
    };
    using Ranking = std::vector<Entry>;

    void PaintCamera(const Camera& camera, std::span<const Visual* const> visuals, Ranking& ranking);
    void Sort(const Camera& camera, std::span<const Visual* const> visuals, Ranking& ranking);
    void PaintMirrorImages(const Viewpoint& view);
    void WriteLayers(const Viewpoint& view);
    void RunPasses(const Camera& camera);
    void AddVignette(DrawList& list, const Camera& camera) const;
    void Draw(DrawList& list);

    bool canDraw_ = false;
    DrawTarget screen_;
    std::vector<Ranking> rankings_;  // for each camera the order of its visuals in the last frame, because it hardly changes
    std::vector<const Visual*> sorted_;
    std::vector<ScreenPass*> passes_;

    DrawList layers_, pass_;
    std::array<Surface, 2> surfaces_;
    AssetRef<Material> vignette_ = Material::Plain("vignette");

    int calls_ = 0;
    size_t quadCount_ = 0;
};

}  // namespace tallivar
