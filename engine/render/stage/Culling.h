#pragma once

#include <span>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

class Camera;
class Visual;

// Finds out which camera sees which visuals. This runs in every frame, drawn or not, because otherwise a scripted game would behave
// differently from a played one.
class Culling {
public:
    // A camera and what it sees. The visuals are valid until the end of the frame, but may have been disabled meanwhile.
    struct OfCamera {
        Ref<Camera> camera;
        std::vector<const Visual*> visuals;
    };

    void Add(Visual& visual);
    void Remove(Visual& visual);
    // All enabled visuals, visible or not.
    std::span<Visual* const> Visuals() const { return visuals_; }

    // Updates the visibility for all cameras, then notifies the Watched components.
    void Look();
    std::span<const OfCamera> All() const { return {cameras_.data(), cameraCount_}; }

private:
    void Cull(OfCamera& culled);
    void TellChanges();

    std::vector<Visual*> visuals_;
    std::vector<OfCamera> cameras_;  // never shrinks, so that the lists keep their memory
    size_t cameraCount_ = 0;
    std::vector<Visual*> changed_;
};

}  // namespace tallivar
